/*
 * Checks the friend tools against a test server: changes of score and match count with their
 * callbacks, then a friend added by id and an invitation link. Callbacks append to a shared text,
 * and the tests play on until that text or a push message shows that the server has answered.
 */
#include "dormant/friends/FriendTools.h"
#include "dormant/friends/ShareLinks.h"

#include "NetSystem/friends/SnsDataSingleton.h"
#include "engine/loop/Director.h"
#include "engine/loop/Events.h"
#include "menu/MainLayer5.h"
#include "social/SnsAddLayer.h"
#include "tests/net/Online.h"
#include "tests/server/Player.h"
#include "ui/base/Loading.h"

using namespace NetModelSpace;
using namespace friendTools;

class FriendTools : public Online {
protected:
    FriendTools() { startSession(); }
};

TEST_F(FriendTools, CountMatches) {
    SnsDataSingleton& sns = *SnsDataSingleton::getInstance();
    // The refusal of -6 is heard before the success of the earlier call.
    addPkScore(5, note("more"));
    addPkScore(-6, note("too much"));
    sns.addPkCount(2, note("played"));
    playUntil([this] { return heard == "too much! more played "; });
    // Packs both numbers into one check: score 5 and count 2 give 52.
    EXPECT_EQ(sns.getPkScore() * 10 + sns.getPkCount(), 52);
    resetPkCount(note("anew"));
    playUntil([this] { return heard.ends_with("anew "); });
    EXPECT_EQ(sns.getPkCount(), 0);
}

TEST_F(FriendTools, FindAndInvite) {
    Player mei(*server);
    mei.logIn("mei", 0, "mei");
    const RefPtr<SnsAddLayer> page = SnsAddLayer::create();
    openPopUp(page);
    AutoAddFriend(*page, std::to_string(mei.id));
    playUntil([&] { return !mei.news().empty(); });

    Director::In().getRunningScene()->addChild(Node::create(), 0, Loading::menuTag);
    S2cOperationDetail news;
    news.operationInfo = OperationInfo(OperationInfo::FriendshipMade, mei.id);
    news.netGuestInfo.guestId = mei.id;
    news.netGuestInfo.username = "mei";
    Events::In().dispatch(S2cOperationDetail::event, &news);
    // The next id belongs to no known friend and must add an empty name.
    EXPECT_EQ(GetPlayNickName(mei.id) + GetPlayNickName(mei.id + 1), "mei");
    EXPECT_EQ(MainLayer5::urlParams(getInvitationLink(), "suid"), std::to_string(player));
}
