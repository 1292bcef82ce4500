#pragma once

#include <functional>

#include "progress/pass/PassRules.h"

// The player's monthly pass. Every saved change dispatches the event "LevelPassRefresh".
class LevelsPass2021Layer {
public:
    using Done = std::function<void(bool succeeded)>;

    // Reads the levels from the package's database on first use.
    static const LevelPassDatas& readJsonConfig();
    static LevelPass getPass();
    // Resets the pass to level 1 when a new month has begun.
    static void checkBuyRest(const Done& done);
    static int getMonth();

    // Adds the stars of a match.
    static void addExp(int stars);
    struct Gain {
        int exp = 0;
        bool isLevelUp = false;
    };
    // Stars of the matches since the last call.
    static Gain takeGain();

    // ---- Purchases and rewards. Each is one batch.
    // Completes the current level for diamonds.
    static void buy(const Done& done);
    static void receive(int level, PassReward reward, const Done& done);
    // At the top level, exchanges stars for coins.
    static void receiveLoop(const Done& done);
    // Grants the paid pass: type 2, or a higher type that includes 15 levels.
    static void upgrdleL() { grant(2, 0); }
    static void upgrdleH(int type) { grant(type, 15); }

private:
    static void grant(int type, int levels);
};
