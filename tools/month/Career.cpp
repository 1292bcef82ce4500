/*
 * Plays a simulated player's days: two sessions of headless league matches, with chests, pass
 * rewards, upgrades and purchases handled around each match. playDay() drives everything and fills
 * `today` with the day's results. The league, the streak and the upgrade goal carry over from
 * match to match and steer what is played and bought. Requests are sent without a callback, so
 * waitForReplies() has to follow each one before the next decision reads the account.
 */
#include "tools/month/Career.h"

#include <algorithm>
#include <cstdlib>

#include "NetSystem/connection/Batch.h"
#include "NetSystem/connection/NetDataCenter.h"
#include "NetSystem/store/UserDefaultNetDataCenter.h"
#include "core/JsonConfig.h"
#include "economy/GameDataBaseManager.h"
#include "economy/chests/ChestSlotOperations.h"
#include "economy/chests/OpenChestDataManager.h"
#include "economy/equip/EquipDataManager.h"
#include "economy/league/League2021Layer.h"
#include "economy/shop/MenuShopData2022.h"
#include "economy/shop/ShopPurchases.h"
#include "engine/loop/Director.h"
#include "match/GameModes.h"
#include "match/GameOverLayer.h"
#include "match/Opponents.h"
#include "progress/pass/LevelsPass2021Layer.h"
#include "simulation/Global.h"
#include "simulation/avatar/PlayerAnimate.h"
#include "simulation/control/PlayerControlFactory.h"

namespace {

constexpr EN_EQUIP_TYPE levelledKinds[] = {EQUIP_BODY, EQUIP_FOOT, EQUIP_RACKET};
// A match moves the career's clock by a fixed 240 seconds, however long it really was. The step
// limit, one hour of play, ends a match that nobody wins.
constexpr int matchSeconds = 240, maxMatchSteps = 3600 * Director::stepsPerSecond;
constexpr int feesToKeep = 4;                                     // reserved for the next matches
const auto ignoreResult = [](bool) {};                            // waitForReplies() waits instead
constexpr int winsForHigherLeague = 3, lossesForLowerLeague = 2;  // in a row, until the player changes the league

const NetModelSpace::BasicUserInfo& wallet() { return NetDataCenter::getInstance()->getUserInfo(); }
EquipDataManager& equips() { return *EquipDataManager::getInstance(); }
OpenChestDataManager& chests() { return *OpenChestDataManager::getInstance(); }
int getFee(int league) { return League2021Layer::loadJsonConfigIfEmpty()[size_t(league)].enterCoin; }

// The property value after all upgrades that its pieces allow; 0 if the player doesn't own it.
int getPotential(Equip_abstract equip) {
    // `equip` is a copy, so these upgrades are only tried out and the player's own piece stays as
    // it is. Coins play no part here.
    while (equip.isPiecesEnoughToUpgrade()) {
        equip.pieces -= equip.getUpgradePiece();
        ++equip.level;
    }
    return equip.isOwned() ? equip.getCurrentLevelPropertyValue() : 0;
}

// Whether the offer has pieces of equipment of at least the quality that the player wears.
bool isUseful(int dayOffer) {
    const ResourceItemData goods = MenuShopData2022::getDayGoods(dayOffer);
    if (goods.resourceType != EN_RESOURCE_TYPE::EquipPieces) return false;
    const EquipsCollection& kind = *equips().getEquipsCollection(EN_EQUIP_TYPE(goods.equipType));
    return kind.getEquip(goods.equipIndex)->info.quality >= kind.getWorn()->info.quality;
}

// The opponent, the game mode and the player's character must be set before construction, because
// the constructor reads them from prepareNextMatch() and Global.
class LeagueMatch : public HeadlessMatch {
public:
    LeagueMatch() : HeadlessMatch(prepareNextMatch()) {
        const auto make = PlayerControlFactory::getPlayerControl;
        setPlayers(make(PlayerControlType::Human, LeftSide, Global::In().playerCharacter.get(), *this),
                   make(PlayerControlType::Computer, RightSide, Global::In().opponentCharacter.get(), *this));
        for (PlayerControl* control : {getPlayer(), getOpponent()}) control->setPosition({0, playerGround});
    }

    bool play(ScriptedPlayer::Odds odds) {
        ScriptedPlayer scripted(*player, *this, odds);
        roundStartInit(*player);
        while (!isMatchOver(playerSets, opponentSets, settings.length.sets) && frameCount < maxMatchSteps) {
            scripted.step();
            step();
        }
        // If the step limit ended the match, the sets so far decide, and a tie counts as a loss.
        return playerSets > opponentSets;
    }

private:
    void BeginContact(bool hard) override {
        HeadlessMatch::BeginContact(hard);
        // The points are read after the base class has handled the contact. A finished set is
        // credited to its winner and both scores return to 0; play() notices the end of the match
        // by the sets alone.
        const int target = settings.length.points;
        const bool isWon = isSetWon(playerPoints, opponentPoints, target);
        if (!isWon && !isSetWon(opponentPoints, playerPoints, target)) return;
        ++(isWon ? playerSets : opponentSets);
        ++setNumber;
        playerPoints = opponentPoints = 0;
    }
};

}  // namespace

// ---- Days

void Career::playDay(int matches) {
    today = {};
    constexpr int sessions = 2, secondsBetweenSessions = 43200;
    for (int session = 0; session < sessions; ++session) {
        startSession();
        // The sessions take turns with the matches: of 5, the first session plays numbers 0, 2 and
        // 4, the second 1 and 3.
        for (int i = session; i < matches; i += sessions) {
            manageAccount();
            playMatch();
            skipTime(matchSeconds);
        }
        manageAccount();
        // Half of the day's playing time is taken off each pause. With 5 matches both pauses are
        // 43200 - 600 = 42600 seconds, which together with 5 * 240 seconds of play makes 86400, a
        // full day. More than 360 matches would make the pause negative.
        now += secondsBetweenSessions - matchSeconds * matches / sessions;
    }
    today.league = League2021Layer::getRankLevel() + 1;
    today.coins = wallet().CoinsNum;
    today.diamonds = wallet().DiamondsNum;
    for (const EN_PROPERTY_TYPE property : {PROPERTY_HIT, PROPERTY_ENDURANCE, PROPERTY_SPEED})
        today.strength += equips().getPlayerEquipProperty(property);
    today.strength /= 3;
    // Levels are stored from 0, so each worn piece counts one more than its stored level.
    for (const EN_EQUIP_TYPE kind : levelledKinds)
        today.levels += equips().getEquipsCollection(kind)->getWorn()->level + 1;
}

// Starts the game.
void Career::startSession() {
    restartSession();
    JsonConfig::initParams();
    MenuShopData2022::setDailyRes(ignoreResult);
    waitForReplies();
    LevelsPass2021Layer::checkBuyRest(ignoreResult);
    waitForReplies();
}

// Waits until the loading indicator disappears, as a player has to.
void Career::waitForReplies() {
    waitUntil([] { return NetRequestAnim_singleton::getInstance()->getCountOfRequest() == 0; }, "YES");
}

// ---- Matches

// The coins that aren't reserved for the next matches.
int Career::getSpareCoins() const { return wallet().CoinsNum - feesToKeep * getFee(league); }

void Career::playMatch() {
    // The league drops until four of its fees are covered; each step down lowers the fee, and with
    // it the reserve. The lowest league is played even without that reserve, as long as one fee
    // can be paid.
    league = std::min(league, League2021Layer::getRankLevel());
    while (league > 0 && getSpareCoins() < 0) --league;
    const int fee = getFee(league);
    if (wallet().CoinsNum < fee) return void(++today.skipped);
    {
        // The inner block destroys the batch before waitForReplies() is called.
        const Batch batch("fee", ignoreResult);
        GameDataBaseManager::getInstance()->addCoin_network(-fee, "fee", nullptr);
    }
    waitForReplies();

    League2021Layer::setClickIndex(league);
    Global::In().gameMode = GameMode::League;
    Global::In().playerCharacter->initSelfData();
    setNextOpponent({.rank = league + 1, .index = std::rand() % 7});
    const bool won = LeagueMatch().play(odds);
    today.won += won;
    // Wins count upwards from 0 and losses downwards, and a change of direction starts again: a
    // win after -1 gives 1, a loss after 2 gives -1.
    streak = won ? std::max(streak, 0) + 1 : std::min(streak, 0) - 1;
    // Equality is enough, since the streak moves by one and returns to 0 at either limit. That
    // also happens when the clamp leaves the league unchanged.
    if (streak == winsForHigherLeague || streak == -lossesForLowerLeague) {
        league = std::clamp(league + (won ? 1 : -1), 0, League2021Layer::getRankLevel());
        streak = 0;
    }
    const RefPtr<GameOverLayer> result = GameOverLayer::create(won);
    getGameMode(GameMode::League).settle(won, *result);
    waitForReplies();
}

// ---- Between matches

void Career::manageAccount() {
    // Upgrades run before the shop because they set `goal`, which limits what shouldBuy() spends,
    // and again afterwards to use the pieces just bought.
    manageChests();
    collectPass();
    upgradeEquipment();
    shop();
    upgradeEquipment();
}

void Career::manageChests() {
    if (const UserChestInfoModel* const ready = chests().getCounldOpenNowModel()) {
        ++today.chests;
        ChestSlotOperations::openChest_network(ready->holderId, ignoreResult);
        waitForReplies();
    }
    // One chest is unlocked at a time. The slots are searched after the reply to the opening
    // above, so they show its result.
    if (chests().getUnlockingModel()) return;
    const auto& slots = chests().getUserChestInfoModelsVector();
    const auto next = std::ranges::find_if(slots, &UserChestInfoModel::isHoldingChest);
    if (next == slots.end()) return;
    ChestSlotOperations::startToUnlockChest_network(next->holderId, ignoreResult);
    waitForReplies();
}

void Career::collectPass() {
    // The pass is read anew each time, and level 0 ends the loop. Without the wait, the same level
    // could be claimed twice.
    while (const int level = LevelsPass2021Layer::getPass().getFirstClaimable(PassReward::Free)) {
        LevelsPass2021Layer::receive(level, PassReward::Free, ignoreResult);
        waitForReplies();
    }
    const LevelPass pass = LevelsPass2021Layer::getPass();
    if (pass.level < LevelPass::topLevel || pass.exp < LevelPass::loopStars) return;
    LevelsPass2021Layer::receiveLoop(ignoreResult);
    waitForReplies();
}

// Wears the best piece of each kind, and upgrades those that can become the best.
void Career::upgradeEquipment() {
    // Becomes the price of the cheapest worthwhile upgrade that the spare coins don't cover, or
    // stays 0 if there is none. If upgrades for 3000 and 5000 coins are out of reach, it is 3000.
    goal = 0;
    for (const EN_EQUIP_TYPE kind : levelledKinds) {
        const EquipsCollection& collection = *equips().getEquipsCollection(kind);
        for (const Equip_abstract* equip : collection.getDisplayList()) {
            // Read again for each piece, because an earlier one in the list may have been put on.
            const int worn = collection.getWorn()->getCurrentLevelPropertyValue();
            const auto isWorthUpgrading = [&] {
                return getPotential(*equip) > worn && equip->isPiecesEnoughToUpgrade();
            };
            while (isWorthUpgrading() && equip->getUpgradeCoin() <= getSpareCoins()) {
                equips().upgradeEquip_network(equip, ignoreResult);
                waitForReplies();
                ++today.improvements;
            }
            // Still worth upgrading after the loop means that only the coins were lacking.
            if (isWorthUpgrading()) goal = goal ? std::min(goal, equip->getUpgradeCoin()) : equip->getUpgradeCoin();
            if (!equip->isOwned() || equip->getCurrentLevelPropertyValue() <= worn) continue;
            equips().wearEquip_network(equip, ignoreResult);
            waitForReplies();
            ++today.improvements;
        }
    }
}

bool Career::shouldBuy(int dayOffer, int price) const {
    switch (MenuShopData2022::getDayOffers()[size_t(dayOffer)].buytype) {
        case Shop2021DayItem::Coins:
            // While saving for an upgrade, a single offer may cost at most a tenth of it: with a
            // goal of 3000, up to 300 coins, and never more than the spare ones. Offers for
            // diamonds skip the check for usefulness.
            return isUseful(dayOffer) && price <= (goal ? std::min(goal / 10, getSpareCoins()) : getSpareCoins());
        case Shop2021DayItem::Diamonds: return price <= wallet().DiamondsNum;
        case Shop2021DayItem::Free: return true;
        default: return false;
    }
}

// Buys chest slots and chests first, then the best affordable pieces.
void Career::shop() {
    for (const UserChestInfoModel& slot : chests().getUserChestInfoModelsVector()) {
        if (slot.isUnlocked || slot.diamondNum > wallet().DiamondsNum) continue;
        ChestSlotOperations::unlockChestSlot_network(slot.holderId, ignoreResult);
        waitForReplies();
    }
    // Goes from the last chest to the first and buys each at most once per call. The wallet is
    // read again for each, so earlier purchases reduce what is left.
    for (int chest = int(std::size(shopChests)) - 1; chest >= 0; --chest) {
        if (shopChests[chest].getPrice(MenuShopData2022::getChestDiscount(chest)) > wallet().DiamondsNum) continue;
        ShopPurchases::buyChest(chest, nullptr);
        waitForReplies();
    }
    const std::vector<Shop2021DayItem>& offers = MenuShopData2022::getDayOffers();
    for (int i = int(offers.size()) - 1; i >= 0; --i) {
        const int bought = MenuShopData2022::getDayBuyCounts()[size_t(i)];
        // The price depends on how many were already bought. An offer is bought once per call, so
        // further purchases wait for the next manageAccount().
        if (bought >= offers[size_t(i)].buyTimes || !shouldBuy(i, offers[size_t(i)].getPrice(bought))) continue;
        ShopPurchases::buyDayOffer(i, nullptr);
        waitForReplies();
    }
}

// Only the three levelled kinds count, and each piece in their lists must be at its highest level;
// owning it isn't enough.
bool Career::ownsEverything() const {
    return std::ranges::all_of(levelledKinds, [](EN_EQUIP_TYPE kind) {
        return std::ranges::all_of(equips().getEquipsCollection(kind)->getDisplayList(),
                                   [](const Equip_abstract* equip) { return equip->isMaxLevel(); });
    });
}
