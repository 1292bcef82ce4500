// Leagues, cups, friends, events and the shop, with the player's data on the server.

#include "NetSystem/connection/NetDataCenter.h"
#include "NetSystem/friends/SnsDataSingleton.h"
#include "NetSystem/senders/SocketSendMsgUtils_FriendSystem.h"
#include "NetSystem/store/UserDefaultNetDataCenter.h"
#include "economy/GameDataBaseManager.h"
#include "economy/league/League2021Layer.h"
#include "economy/league/SystemOpenConditionMgr.h"
#include "economy/shop/MenuShopData2022.h"
#include "engine/loop/Director.h"
#include "kit/Files.h"
#include "match/Opponents.h"
#include "progress/cup2022/Cup2022DataSingleton.h"
#include "progress/events/ActivityConfigDataSingleton.h"
#include "progress/pass/LevelsPass2021Layer.h"
#include "progress/worldcup/WorldCupSystem.h"
#include "simulation/Global.h"
#include "simulation/control/CharacterData.h"
#include "tests/net/ClientServerTest.h"
#include "tests/server/Player.h"
#include "ui/base/FlyingObjectsMgr.h"

using NetModelSpace::NetGuestInfo;
using NetModelSpace::OperationInfo;

namespace {

// Signs the player in before each test. Requests are answered later, so the tests wait for
// callbackLog: logCallback() adds its text and a space on success, and puts "!" before the space
// on refusal. Comparing the whole log also checks the order of the answers.
class Modes : public ClientServerTest {
protected:
    Modes() { startSession(); }
};

}  // namespace

TEST_F(Modes, TrophiesUnlockTheNextLeague) {
    EXPECT_EQ(League2021Layer::getTrophyCnt(true), 20);
    for (int i = 0; i < 5; ++i) League2021Layer::changeTrophy(20, nullptr);  // all requests are pending at once
    // Nothing is confirmed yet, so the league must still be closed.
    EXPECT_EQ(League2021Layer::getRankLevel(), 0);
    EXPECT_FALSE(SystemOpenConditionMgr::isOpenedByRank_StorySystem());

    // A change of 0 adds nothing, but its answer shows that the five changes before it are done.
    // changeTrophy() runs its callback twice, so the word appears twice in the log.
    League2021Layer::changeTrophy(0, logCallback("saved"));
    waitUntil([this] { return callbackLog == "saved saved "; });
    EXPECT_EQ(League2021Layer::getRankLevel(), 1);
    EXPECT_EQ(store().getDataForKey(key::packName), "rankPack1");  // is on offer now
    EXPECT_TRUE(SystemOpenConditionMgr::isOpenedByRank_StorySystem());
    EXPECT_FALSE(SystemOpenConditionMgr::isOpenedByRank_FriendSystem());
    EXPECT_EQ(balance("RanksNum"), 100);
    int flying = 0;
    FlyingObjectsMgr::getInstance()->getAllShouldShowUIAnimKeysCollection_Rank(flying);
    EXPECT_EQ(flying, 100);

    // Trophies lost in the second league don't count in the first one, and close no league.
    League2021Layer::setClickIndex(1);
    League2021Layer::changeTrophy(20, nullptr);
    // Sent without waiting for the gain before it. The gain lifts the record from 100 to 120, and
    // the loss must not lower it.
    League2021Layer::changeTrophy(-25, logCallback("lost"));
    waitUntil([this] { return callbackLog.ends_with("lost lost "); });
    // After the new sign-in, the values come from the server and not from what the game
    // remembered.
    restartSession();
    EXPECT_EQ(League2021Layer::getReceiveList(), Trophies{100});
    EXPECT_EQ(League2021Layer::getMostTrophies(), 120);
    EXPECT_EQ(League2021Layer::getRankLevel(), 1);

    EXPECT_EQ(League2021Layer::getClickIndex(), 1);
    // League 5 isn't unlocked, so the stored choice must not be returned.
    League2021Layer::setClickIndex(5);  // chosen by another player of this device
    EXPECT_EQ(League2021Layer::getClickIndex(), 1);
}

TEST_F(Modes, OldAccountsHaveTheirLeaguesUnlocked) {
    // The profile has a trophy total but no data about leagues, so the unlocked ones must be
    // derived from the total.
    server->setProfile(player, R"({"RanksNum":250})");
    restartSession();
    // The highest unlocked league is the last one that needs 250 trophies at most. The rank level
    // is a separate value and stays 0.
    const int league = League2021Layer::getMaxUnlock();
    EXPECT_LE(League2021Layer::getRankLevelCup(league), 250);
    EXPECT_GT(League2021Layer::getRankLevelCup(league + 1), 250);
    EXPECT_EQ(League2021Layer::getRankLevel(), 0);
}

TEST_F(Modes, CupTicketsRegenerate) {
    Cup2022DataSingleton& cup = *Cup2022DataSingleton::getInstance();
    const int maxTickets = Cup2022DataSingleton::GetFreeMaxTicketByConfig();
    EXPECT_EQ(cup.GetTicketTotal(), maxTickets);
    // Uses up the free tickets without waiting for answers, so the next request must be refused
    // although the server hasn't confirmed these yet.
    for (int i = 0; i < maxTickets; ++i) cup.UseTicket(nullptr);
    cup.UseTicket(logCallback("nothing left"));
    // The first argument selects the kind: false adds bought tickets, true free ones. One of the
    // two bought tickets is used next, which leaves 1.
    cup.AddTicket(false, 2, logCallback("bought"), false);
    cup.UseTicket(logCallback("paid"));
    waitUntil([this] { return callbackLog == "nothing left! bought paid "; });
    EXPECT_EQ(cup.GetFreeTicket(), 0);
    EXPECT_EQ(cup.GetTicket(), 1);
    // The result is the time until all free tickets are back, at 1800 seconds each. The bought
    // ticket doesn't shorten it.
    EXPECT_EQ(cup.CheckRecoverTicket(), maxTickets * 1800);

    // An hour brings back two tickets. The remaining time is right at once, but the tickets
    // themselves arrive with the server's answer.
    now += 2 * 1800;
    EXPECT_EQ(cup.CheckRecoverTicket(), (maxTickets - 2) * 1800);
    // This call comes while the first grant may still be pending. If both counted, there could be
    // 4 tickets instead of 2.
    cup.CheckRecoverTicket();  // called every second, but granted once
    waitUntil([&] { return cup.GetFreeTicket() > 0; });
    EXPECT_EQ(cup.GetFreeTicket(), 2);
    // Two tickets are there already, so adding the full number must stop at the maximum.
    cup.AddTicket(true, maxTickets, logCallback("filled"), false);
    waitUntil([this] { return callbackLog.ends_with("filled "); });
    EXPECT_EQ(cup.GetFreeTicket(), maxTickets);
    EXPECT_EQ(cup.CheckRecoverTicket(), 0);
}

TEST_F(Modes, CupChapterUnlocksASkillForOneSlot) {
    Cup2022DataSingleton& cup = *Cup2022DataSingleton::getInstance();
    // One entry per slot, with 0 for an empty one. A new player wears skill 1000 in the first
    // slot.
    EXPECT_EQ(cup.GetAllInstallSkill(), std::vector({1000, 0, 0, 0, 0}));
    EXPECT_FALSE(cup.IsUnLockSkill(1001));
    cup.curItemId = 0;
    // The loop counts in the singleton's own field, because GetRewardByConfig() is given no
    // position. It ends at the first position without a reward, which is the end of the chapter.
    for (cup.curPlayPos = 0; !cup.GetRewardByConfig(true).empty(); ++cup.curPlayPos) {
        EXPECT_FALSE(cup.IsPass(0));
        cup.UpdateReceive(0, cup.curPlayPos + 1);
        cup.SetSkillState(0, 1000, logCallback("worn already"));
        // The next position may only be played when the progress of this one has arrived.
        waitUntil([&] { return cup.GetPlayPosByItem(0) > cup.curPlayPos; });
    }
    EXPECT_TRUE(cup.IsPass(0));
    EXPECT_TRUE(cup.IsUnLockSkill(1001));
    EXPECT_EQ(Cup2022DataSingleton::GetAllPassFlagIconByServer(cup.GetReceiveStr()).size(), 1u);
    // Repeated entries count separately, and the empty part before the first comma doesn't count.
    EXPECT_EQ(Cup2022DataSingleton::GetAllPassFlagIconByServer(",9,9").size(), 2u);

    callbackLog.clear();
    cup.SetSkillState(1, 1001, logCallback("taken"));
    // Refused although the request before it is still unanswered: the log shows both refusals
    // ahead of the first success. So the check must include pending changes.
    cup.SetSkillState(2, 1001, logCallback("twice"));
    cup.SetSkillState(3, 77, logCallback("unknown"));
    // Skill 0 empties the slot.
    cup.SetSkillState(0, 0, logCallback("put away"));
    waitUntil([this] { return callbackLog == "twice! unknown! taken put away "; });
    EXPECT_EQ(cup.GetAllInstallSkill(), std::vector({0, 1001, 0, 0, 0}));
}

TEST_F(Modes, WorldCupDefeatEndsThePaidRun) {
    WorldCupSystem::setPayedForGame(logCallback("paid"));
    waitUntil([this] { return callbackLog == "paid "; });
    setNextOpponent(WorldCupSystem::getOpponent());
    const CharacterData& opponent = *Global::In().opponentCharacter;
    EXPECT_EQ(opponent.role.nick, "英格兰");
    EXPECT_EQ(opponent.strategy.rank, 3);
    EXPECT_GT(opponent.getPropertyInt(PROPERTY_ENDURANCE), 25);
    // The results are sent in a row, without waiting for an answer to any of them.
    for (int round = 0; round < 3; ++round) WorldCupSystem::setGameResult_network(true);
    WorldCupSystem::setGameResult_network(false);
    // Pays for another run straight after the defeat. Its answer also shows that the four results
    // before it have been handled.
    WorldCupSystem::setPayedForGame(logCallback("played"));
    waitUntil([this] { return callbackLog == "paid played "; });
    restartSession();
    // The new payment and the summary of the lost run must exist side by side on the server.
    EXPECT_EQ(WorldCupSystem::getRun(), (WorldCupRun{.lastTryRoundId = 2, .hasPayForGame = true, .needSummary = true}));
    // Closing the summary resets the round as well, but must not use up the payment.
    WorldCupSystem::restSummaryData();
    EXPECT_EQ(WorldCupSystem::getRun(), (WorldCupRun{.hasPayForGame = true}));
}

TEST_F(Modes, FriendListFollowsTheServer) {
    Player other(*server);
    other.logIn("al");
    other.ask(command::listFriends, R"({"friendsType":0,"fromIndex":0,"iCount":9})");
    // Sends an operation of the signed-in player that concerns the other one.
    const auto send = [&](OperationInfo::EN_OPERATION_TYPE type) {
        SocketSendMsgUtils_FriendSystem::sendMsg_requestOperation("test", OperationInfo(type, other.id));
    };
    SnsDataSingleton& friends = *SnsDataSingleton::getInstance();
    friends.reqFriendData();

    // Friend requests during a match are loaded when the player returns to the menu.
    other.ask(command::friendOperation, ajson::write(OperationInfo(OperationInfo::RequestFriendship, player)));
    waitSeconds(0.5f);
    EXPECT_FALSE(friends.isShowRedDot());
    // Stands for the return to the menu, which loads the requests that were left alone during the
    // match.
    friends.reqApplyFriendData();
    waitUntil([&] { return friends.isShowRedDot(); });

    // An empty node with this tag is enough for the game to believe that the menu is open. From
    // here on, messages from friends take effect without a further request for the list.
    Director::In().getRunningScene()->addChild(Node::create(), 0, Loading::menuTag);
    send(OperationInfo::AcceptFriendship);
    waitUntil([&] { return !friends.getFriends().empty(); });
    EXPECT_FALSE(friends.isShowRedDot());
    EXPECT_EQ(friends.getFriends()[0].netState, NetGuestInfo::Online);

    // The game doesn't ask for the state; the server has to report the change by itself.
    other.disconnect();
    waitUntil([&] { return friends.getFriends()[0].netState == NetGuestInfo::Offline; });
    send(OperationInfo::DeleteFriend);
    waitUntil([&] { return friends.getFriends().empty(); });

    // A player sends a request, and then deletes the account.
    Player guest(*server);
    guest.logIn("mo");
    guest.ask(command::friendOperation, ajson::write(OperationInfo(OperationInfo::RequestFriendship, player)));
    waitUntil([&] { return friends.isShowRedDot(); });
    guest.ask(command::deleteAccount, "{}");
    // The accepted account may no longer exist at this point. The request must still disappear, or
    // the red dot would stay on for good. The helper above can't be used, since it is bound to the
    // other player.
    SocketSendMsgUtils_FriendSystem::sendMsg_requestOperation("test",
                                                              OperationInfo(OperationInfo::AcceptFriendship, guest.id));
    waitUntil([&] { return !friends.isShowRedDot(); });
}

// Either field of the message may contain the player who withdraws.
TEST_F(Modes, RequestsAndInvitationsCanBeWithdrawn) {
    const SnsDataSingleton& friends = *SnsDataSingleton::getInstance();
    Director::In().getRunningScene()->addChild(Node::create(), 0, Loading::menuTag);
    // Dispatches the event as if the server had sent the message, so each field can be filled
    // separately.
    const auto receive = [](OperationInfo::EN_OPERATION_TYPE type, int guest, int inviter) {
        NetModelSpace::S2cOperationDetail detail;
        detail.operationInfo = OperationInfo(type, guest);
        detail.netGuestInfo.guestId = guest;
        detail.inviteVs.guestId = inviter;
        Events::In().dispatch(NetModelSpace::S2cOperationDetail::event, &detail);
    };
    receive(OperationInfo::FriendshipRequested, 5, 0);
    // Player 6 has sent no request, so the one from player 5 must remain.
    receive(OperationInfo::RequestWithdrawn, 6, 0);
    EXPECT_TRUE(friends.isShowRedDot());
    receive(OperationInfo::RequestWithdrawn, 5, 0);
    EXPECT_FALSE(friends.isShowRedDot());

    // In each round, one of the two fields names player 5 and the other is 0.
    for (const auto& [guest, inviter] : {std::pair(5, 0), std::pair(0, 5)}) {
        SCOPED_TRACE(guest ? "the inviter is in netGuestInfo" : "the inviter is in inviteVs");
        receive(OperationInfo::Invite, 0, 5);
        // A cancellation by somebody else must leave the invitation on the screen.
        receive(OperationInfo::CancelInvitation, 6, 6);
        EXPECT_TRUE(findVisible("ButtonReject"));
        receive(OperationInfo::CancelInvitation, guest, inviter);
        // Leaves time for the dialog to close and for the tip that replaces it.
        waitSeconds(1);
        EXPECT_FALSE(findVisible("ButtonReject"));
        EXPECT_TRUE(findVisible("TextTip"));
    }
}

TEST_F(Modes, PassLevelsAreRewarded) {
    const int needed = LevelsPass2021Layer::readJsonConfig().at(0).exp;
    // One point short of the next level, so the 3 points that follow cross the limit and 2 remain.
    // If a level needed 100, then 99 + 3 = 102 would give level 2 and 2 points.
    LevelsPass2021Layer::addExp(needed - 1);
    LevelsPass2021Layer::addExp(3);
    EXPECT_EQ(LevelsPass2021Layer::getPass().exp, 2);
    // takeGain() hands over the collected gain and clears it, so the second call finds no points.
    EXPECT_TRUE(LevelsPass2021Layer::takeGain().isLevelUp);
    EXPECT_EQ(LevelsPass2021Layer::takeGain().exp, 0);

    const int coins = balance("CoinsNum");
    LevelsPass2021Layer::receive(1, PassReward::Free, logCallback("first"));
    // Refused while the first request is still pending, so a quick second tap can't pay twice. The
    // log therefore starts with the two refusals.
    LevelsPass2021Layer::receive(1, PassReward::Free, logCallback("again"));
    LevelsPass2021Layer::receive(1, PassReward::Paid, logCallback("without the pass"));
    LevelsPass2021Layer::buy(logCallback("bought"));
    waitUntil([this] { return callbackLog == "again! without the pass! first bought "; });
    // The reward is added exactly once, and the pass itself takes no coins.
    EXPECT_EQ(balance("CoinsNum"), coins + LevelsPass2021Layer::readJsonConfig()[0].fCnt);
    // The points had reached level 2, and the purchase adds another level.
    EXPECT_EQ(LevelsPass2021Layer::getPass().level, 3);

    LevelsPass2021Layer::buy(logCallback("unaffordable"));
    waitUntil([this] { return callbackLog.ends_with("unaffordable! "); });
    EXPECT_EQ(LevelsPass2021Layer::getPass().level, 3);
}

TEST_F(Modes, PassStartsAgainEachMonth) {
    LevelsPass2021Layer::addExp(LevelsPass2021Layer::readJsonConfig().at(0).exp);
    LevelsPass2021Layer::receive(1, PassReward::Free, logCallback("received"));
    waitUntil([this] { return callbackLog == "received "; });
    EXPECT_EQ(LevelsPass2021Layer::getPass().level, 2);

    // No month is longer than 31 days, so this always leads into a later month.
    now += 31 * 86400;
    LevelsPass2021Layer::checkBuyRest(logCallback("new month"));
    waitUntil([this] { return callbackLog.ends_with("new month "); });
    EXPECT_EQ(LevelsPass2021Layer::getPass().level, 1);
    // Entry 0 belongs to level 1 and holds one bit per kind of reward, so the free reward can be
    // received again.
    EXPECT_FALSE(LevelsPass2021Layer::getPass().received[0] & int(PassReward::Free));

    // A pass bought before the menu has started the new month stays valid.
    LevelsPass2021Layer::addExp(1);
    now += 31 * 86400;
    // The pass is bought while the data still belongs to the old month. The reset that follows
    // must not take it away.
    LevelsPass2021Layer::upgrdleL();
    LevelsPass2021Layer::checkBuyRest(logCallback("next month"));
    waitUntil([this] { return callbackLog.ends_with("next month "); });
    EXPECT_TRUE(LevelsPass2021Layer::getPass().hasPaidPass());
}

TEST_F(Modes, SkinEventLastsAWeekAndPaysOnce) {
    ActivityConfigDataSingleton& event = *ActivityConfigDataSingleton::getInstance();
    // The result is the number of seconds left, and 0 while the event is closed. It opens with the
    // second league.
    EXPECT_EQ(event.IsOpenGiftSkinActivity2023(), 0);
    League2021Layer::reSetRank(100);
    waitUntil([] { return League2021Layer::getRankLevel() == 1; });
    EXPECT_EQ(event.IsOpenGiftSkinActivity2023(), 7 * 86400);
    const SkinEvent trial = ActivityConfigDataSingleton::getPackagedEvent(0);
    event.UpGradleSkinActivityLevel(trial);
    waitUntil([&] { return event.getGiftSkinActivityLevel(trial) == 1; });

    const int coins = balance("CoinsNum");
    // The second claim is sent before the first is answered. The coins are compared after the
    // restart, when a double payment would show in the server's balance.
    for (int i = 0; i < 2; ++i) event.setGiftSkinActivityReceive(trial, 0);
    waitUntil([&] { return balance("CoinsNum") > coins; });
    now += 86400;
    restartSession();
    // One of the seven days is over; the tolerance covers the time that the restart takes.
    EXPECT_NEAR(event.IsOpenGiftSkinActivity2023(), 6 * 86400, 10);
    EXPECT_TRUE(event.getGiftSkinActivityReceiveStatue(trial, 0));
    EXPECT_EQ(balance("CoinsNum"), coins + trial.rewards[0].count);
}

TEST_F(Modes, ShopOffersChangeDaily) {
    MenuShopData2022::setDailyRes(logCallback("new account"));
    waitUntil([this] { return callbackLog == "new account "; });
    EXPECT_EQ(MenuShopData2022::checkTimer(key::dayOffersEnd), 86400);
    EXPECT_TRUE(MenuShopData2022::dayHasFreeItem());
    const std::vector<Shop2021DayItem>& offers = MenuShopData2022::getDayOffers();
    for (int i = 0; i < int(offers.size()); ++i) {
        const bool isEquip = MenuShopData2022::getDayGoods(i).resourceType == EN_RESOURCE_TYPE::EquipPieces;
        const int rid = offers[size_t(i)].rid;
        // The condition holds both ways: equipment pieces have an id from 108 to 111 or from 300
        // up, and no other goods have one.
        EXPECT_EQ(isEquip, (rid >= 108 && rid <= 111) || rid >= 300) << i;
        // Buys each offer up to its limit, so the free one is used up too.
        for (int bought = 0; bought < offers[size_t(i)].buyTimes; ++bought) MenuShopData2022::saveDayBuyData(i);
    }
    EXPECT_FALSE(MenuShopData2022::dayHasFreeItem());
    EXPECT_EQ(MenuShopData2022::getChestDiscount(1), 40);
    MenuShopData2022::addChestBuyCount(1);
    // One purchase changes the value of chest 1 from 40 to 100, while chest 2 keeps its own.
    EXPECT_EQ(MenuShopData2022::getChestDiscount(1), 100);
    EXPECT_EQ(MenuShopData2022::getChestDiscount(2), 30);

    // A second call on the same day is sent first, and only the call after the change of day may
    // renew the offers.
    MenuShopData2022::setDailyRes(logCallback("same day"));
    now += 86400;
    MenuShopData2022::setDailyRes(logCallback("next day"));
    waitUntil([this] { return callbackLog.ends_with("same day next day "); });
    EXPECT_TRUE(MenuShopData2022::dayHasFreeItem());
    // The new day brings back the free item, but not the discount of a chest that was bought
    // before.
    EXPECT_EQ(MenuShopData2022::getChestDiscount(1), 100);
}
