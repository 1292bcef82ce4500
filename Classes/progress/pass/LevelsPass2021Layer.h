#pragma once

#include <functional>

#include "progress/pass/PassRules.h"

// The player's pass. Whatever changes it ends with the event "LevelPassRefresh".
class LevelsPass2021Layer {
public:
    using Done = std::function<void(bool succeeded)>;

    // From the package's database, when they are first needed.
    static const LevelPassDatas& readJsonConfig();
    static LevelPass getPass();
    // A new month starts from the first level, for everybody.
    static void checkBuyRest(const Done& done);
    static int getMonth();

    // After a match.
    static void addExp(int stars);
    struct Gain {
        int exp = 0;
        bool isLevelUp = false;
    };
    // What matches have brought since the menu last showed it.
    static Gain takeGain();

    // ---- What the player buys and takes. It succeeds as a whole or not at all.
    // The present level, for diamonds.
    static void buy(const Done& done);
    static void receive(int level, PassReward reward, const Done& done);
    // At the top, coins for stars.
    static void receiveLoop(const Done& done);
    // The pass itself: type 2, or the ones that come with 15 levels.
    static void upgrdleL() { grant(2, 0); }
    static void upgrdleH(int type) { grant(type, 15); }

private:
    static void grant(int type, int levels);
};
