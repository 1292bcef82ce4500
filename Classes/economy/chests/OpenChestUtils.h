#pragma once

#include "economy/chests/ChestInfoModel.h"

// Config data and pictures of chests.
class OpenChestUtils {
public:
    // Empty when there is no such chest.
    static ChestInfoModel getChestInfoModel(int chestId, int rankLevel);
    static std::string getChestStyleCsbFilePath(EN_CHEST_STYLE style);
    static std::string getChestFileName(EN_CHEST_STYLE style);
};
