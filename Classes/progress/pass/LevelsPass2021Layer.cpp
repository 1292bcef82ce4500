/*
 * Connects the rules of the monthly pass with the store, the player's currencies and tracking. A
 * change reads the whole pass with getPass, alters that copy and writes all of it back with save.
 * Where goods or diamonds are involved, a Batch is opened before the first request, so that they
 * and the pass belong together. A paid pass comes in through the reward giver, which ends in
 * grant. Stars gained are also summed up in the session until takeGain collects them.
 */
#include "progress/pass/LevelsPass2021Layer.h"

#include <utility>

#include "NetSystem/NetModels/Settings.h"
#include "NetSystem/connection/Batch.h"
#include "NetSystem/connection/NetTimeSys.h"
#include "NetSystem/host/ADSdk.h"
#include "NetSystem/store/NumberList.h"
#include "NetSystem/store/UserDefaultNetDataCenter.h"
#include "core/Session.h"
#include "core/datetime.h"
#include "economy/GameDataBaseManager.h"
#include "economy/rewards/ResourceItemDataFactory.h"
#include "economy/rewards/RewardKinds.h"
#include "engine/loop/Events.h"

namespace {

void track(const std::string& event) { ADSdk::getInstance()->trackGameEvent(event, {{"count", 1}}); }

// The tag distinguishes requests that are pending at the same time.
void save(const LevelPass& pass, const std::string& tag) {
    // A month of 0 is replaced by the current one, so the first save of a pass that hasn't begun
    // is what starts it.
    store().setDataForKey(
        {{key::passType, pass.type},
         {key::passLevel, pass.level},
         {key::passExp, pass.exp},
         {key::passReceived, toText(pass.received)},
         {key::passMonth, pass.month ? pass.month : LevelsPass2021Layer::getMonth()}},
        [](bool succeeded) {
            if (succeeded) Events::In().dispatch("LevelPassRefresh");
        },
        tag);
}

void givePass(const ResourceItemData& pass, const ResourceItemData::Done&, const ResourceDisplayModel&,
              const std::string&) {
    // Needs the three pass kinds to be consecutive in the enum: LevelPass1 becomes tier 0 and
    // LevelPass3 tier 2.
    const size_t tier = size_t(pass.resourceType) - size_t(EN_RESOURCE_TYPE::LevelPass1);
    const Batch batch("givePass", [event = Settings::In().levelPassEvents.at(tier)](bool succeeded) {
        if (!succeeded) return;
        track(event);
        ADSdk::getInstance()->sendAdjustEvent(event);
    });
    // The type is a single bit: tier 0 grants type 2, tier 1 gives 2 << 1 = 4 and tier 2 gives 8.
    // The latter two include levels.
    tier == 0 ? LevelsPass2021Layer::upgrdleL() : LevelsPass2021Layer::upgrdleH(2 << tier);
}

using enum EN_RESOURCE_TYPE;
const RewardGiver passes({LevelPass1, LevelPass2, LevelPass3}, givePass);

}  // namespace

const LevelPassDatas& LevelsPass2021Layer::readJsonConfig() {
    static LevelPassDatas levels;
    // An empty result isn't kept as final: the next call queries again.
    if (!levels.empty()) return levels;
    SqliteRows rows = GameDataBaseManager::getInstance()->getQuery("SELECT * FROM LevelPass");
    for (; !rows.atEnd(); rows.next()) {
        // Levels are looked up by position, not by iID: the first row serves level 1, so the rows
        // have to come in level order.
        levels.push_back({.iID = rows.getInt("iID"),
                          .exp = rows.getInt("exp"),
                          .fid = rows.getInt("fid"),
                          .fCnt = rows.getInt("fCnt"),
                          .pid = rows.getInt("pid"),
                          .pCnt = rows.getInt("pCnt"),
                          .gems = rows.getInt("gems"),
                          .st = rows.getInt("st")});
    }
    return levels;
}

LevelPass LevelsPass2021Layer::getPass() {
    return {.type = store().getNewestDataForKey(key::passType),
            .level = store().getNewestDataForKey(key::passLevel),
            .exp = store().getNewestDataForKey(key::passExp),
            .received = getReceivedFlags(store().getNewestDataForKey(key::passReceived)),
            .month = store().getNewestDataForKey(key::passMonth)};
}

void LevelsPass2021Layer::checkBuyRest(const Done& done) {
    const int begun = getPass().month;
    // A pass that hasn't begun has nothing to reset, which counts as success.
    if (begun == 0 || begun == getMonth()) return done(true);
    const Batch batch("LevelPass::Reset", done);
    // Fields not named take their defaults: type 1, level 1 and no stars. Month 0 makes save enter
    // the current one.
    save({.received = getReceivedFlags("")}, "reset");
}

int LevelsPass2021Layer::getMonth() { return moon::datetime(NetTimeSys::getInstance()->getRealTime()).month; }

// ---- Stars

void LevelsPass2021Layer::addExp(int stars) {
    const LevelPass before = getPass(), after = addStars(before, stars, readJsonConfig());
    const bool isLevelUp = after.level > before.level;
    Gain& gain = ofSession<Gain>();
    gain.exp += stars;
    // Once set, it stays until takeGain, even if later matches complete no level.
    gain.isLevelUp |= isLevelUp;
    if (isLevelUp) track("pass_level");
    save(after, "addExp");
}

// Reading also clears the gain, so a second call in a row returns zeros.
LevelsPass2021Layer::Gain LevelsPass2021Layer::takeGain() { return std::exchange(ofSession<Gain>(), {}); }

// ---- Purchases and rewards

void LevelsPass2021Layer::buy(const Done& done) {
    const Batch batch("IAPLvlPass::SetLevel", done);
    GameDataBaseManager::getInstance()->addDaimond_network(-LevelPass::levelPrice, "matchEnter", nullptr);
    save(raiseLevel(getPass(), 1), "buy");
}

void LevelsPass2021Layer::receive(int level, PassReward reward, const Done& done) {
    LevelPass pass = getPass();
    // Also limits the level to 1 to 35, which the index into `received` below relies on.
    if (!pass.canClaim(level, reward)) return done(false);
    const LevelPassItem& item = readJsonConfig().at(size_t(level - 1));
    const ResourceItemData goods = reward == PassReward::Free
                                       ? ResourceItemDataFactory::createModel(item.fid, item.fCnt)
                                       : ResourceItemDataFactory::createModel(item.pid, item.pCnt);
    // Returns before the batch is opened, so the reward isn't marked as claimed when there is
    // nothing to give.
    if (goods.resourceType == EN_RESOURCE_TYPE::None) return done(false);

    // From here on `done` is called by the batch, with the outcome of giving and saving together.
    const Batch batch("LevelPass::receiveGoods", [done](bool succeeded) {
        if (succeeded) track("get_pass_reward");
        done(succeeded);
    });
    // Keeps the bit of the other reward: a flag of 1 becomes 3 after the free reward and 7 after
    // the paid one.
    pass.received[size_t(level - 1)] |= int(reward);
    goods.give(nullptr, {.isShown = true}, goods.getReason("lp_receiveCoins", "lp_receiveGems"));
    save(pass, "receive");
}

void LevelsPass2021Layer::receiveLoop(const Done& done) {
    LevelPass pass = getPass();
    if (pass.level < LevelPass::topLevel || pass.exp < LevelPass::loopStars) return done(false);
    const Batch batch("LevelPass::receiveGoods", done);
    // One exchange per call: 70 stars at the top level pay 200 coins and leave 40 for the next
    // call.
    pass.exp -= LevelPass::loopStars;
    GameDataBaseManager::getInstance()->addCoin_network(LevelPass::loopCoins, "lp_receiveCoins", nullptr, {true});
    save(pass, "receiveLoop");
}

void LevelsPass2021Layer::grant(int type, int levels) {
    LevelPass pass = getPass();
    pass.type = type;
    pass.month = getMonth();  // valid until this month ends, even if the stored levels are last month's
    // raiseLevel clears the stars even when it adds 0 levels, so a pass without levels has to
    // bypass it to keep them.
    save(levels > 0 ? raiseLevel(pass, levels) : pass, "grant");
}
