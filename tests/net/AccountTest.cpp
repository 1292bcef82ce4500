// The player's data on the server, requested in the same way as by the screens.

#include "NetSystem/NetModels/Friends.h"
#include "NetSystem/connection/NetDataCenter.h"
#include "NetSystem/senders/SocketSendMsgUtils_EquipsAndSkillsNew.h"
#include "NetSystem/senders/SocketSendMsgUtils_FriendSystem.h"
#include "NetSystem/senders/SocketSendMsgUtils_NetRankSystem.h"
#include "NetSystem/senders/SocketSendMsgUtils_SendGameResult.h"
#include "NetSystem/senders/SocketSendMsgUtils_openChestSystem.h"
#include "NetSystem/store/OnlineParamCenter.h"
#include "NetSystem/store/UserDefaultNetDataCenter.h"
#include "core/Session.h"
#include "economy/GameDataBaseManager.h"
#include "economy/rewards/ResourceItemData.h"
#include "engine/loop/Events.h"
#include "kit/KeyValueStore.h"
#include "tests/net/ClientServerTest.h"
#include "tests/server/Player.h"

using namespace NetModelSpace;

namespace {

// Signs in and loads the stored values before each test, so the tests can compare with known
// starting values: 10 energy drinks, 500 coins and 50 diamonds.
class Account : public ClientServerTest {
protected:
    Account() {
        signIn();
        // A failed load leaves this false, so the wait below ends with a timeout instead of
        // letting a test run without its data.
        bool isReady = false;
        store().preGetAllNetUserDefault([&](bool succeeded) { isReady = succeeded; });
        waitUntil([&] { return isReady; });
    }
    static GameDataBaseManager& wallet() { return *GameDataBaseManager::getInstance(); }
    // Success adds the name and a space, a refusal despite enough money adds "! ", and a lack of
    // money adds "? ". The callback keeps a copy of the name but points to the fixture, so it must
    // not run after the test.
    GameDataBaseManager::OnPaid logPayment(const std::string& name) {
        return [=, this](bool succeeded, bool isEnough) {
            callbackLog += name + (succeeded ? " " : isEnough ? "! " : "? ");
        };
    }
};

}  // namespace

TEST_F(Account, ChangesBuildOnPendingValues) {
    const auto addDrinks = [&](int count, const std::string& name) {
        wallet().addStored_network(key::energyDrink, {EN_RESOURCE_TYPE::EnergyDrink, count}, logPayment(name));
    };
    // The second change starts while the first is unconfirmed. It has to build on 11 to end at 13;
    // built on the confirmed 10, it would store 12 and lose the first drink.
    addDrinks(1, "a"), addDrinks(2, "b");
    EXPECT_EQ(store().getDataForKey(key::energyDrink), 10)
        << "the value must not change before the server has confirmed it";
    waitUntil([&] { return callbackLog == "a b "; });
    EXPECT_EQ(store().getDataForKey(key::energyDrink), 13);
}

TEST_F(Account, RefusedChangeKeepsTheOldValue) {
    // Has to come before the request, as it applies to the next one of this kind.
    server->refuseNext(command::storeValues, result::invalidRequest);
    store().setDataForKey(key::energyDrink, 99, logCallback("refused"));
    waitUntil([&] { return callbackLog == "refused! "; });
    // The refused 99 must not remain as the newest value either, or later changes would build on
    // it.
    EXPECT_EQ(store().getNewestDataForKey(key::energyDrink), 10);
}

TEST_F(Account, UnknownValueIsNotStored) {
    expectErrors(1);
    const StoreKey<std::string> unknown{"no such key", "none"};
    store().setDataForKey(unknown, "1", logCallback("unknown"));
    // The list has one key twice and an unknown one in between. The unknown entry is skipped
    // without failing the others, and the later value wins, so 3 is stored and not 1.
    store().setDataForKey({{key::energyDrink, 1}, {unknown, "2"}, {key::energyDrink, 3}}, logCallback("many"), "test");
    waitUntil([&] { return !callbackLog.empty(); });
    EXPECT_EQ(callbackLog, "many ");
    EXPECT_EQ(store().getDataForKey(key::energyDrink), 3);
    // An unknown key reads as the default it carries itself.
    EXPECT_EQ(store().getDataForKey(unknown), "none");
}

TEST_F(Account, PaymentsAreLimitedByTheBalance) {
    // With 500 coins, 501 can't be paid, which the question mark in the log shows. The refused
    // payment must not reserve anything, because the next one needs all 500.
    wallet().addCoin_network(-501, "shop", logPayment("unaffordable"));
    wallet().addCoin_network(-500, "shop", logPayment("coins"));
    wallet().addDaimond_network(-50, "shop", logPayment("diamonds"));
    wallet().setRankNum_network(120, logCallback("trophies"));
    // The trophies were requested last, so the other callbacks have run by then if the order is
    // kept, which the comparison below checks.
    waitUntil([&] { return callbackLog.ends_with("trophies "); });
    EXPECT_EQ(callbackLog, "unaffordable? coins diamonds trophies ");
    const BasicUserInfo& shown = NetDataCenter::getInstance()->getUserInfo();
    EXPECT_EQ(std::vector({shown.CoinsNum, shown.DiamondsNum, shown.RanksNum}), (std::vector{0, 0, 120}));
    EXPECT_EQ(balance("RanksNum"), 120);
}

TEST_F(Account, ServerAnswersRequestsOfTheScreens) {
    using Chests = SocketSendMsgUtils_openChestSystem;
    // The callbacks copy this helper, and with it the pointer to the fixture.
    const auto log = [this](const std::string& what) { callbackLog += what + " "; };
    // The requests are sent without waiting for replies, and they depend on each other: chest 201
    // gets into slot 0, then this slot starts unlocking, is sped up and is opened. Changing their
    // order changes the expected log.
    Chests::sendMsg_insertChest("insert", 201, 2, [=](bool, const UserChestInfoModel& slot) {
        log("won " + std::to_string(slot.chestId) + " in " + std::to_string(slot.holderId));
    });
    Chests::sendMsg_startUnlockChest("unlock", 0, [=](bool, const UserChestInfoModel& slot) {
        log(slot.startOpenTime > 0 ? "unlocking" : "locked");
    });
    Chests::sendMsg_speedOpenChest("speed", 0, 1800,
                                   [=](bool, const SpeedOpenChest& reply) { log(reply.status ? "faster" : "slow"); });
    Chests::sendMsg_openChestAtMenuChestScene(
        "_e0_201", 0, ChestHolder::EN_OPEN_CHEST_TYPE(100),
        [=](bool succeeded, const OpenChest&) { log(succeeded ? "open" : "stuck"); });
    Chests::sendMsg_unlockChestSlot("slot", 2,
                                    [=](bool, const UnlockChestSlot& reply) { log(reply.status ? "bought" : "no"); });
    Chests::sendMsg_getUserChestInfoModelsArray("list", [=](bool, const std::vector<UserChestInfoModel>& slots) {
        // The third slot was bought by the request before this one, so the word "slots" appears
        // only if the list already includes the purchase.
        log(std::to_string(slots.size()) + (slots[2].isUnlocked ? " slots" : ""));
    });
    SocketSendMsgUtils_EquipsAndSkillsNew::sendMsg_getAll("all", [=](bool, const UserEquipsAndSkills& all) {
        log("wears " + std::to_string(all.userEquipRackets.ms.at(0).at(3)));
    });
    SocketSendMsgUtils_SendGameResult::sendMsg_SendGameResult("SendGameResult", true, logCallback("won"));
    SocketSendMsgUtils_NetRankSystem::sendMsg_requestNetRankInfos(
        "initNetRanks", {},
        [=](bool, const S2c_NetRank& ranks) { log(std::to_string(ranks.rankLists.size()) + " levels"); });
    waitUntil([&] { return callbackLog.ends_with("levels "); });
    EXPECT_EQ(callbackLog, "won 201 in 0 unlocking faster open bought 5 slots wears 40 won 10 levels ");
    // The game result sent above must be counted as a win exactly once.
    EXPECT_EQ(balance("Wins"), 1);
}

TEST_F(Account, FriendRequestsReachTheOtherPlayer) {
    // A second player who talks to the same server directly, without the game's own client.
    Player mei(*server);
    mei.logIn("mei", Player::LoginScreen, "another phone");
    std::string notification;
    // The event hands over an untyped pointer, so the cast must name the type whose event is
    // listened to.
    Events::In().listen(S2cOperationDetail::event, [&](void* data) {
        const auto& detail = *static_cast<S2cOperationDetail*>(data);
        notification +=
            std::to_string(detail.operationInfo.operationType) + " of " + std::to_string(detail.netGuestInfo.guestId);
    });
    // The request names its target, the game's player, whereas the notification names its sender.
    // The operation also changes on the way, from RequestFriendship to FriendshipRequested.
    mei.ask(command::friendOperation, ajson::write(OperationInfo(OperationInfo::RequestFriendship, player)));
    waitUntil([&] { return !notification.empty(); });
    EXPECT_EQ(notification, std::to_string(OperationInfo::FriendshipRequested) + " of " + std::to_string(mei.id));
    SocketSendMsgUtils_FriendSystem::sendMsg_requestOperation("snsAgreefriendEvent",
                                                              OperationInfo(OperationInfo::AcceptFriendship, mei.id));
    C2sRequestFriends all;
    all.iCount = 100;
    int friends = 0;
    // Sent right after the acceptance and only once. If the server answered with a list that lacks
    // the new friend, the wait below would time out.
    SocketSendMsgUtils_FriendSystem::sendMsg_requestFriends(
        "testRequest", all, [&](bool, const S2cRequestFriends& list) { friends = int(list.netGuestInfos.size()); });
    waitUntil([&] { return friends > 0; });
}

TEST_F(Account, PlayersHaveSeparateBalances) {
    Player mei(*server);
    mei.logIn("mei", Player::LoginScreen, "another phone");
    wallet().addCoin_network(7, "gift", logPayment("mine"));
    // Changes the other balance at nearly the same time. Both players start with 500, so a mix-up
    // would show in 507 or 480.
    mei.ask(command::addToBalance, R"({"CoinsNum":-20})");
    waitUntil([&] { return callbackLog == "mine "; });
    EXPECT_EQ(balance("CoinsNum"), 507);
    EXPECT_EQ(mei.coins(), 480);
}

TEST(OnlineParam, InvalidValuesKeepTheirDefaults) {
    OnlineParamCenter center;
    // The reference is taken before any values are read and shows the result of each later
    // initParams.
    const OnlineParam& param = center.getOnlineParam();
    // Each entry is judged on its own. The text "many" leaves the win count at 7, while the
    // interval in a valid object becomes 30 and its absent neighbours stay 0.
    center.initParams(Json::parse(R"({"rateSwitch":7,"showRateMatchWinCnt":"many","InterstitialControl":{"interval":30},
        "VideoControl":{"openChest":1,"summaryChest":1,"RetryVideoMax":1,"shopChest":[1,"x"]},"displayNameAndAvatar":1,
        "turnOnInterstitial":false,"gameControl":{"AIHitNum":[3,5],"shortHitDis":[[120,300],[1],"x"],"birdieSpeed":{}}})"));
    EXPECT_EQ(param.rateSwitch, "off");
    EXPECT_EQ(param.showRateMatchWinCnt, 7);
    EXPECT_EQ((std::vector{param.interval, param.pause, param.success}), (std::vector{30, 0, 0}));
    EXPECT_EQ(param.shopChest, (std::array{1, 5, 30, 120, 240}));
    // The number 1 is not accepted as true, so displayNameAndAvatar stays false, while the proper
    // false for turnOnInterstitial is taken.
    EXPECT_FALSE(param.displayNameAndAvatar || param.turnOnInterstitial);
    EXPECT_EQ(param.AIHitNum, (std::vector{3, 5}));
    // Only the complete pair becomes a point. The list with one number and the text are dropped
    // without spoiling their neighbour.
    EXPECT_EQ(param.shortHitDis, (std::vector{Vec2{120, 300}}));
    // A list instead of an object changes nothing: the 30 from before stays and does not return to
    // its default.
    center.initParams(Json::parse("[1]"));
    EXPECT_EQ(param.interval, 30);
    Session::end();
}
