#pragma once

#include <string>
#include <vector>

// The rules of the month's pass: stars fill its levels, and each completed level has a reward for everybody and one for
// those who hold the pass.

struct LevelPassItem {
    int iID = 0;
    int exp = 0;  // stars that complete the level
    int fid = 0;  // for everybody: resource id and amount
    int fCnt = 0;
    int pid = 0;  // for who holds the pass
    int pCnt = 0;
    int gems = 0;  // price to be shown
    int st = 0;    // 1: a large picture
};
using LevelPassDatas = std::vector<LevelPassItem>;

// What a level can hold. Each kind is a bit of what has been taken.
enum class PassReward : int { Free = 2, Paid = 4 };

struct LevelPass {
    static constexpr int rewardLevels = 35, topLevel = rewardLevels + 1;
    static constexpr int loopStars = 30, loopCoins = 200;  // at the top, again and again
    static constexpr int levelPrice = 30;                  // diamonds

    bool holdsPass() const { return type & 14; }
    // Completed, allowed, and not taken yet.
    bool canTake(int ofLevel, PassReward reward) const;
    bool hasTaken(int ofLevel, PassReward reward) const;
    // The lowest level with something to take, or 0.
    int getFirstToTake(PassReward reward) const;

    int type = 1;  // 2, 4 or 8 with the pass
    int level = 1;
    int exp = 0;
    std::vector<int> received;  // by level, from the first on
    int month = 0;              // of the first star

    bool operator==(const LevelPass&) const = default;
};

// Flags that are missing count as untouched.
std::vector<int> getReceivedFlags(const std::string& text);

// The stars that the present level takes in all.
int getNeededExp(int level, const LevelPassDatas& levels);

// Completes one level at most: what is left over counts for the next one.
LevelPass addStars(LevelPass pass, int stars, const LevelPassDatas& levels);

// The stars of the old level are lost.
LevelPass raiseLevel(LevelPass pass, int levels);
