/*
 * Sends commands to the server as one or more players and compares the JSON replies, the push
 * messages and the state of the connections. Player builds the requests and collects what comes
 * back, and takePushMessages() removes what it returns, so a test sees just the news since its
 * last call. Time is simulated: the clock stands at 1700000000 until advanceClock() or
 * shiftClock() moves it, which lets limits, delays and seasons be checked to the second.
 */
#include <arpa/inet.h>
#include <sys/socket.h>
#include <unistd.h>

#include "NetSystem/NetModels/Friends.h"
#include "kit/Files.h"
#include "tests/server/ServerTest.h"

using enum NetModelSpace::OperationInfo::EN_OPERATION_TYPE;
using Operations = std::vector<int>;

namespace {

const std::string noData = R"({"empty_member":0})";
constexpr int inMatch = NetModelSpace::NetGuestInfo::InMatch, offline = NetModelSpace::NetGuestInfo::Offline;
// Separators are rows like those of players, but their negative ranks can't be mistaken for real
// ones, which start at 0.
constexpr int promotedAbove = -20, relegatedBelow = -30;  // ranks of the separators in a leaderboard

// The other player's number appears twice, at the top and in the invitation. The room is passed as
// text but written without quotes, so it can be a number that doesn't fit into an int, such as
// 5000000000.
std::string operationTo(int operation, int other, const std::string& room = "0") {
    return R"({"operationType":)" + std::to_string(operation) + R"(,"guestId":)" + std::to_string(other) +
           R"(,"inviteVs":{"gameSet":1,"betValue":0,"guestId":)" + std::to_string(other) + R"(,"roomId":)" + room +
           R"(,"username":"Bo"}})";
}

Json listFriends(Player& player) {
    return player.ask(command::listFriends, R"({"friendsType":0,"fromIndex":0,"iCount":50})")["data"]["netGuestInfos"];
}

// Takes the friend notifications that the player has received since the last call. All are about the other player.
Operations takeOperations(Player& player, int other) {
    Operations all;
    for (const Json& message : player.takePushMessages()) {
        const Json data = message["data"];
        all.push_back(data["operationInfo"]["operationType"].toInt());
        // A notification names the other player in three places, and they must agree.
        for (const Json& id :
             {data["operationInfo"]["guestId"], data["netGuestInfo"]["guestId"], data["inviteVs"]["guestId"]}) {
            EXPECT_EQ(id.toInt(), other) << message.write();
        }
    }
    return all;
}

// Signs both in, and makes them friends who are online.
void makeFriends(Player& bo, Player& mei) {
    // Both must be signed in before the requests are written, as these contain the players'
    // numbers.
    bo.logIn("bo");
    mei.logIn("mei");
    listFriends(bo), listFriends(mei);
    bo.ask(command::friendOperation, operationTo(RequestFriendship, mei.id));
    mei.ask(command::friendOperation, operationTo(AcceptFriendship, bo.id));
    // Discards the notifications about the new friendship, so that a test finds only those it
    // causes itself.
    takeOperations(bo, mei.id), takeOperations(mei, bo.id);
}

}  // namespace

TEST_F(ServerTest, StoredValuesKeepTheirType) {
    Player player(*server);
    // The request names c twice, and the later value, 2, is the one that counts.
    player.logIn("bo");
    EXPECT_EQ(player.ask(command::storeValues, R"({"a":"3","b":false,"c":1,"d":",0,0","c":2})")["data"].write(),
              R"({"status":true})");
    // The request gives a default for each value. The stored ones win, even false over true, while
    // round and e, which were not stored, come back as their defaults. The reply is sorted by
    // name, has b once although it was asked for twice, and shortens 0.5000000 to 0.5.
    EXPECT_EQ(
        player.ask(command::getValues, R"({"b":true,"round":-1,"a":"","c":0,"d":"","b":true,"e":0.5000000})")["data"]
            .write(),
        R"({"a":"3","b":false,"c":2,"d":",0,0","e":0.5,"round":-1})");
}

TEST_F(ServerTest, ChestsFillSlotsAndUnlock) {
    Player player(*server);
    player.logIn("bo");
    for (const int slot : {2, 3, 4}) {
        player.ask(command::buySlot, R"({"holderId":)" + std::to_string(slot) + R"(,"openChestType":0})");
    }
    const std::string chest = R"({"chestId":203,"rankLvl":2})", first = R"({"holderId":0,"openChestType":0})";
    // Slot 4 is filled before the others. The default of -1 keeps a missing holderId from looking
    // like slot 0.
    for (const int slot : {4, 0, 1, 2, 3})
        EXPECT_EQ(player.ask(command::insertChest, chest)["data"]["holderId"].toInt(-1), slot);
    EXPECT_EQ(player.ask(command::insertChest, chest)["code"].toInt(), result::noFreeSlot);

    // Unlocking hasn't started yet, so there is no time to shorten and the status is false. The
    // same request succeeds below.
    EXPECT_EQ(player.ask(command::speedUp, R"({"holderId":0,"tSeconds":1800})")["data"].write(), R"({"status":false})");
    player.ask(command::startUnlocking, first);
    advanceClock(60);
    EXPECT_EQ(player.ask(command::startUnlocking, first)["data"]["startOpenTime"].toInt(), 1700000000)
        << "the unlock time must not start again";
    EXPECT_EQ(player.ask(command::speedUp, R"({"holderId":0,"tSeconds":1800})")["data"].write(), R"({"status":true})");
    const Json slots = player.ask(command::listChests, noData)["data"]["userChestInfoModels"];
    // A speed-up moves the start back instead of storing a remaining time: 1800 seconds less than
    // the 1700000000 at which unlocking began. The second start, 60 seconds later, leaves no
    // trace.
    EXPECT_EQ(slots[size_t(0)]["startOpenTime"].toInt(), 1700000000 - 1800);
    // Opening empties the slot, so the next chest finds room at 0 although the other four slots
    // are still full.
    player.ask(command::openChest, R"({"holderId":0,"openChestType":100})");
    EXPECT_EQ(player.ask(command::insertChest, chest)["data"]["holderId"].toInt(-1), 0);
}

TEST_F(ServerTest, RefusesRequestsWithoutAnAccount) {
    Player phone(*server);
    EXPECT_EQ(phone.ask(command::addToBalance, R"({"CoinsNum":1})")["code"].toInt(), result::notLoggedIn);
    // A silent sign-in doesn't create an account for an unknown name, unlike the ordinary one that
    // other tests use to make new players. An empty name is refused there, too.
    EXPECT_EQ(phone.logIn("nobody", Player::SilentRelogin)["code"].toInt(), result::noAccount);
    EXPECT_EQ(phone.logIn("")["code"].toInt(), result::noAccount);
}

TEST_F(ServerTest, RepeatedLoginGetsTheSameReply) {
    Player phone(*server);
    const std::string first = phone.logIn("bo").write();
    // Makes the phone sign in as if the first reply had been lost. The second reply must be the
    // same to the letter, so the repetition can't have made another account.
    phone.id = Player::idBeforeLogin;
    EXPECT_EQ(phone.logIn("bo").write(), first);
}

TEST_F(ServerTest, SignInEndsTheOlderConnection) {
    Player phone(*server), again(*server), tablet(*server);
    phone.logIn("bo");
    again.logIn("bo", Player::SilentRelogin);
    // The same device gets no message about the change, just the end of the old connection. A
    // different device, below, causes the message signedInElsewhere before the connection ends.
    EXPECT_TRUE(phone.takePushMessages().empty());
    EXPECT_FALSE(phone.isConnected()) << "a new connection from the same device must replace the old one";
    tablet.logIn("bo", Player::LoginScreen, "tablet");
    EXPECT_EQ(again.takePushMessages().at(0)["header"]["cmd"].toText(), command::signedInElsewhere);
    EXPECT_FALSE(again.isConnected());
}

TEST_F(ServerTest, AccountNameIsBoundToOnePlayer) {
    Player bo(*server), other(*server);
    bo.logIn("bo");
    const int id = bo.id;
    // Binding gives the account another name but keeps the player's number.
    EXPECT_EQ(bo.logIn("bo@elsewhere", Player::BindAccount)["data"]["basicUserInfo"]["ID"].toInt(), id);
    other.logIn("mei");
    EXPECT_EQ(other.logIn("bo@elsewhere", Player::BindAccount)["code"].toInt(), result::accountTaken);
    // The refused binding must not sign the other player out, so an ordinary command still works.
    EXPECT_EQ(other.ask(command::addToBalance, R"({"CoinsNum":1})")["code"].toInt(), result::done);
}

TEST_F(ServerTest, FriendRequestsAndInvitationsNotifyTheOtherPlayer) {
    Player bo(*server), mei(*server);
    bo.logIn("bo");
    mei.logIn("mei");
    listFriends(bo), listFriends(mei);
    // The steps build on each other, so their order matters: accepting what nobody asked for
    // becomes a request, and that is the request which the second step rejects. The two lists hold
    // what the step sends to each player. Repeating a request or an invitation sends nothing.
    const struct {
        const char* name;
        bool isBo;
        int operation;
        Operations toBo, toMei;
    } steps[] = {
        {"mei accepts a request that bo hasn't sent", false, AcceptFriendship, {FriendshipRequested}, {}},
        {"bo rejects mei's request", true, RejectFriendship, {RejectFriendship}, {}},
        {"bo requests friendship", true, RequestFriendship, {}, {FriendshipRequested}},
        {"bo repeats the request", true, RequestFriendship, {}, {}},
        {"mei requests friendship, too", false, RequestFriendship, {}, {RequestAlreadyReceived}},
        {"mei rejects bo's request", false, RejectFriendship, {}, {RejectFriendship}},
        {"bo requests friendship again", true, RequestFriendship, {}, {FriendshipRequested}},
        {"mei accepts the request", false, AcceptFriendship, {FriendshipAccepted}, {FriendshipMade}},
        {"bo sends a request to a friend", true, RequestFriendship, {AlreadyFriends}, {}},
        {"bo invites mei", true, Invite, {}, {Invite}},
        {"bo repeats the invitation", true, Invite, {}, {}},
        {"mei rejects the invitation", false, RejectInvitation, {RejectInvitation}, {}},
        {"bo's game rejects this notification", true, RejectInvitation, {}, {}},
        {"bo invites mei again", true, Invite, {}, {Invite}},
        {"bo cancels the invitation", true, CancelInvitation, {}, {CancelInvitation}},
        {"bo deletes mei", true, DeleteFriend, {FriendDeleted}, {DeletedByFriend}},
        {"mei requests friendship", false, RequestFriendship, {FriendshipRequested}, {}},
        {"bo accepts the request", true, AcceptFriendship, {FriendshipMade}, {FriendshipAccepted}},
    };
    for (const auto& [name, isBo, operation, toBo, toMei] : steps) {
        Player& one = isBo ? bo : mei;
        Player& other = isBo ? mei : bo;
        // Repetitions and rejections are also answered with done, so only the notifications show
        // what a step has caused. As done is 0, a missing code is read as -1.
        EXPECT_EQ(one.ask(command::friendOperation, operationTo(operation, other.id, "5000000000"))["code"].toInt(-1),
                  result::done)
            << name;
        // Both queues are emptied after each step, so a surplus notification is reported with the
        // step that sent it.
        EXPECT_EQ(takeOperations(bo, mei.id), toBo) << name;
        EXPECT_EQ(takeOperations(mei, bo.id), toMei) << name;
    }
}

TEST_F(ServerTest, RejectedNotificationIsRepeated) {
    Player bo(*server), mei(*server);
    makeFriends(bo, mei);
    mei.disconnect();
    EXPECT_EQ(takeOperations(bo, mei.id), Operations{FriendWentOffline});
    // A rejection from bo's game without an open invitation refers to the last notification, here
    // that mei went offline.
    bo.ask(command::friendOperation, operationTo(RejectInvitation, mei.id));
    advanceClock(4);
    EXPECT_EQ(takeOperations(bo, mei.id), Operations{});
    // Six seconds after the rejection in all; at four there was nothing yet. The minute that
    // follows shows that the repetition happens once.
    advanceClock(2);
    EXPECT_EQ(takeOperations(bo, mei.id), Operations{FriendWentOffline})
        << "a rejected notification must be repeated after five seconds";
    advanceClock(60);
    EXPECT_EQ(takeOperations(bo, mei.id), Operations{});
}

TEST_F(ServerTest, FriendsSeeWhetherAPlayerIsOnline) {
    Player bo(*server), mei(*server);
    makeFriends(bo, mei);
    server->setValues(mei.id, R"({"totalGameV3X":3,"winGameV3X":2})");
    mei.disconnect();
    EXPECT_EQ(takeOperations(bo, mei.id), Operations{FriendWentOffline});
    const Json card = listFriends(bo)[size_t(0)];
    EXPECT_EQ(card["username"].toText(), "mei");
    EXPECT_EQ(card["netState"].toInt(), offline);
    EXPECT_EQ(card["logOffTime"].toInt(), 1700000000);
    // The card shows a percentage, not the stored count: 2 wins in 3 games are 2 * 100 / 3 = 66,
    // rounded down.
    EXPECT_EQ(card["winGameV3X"].toInt(), 66);

    Player reconnected(*server);
    reconnected.logIn("mei", Player::SilentRelogin);
    EXPECT_EQ(takeOperations(bo, mei.id), Operations{FriendChanged}) << "a silent sign-in must be enough to be online";
}

TEST_F(ServerTest, DeletedAccountLeavesTheListsOfFriends) {
    Player bo(*server), mei(*server);
    makeFriends(bo, mei);
    // Makes sure that the friendship existed, as the empty list below would prove nothing
    // otherwise.
    EXPECT_EQ(listFriends(mei).size(), 1);
    bo.ask(command::deleteAccount, "{}");
    EXPECT_EQ(listFriends(mei).size(), 0);
}

TEST_F(ServerTest, LimitsHowOftenAFriendIsInvited) {
    Player bo(*server), mei(*server);
    makeFriends(bo, mei);
    int room = 0;
    const auto invite = [&] {
        // Each invitation gets a new room, because repeating the same one is ignored without
        // regard to any limit.
        bo.ask(command::friendOperation, operationTo(Invite, mei.id, std::to_string(++room)));
        return takeOperations(mei, bo.id).size();
    };
    size_t received = 0;
    for (int i = 0; i < 100; ++i) received += invite();
    // The clock stands still during the hundred invitations. The bounds leave the exact limit
    // open: some must arrive, but by far not all.
    EXPECT_GE(received, 5);
    EXPECT_LE(received, 10);
    EXPECT_EQ(takeOperations(bo, mei.id).back(), RejectInvitation) << "invitations beyond the limit must be rejected";
    // After a little more than a minute without invitations, the next one gets through again.
    advanceClock(61);
    EXPECT_EQ(invite(), 1);
}

TEST_F(ServerTest, NewFriendRequestsReplaceTheOldest) {
    Player bo(*server), mei(*server);
    bo.logIn("bo");
    // Sixty strangers and mei make 61 requests for 50 places, so the oldest 11 have to go. The
    // strangers' connections end with each round of the loop, but their requests remain.
    for (int i = 0; i < 60; ++i) {
        Player stranger(*server);
        stranger.logIn(std::to_string(i));
        stranger.ask(command::friendOperation, operationTo(RequestFriendship, bo.id));
    }
    mei.logIn("mei");
    mei.ask(command::friendOperation, operationTo(RequestFriendship, bo.id));
    const Json requests =
        bo.ask(command::listFriends, R"({"friendsType":1,"fromIndex":0,"iCount":100})")["data"]["netGuestInfos"];
    ASSERT_EQ(requests.size(), 50);
    // The newest request is the last in the list.
    EXPECT_EQ(requests[size_t(49)]["guestId"].toInt(), mei.id);
}

TEST_F(ServerTest, NewPlayersHaveBuiltInFriends) {
    // The built-in players exist only after this restart; elsewhere a new friendship gives a list
    // of exactly one.
    restart(true);
    Player player(*server);
    player.logIn("bo");
    const Json friends =
        player.ask(command::listFriends, R"({"friendsType":0,"fromIndex":0,"iCount":100})")["data"]["netGuestInfos"];
    std::vector<int> states;
    for (const Json& each : friends.elements()) states.push_back(each["netState"].toInt());
    EXPECT_EQ(states, (std::vector<int>{offline, inMatch, offline}));
    EXPECT_EQ(friends[size_t(0)]["imageUrl"].toText(), "http://" + server->lookupHost() + "/pictures/1000001.png");

    const Json requests =
        player.ask(command::listFriends, R"({"friendsType":1,"fromIndex":0,"iCount":50})")["data"]["netGuestInfos"];
    const int asker = requests[size_t(0)]["guestId"].toInt();
    player.ask(command::friendOperation, operationTo(AcceptFriendship, asker));
    // The player who accepts is told FriendshipMade, as between two real players.
    EXPECT_EQ(takeOperations(player, asker), Operations{FriendshipMade});
}

TEST_F(ServerTest, NewPlayerComesLastInTheWorldLeaderboard) {
    restart(true);
    Player player(*server);
    player.logIn("bo");
    const Json world =
        player.ask(command::listRanks, R"({"netRankType":2,"fromIndex":0,"iCount":0})")["data"]["netRankInfos"];
    // The player is in the fifth row. A count of 0 in the request doesn't mean an empty list; the
    // league test below gets 27 rows with it.
    EXPECT_EQ(world[size_t(4)]["guestId"].toInt(), player.id);
}

TEST_F(ServerTest, PlayersAreRankedRewardedAndPromotedEachSeason) {
    Player player(*server);
    player.logIn("bo");
    const auto table = [&] {
        return player.ask(command::listRanks, R"({"netRankType":0,"fromIndex":0,"iCount":0})")["data"];
    };
    // Finds the player by number, since the position in the list also counts separators. The
    // result is -1 if the player isn't listed.
    const auto ownRank = [&](const Json& data) {
        for (const Json& row : data["netRankInfos"].elements()) {
            if (row["guestId"].toInt() == player.id) return row["netRank"].toInt();
        }
        return -1;
    };
    player.ask(command::listFriends, R"({"friendsType":0,"fromIndex":0,"iCount":50})");
    const Json first = table();
    // The 27 rows include two separators. The one in row 5 has five rows above it, and the one in
    // row 26 is the last, so nobody is below it.
    EXPECT_EQ(first["netRankInfos"].size(), 27);
    EXPECT_EQ(first["netRankInfos"][5]["netRank"].toInt(), promotedAbove);
    EXPECT_EQ(first["netRankInfos"][26]["netRank"].toInt(), relegatedBelow)
        << "nobody may be relegated from the lowest level";
    EXPECT_GT(first["netRankBasic"]["endTime"].toInt(), now);
    EXPECT_GT(ownRank(first), 0);
    for (const Json& row : first["netRankInfos"].elements()) {
        const std::string url = row["imageUrl"].toText();
        // A picture may be absent, but if a row has an address, the file named after its last
        // slash must exist among the residents.
        EXPECT_TRUE(url.empty() || Files::exists("Residents/" + url.substr(url.rfind('/') + 1))) << url;
    }

    player.ask(command::addToBalance, R"({"CoinsNum":100000})", "PvpLeague_3");
    const auto updates = player.takePushMessages();
    // Stops the test if the number is wrong, because the next lines read the first message.
    ASSERT_EQ(updates.size(), 1);
    EXPECT_EQ(updates[0]["header"]["cmd"].toText(), command::rankChange);
    // The reward lifts the player to the top. As that rank is 0, a missing one is read as -1.
    EXPECT_EQ(updates[0]["data"]["netRank"].toInt(-1), 0);

    // A week is enough to end the season. The winner gets a single summary, with a chest and the
    // next level.
    advanceClock(7 * 24 * 3600);
    const auto summary = player.takePushMessages();
    ASSERT_EQ(summary.size(), 1);
    EXPECT_EQ(summary[0]["header"]["cmd"].toText(), command::seasonSummary);
    EXPECT_EQ(summary[0]["data"]["chestId"].toInt(), 205);
    EXPECT_EQ(summary[0]["data"]["netRankInfo"]["rankLevel"].toInt(), 1);

    // Until the summary is confirmed, the player still sees the finished season: the old level,
    // the same end and the same rank, even after earning more.
    player.ask(command::addToBalance, R"({"CoinsNum":50})", "PvpLeague_3");
    const Json old = table();
    EXPECT_EQ(old["rankListInfo"]["rankLevel"].toInt(-1), 0);
    EXPECT_EQ(old["netRankBasic"]["endTime"].toInt(), first["netRankBasic"]["endTime"].toInt());
    EXPECT_EQ(ownRank(old), 0);
    player.logIn("bo");
    EXPECT_EQ(player.takePushMessages().size(), 1) << "the summary must be repeated until the game confirms it";

    // The second round repeats the confirmation, as a game does when the reply was lost. It must
    // neither promote the player again nor skip a season: the level stays 1 and the season 2.
    for (int i = 0; i < 2; ++i) {
        EXPECT_EQ(player.ask(command::confirmSummary, R"({"operationType":1})", "SUMMARY")["data"]["chestId"].toInt(),
                  -1);
        const Json next = table();
        EXPECT_EQ(next["rankListInfo"]["rankLevel"].toInt(), 1);
        EXPECT_EQ(next["netRankBasic"]["iSeason"].toInt(), 2);
        // From this level players can be relegated, so the separator is no longer in the last row.
        EXPECT_EQ(next["netRankInfos"][21]["netRank"].toInt(), relegatedBelow);
    }
    for (const char* list : {"1", "2"}) {
        const Json rows =
            player.ask(command::listRanks, R"({"netRankType":)" + std::string(list) + R"(,"fromIndex":0,"iCount":0})");
        EXPECT_EQ(ownRank(rows["data"]), 0);
    }
}

TEST_F(ServerTest, HttpServerAnswersLookupsReportsAndPictureRequests) {
    // Sends one raw request and returns all that comes back. Server and client share this thread:
    // the connection and the request wait in the system's buffers until poll() handles them.
    const auto visit = [this](const std::string& request) {
        const std::string host = server->lookupHost();
        const int port = std::stoi(host.substr(host.find(':') + 1)), socket = ::socket(AF_INET, SOCK_STREAM, 0);
        const sockaddr_in address{.sin_family = AF_INET, .sin_port = htons(port), .sin_addr = {htonl(INADDR_LOOPBACK)}};
        EXPECT_EQ(connect(socket, reinterpret_cast<const sockaddr*>(&address), sizeof address), 0);
        EXPECT_EQ(write(socket, request.data(), request.size()), request.size());
        std::string reply;
        // Receiving must not block, or poll() would have no chance to produce the reply. The
        // number of rounds is fixed because no answer at all is a valid outcome, too.
        for (int i = 0; i < 100; ++i) {
            server->poll();
            char bytes[4096];
            if (const ssize_t count = recv(socket, bytes, sizeof bytes, MSG_DONTWAIT); count > 0)
                reply.append(bytes, count);
        }
        close(socket);
        return reply;
    };
    const std::string folder = "/riruvudur/public/?s=Server_";
    // Ends within the headers, so that each visit can add its own length, body or origin.
    const std::string lookup =
        "POST " + folder +
        "ServerAddress.Index&encodeData=%26os%3D1%26cv%3D105%26im%3Dx%26ex%3Dy HTTP/1.1\r\nHost: here\r\n";
    const std::string url = server->socketUrl(),
                      body = R"({"address":")" + url + R"(","countryCode":"cn","netCodeVersion":105,"serverList":{")" +
                             url + R"(":")" + server->matchUrl("x") + R"("},"param":{"turnOnInterstitial":false}})";
    // The lookup must work without a length, with a length of zero and with a body, which has no
    // effect on the answer.
    for (const char* length : {"\r\n", "Content-Length: 0\r\n\r\n", "Content-Length: 2\r\n\r\nhi"}) {
        const std::string reply = visit(lookup + length);
        EXPECT_TRUE(reply.starts_with("HTTP/1.1 200")) << reply;
        EXPECT_TRUE(reply.ends_with("\r\n\r\n" + body)) << reply;
    }
    EXPECT_EQ(visit(lookup + "Origin: http://example.com\r\n\r\n"), "") << "requests from web pages must get no answer";
    // The body is a JSON text that breaks off after its five bytes. The report is still accepted
    // with 200, and the text is kept with a newline after it.
    EXPECT_TRUE(visit("POST " + folder + "StrLog.StrLog HTTP/1.1\r\nHost: here\r\nContent-Length: 5\r\n\r\n{\"a\":")
                    .starts_with("HTTP/1.1 200"));
    EXPECT_EQ(server->unreadableMessages(), "{\"a\":\n");
    EXPECT_TRUE(visit("GET /pictures/1000001.png HTTP/1.1\r\nHost: here\r\n\r\n").find("\x89PNG") != std::string::npos);
    // An unknown picture and paths that lead out of the picture folder, written plainly or with
    // percent codes, get the same answer as any unknown address.
    for (const char* path :
         {"/", "/pictures/7.png", "/pictures/../settings.json", "/pictures/%2e%2e%2fsettings.json"}) {
        EXPECT_TRUE(visit("GET " + std::string(path) + " HTTP/1.1\r\nHost: here\r\n\r\n").starts_with("HTTP/1.1 404"))
            << path;
    }
}

TEST_F(ServerTest, TestHooksInjectFaults) {
    Player player(*server);
    player.logIn("bo");
    server->refuseNext(command::addToBalance, result::unavailable);
    EXPECT_EQ(player.ask(command::addToBalance, R"({"CoinsNum":1})")["code"].toInt(), result::unavailable);
    server->dropReplies(1);
    // The text is kept so that exactly the same message, with the number 20000, can be sent twice,
    // as a game does after a lost reply.
    const std::string reward = player.request(command::addToBalance, R"({"CoinsNum":1})", 20000);
    player.send(reward);
    EXPECT_TRUE(player.takePushMessages().empty());
    EXPECT_EQ(player.coins(), 501);
    // Holds back one reply for seven seconds. The request for the time, sent after six, isn't
    // affected and overtakes it; one second later the held reply arrives, recognizable by its
    // number.
    server->delayReplies(1, 7);
    player.send(reward);
    EXPECT_TRUE(player.takePushMessages().empty());
    advanceClock(6);
    player.send(player.request(command::getTime, R"({"time_interval":180})", 0, "time"));
    EXPECT_EQ(Json::parse(player.read())["data"]["time1970"].toInt(), 1700000006);
    advanceClock(1);
    EXPECT_EQ(Json::parse(player.read())["msgId"].toInt(), 20000);
    server->shiftClock(3600);
    // The clock has advanced by 6 + 1 seconds and is shifted by 3600, which makes 1700003607.
    EXPECT_EQ(player.ask(command::getTime, R"({"time_interval":180})")["time"].toInt(), 1700003607);
    server->disconnect(player.id);
    EXPECT_FALSE(player.isConnected());
}

// Commands that current games rarely or never send.
TEST_F(ServerTest, AnswersRareCommands) {
    Player player(*server);
    player.logIn("bo");
    // The cases share one player and run in order, so later answers depend on earlier requests.
    // The default 7 for k is returned but not stored: adding 3 gives 3, adding -5 gives -2, and
    // the mixed request at the end still finds -2. Numbers are added, while texts are replaced.
    const struct {
        const char* command;
        const char* request;
        const char* answer;
    } cases[] = {
        {command::getInt, R"({"k":7})", R"({"k":7})"},
        {command::addToValues, R"({"k":3,"x":0.5,"name":"bo"})", R"({"k":3,"name":"bo","x":0.5})"},
        {command::addToValues, R"({"k":-5,"x":1,"name":"mei"})", R"({"k":-2,"name":"mei","x":1.5})"},
        {command::getText, R"({"name":""})", R"({"name":"mei"})"},
        {command::listRows, R"({"req_name":"UserShirtInfo"})", R"({"userInfoModels":[]})"},
        {command::storeRow, R"({"UserShirtInfo" : {"opt_type":1, "ID":5, "OwnState":1}})", R"({"status":true})"},
        {command::storeRows,
         R"({"UserShirtInfo":[{"ID":5,"Level":2},{"ID":1}],"UserSkinInfo":[{"ID":0,"UseState":1}]})",
         R"({"status":true})"},
        {command::storeStates, R"({"UserSkinInfo":[3]})", R"({"status":true})"},
        {command::storeRow, R"({"UserSocksInfo":{"ID":0,"ID":2147483647}})", R"({"status":true})"},
        {command::listRows, R"({"req_name":"UserShirtInfo"})",
         R"({"userInfoModels":[{"ID":1},{"opt_type":1,"ID":5,"OwnState":1,"Level":2}]})"},
        {command::listEntrants, "{}", R"({"tournamentInfoModels":[]})"},
        {command::storeEntrants, R"({"tournamentInfoModels":[{"teamId":10,"rank":1},{"teamId":2,"rank":3}]})",
         R"({"status":true})"},
        {command::storeEntrants, R"({"tournamentInfoModels":[{"teamId":2,"rank":4}]})", R"({"status":true})"},
        {command::listEntrants, "{}", R"({"tournamentInfoModels":[{"teamId":2,"rank":4},{"teamId":10,"rank":1}]})"},
        {command::storeLevels, R"({"tableName":"t","reqType":0,"userLevelInfos":[{"ID":3,"FinishState":1}]})",
         R"({"status":true})"},
        {command::listLevels, R"({"reqType":0,"tableName":"t"})", R"({"userLevelInfos":[{"ID":3,"FinishState":1}]})"},
        {command::countAccounts, R"({"imei":"phone","extraInfo":""})", R"({"guestCnt":1,"socialCnt":0})"},
        {command::getDataVersion, R"({"localDBVersion":1})",
         R"({"bufferStr":"","latestDBVersion":506,"uncompressSize":0,"sql3CmdArray":[]})"},
        {command::mixed, R"({"402":{"k":0},"206":{"CoinsNum":5}})", R"({"206":{"status":true},"402":{"k":-2}})"},
    };
    // Rows are merged by their key: shirt 5 gains a level and keeps its other members, and team 2
    // changes its rank from 3 to 4. They come back in numerical order, team 2 before team 10.
    for (const auto& [command, request, answer] : cases) {
        EXPECT_EQ(player.ask(command, request)["data"].write(), answer) << command << " " << request;
    }
    const Json old = player.ask(command::listOldEquipment, noData)["data"];
    // The older format lists rows as bare numbers, beginning with the ID. Here sz is one more than
    // the highest ID, 5 + 1 for shirts and 0 + 1 for skins, not the number of rows.
    EXPECT_EQ(old["userShirtInfoModels"].write(), R"({"sz":6,"ms":[[1,0,0,0,0,0,0],[5,2,0,0,1,0,0]]})");
    EXPECT_EQ(old["userSkinInfoModels"].write(), R"({"sz":1,"ms":[[0,1,3,0,0,0]]})");
    // The stored row names its ID twice, as 0 and as 2147483647, and the size must still be 1.
    EXPECT_EQ(old["userSocksInfoModels"]["sz"].toInt(), 1);

    player.ask(command::storePairings, R"({"tournamentTeamInfoModels":[{"team":8,"ID":1,"teamid":5}]})");
    const Json pairings = player.ask(command::listPairings, "{}")["data"]["tournamentTeamInfoModels"];
    // The list has 30 places whatever is stored, which fits rounds of 16, 8, 4 and 2 teams in a
    // row. Place 1 of the round of 8 is 16 + 1 = 17, and place 1 of the last round is 16 + 8 + 4 +
    // 1 = 29. A place without a stored team has teamid 0.
    EXPECT_EQ(pairings.size(), 30);
    EXPECT_EQ(pairings[17].write(), R"({"team":8,"ID":1,"teamid":5})");
    EXPECT_EQ(pairings[29].write(), R"({"team":2,"ID":1,"teamid":0})");

    const Json strategy = player.ask(command::findStrategy, R"({"RankLvl":3,"AiId":-1})")["data"];
    // Checks only that a strategy was found, not which one.
    EXPECT_GT(strategy["precision"].toInt(), 0);
    EXPECT_FALSE(strategy["strategyName"].toText().empty());
}
