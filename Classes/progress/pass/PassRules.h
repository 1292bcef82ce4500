#pragma once

#include <string>
#include <vector>

// The rules of the monthly pass: matches earn stars, which complete levels. Each completed level has a free reward, and
// one for owners of the paid pass.

struct LevelPassItem {
    int iID = 0;
    int exp = 0;  // stars that complete the level
    int fid = 0;  // free reward: resource id and amount
    int fCnt = 0;
    int pid = 0;  // reward of the paid pass
    int pCnt = 0;
    int gems = 0;  // price to be shown
    int st = 0;    // 1: a large picture
};
using LevelPassDatas = std::vector<LevelPassItem>;

// The rewards of a level, as bits of LevelPass::received.
enum class PassReward : int { Free = 2, Paid = 4 };

struct LevelPass {
    static constexpr int rewardLevels = 35, topLevel = rewardLevels + 1;
    static constexpr int loopStars = 30, loopCoins = 200;  // repeatable reward at the top level
    static constexpr int levelPrice = 30;                  // diamonds

    bool hasPaidPass() const { return type & 14; }
    // The level is completed, and its reward unclaimed. Paid rewards need the paid pass.
    bool canClaim(int ofLevel, PassReward reward) const;
    bool hasClaimed(int ofLevel, PassReward reward) const;
    // The lowest level with a claimable reward, or 0.
    int getFirstClaimable(PassReward reward) const;

    int type = 1;  // 2, 4 or 8 with the paid pass
    int level = 1;
    int exp = 0;
    std::vector<int> received;  // PassReward bits by level, from the first on
    int month = 0;              // in which the pass began, 1 to 12; 0 if it hasn't

    bool operator==(const LevelPass&) const = default;
};

// Missing flags count as unclaimed.
std::vector<int> getReceivedFlags(const std::string& text);

// The stars that complete this level.
int getNeededExp(int level, const LevelPassDatas& levels);

// Completes one level at most: what is left over counts for the next one.
LevelPass addStars(LevelPass pass, int stars, const LevelPassDatas& levels);

// The stars of the old level are lost.
LevelPass raiseLevel(LevelPass pass, int levels);
