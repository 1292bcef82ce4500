/*
 * Runs SQL through the game's database manager, and counts changed rows with a second query, since
 * SQLite's changes() reports on the latest INSERT, UPDATE or DELETE of the connection.
 */
#include "dormant/developers/ConfigData.h"

#include "economy/GameDataBaseManager.h"

int execScalar(const std::string& sql) { return GameDataBaseManager::getInstance()->getQuery(sql).getInt(size_t(0)); }

int execDML(const std::string& sql) {
    GameDataBaseManager::getInstance()->getQuery(sql);
    return execScalar("SELECT changes()");
}
