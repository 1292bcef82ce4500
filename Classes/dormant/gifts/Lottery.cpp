/*
 * Draws prizes that can be won once each, and keeps the record of them. A prize is known by one
 * index throughout: its row in LotterySys, its digit in the text of won prizes and its place in
 * getRewards(). drawOnce() just picks and stores nothing; the prize counts as won, and the pause
 * begins, with distributeReward().
 */
#include "dormant/gifts/Lottery.h"

#include <algorithm>
#include <cstdlib>

#include "NetSystem/connection/Batch.h"
#include "NetSystem/connection/NetTimerCenter.h"
#include "NetSystem/store/UserDefaultNetDataCenter.h"
#include "economy/GameDataBaseManager.h"
#include "economy/rewards/ResourceItemDataFactory.h"
#include "engine/loop/Events.h"

namespace {

constexpr int pauseBetweenDraws = 120;

int now() { return int(NetTimerCenter::getInstance()->getTimeSince1970InSeconds()); }

// One digit for each prize: "01000" when the second one has been won.
std::string getWon() {
    std::string won = store().getNewestDataForKey(key::lotteryWon);
    // Fills up a short or empty record with zeros and cuts a long one, so that each index below
    // Lottery::prizes can be read.
    won.resize(Lottery::prizes, '0');
    return won;
}

SqliteRows getRows() { return GameDataBaseManager::getInstance()->getQuery("SELECT * FROM LotterySys"); }

}  // namespace

// Each prize still to be won gets as many fields as its rate. Rates 1, 2, 3 with "010" won make
// the fields 0, 2, 2, 2, and a roll of 5 takes field 5 % 4 = 1, which is prize 2. Without fields
// the answer is -1.
int pickPrize(const std::vector<int>& rates, const std::string& won, unsigned roll) {
    std::vector<int> fields;
    for (size_t i = 0; i < std::min(rates.size(), won.size()); ++i) {
        if (won[i] != '1') fields.insert(fields.end(), size_t(std::max(rates[i], 0)), int(i));
    }
    return fields.empty() ? -1 : fields[roll % fields.size()];
}

int Lottery::drawOnce() {
    std::vector<int> rates;
    for (SqliteRows rows = getRows(); !rows.atEnd(); rows.next()) rates.push_back(rows.getInt("rate"));
    return pickPrize(rates, getWon(), unsigned(std::rand()));
}

int Lottery::getLeftTimeToDraw() {
    // A draw 50 seconds ago leaves 70 to wait; once the pause is over it stays at 0.
    return std::max(store().getNewestDataForKey(key::lastLotteryDraw) + pauseBetweenDraws - now(), 0);
}
bool Lottery::isRewardGetted(int prize) { return getWon()[size_t(prize)] == '1'; }

int Lottery::getLeftReward() {
    const std::string won = getWon();
    return prizes - int(std::ranges::count(won, '1'));
}

std::vector<ResourceItemData> Lottery::getRewards() {
    std::vector<ResourceItemData> rewards;
    for (SqliteRows rows = getRows(); !rows.atEnd() && rewards.size() < prizes; rows.next()) {
        rewards.push_back(ResourceItemDataFactory::createModel(rows.getInt("RID"), rows.getInt("count")));
    }
    return rewards;
}

void Lottery::distributeReward(int prize, std::function<void(bool)> done) {
    // Comes first and lives to the end of the function, so the reward and the record are both made
    // while it exists.
    const Batch batch("Lottery::getReward", [done = std::move(done)](bool succeeded) {
        Events::In().dispatch("CheckLotteryRedPoint");
        // May be empty, as when the wheel's screen was closed during the video.
        if (done) done(succeeded);
    });
    std::string won = getWon();
    won[size_t(prize)] = '1';
    getRewards().at(size_t(prize)).distribute();
    // The digit and the time are stored in one call, so the prize and the pause after it belong
    // together.
    store().setDataForKey({{key::lotteryWon, won}, {key::lastLotteryDraw, now()}}, nullptr, "Lottery::getReward");
}
