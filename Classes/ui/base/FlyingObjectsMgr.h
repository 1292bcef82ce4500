#pragma once

#include <map>
#include <string>

// Rewards that came while no menu could show them, by what they were given for. The next menu lets them fly in.
class FlyingObjectsMgr {
public:
    struct Entry {
        int amount = 0;
        bool pending = false;
    };
    using Entries = std::map<std::string, Entry>;
    enum Kind { Coin, Gem, Rank, kinds };

    static FlyingObjectsMgr* getInstance();

    // Rewards for the same thing add up.
    void addAmount(Kind kind, const std::string& key, int amount);
    void clear(Kind kind, const Entries& shown);
    // A menu has shown them.
    void clearAll();

    // What waits to be shown; its amounts are added to the sum.
    Entries getAllShouldShowUIAnimKeysCollection_Coin(int& sum) const { return getPending(Coin, sum); }
    Entries getAllShouldShowUIAnimKeysCollection_Gem(int& sum) const { return getPending(Gem, sum); }
    Entries getAllShouldShowUIAnimKeysCollection_Rank(int& sum) const { return getPending(Rank, sum); }

private:
    Entries getPending(Kind kind, int& sum) const;

    Entries entries[kinds];
};
