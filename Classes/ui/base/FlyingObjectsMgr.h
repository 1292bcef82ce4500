#pragma once

#include <map>
#include <string>

// Rewards received while no menu was open, by their reason. The next menu shows them as flying icons.
class FlyingObjectsMgr {
public:
    struct Entry {
        int amount = 0;
        bool pending = false;
    };
    using Entries = std::map<std::string, Entry>;
    enum Kind { Coin, Gem, Rank, kinds };

    static FlyingObjectsMgr* getInstance();

    // Amounts with the same key add up.
    void addAmount(Kind kind, const std::string& key, int amount);
    void clear(Kind kind, const Entries& shown);
    // Called when the menu closes. Drops rewards that haven't flown in: the counters include them anyway.
    void clearAll();

    // Rewards that haven't been shown yet; their amounts are added to `sum`.
    Entries getAllShouldShowUIAnimKeysCollection_Coin(int& sum) const { return getPending(Coin, sum); }
    Entries getAllShouldShowUIAnimKeysCollection_Gem(int& sum) const { return getPending(Gem, sum); }
    Entries getAllShouldShowUIAnimKeysCollection_Rank(int& sum) const { return getPending(Rank, sum); }

private:
    Entries getPending(Kind kind, int& sum) const;

    Entries entries[kinds];
};
