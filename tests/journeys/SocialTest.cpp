/*
 * Plays the leaderboards, friend lists and challenges of the running game against the local test
 * server. The other players are further clients of that server, signed in by the test, so their
 * requests reach the game as those of real friends would. The tests check the texts on the screen,
 * or the push messages that the other players have received. A second fixture builds on the first:
 * it befriends a rival and lets him act while the game's steps run. Nearly all actions are
 * followed by a wait, because the answer has to travel through the server first.
 */
#include <arpa/inet.h>
#include <sys/socket.h>
#include <unistd.h>

#include "NetSystem/friends/SnsDataSingleton.h"
#include "NetSystem/host/ADSdk.h"
#include "core/MultiLanguageUtils.h"
#include "engine/loop/Director.h"
#include "engine/loop/Input.h"
#include "engine/tree/Sprite.h"
#include "engine/ui/Text.h"
#include "menu/MainLayer5.h"
#include "social/NetRankDataMgr.h"
#include "tests/journeys/WholeGame.h"
#include "tests/server/Rival.h"

using NetModelSpace::NetGuestInfo, NetModelSpace::OperationInfo;

namespace {

// Keeps the other players of a test signed in and offers the steps that the tests share.
class Social : public WholeGame {
protected:
    // The player's id is known only after the first entry, so the profile is set then and the game
    // entered again. The name means "me" and is what the tests look for in the leaderboards.
    void enterWithAllFeatures() {
        enterGame();
        setStored({{key::gamesPlayed, 7}, {key::unlockedLeague, 3}});
        server->setProfile(player, R"({"Name":"我"})");
        reenterGame();
        waitSeconds(2);
    }
    // Puts a new main menu in place of the current page, so that the menu opens anew with whatever
    // has changed on the server.
    void returnToMenu() {
        Director::In().replaceScene(createScene(MainLayer5::create(MainLayer5::Main)));
        waitSeconds(1.5f);
    }
    // The visible texts in a part of the screen, each followed by a space.
    std::string read(const std::string& part) {
        // If the part doesn't appear, the result is empty and the comparison in the test fails,
        // without a crash.
        const Node* const node = waitFor(part);
        return node ? textsIn(*node) : "";
    }

    // Signs in another player of the same leaderboard, and gives him coins.
    void addCoinsTo(const std::string& name, int coins) {
        // The player is stored in `others` because he would be signed out at the end of this
        // function otherwise.
        Player& other = *others.emplace_back(std::make_unique<Player>(*server));
        other.logIn(name);
        other.ask(command::listRanks, R"({"netRankType":0,"fromIndex":0,"iCount":0})");
        // The coins go to the balance of league 3, the league that enterWithAllFeatures() unlocks.
        other.ask(command::addToBalance, "{\"CoinsNum\":" + std::to_string(coins) + "}", "PvpLeague_3");
    }

    // Sends an operation of another player, such as an invitation, to the local one.
    void sendOperation(Player& other, OperationInfo::EN_OPERATION_TYPE type, int64_t room = 0, float wait = 0.5f) {
        OperationInfo operation(type, player);
        // The operation is addressed to the local player; the sender is the client that asks. The
        // room matters for invitations and stays 0 for the rest.
        operation.inviteVs.roomId = room;
        operation.inviteVs.username = "小美";
        other.ask(command::friendOperation, ajson::write(operation));
        waitSeconds(wait);
    }
    // The friends page must be open, because this taps its list of requests. The back key closes
    // that list again, so the page is left as it was.
    void befriend(Player& other) {
        other.ask(command::listFriends, R"({"friendsType":0,"fromIndex":0,"iCount":100})");
        sendOperation(other, OperationInfo::RequestFriendship);
        tap("ButtonList");
        waitSeconds(0.5f);
        tap("ButtonAgree");
        waitSeconds(0.5f);
        pressKey(KeyBack);
        waitSeconds(0.5f);
    }

    // The pointers keep each player at the same address while the vector grows, so references to
    // earlier players stay valid.
    std::vector<std::unique_ptr<Player>> others;

private:
    // Takes a node's own text first and then its children in order. A hidden node hides everything
    // below it. A row with the texts 1, mei and 20000 gives "1 mei 20000 ".
    static std::string textsIn(const Node& node) {
        if (!node.isVisible()) return "";
        const auto* const text = dynamic_cast<const ui::Text*>(&node);
        std::string all = text ? text->getString() + " " : "";
        for (const RefPtr<Node>& child : node.getChildren()) all += textsIn(*child);
        return all;
    }
};

}  // namespace

TEST_F(Social, LeaderboardUpdatesWhileOpen) {
    enterWithAllFeatures();
    tap("SnsNode");
    waitSeconds(1.5f);
    addCurrency("PvpLeague_3", "CoinsNum", 700, nullptr);
    waitSeconds(1.5f);
    saveScreenshot("ranks");
    EXPECT_NE(read("TableViewPanel").find("我 700 "), std::string::npos);
    addCoinsTo("mei", 20000);
    waitSeconds(1.5f);
    addCurrency("PvpLeague_3", "CoinsNum", 50000, nullptr);
    waitSeconds(1.5f);
    saveScreenshot("ranks-first");
    // 700 + 50000 = 50700 coins, more than the 20000 of mei, so the player must move to the first
    // place.
    EXPECT_NE(read("TableViewPanel").find("1 我 50700 "), std::string::npos);
}

TEST_F(Social, LeaderboardShowsFriendsWorldAndGroups) {
    enterWithAllFeatures();
    tap("SnsNode");
    waitSeconds(1.5f);
    // These 70 players have a higher rank value than the local one, who therefore comes 71st with
    // 0.
    for (int i = 0; i < 70; ++i) {
        others.emplace_back(std::make_unique<Player>(*server))->logIn("player" + std::to_string(i));
        server->setProfile(others.back()->id, R"({"RanksNum":200})");
    }
    tap("ButtonFriends");
    waitSeconds(1);
    saveScreenshot("ranks-friends");
    tap("ButtonWorld");
    waitSeconds(1);
    saveScreenshot("ranks-world");
    EXPECT_NE(read("TableViewPanel").find("71 我 0 "), std::string::npos);
    tap("ButtonNormal");
    waitSeconds(0.5f);
    tap("NetGroupButton");
    waitSeconds(0.5f);
    saveScreenshot("ranks-groups");
    pressKey(KeyBack);
    EXPECT_TRUE(findVisible("NetRankGroupHeader")) << "the back key must close the list of groups, not the page";
}

TEST_F(Social, MenuShowsRankChangesAndSeasonResults) {
    enterWithAllFeatures();
    addCurrency("PvpLeague_3", "CoinsNum", 10000, nullptr);
    // The other player overtakes the local one, 20000 to 10000, before the menu is opened again.
    addCoinsTo("mei", 20000);
    waitSeconds(1);
    returnToMenu();
    saveScreenshot("rank-changing");
    waitFor("ContinueButton");
    saveScreenshot("rank-changed");
    EXPECT_NE(read("TableViewPanel").find("1 mei 20000 2 我 10000 "), std::string::npos);
    tap("ContinueButton");
    waitSeconds(1);

    server->endSeason();
    waitSeconds(1);
    returnToMenu();
    saveScreenshot("season-over");
    tap("ContinueButton");
    waitSeconds(2);
    saveScreenshot("season-group");
    // Read between the two taps, because the second one opens the chest that pays the coins.
    const int before = balance("CoinsNum");
    tap("ContinueButton");
    waitSeconds(2);
    saveScreenshot("season-chest");
    EXPECT_GT(balance("CoinsNum"), before);
    returnToMenu();
    // The results must not be shown a second time.
    EXPECT_FALSE(findVisible("ContinueButton"));
}

TEST_F(Social, FriendsAreAddedAndRemoved) {
    enterWithAllFeatures();
    tap("ButtonFriends");
    waitSeconds(1.5f);
    saveScreenshot("friends-none");
    Player mei(*server);
    mei.logIn("mei");
    // The portrait is chosen from these values: the picture name checked below contains
    // "F-orange-brown".
    server->setProfile(mei.id, R"({"Sex":2,"HairColor":"orange","BodyColor":"brown"})");
    mei.ask(command::listFriends, R"({"friendsType":0,"fromIndex":0,"iCount":100})");

    // Goes through the whole dialog, from opening to closing it, and returns the message it
    // showed. The trailing space comes from read().
    const auto sendRequestTo = [this](const std::string& number) {
        tap("ButtonAdd");
        waitSeconds(0.5f);
        Input::In().text(number);
        // Lets the typed number arrive in the field before the button is tapped.
        runSteps(2);
        // The button is tapped by its position, 130 below the middle of the input field.
        tap(middleOf("FieldGround") + Vec2{0, -130});
        waitSeconds(0.5f);
        // The message has to be read before the back key closes the dialog.
        const std::string answer = read("TextTip");
        saveScreenshot("friends-add");
        pressKey(KeyBack);
        waitSeconds(0.5f);
        return answer;
    };
    EXPECT_EQ(sendRequestTo("45x67"), getStringWithId(text::noSuchPlayer) + " ") << "an unknown id must be reported";
    EXPECT_EQ(sendRequestTo(std::to_string(player)), getStringWithId(text::thatIsYou) + " ");
    EXPECT_EQ(sendRequestTo(std::to_string(mei.id)), getStringWithId(text::requestSent) + " ");
    EXPECT_EQ(read("TextPlayerFriendNum"), "0/50 ") << "a request alone must not add a friend";
    // The friendship counts from the acceptance on: the number goes from 0 to 1, and another
    // request to the same player is turned down.
    sendOperation(mei, OperationInfo::AcceptFriendship);
    EXPECT_EQ(read("TextPlayerFriendNum"), "1/50 ");
    EXPECT_EQ(sendRequestTo(std::to_string(mei.id)), getStringWithId(text::alreadyYourFriend) + " ");
    EXPECT_NE(read("ListView_1").find(getStringWithId(text::online)), std::string::npos);
    EXPECT_EQ(read("InvitationText"), getStringWithId(text::tellYourId) + " ");
    saveScreenshot("friends-one");
    const std::string& face = dynamic_cast<Sprite&>(*findVisible("Unknown")).getPicture()->getName();
    EXPECT_NE(face.find("F-orange-brown"), std::string::npos) << face;

    // Cuts the friend's connection. The list must then show her as offline, and a challenge must
    // be refused with a message.
    server->disconnect(mei.id);
    waitSeconds(1);
    EXPECT_NE(read("ListView_1").find(getStringWithId(text::offline)), std::string::npos);
    tap("ButtonPK");
    waitSeconds(0.5f);
    EXPECT_EQ(read("TextTip"), getStringWithId(text::notFreeNow) + " ");
    pressKey(KeyBack);
    waitSeconds(0.5f);
    tap("Trophy");
    waitSeconds(0.5f);
    saveScreenshot("friends-card");
    tap("ButtonDel");
    waitSeconds(1);
    saveScreenshot("friends-removed");
    EXPECT_EQ(read("TextPlayerFriendNum"), "0/50 ");
    EXPECT_FALSE(findVisible("ButtonDel"));

    for (const char* name : {"lan", "hong"}) {
        Player& other = *others.emplace_back(std::make_unique<Player>(*server));
        other.logIn(name);
        befriend(other);
    }
    saveScreenshot("friends-two");
    EXPECT_TRUE(findVisible("InvitationText")) << "the invitation must show below a short list";
}

TEST_F(Social, DoubleTapRejectsOneFriendRequest) {
    enterWithAllFeatures();
    tap("ButtonFriends");
    waitSeconds(1.5f);
    for (const char* name : {"bai", "qing"}) {
        Player& other = *others.emplace_back(std::make_unique<Player>(*server));
        other.logIn(name);
        sendOperation(other, OperationInfo::RequestFriendship);
    }
    tap("ButtonList");
    waitSeconds(0.5f);
    // The position is read once, because after the first tap the same point belongs to the button
    // of the next request.
    const Vec2 first = middleOf("ButtonReject");
    tap(first);
    waitSeconds(0.2f);
    tap(first);  // a double click: the next request has moved up
    waitSeconds(0.5f);
    // Two requests were pending, so one must be left. If both taps had counted, the button would
    // be gone.
    EXPECT_TRUE(findVisible("ButtonReject"));
}

TEST_F(Social, RequestToAFullFriendListStaysPending) {
    enterWithAllFeatures();
    tap("ButtonFriends");
    waitSeconds(1.5f);
    Player mei(*server);
    mei.logIn("mei");
    // The request is sent while mei still has room for friends. Her list fills up only afterwards,
    // so the problem arises when the player agrees.
    sendOperation(mei, OperationInfo::RequestFriendship);
    for (int i = 0; i < 50; ++i) {
        Player& other = *others.emplace_back(std::make_unique<Player>(*server));
        other.logIn("friend" + std::to_string(i));
        // Each new player asks mei, and she accepts. After 50 rounds her list has reached the
        // limit that the friends page shows as "0/50".
        other.ask(command::friendOperation, ajson::write(OperationInfo(OperationInfo::RequestFriendship, mei.id)));
        mei.ask(command::friendOperation, ajson::write(OperationInfo(OperationInfo::AcceptFriendship, other.id)));
    }

    tap("ButtonList");
    waitSeconds(0.5f);
    tap("ButtonAgree");
    waitSeconds(0.5f);
    saveScreenshot("friends-full");
    EXPECT_EQ(read("TextTip"), getStringWithId(text::friendListFull) + " ");
    pressKey(KeyBack);
    waitSeconds(0.5f);
    EXPECT_TRUE(findVisible("ButtonAgree")) << "the request must stay in the list";
}

TEST_F(Social, InvitationLinkSendsAFriendRequest) {
    Player mei(*server);
    mei.logIn("mei");
    // The link arrives before the player has signed in, so the game has to keep it until then. It
    // carries the id of the player who sent the invitation.
    host::call("sendDeepLink", "https://play.test/?type=invitation&suid=" + std::to_string(mei.id) + "&from=chat");
    enterGame();
    waitSeconds(0.5f);
    const std::vector<Json> messages = mei.takePushMessages();
    // Stops the test here on failure, because the next line reads the first message.
    ASSERT_EQ(messages.size(), 1u);
    const Json operation = messages[0]["data"]["operationInfo"];
    EXPECT_EQ(operation["operationType"].toInt(), int(OperationInfo::FriendshipRequested));
    EXPECT_EQ(operation["guestId"].toInt(), player);
    // The text must be empty after use, so that the same link isn't followed again.
    EXPECT_EQ(ADSdk::getInstance()->deepLinkText, "");
}

namespace {

// Cuts the game's connection to this address without closing it: messages get lost unnoticed.
class SilentDisconnect {
public:
    explicit SilentDisconnect(const std::string& url) {
        const int port = std::stoi(url.substr(url.rfind(':') + 1));
        const auto isConnectedToServer = [port](int file) {
            sockaddr_in peer{};
            socklen_t size = sizeof peer;
            // The call fails for files that aren't connected sockets, so those are passed over.
            return getpeername(file, reinterpret_cast<sockaddr*>(&peer), &size) == 0 && ntohs(peer.sin_port) == port;
        };
        int file = 0;
        while (file < 1000 && !isConnectedToServer(file)) ++file;  // the first match is the game's own socket
        socketpair(AF_UNIX, SOCK_STREAM, 0, ends);
        // The game goes on using the same file number, which now leads to one end of the pair. Its
        // messages are accepted, but nobody reads them at the other end, and no error tells the
        // game so.
        dup2(ends[0], file);
    }
    ~SilentDisconnect() {
        // Closing the far end is what finally shows the game an end of its connection.
        for (const int end : ends) close(end);
    }
    // A copy would close the same two files again.
    SilentDisconnect(const SilentDisconnect&) = delete;
    SilentDisconnect& operator=(const SilentDisconnect&) = delete;

private:
    int ends[2];
};

// Adds a friend who can send, accept and play challenges. The constructor leaves the game on the
// friends page, with the friendship made.
class Challenge : public Social {
protected:
    Challenge() {
        enterWithAllFeatures();
        tap("ButtonFriends");
        waitSeconds(1.5f);
        mei = std::make_unique<Rival>(*server, "mei");
        befriend(mei->account);
        // Drops the messages from the friendship, so that the tests see only what comes later.
        mei->account.takePushMessages();
    }
    // The rival is destroyed before the base classes, whose server he uses.
    ~Challenge() override { mei = nullptr; }
    // Runs the steps one at a time and lets the rival act after every tenth: in 25 steps he acts
    // after the 10th and the 20th.
    void runSteps(int count) override {
        while (count-- > 0) {
            Social::runSteps(1);
            // The rival doesn't exist until the constructor has created him, and steps before that
            // aren't counted.
            if (mei && ++stepCount % 10 == 0) mei->play();
        }
    }

    // Challenges the friend. Returns the number of the room in which the player waits; 0 if no invitation was sent.
    int64_t challengeFriend() {
        tap("ButtonPK");
        waitSeconds(0.5f);
        tap("ButtonStart");
        waitSeconds(1);
        // Takes all messages from the friend's queue. A later hasReceived() therefore can't find
        // the invitation any more, only what has come since.
        for (const Json& message : mei->account.takePushMessages()) {
            const Json invitation = message["data"]["inviteVs"];
            if (invitation["roomId"].toInt()) return invitation["roomId"].toInt();
        }
        return 0;
    }
    // Empties the queue, whatever the result. Two calls in a row don't look at the same messages,
    // so a test can't check one batch for two types.
    bool hasReceived(OperationInfo::EN_OPERATION_TYPE type) {
        const auto isOfType = [type](const Json& message) {
            return message["data"]["operationInfo"]["operationType"].toInt() == int(type);
        };
        return std::ranges::any_of(mei->account.takePushMessages(), isOfType);
    }
    void receiveChallenge(float wait = 0.5f) {
        // The room is created once and used again for further challenges. Its number comes from
        // the server, hence the wait before it is sent.
        if (!mei->room.deskNo) mei->createRoom(true);
        waitSeconds(0.5f);
        sendOperation(mei->account, OperationInfo::Invite, mei->room.deskNo, wait);
    }

    std::unique_ptr<Rival> mei;
    int stepCount = 0;
};

}  // namespace

TEST_F(Challenge, EndsByTimeoutCancellationOrRejection) {
    EXPECT_NE(challengeFriend(), 0);
    saveScreenshot("challenge-waiting");
    EXPECT_FALSE(hasReceived(OperationInfo::CancelInvitation));
    // The invitation has been open for a second, so 32 seconds have passed after this. The waiting
    // dialog must be closed by then, and the friend told about it.
    waitSeconds(31);
    EXPECT_FALSE(findVisible("TextTime"));
    EXPECT_TRUE(hasReceived(OperationInfo::CancelInvitation));

    EXPECT_NE(challengeFriend(), 0);
    // The friend refuses this time. The player sees a message that has to be closed with the back
    // key before the next challenge.
    sendOperation(mei->account, OperationInfo::RejectInvitation);
    EXPECT_EQ(read("TextTip"), getStringWithId(text::challengeDeclined) + " ");
    pressKey(KeyBack);
    waitSeconds(0.5f);

    receiveChallenge();
    saveScreenshot("challenged");
    // The name that sendOperation() puts into the invitation.
    EXPECT_NE(read("TextTitle").find("小美"), std::string::npos);
    sendOperation(mei->account, OperationInfo::CancelInvitation);
    EXPECT_EQ(read("TextTip"), getStringWithId(text::challengeCalledOff) + " ");
    pressKey(KeyBack);
    waitSeconds(0.5f);
    // No wait here, so that the first tap comes as soon as the button is visible.
    receiveChallenge(0);
    waitFor("ButtonReject");
    tap("ButtonReject");  // ignored: the dialog has just opened
    waitSeconds(0.5f);
    EXPECT_FALSE(hasReceived(OperationInfo::RejectInvitation));
    // Half a second later the same tap must count.
    tap("ButtonReject");
    waitSeconds(0.5f);
    EXPECT_TRUE(hasReceived(OperationInfo::RejectInvitation));
}

TEST_F(Challenge, IsSentAfterAReconnect) {
    tap("ButtonPK");
    waitSeconds(0.5f);
    // Created between opening the dialog and sending, so the invitation itself goes into the dead
    // connection. The object lives until the end of the test, so the game has to find out about
    // the loss by itself.
    const SilentDisconnect disconnect(server->matchUrl());
    tap("ButtonStart");
    // Time for the game to notice the silence, connect again and repeat the invitation.
    waitSeconds(20);
    EXPECT_TRUE(hasReceived(OperationInfo::Invite));
}

TEST_F(Challenge, FriendCanJoinInTheLastSecond) {
    const int64_t room = challengeFriend();
    // With the second inside challengeFriend(), the friend joins about 28 seconds after the
    // invitation, shortly before it runs out.
    waitSeconds(27);
    mei->joinRoom(room);
    waitSeconds(12);
    saveScreenshot("challenge-match");
    // The rival has received frames, so the match is really running for both.
    EXPECT_FALSE(mei->frames.empty());
}

// Otherwise friends would see the player in a match, and could not challenge him.
TEST_F(Challenge, RestartCancelsTheInvitation) {
    challengeFriend();
    // The game starts again without cancelling the challenge by hand.
    reenterGame();
    waitSeconds(1);
    const Json friends = mei->account.ask(command::listFriends, R"({"friendsType":0,"fromIndex":0,"iCount":1})");
    // Asks from the friend's side, because her list is what decides whether she can challenge the
    // player.
    EXPECT_EQ(friends["data"]["netGuestInfos"][size_t(0)]["netState"].toInt(), int(NetGuestInfo::Online));
}

TEST_F(Challenge, AcceptingStartsTheMatch) {
    receiveChallenge();
    // In the dialog of a received challenge, this button accepts it.
    tap("ButtonStart");
    waitSeconds(12);
    EXPECT_FALSE(mei->frames.empty());
}

// Otherwise the player would pay for two matches and play one.
TEST_F(Challenge, IsRejectedDuringASearch) {
    // Leaves the friends page, where the constructor has ended, and starts a search for an
    // opponent from the menu.
    pressKey(KeyBack);
    waitSeconds(1);
    tap("ButtonMatch");
    waitSeconds(1);
    tapIfVisible("buttonGreen");  // agrees to the terms
    waitFor("TextRankpg");
    waitSeconds(1);
    tap("ButtonEnter");
    waitSeconds(2);
    receiveChallenge();
    waitSeconds(0.5f);
    // The game must refuse by itself: the friend gets the rejection, and the player is not shown a
    // dialog.
    EXPECT_TRUE(hasReceived(OperationInfo::RejectInvitation));
    EXPECT_FALSE(findVisible("ButtonReject"));
}
