#pragma once

#include <string>

#include "kit/Sqlite.h"

// The config database: equipment, chests, packs, opponents and all else that comes in rows.
class GameDataBaseManager {
public:
    static GameDataBaseManager* getInstance();
    static void releaseInstance();

    bool openDataBaseWithFullPath(const std::string& path) { return database.open(path); }
    // Values go in as arguments, one for each question mark. A query that fails has no rows.
    SqliteRows getQuery(std::string_view sql, Sqlite::Arguments arguments = {});

private:
    static std::unique_ptr<GameDataBaseManager> sm_pInstance;

    Sqlite database;
};
