#include "economy/GameDataBaseManager.h"

#include "core/Session.h"
#include "kit/Log.h"

GameDataBaseManager* GameDataBaseManager::getInstance() { return &ofSession<GameDataBaseManager>(); }

SqliteRows GameDataBaseManager::getQuery(std::string_view sql, Sqlite::Arguments arguments) {
    const SqliteRows rows = database.query(sql, arguments);
    // Nobody asks for what isn't meant to be there.
    if (rows.atEnd()) Log::warning("the config data have no row for \"%.*s\"", int(sql.size()), sql.data());
    return rows;
}
