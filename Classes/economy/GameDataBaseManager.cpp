/*
 * Opens the config database and runs queries on it, with one manager per session. A file that
 * can't be opened or fails the integrity check leaves the database closed.
 */
#include "economy/GameDataBaseManager.h"

#include "core/Session.h"
#include "kit/Log.h"

GameDataBaseManager* GameDataBaseManager::getInstance() { return &ofSession<GameDataBaseManager>(); }

bool GameDataBaseManager::openDataBaseWithFullPath(const std::string& path) {
    // SQLite answers quick_check with the single row "ok" when it finds no damage.
    const bool isIntact = database.open(path) && database.query("PRAGMA quick_check").getText(size_t(0)) == "ok";
    if (!isIntact) database.close();
    return isIntact;
}

SqliteRows GameDataBaseManager::getQuery(std::string_view sql, Sqlite::Arguments arguments) {
    // An empty result is only logged; the caller still gets the rows and must cope with none.
    const SqliteRows rows = database.query(sql, arguments);
    // Every query expects a row: an empty result is a mistake in the data.
    if (rows.atEnd()) Log::warning("no rows in the config database for \"%.*s\"", int(sql.size()), sql.data());
    return rows;
}
