#pragma once

#include "ui/base/CsbNode.h"

// The button that opens the settings, in the main menu and on the maps of the cups.
class SettingNode : public CsbNode_autoLoad {
public:
    void initAfterLoadFromCsb() override;

private:
    // `community` opens the tab of the community.
    static void open(bool community);
};
