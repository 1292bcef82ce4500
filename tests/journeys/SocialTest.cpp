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

class Social : public WholeGame {
protected:
    void enterWithEverything() {
        enterGame();
        server->setValues(player, R"({"totalGameV3X":7,"LeagueTrophyUNLOCK":3,"newTutorialStep":12})");
        server->setProfile(player, R"({"Name":"我"})");
        enterAgain();
        seconds(2);
    }
    void returnToMenu() {
        Director::In().replaceScene(createScene(MainLayer5::create(MainLayer5::Main)));
        seconds(1.5f);
    }
    // All texts in a part of the screen, from top to bottom.
    std::string read(const std::string& part) {
        const Node* const node = waitFor(part);
        return node ? textsIn(*node) : "";
    }

    // Lets another player of the same leaderboard win so many coins.
    void letWin(const std::string& name, int coins) {
        Player& other = *others.emplace_back(std::make_unique<Player>(*server));
        other.logIn(name);
        other.ask("2020", R"({"netRankType":0,"fromIndex":0,"iCount":0})");
        other.ask("206", "{\"CoinsNum\":" + std::to_string(coins) + "}", "PvpLeague_3");
    }

    // Sends an operation of another player, such as an invitation, to the local one.
    void act(Player& other, OperationInfo::EN_OPERATION_TYPE type, int64_t room = 0, float wait = 0.5f) {
        OperationInfo operation(type, player);
        operation.inviteVs.roomId = room;
        operation.inviteVs.username = "小美";
        other.ask("2000", ajson::write(operation));
        seconds(wait);
    }
    void befriend(Player& other) {
        other.ask("2010", R"({"friendsType":0,"fromIndex":0,"iCount":100})");
        act(other, OperationInfo::AskForFriendship);
        tap("ButtonList");
        seconds(0.5f);
        tap("ButtonAgree");
        seconds(0.5f);
        press(KeyBack);
        seconds(0.5f);
    }

    std::vector<std::unique_ptr<Player>> others;

private:
    static std::string textsIn(const Node& node) {
        if (!node.isVisible()) return "";
        const auto* const text = dynamic_cast<const ui::Text*>(&node);
        std::string all = text ? text->getString() + " " : "";
        for (const RefPtr<Node>& child : node.getChildren()) all += textsIn(*child);
        return all;
    }
};

}  // namespace

TEST_F(Social, PlacesChangeWhileOneLooks) {
    enterWithEverything();
    tap("SnsNode");
    seconds(1.5f);
    add("PvpLeague_3", "CoinsNum", 700, nullptr);
    seconds(1.5f);
    picture("ranks");
    EXPECT_NE(read("TableViewPanel").find("我 700 "), std::string::npos);
    letWin("mei", 20000);
    seconds(1.5f);
    add("PvpLeague_3", "CoinsNum", 50000, nullptr);
    seconds(1.5f);
    picture("ranks-first");
    EXPECT_NE(read("TableViewPanel").find("1 我 50700 "), std::string::npos);

    for (int i = 0; i < 70; ++i) {
        others.emplace_back(std::make_unique<Player>(*server))->logIn("player" + std::to_string(i));
        server->setProfile(others.back()->id, R"({"RanksNum":200})");
    }
    tap("ButtonFriends");
    seconds(1);
    picture("ranks-friends");
    tap("ButtonWorld");
    seconds(1);
    picture("ranks-world");
    EXPECT_NE(read("TableViewPanel").find("71 我 0 "), std::string::npos);
    tap("ButtonNormal");
    seconds(0.5f);
    tap("NetGroupButton");
    seconds(0.5f);
    picture("ranks-groups");
    press(KeyBack);
    EXPECT_TRUE(see("NetRankGroupHeader")) << "out of the page, not only of the groups";
}

TEST_F(Social, TheMenuTellsWhatHasHappened) {
    enterWithEverything();
    add("PvpLeague_3", "CoinsNum", 10000, nullptr);
    letWin("mei", 20000);
    seconds(1);
    returnToMenu();
    picture("rank-changing");
    waitFor("ContinueButton");
    picture("rank-changed");
    EXPECT_NE(read("TableViewPanel").find("1 mei 20000 2 我 10000 "), std::string::npos);
    tap("ContinueButton");
    seconds(1);

    server->endSeason();
    seconds(1);
    returnToMenu();
    picture("period-over");
    tap("ContinueButton");
    seconds(2);
    picture("period-group");
    const int before = balance("CoinsNum");
    tap("ContinueButton");
    seconds(2);
    picture("period-chest");
    EXPECT_GT(balance("CoinsNum"), before);
    returnToMenu();
    EXPECT_FALSE(see("ContinueButton"));
}

TEST_F(Social, TwoFindEachOtherMeetAndPart) {
    enterWithEverything();
    tap("ButtonFriends");
    seconds(1.5f);
    picture("friends-none");
    Player mei(*server);
    mei.logIn("mei");
    server->setProfile(mei.id, R"({"Sex":2,"HairColor":"orange","BodyColor":"brown"})");
    mei.ask("2010", R"({"friendsType":0,"fromIndex":0,"iCount":100})");

    const auto askFor = [this](const std::string& number) {
        tap("ButtonAdd");
        seconds(0.5f);
        Input::In().text(number);
        steps(2);
        tap(middleOf("FieldGround") + Vec2{0, -130});
        seconds(0.5f);
        const std::string answer = read("TextTip");
        picture("friends-add");
        press(KeyBack);
        seconds(0.5f);
        return answer;
    };
    EXPECT_EQ(askFor("45x67"), getStringWithId(text::noSuchPlayer) + " ") << "nobody has this number";
    EXPECT_EQ(askFor(std::to_string(player)), getStringWithId(text::thatIsYou) + " ");
    EXPECT_EQ(askFor(std::to_string(mei.id)), getStringWithId(text::requestSent) + " ");
    EXPECT_EQ(read("TextPlayerFriendNum"), "0/50 ") << "she has not agreed";
    act(mei, OperationInfo::AcceptFriendship);
    EXPECT_EQ(read("TextPlayerFriendNum"), "1/50 ");
    EXPECT_EQ(askFor(std::to_string(mei.id)), getStringWithId(text::alreadyYourFriend) + " ");
    EXPECT_NE(read("ListView_1").find(getStringWithId(text::online)), std::string::npos);
    EXPECT_EQ(read("InvitationText"), getStringWithId(text::tellYourId) + " ");
    picture("friends-one");
    const std::string& face = dynamic_cast<Sprite&>(*see("Unknown")).getPicture()->getName();
    EXPECT_NE(face.find("F-orange-brown"), std::string::npos) << face;

    server->hangUp(mei.id);
    seconds(1);
    EXPECT_NE(read("ListView_1").find(getStringWithId(text::offline)), std::string::npos);
    tap("ButtonPK");
    seconds(0.5f);
    EXPECT_EQ(read("TextTip"), getStringWithId(text::notFreeNow) + " ");
    press(KeyBack);
    seconds(0.5f);
    tap("Trophy");
    seconds(0.5f);
    picture("friends-card");
    tap("ButtonDel");
    seconds(1);
    picture("friends-parted");
    EXPECT_EQ(read("TextPlayerFriendNum"), "0/50 ");
    EXPECT_FALSE(see("ButtonDel"));

    for (const char* name : {"lan", "hong"}) {
        Player& other = *others.emplace_back(std::make_unique<Player>(*server));
        other.logIn(name);
        befriend(other);
    }
    picture("friends-two");
    EXPECT_TRUE(see("InvitationText")) << "there is room for it";

    for (const char* name : {"bai", "qing"}) {
        Player& other = *others.emplace_back(std::make_unique<Player>(*server));
        other.logIn(name);
        act(other, OperationInfo::AskForFriendship);
    }
    tap("ButtonList");
    seconds(0.5f);
    const Vec2 first = middleOf("ButtonReject");
    tap(first);
    seconds(0.2f);
    tap(first);  // a double click: by now the other one has moved up
    seconds(0.5f);
    EXPECT_TRUE(see("ButtonReject"));
}

TEST_F(Social, WhoHasTooManyFriendsHasToWait) {
    enterWithEverything();
    tap("ButtonFriends");
    seconds(1.5f);
    Player mei(*server);
    mei.logIn("mei");
    act(mei, OperationInfo::AskForFriendship);
    for (int i = 0; i < 50; ++i) {
        Player& other = *others.emplace_back(std::make_unique<Player>(*server));
        other.logIn("friend" + std::to_string(i));
        other.ask("2000", ajson::write(OperationInfo(OperationInfo::AskForFriendship, mei.id)));
        mei.ask("2000", ajson::write(OperationInfo(OperationInfo::AcceptFriendship, other.id)));
    }

    tap("ButtonList");
    seconds(0.5f);
    tap("ButtonAgree");
    seconds(0.5f);
    picture("friends-full");
    EXPECT_EQ(read("TextTip"), getStringWithId(text::friendListFull) + " ");
    press(KeyBack);
    seconds(0.5f);
    EXPECT_TRUE(see("ButtonAgree")) << "she still asks";
}

TEST_F(Social, AnInvitationLinkAsksForFriendship) {
    Player mei(*server);
    mei.logIn("mei");
    host::call("sendDeepLink", "https://play.test/?type=invitation&suid=" + std::to_string(mei.id) + "&from=chat");
    enterGame();
    seconds(0.5f);
    const std::vector<Json> news = mei.takePushMessages();
    ASSERT_EQ(news.size(), 1u);
    const Json asked = news[0]["data"]["operationInfo"];
    EXPECT_EQ(asked["operationType"].toInt(), int(OperationInfo::FriendshipAsked));
    EXPECT_EQ(asked["guestId"].toInt(), player);
    EXPECT_EQ(ADSdk::getInstance()->deepLinkText, "");
}

namespace {

// Silently cuts the game's connection to this address: it stays open, but leads nowhere.
class DeadLine {
public:
    explicit DeadLine(const std::string& url) {
        const int port = std::stoi(url.substr(url.rfind(':') + 1));
        const auto leadsThere = [port](int file) {
            sockaddr_in peer{};
            socklen_t size = sizeof peer;
            return getpeername(file, reinterpret_cast<sockaddr*>(&peer), &size) == 0 && ntohs(peer.sin_port) == port;
        };
        int line = 0;
        while (line < 1000 && !leadsThere(line)) ++line;  // the game's socket is older than those of its rivals
        socketpair(AF_UNIX, SOCK_STREAM, 0, ends);
        dup2(ends[0], line);
    }
    ~DeadLine() {
        for (const int end : ends) close(end);
    }
    DeadLine(const DeadLine&) = delete;
    DeadLine& operator=(const DeadLine&) = delete;

private:
    int ends[2];
};

class Challenge : public Social {
protected:
    Challenge() {
        enterWithEverything();
        tap("ButtonFriends");
        seconds(1.5f);
        mei = std::make_unique<Rival>(*server, "mei");
        befriend(mei->account);
        mei->account.takePushMessages();
    }
    ~Challenge() override { mei = nullptr; }
    void steps(int count) override {
        while (count-- > 0) {
            Social::steps(1);
            if (mei && ++passed % 10 == 0) mei->play();
        }
    }

    // Challenges the friend. Returns the number of the room in which the player waits.
    int64_t call() {
        tap("ButtonPK");
        seconds(0.5f);
        tap("ButtonStart");
        seconds(1);
        for (const Json& news : mei->account.takePushMessages()) {
            const Json invitation = news["data"]["inviteVs"];
            if (invitation["roomId"].toInt()) return invitation["roomId"].toInt();
        }
        return 0;
    }
    bool hears(OperationInfo::EN_OPERATION_TYPE type) {
        const auto isIt = [type](const Json& news) {
            return news["data"]["operationInfo"]["operationType"].toInt() == int(type);
        };
        return std::ranges::any_of(mei->account.takePushMessages(), isIt);
    }
    void beCalled(float wait = 0.5f) {
        if (!mei->room.deskNo) mei->createRoom(true);
        seconds(0.5f);
        act(mei->account, OperationInfo::Invite, mei->room.deskNo, wait);
    }

    std::unique_ptr<Rival> mei;
    int passed = 0;
};

}  // namespace

TEST_F(Challenge, EndsByTimeOrByWord) {
    EXPECT_NE(call(), 0);
    picture("challenge-waiting");
    EXPECT_FALSE(hears(OperationInfo::CancelInvitation));
    seconds(31);
    EXPECT_FALSE(see("TextTime"));
    EXPECT_TRUE(hears(OperationInfo::CancelInvitation));

    EXPECT_NE(call(), 0);
    act(mei->account, OperationInfo::RejectInvitation);
    EXPECT_EQ(read("TextTip"), getStringWithId(text::challengeDeclined) + " ");
    press(KeyBack);
    seconds(0.5f);

    beCalled();
    picture("challenged");
    EXPECT_NE(read("TextTitle").find("小美"), std::string::npos);
    act(mei->account, OperationInfo::CancelInvitation);
    EXPECT_EQ(read("TextTip"), getStringWithId(text::challengeCalledOff) + " ");
    press(KeyBack);
    seconds(0.5f);
    beCalled(0);
    waitFor("ButtonReject");
    tap("ButtonReject");  // meant for what was there before
    seconds(0.5f);
    EXPECT_FALSE(hears(OperationInfo::RejectInvitation));
    tap("ButtonReject");
    seconds(0.5f);
    EXPECT_TRUE(hears(OperationInfo::RejectInvitation));
}

// Otherwise the player would wait in front of a clock that stands still.
TEST_F(Challenge, ArrivesWhenTheLineIsBack) {
    tap("ButtonPK");
    seconds(0.5f);
    const DeadLine unnoticed(server->matchUrl());
    tap("ButtonStart");
    seconds(20);
    EXPECT_TRUE(hears(OperationInfo::Invite));
}

TEST_F(Challenge, WhoComesInTheLastSecondIsWelcome) {
    const int64_t room = call();
    seconds(27);
    mei->joinRoom(room);
    seconds(12);
    picture("challenge-match");
    EXPECT_FALSE(mei->frames.empty());
}

// Otherwise his friends would see him in a match, and no longer challenge him.
TEST_F(Challenge, IsOverForWhoStartsAnew) {
    call();
    enterAgain();
    seconds(1);
    const Json friends = mei->account.ask("2010", R"({"friendsType":0,"fromIndex":0,"iCount":1})");
    EXPECT_EQ(friends["data"]["netGuestInfos"][size_t(0)]["netState"].toInt(), int(NetGuestInfo::AtRest));
}

TEST_F(Challenge, WhoeverAcceptsPlays) {
    beCalled();
    tap("ButtonStart");
    seconds(12);
    EXPECT_FALSE(mei->frames.empty());
}

// Otherwise he would pay for both matches, and play one.
TEST_F(Challenge, CallsNobodyAwayFromAnotherMatch) {
    press(KeyBack);
    seconds(1);
    tap("ButtonMatch");
    seconds(1);
    tapIfThere("buttonGreen");  // agrees to the terms
    waitFor("TextRankpg");
    seconds(1);
    tap("ButtonEnter");
    seconds(2);
    beCalled();
    seconds(0.5f);
    EXPECT_TRUE(hears(OperationInfo::RejectInvitation));
    EXPECT_FALSE(see("ButtonReject"));
}
