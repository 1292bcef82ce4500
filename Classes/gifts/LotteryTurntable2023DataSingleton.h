#pragma once

#include <functional>
#include <memory>
#include <vector>

#include "core/tables/Records.h"

using PoolRows = std::vector<std::shared_ptr<cfg::LuckTurntable2023>>;

// The day's prizes of the racket wheel, as resource ids. The first three are fixed; up to three others are replaced by
// random rackets that the player owns.
std::vector<int> makeDayRacketData(std::vector<int> prizes, std::vector<int> rackets);
// The main prizes to choose from: first those for all players, then rackets that the player owns.
std::vector<int> getOfferedPrizes(const PoolRows& rows, const std::vector<int>& rackets);

// Today's prizes of the two lucky wheels. The lottery functions draw a slot; all slots are equally likely.
class LotteryTurntable2023DataSingleton {
public:
    using Prizes = std::vector<cfg::bd::goods>;

    // ---- Rackets, for diamonds
    static Prizes getRacketPrizes();
    static int lotteryByRacket() { return draw(getRacketPrizes().size()); }

    // ---- A pool of mixed prizes, for free or for a video
    static Prizes getPoolPrizes(int pool);
    static int lotteryByPool(int pool) { return draw(getPoolPrizes(pool).size()); }
    // The resource id of the pool's main prize; 0 for none.
    static int getMainPrize(int pool);
    // The pool with this main prize; 1 if there is none.
    static int getPoolRoundByRid(int rid);
    static std::vector<int> getOfferedPrizes();

    // ---- Daily limits
    static bool allowFreeOrSeeAd(bool video);
    static void addCount(bool video, int delta, const std::function<void(bool succeeded)>& done);

private:
    static std::vector<int> getDayRacketData();
    static int getDayPoolIndex();
    static int draw(size_t slots);
};
