#pragma once

#include <functional>
#include <string>

#include "economy/ResourceDisplayModel.h"
#include "kit/Sqlite.h"

struct ResourceItemData;
template <class T> struct KeptKey;

// The config database (equipment, chests, packs, opponents and all else that comes in rows), and the player's wallet.
class GameDataBaseManager {
public:
    static GameDataBaseManager* getInstance();

    // False also for a damaged one: all pages rely on its rows.
    bool openDataBaseWithFullPath(const std::string& path);
    bool isOpen() const { return database.isOpen(); }
    // Values go in as arguments, one for each question mark. A query that fails has no rows.
    SqliteRows getQuery(std::string_view sql, Sqlite::Arguments arguments = {});

    // ---- The wallet, which the server keeps. What is below 0 is spent. The reason tells the server, and the menu's
    // counters, what the change was for. `isEnough` is false when the player has too little, and nothing was asked.
    using OnPaid = std::function<void(bool succeeded, bool isEnough)>;
    void addCoin_network(int delta, const std::string& reason, OnPaid done, ResourceDisplayModel display = {});
    void addDaimond_network(int delta, const std::string& reason, OnPaid done, ResourceDisplayModel display = {});
    void addSnsPkScore_network(int delta, const std::string& reason, OnPaid done, ResourceDisplayModel display = {});
    // Anything that has a key of its own. Nobody looks whether there is enough of it.
    void addKept_network(const KeptKey<int>& key, const ResourceItemData& more, OnPaid done,
                         ResourceDisplayModel display = {});
    // Trophies.
    void setRankNum_network(int rank, std::function<void(bool)> done);
    // What the server has already done by itself.
    void addCoin_heapData(int delta);

private:
    Sqlite database;
};
