#pragma once

#include <functional>
#include <string>

#include "economy/ResourceDisplayModel.h"
#include "kit/Sqlite.h"

struct ResourceItemData;
template <class T> struct StoreKey;

// The config database with the game's tables (equipment, chests, packs, opponents), and the player's wallet.
class GameDataBaseManager {
public:
    static GameDataBaseManager* getInstance();

    // False when the file is missing or damaged.
    bool openDataBaseWithFullPath(const std::string& path);
    bool isOpen() const { return database.isOpen(); }
    // The arguments are bound to the question marks. A query that fails returns no rows.
    SqliteRows getQuery(std::string_view sql, Sqlite::Arguments arguments = {});

    // ---- The wallet, stored on the server. A negative delta is a payment. `isEnough` is false when there are too few
    // coins or diamonds: nothing is sent then, and an open batch is dropped. The balance of PK score isn't checked.
    using OnPaid = std::function<void(bool succeeded, bool isEnough)>;
    void addCoin_network(int delta, const std::string& reason, OnPaid done, ResourceDisplayModel display = {});
    void addDaimond_network(int delta, const std::string& reason, OnPaid done, ResourceDisplayModel display = {});
    void addSnsPkScore_network(int delta, const std::string& reason, OnPaid done, ResourceDisplayModel display = {});
    // A resource that is stored under its own key. The balance isn't checked.
    void addStored_network(const StoreKey<int>& key, const ResourceItemData& gained, OnPaid done,
                           ResourceDisplayModel display = {});
    // The total of the player's trophies.
    void setRankNum_network(int rank, std::function<void(bool)> done);
    // Only updates the local balance, for a change that the server has made itself.
    void addCoin_heapData(int delta);

private:
    Sqlite database;
};
