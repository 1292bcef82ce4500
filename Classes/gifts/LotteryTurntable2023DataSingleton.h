#pragma once

#include <functional>
#include <memory>
#include <vector>

#include "core/tables/Records.h"

using PoolRows = std::vector<std::shared_ptr<cfg::LuckTurntable2023>>;

// The prizes of the racket wheel for a day, by resource id: after the first three come up to three rackets that the
// player has, drawn by chance.
std::vector<int> makeDayRacketData(std::vector<int> prizes, std::vector<int> rackets);
// The great prizes among which the player may choose: those for everybody, and then rackets that he has.
std::vector<int> getOfferedPrizes(const PoolRows& rows, const std::vector<int>& rackets);

// What the two lucky wheels hold today, and where they stop. Every slot of a wheel is as likely as the others.
class LotteryTurntable2023DataSingleton {
public:
    using Prizes = std::vector<cfg::bd::goods>;

    // ---- Rackets, for diamonds
    static Prizes getRacketPrizes();
    static int lotteryByRacket() { return draw(getRacketPrizes().size()); }

    // ---- A pool of mixed prizes, for free or for a video
    static Prizes getPoolPrizes(int pool);
    static int lotteryByPool(int pool) { return draw(getPoolPrizes(pool).size()); }
    // Its great prize, by resource id; 0 for none.
    static int getGreatPrize(int pool);
    static int getPoolRoundByRid(int rid);
    static std::vector<int> getOfferedPrizes();

    // ---- How often a day
    static bool allowFreeOrSeeAd(bool video);
    static void addCount(bool video, int delta, const std::function<void(bool succeeded)>& done);

private:
    static std::vector<int> getDayRacketData();
    static int getDayPoolIndex();
    static int draw(size_t slots);
};
