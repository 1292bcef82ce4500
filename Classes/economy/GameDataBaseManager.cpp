#include "economy/GameDataBaseManager.h"

#include "kit/Log.h"

std::unique_ptr<GameDataBaseManager> GameDataBaseManager::sm_pInstance;

GameDataBaseManager* GameDataBaseManager::getInstance() {
    if (!sm_pInstance) sm_pInstance = std::make_unique<GameDataBaseManager>();
    return sm_pInstance.get();
}

void GameDataBaseManager::releaseInstance() { sm_pInstance.reset(); }

SqliteRows GameDataBaseManager::getQuery(std::string_view sql, Sqlite::Arguments arguments) {
    const SqliteRows rows = database.query(sql, arguments);
    // Nobody asks for what isn't meant to be there.
    if (rows.atEnd()) Log::warning("the config data have no row for \"%.*s\"", int(sql.size()), sql.data());
    return rows;
}
