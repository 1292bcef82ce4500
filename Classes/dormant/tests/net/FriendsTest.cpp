/*
 * Drives the friend tools through a logged-in client, a second player and the test server, and
 * checks how share links are chosen from a property list. Score changes report to a log that the
 * tests wait on, since the replies arrive later. The link test needs no server; it swaps the file
 * search paths and puts them back.
 */
#include "NetSystem/friends/SnsDataSingleton.h"
#include "dormant/friends/FriendTools.h"
#include "dormant/friends/ShareLinks.h"
#include "dormant/tests/net/Dormant.h"
#include "engine/loop/Events.h"
#include "kit/Files.h"
#include "kit/PropertyList.h"
#include "menu/MainLayer5.h"
#include "social/SnsAddLayer.h"
#include "tests/server/Player.h"
#include "tests/support/Paths.h"
#include "tests/support/ScratchFolder.h"
#include "ui/base/Loading.h"

using namespace NetModelSpace;
using namespace friendTools;

TEST_F(Dormant, PkScoreAndPkCountAreChanged) {
    SnsDataSingleton& sns = *SnsDataSingleton::getInstance();
    addPkScore(5, logCallback("plus 5"));
    addPkScore(-6, logCallback("below zero"));
    // A change without a callback must be accepted too, and it leaves no entry in the log awaited
    // below.
    addPkScore(-6, nullptr);
    sns.addPkCount(2, logCallback("played"));
    waitForLog("below zero! plus 5 played ");
    EXPECT_EQ(sns.getPkScore() * 10 + sns.getPkCount(), 52);
    resetPkCount(logCallback("count reset"));
    waitForLog("count reset ");
    EXPECT_EQ(sns.getPkCount(), 0);
}

TEST_F(Dormant, FriendIsAddedByIdAndInvitedByLink) {
    Player mei(*server);
    mei.logIn("mei", Player::LoginScreen, "mei");
    const RefPtr<SnsAddLayer> page = SnsAddLayer::create();
    openPopUp(page);
    AutoAddFriend(*page, std::to_string(mei.id));
    waitUntil([&] { return !mei.takePushMessages().empty(); });

    // A child with the menu tag is put into the running scene before the friendship event is
    // dispatched.
    Director::In().getRunningScene()->addChild(Node::create(), 0, Loading::menuTag);
    S2cOperationDetail update;
    update.operationInfo = OperationInfo(OperationInfo::FriendshipMade, mei.id);
    update.netGuestInfo.guestId = mei.id;
    update.netGuestInfo.username = "mei";
    Events::In().dispatch(S2cOperationDetail::event, &update);
    EXPECT_EQ(GetPlayNickName(mei.id) + GetPlayNickName(mei.id + 1), "mei");
    EXPECT_EQ(MainLayer5::urlParams(getInvitationLink(), "suid"), std::to_string(player));
}

TEST(ShareLinks, SelectThePageForTheVictory) {
    const ScratchFolder folder;
    const std::vector<std::string> before = Files::searchPaths();
    Files::setPackageRoot(packageFile());
    Files::setSearchPaths({folder.path});
    // The three champion links share one value, so the expected text is the same whichever of them
    // is picked.
    const Value::Map links{{"matchWin_10", "ten"},
                           {"tournamentChampion_0", "cup"},
                           {"tournamentChampion_1", "cup"},
                           {"tournamentChampion_2", "cup"},
                           {"normalShare", "game"}};
    ASSERT_TRUE(Files::write(folder.path + "/shareLinkEn.xml", PropertyList::write(links)));
    // A win with 10 finds its own entry, "ten"; the second call gets a champion link and the third
    // the normal one.
    EXPECT_EQ(getShareUrl(3, 10) + " " + getShareUrl(2, 7) + " " + getShareUrl(5, 0), "ten cup game");
    // There is no entry for 11. The result starts with "http", unlike the values in the file, so
    // it comes from elsewhere.
    const std::string general = getShareUrl(3, 11);
    EXPECT_TRUE(general.starts_with("http")) << general;
    Files::setSearchPaths(before);
}
