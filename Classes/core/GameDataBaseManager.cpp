/*
 * Creates the manager on first use and destroys it on release; a later getInstance() then builds a
 * new one.
 */
#include "core/GameDataBaseManager.h"

std::unique_ptr<GameDataBaseManager> GameDataBaseManager::sm_pInstance;

GameDataBaseManager* GameDataBaseManager::getInstance() {
    if (!sm_pInstance) sm_pInstance = std::make_unique<GameDataBaseManager>();
    return sm_pInstance.get();
}

void GameDataBaseManager::releaseInstance() { sm_pInstance.reset(); }
