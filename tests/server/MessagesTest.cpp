/*
 * Plays a game client against a server and compares replies, balances and connection state with
 * what a game expects. A test makes a Player on the fixture's server and logs in first, because
 * the player id from that reply goes into the checksums of later requests. ask() numbers, sends
 * and reads in one step, while tests of repeats and bad input build frames with request() and send
 * them themselves. Expected balances start from the 500 coins and 50 diamonds of a new account.
 */
#include <sqlite3.h>

#include "tests/server/ServerTest.h"

namespace {

// Builds one entry of a batch. It has no checksum or message id, since the message around it
// carries those. All three texts are inserted unescaped, so `data` must already be JSON, and the
// others must not contain quotes.
std::string element(const std::string& command, const std::string& data, const std::string& name = "x") {
    return R"({"header":{"cmd":")" + command + R"(","event_name":")" + name + R"("},"data":)" + data + "}";
}

}  // namespace

// Requests and replies, byte for byte.
TEST_F(ServerTest, RepliesMatchTheProtocol) {
    // The exchanges run from top to bottom over one connection and build on each other. `seconds`
    // is how far the clock moves after the reply: the 3 after the unlocking turn 1700000000 into
    // the 1700000003 of the next reply. The requests are sent as they stand, so a change to a
    // header, a value or the player id also needs a new "cs".
    const struct {
        const char* name;
        const char* request;
        const char* reply;
        double seconds;
    } exchanges[] = {
        {"the first login",
         R"({"header":{"cmd":"201","event_name":"thirdPartyLogin1"},"data":{"dbVersion":506,"netCodeVersion":105,"cid":3,"imei":"dev-1","extraInfo":"and-1","plat_account":"fc536105976571fd5d824e66b0a465ff","avatarUrl":"","Name":"Bo","platform_token":"android","sign_SHA1":"","login_type":0,"osType":1,"md_IMEI":"","md_AndroidId":"","md_OAID":"","my_AndroidId":""},"cs":"73243148a7ffdf02d269efef81fae316","roll":1})",
         R"({"header":{"cmd":"201","event_name":"thirdPartyLogin1"},"code":0,"time":1700000000,"data":{"basicUserInfo":{"ID":10000001,"Name":"Bo","Sex":1,"Level":1,"LevelExp":0,"HairColor":"black","BodyColor":"white","CoinsNum":500,"DiamondsNum":50,"TicketsNum":0,"BlocksNum":0,"RanksNum":0,"Wins":0,"Fail":0,"ChampionshipsWins":0,"OnlineDataVersion":"A","lastDBVersion":506},"userChestInfoModels":[)"
         R"({"holderId":0,"hasChest":false,"startOpenTime":0,"chestId":0,"rankLvl":0,"isUnlocked":true,"diamondNum":0},)"
         R"({"holderId":1,"hasChest":false,"startOpenTime":0,"chestId":0,"rankLvl":0,"isUnlocked":true,"diamondNum":0},)"
         R"({"holderId":2,"hasChest":false,"startOpenTime":0,"chestId":0,"rankLvl":0,"isUnlocked":false,"diamondNum":50},)"
         R"({"holderId":3,"hasChest":false,"startOpenTime":0,"chestId":0,"rankLvl":0,"isUnlocked":false,"diamondNum":100},)"
         R"({"holderId":4,"hasChest":false,"startOpenTime":0,"chestId":0,"rankLvl":0,"isUnlocked":false,"diamondNum":200}],)"
         R"("country_name":"cn","Create_time":1700000000,"Login_time":1700000000,"update_at":1700000000,"initMsgId":10000,"timeOffset":0}})",
         0},
        {"a chest starts to unlock",
         R"({"header":{"cmd":"304","event_name":"unlock"},"data":{"holderId":1,"openChestType":0},"msgId":10001,"cs":"ee2baed4d51ccd05991761fe7432613d","roll":1})",
         R"({"header":{"cmd":"304","event_name":"unlock"},"code":0,"time":1700000000,"msgId":10001,"data":{"holderId":1,"hasChest":true,"startOpenTime":1700000000,"chestId":201,"rankLvl":0,"isUnlocked":true,"diamondNum":0}})",
         3},
        {"a chest is opened",
         R"({"header":{"cmd":"801","event_name":"openChest_networkdistributeAwards_networkaddCoin_networkdistributeEquipPieces_network"},"data":[{"header":{"cmd":"302","event_name":"_e1_2010"},"data":{"holderId":1,"openChestType":100}},{"header":{"cmd":"206","event_name":"chest1"},"data":{"CoinsNum":150}},{"header":{"cmd":"751","event_name":"eventX2"},"data":{"userEquipHeads":{"sz":0,"ms":[]},"userEquipBodys":{"sz":0,"ms":[]},"userEquipFoots":{"sz":0,"ms":[]},"userEquipRackets":{"sz":2,"ms":[[0,0,1,40,0],[3,0,3,30,1]]},"userEquipSuits":{"sz":0,"ms":[]},"userSkillNews":{"sz":0,"ms":[]}}}],"msgId":10002,"cs":"38bae979795062adbe2aaed65900ea29","roll":4})",
         R"({"header":{"cmd":"801","event_name":"openChest_networkdistributeAwards_networkaddCoin_networkdistributeEquipPieces_network"},"code":0,"time":1700000003,"msgId":10002,"data":[{"header":{"cmd":"302","event_name":"_e1_2010"},"code":0,"data":{"costDiamonds":0,"coinsNum":0,"diamondsNum":0,"ticketsNum":0,"specificEquips":[]}},{"header":{"cmd":"206","event_name":"chest1"},"code":0,"data":{"status":true}},{"header":{"cmd":"751","event_name":"eventX2"},"code":0,"data":{"status":true}}]})",
         0},
        {"the account is deleted, by a message with other whitespace",
         R"({"header": {"cmd": "205","event_name" : "clearData"},"data" : {},"msgId":10003,"cs":"8f6e20073bb2fe163f8cd4b916623951","roll":1})",
         R"({"header":{"cmd":"205","event_name":"clearData"},"code":0,"time":1700000003,"msgId":10003,"data":{}})", 0},
    };
    Player player(*server);
    for (const auto& [name, request, reply, seconds] : exchanges) {
        EXPECT_EQ(player.exchange(request), reply) << name;
        advanceClock(seconds);
        // The id is negative only until the first exchange, so the rest of the body runs once. The
        // login was sent as plain text, not by logIn(), so the id has to be set here for request()
        // to compute the right checksums.
        if (player.id > 0) continue;
        player.id = 10000001;
        // Puts chests into the holders 0 and 1; the next exchange unlocks the one in holder 1.
        // Message id 0 leaves out "msgId", so these requests don't use up 10001, which the table
        // needs.
        for (int i = 0; i < 2; ++i) {
            player.exchange(player.request(command::insertChest, R"({"chestId":201,"rankLvl":0})", 0));
        }
    }
    // The login's checksum is computed with the current id, so the id of the deleted account must
    // be replaced by the one that a game uses before it is signed in.
    player.id = Player::idBeforeLogin;
    EXPECT_EQ(player.logIn("fc536105976571fd5d824e66b0a465ff")["data"]["basicUserInfo"]["ID"].toInt(), 10000002)
        << "signing in again after the deletion must create a new account";
}

// The message is repeated over the same connection, over a new one, and after a restart of the server.
TEST_F(ServerTest, ExecutesRepeatedMessagesOnce) {
    auto player = std::make_unique<Player>(*server);
    const int id = player->logIn("bo")["data"]["basicUserInfo"]["ID"].toInt();
    // Both frames are built once and kept, so that a repetition has the same id and the same
    // bytes. ask() would take a new id each time, which makes a new message.
    const std::string reward = player->request(command::addToBalance, R"({"CoinsNum":150})", 10001);
    const std::string payment = player->request(command::addToBalance, R"({"CoinsNum":-9999})", 10002);
    const std::string answer = player->exchange(reward), refusal = player->exchange(payment);
    EXPECT_EQ(player->exchange(reward), answer);
    // 500 + 150 for one execution of the reward; a second one would make it 800. The payment of
    // 9999 was refused and took nothing.
    EXPECT_EQ(player->coins(), 650);

    player = std::make_unique<Player>(*server);
    EXPECT_EQ(player->logIn("bo", Player::SilentRelogin)["data"]["basicUserInfo"]["ID"].toInt(), id);
    EXPECT_EQ(player->exchange(reward), answer);

    // A player holds a reference to its server, so it is destroyed before the restart, and the
    // next one is made from the new `*server`.
    player.reset();
    restart();
    player = std::make_unique<Player>(*server);
    player->logIn("bo", Player::SilentRelogin);
    EXPECT_EQ(player->exchange(reward), answer);
    // Now the payment could succeed and would leave 20000 - 9999 = 10001 coins. The balance check
    // below shows that it wasn't executed after all.
    server->setProfile(id, R"({"CoinsNum":20000})");
    EXPECT_EQ(player->exchange(payment), refusal)
        << "a repeated message gets the same refusal, even if the player can pay now";
    EXPECT_EQ(player->coins(), 20000);
    EXPECT_EQ(player->logIn("bo")["data"]["initMsgId"].toInt(), 20000) << "higher than all previous message ids";
}

// Connections break and answers get lost at random; in the end, each reward has been granted once.
TEST_F(ServerTest, GrantsEachRewardOnceOnABadNetwork) {
    // A fixed seed gives the same sequence of random numbers in each run with the same C library.
    srand(7);
    auto player = std::make_unique<Player>(*server);
    player->logIn("bo");
    // The test counts the ids itself, because each new Player starts with lastMessageId 0 and a
    // silent login doesn't change that.
    int next = player->lastMessageId;
    constexpr int rewards = 200;
    for (int i = 0; i < rewards; ++i) {
        ++next;
        // Built outside the retry loop: all tries for one reward must share an id, or the server
        // would take a retry for another reward.
        const std::string request = player->request(command::addToBalance, R"({"CoinsNum":7})", next);
        for (bool isDone = false; !isDone;) {
            const bool isConnectionLost = rand() % 8 == 0;
            player->send(request);
            if (!isConnectionLost) {
                // read() returns an empty text after its timeout or when the connection has
                // closed. The same request is then sent again.
                isDone = !player->read().empty();
                continue;
            }
            // In about half of the breaks the server gets a turn before the connection goes. So
            // sometimes the request may be lost, and sometimes only its answer.
            if (rand() % 2) server->poll();
            player.reset();
            if (rand() % 3 == 0) restart();
            player = std::make_unique<Player>(*server);
            player->logIn("bo", Player::SilentRelogin);
        }
    }
    // 500 + 7 * 200 = 1900. A lost reward would make it less, a doubled one more.
    EXPECT_EQ(player->coins(), 500 + 7 * rewards);
}

TEST_F(ServerTest, BatchesAreAtomicExceptForChestsWithoutASlot) {
    using namespace result;
    constexpr int invalid = invalidRequest;
    const std::string goods = element(
        command::changeEquips,
        R"({"userEquipHeads":{"sz":1,"ms":[[1,0,3,30,1]]},"userEquipBodys":{"sz":0,"ms":[]},"userEquipFoots":{"sz":0,"ms":[]},"userEquipRackets":{"sz":0,"ms":[]},"userEquipSuits":{"sz":0,"ms":[]},"userSkillNews":{"sz":0,"ms":[]}})");
    // The price of holder 2 is 50 diamonds, as the first login's reply lists it. The payment is an
    // element of its own, so a purchase is a batch of both.
    const std::string slot = element(command::buySlot, R"({"holderId":2,"openChestType":0})");
    const std::string chest = element(command::insertChest, R"({"chestId":201,"rankLvl":0})");
    const auto pay = [](const char* data) { return element(command::addToBalance, data); };
    const std::string reward = pay(R"({"CoinsNum":100})");
    // The cases share one account, so their order matters; `coins` and `diamonds` are the balances
    // after each case. Buying holder 2 takes the diamonds from 50 to 0 and leaves three usable
    // slots, which the next three chests fill. Therefore the chest after them gets noFreeSlot,
    // while the 100 coins beside it still count: 500 + 100 = 600. When a batch is refused as a
    // whole, each of its elements reports the code of the batch, even those that could have
    // succeeded alone.
    const struct {
        const char* name;
        std::vector<std::string> elements;
        int code;
        std::vector<int> codes;
        int coins, diamonds;
    } cases[] = {
        {"too few coins", {goods, pay(R"({"CoinsNum":-501})")}, tooFewCoins, {tooFewCoins, tooFewCoins}, 500, 50},
        {"too few diamonds",
         {pay(R"({"CoinsNum":9})"), pay(R"({"DiamondsNum":-51})")},
         tooFewDiamonds,
         {tooFewDiamonds, tooFewDiamonds},
         500,
         50},
        {"a payment alone in its batch is refused by its status, not by a code",
         {pay(R"({"CoinsNum":-501})")},
         done,
         {done},
         500,
         50},
        {"a chest slot for diamonds", {pay(R"({"DiamondsNum":-50})"), slot}, done, {done, done}, 500, 0},
        {"a slot that is unlocked already",
         {pay(R"({"DiamondsNum":0})"), pay(R"({"CoinsNum":-1})"), slot},
         slotBought,
         {slotBought, slotBought, slotBought},
         500,
         0},
        {"three chests fill the slots", {chest, chest, chest}, done, {done, done, done}, 500, 0},
        {"the fourth chest is refused, the rest is executed",
         {reward, chest, goods},
         done,
         {done, noFreeSlot, done},
         600,
         0},
        {"an unknown command", {reward, element("9999", "{}")}, invalid, {invalid, invalid}, 600, 0},
        {"a batch in a batch", {reward, element(command::batch, "[]")}, invalid, {invalid, invalid}, 600, 0},
        {"a mixed message in a batch", {reward, element(command::mixed, "{}")}, invalid, {invalid, invalid}, 600, 0},
        {"a login in a batch", {reward, element(command::logIn, "{}")}, invalid, {invalid, invalid}, 600, 0},
        {"an unreadable element", {reward, "7"}, invalid, {invalid, invalid}, 600, 0},
        {"an empty batch", {}, done, {}, 600, 0},
    };
    Player player(*server);
    player.logIn("bo");
    for (const auto& [name, elements, code, codes, coins, diamonds] : cases) {
        std::string data;
        // The comma goes before each element but the first, so a case without elements sends "[]".
        for (const std::string& each : elements) data += (data.empty() ? "" : ",") + each;
        const Json reply = player.ask(command::batch, "[" + data + "]");
        // A missing code reads as -1, so a missing reply can't pass for success.
        EXPECT_EQ(reply["code"].toInt(-1), code) << name;
        std::vector<int> given;
        for (const Json& each : reply["data"].elements()) given.push_back(each["code"].toInt(-1));
        EXPECT_EQ(given, codes) << name;
        EXPECT_EQ(player.coins(), coins) << name;
        EXPECT_EQ(player.profile("DiamondsNum"), diamonds) << name;
    }
    // The list holds the head that the account started with, then the one from `goods`, which was
    // added by the batch with the refused chest.
    const Json heads = player.ask(command::listEquips, R"({"empty_member":0})")["data"]["userEquipHeads"];
    EXPECT_EQ(heads.write(), R"({"sz":2,"ms":[[0,0,1,40,0],[1,0,3,30,1]]})");
}

TEST_F(ServerTest, BatchConfirmsASeasonAndListsRanks) {
    Player player(*server);
    player.logIn("bo");
    const Json reply = player.ask(
        command::batch, "[" + element(command::confirmSummary, R"({"operationType":1})") + "," +
                            element(command::listRanks, R"({"netRankType":0,"fromIndex":0,"iCount":0})") + "]");
    // The reply's list follows the order of the batch, so index 1 is the answer to listRanks. An
    // iCount of 0 doesn't mean an empty list: 27 entries come back.
    EXPECT_EQ(reply["data"][1]["data"]["netRankInfos"].size(), 27);
}

// Another program locks the database: the game gets the error code for a bad network, and can try again.
TEST_F(ServerTest, RefusesCommandsWhileTheDatabaseIsLocked) {
    Player player(*server);
    player.logIn("bo");
    sqlite3* other = nullptr;
    sqlite3_open((folder.path + "server.db").c_str(), &other);
    // BEGIN IMMEDIATE takes SQLite's write lock at once, not at the first write. The login has to
    // come before it, as a new account must be stored.
    sqlite3_exec(other, "BEGIN IMMEDIATE", nullptr, nullptr, nullptr);
    expectErrors(2);  // one for the command, one for storing its answer
    EXPECT_EQ(player.ask(command::addToBalance, R"({"CoinsNum":100})")["code"].toInt(), result::unavailable);
    // Closing the connection rolls back its open transaction and so releases the lock.
    sqlite3_close(other);
    EXPECT_EQ(player.coins(), 500);
    // ask() gives this try a new message id, so it is a new command and not a repetition of the
    // refused one.
    EXPECT_EQ(player.ask(command::addToBalance, R"({"CoinsNum":100})")["code"].toInt(), result::done);
    EXPECT_EQ(player.coins(), 600);
}

TEST_F(ServerTest, RejectsInvalidMessages) {
    Player player(*server);
    player.logIn("bo");
    const auto nested = [](int depth) { return std::string(depth, '[') + std::string(depth, ']'); };
    // Frames made here have a valid checksum, so their cases test what comes after that check. The
    // checksum contains the player's id, so the table must be built after the login.
    const auto makeRequest = [&](const char* command, const std::string& data) {
        return player.request(command, data, 0);
    };
    const int noAnswer = -1;
    const struct {
        std::string frame;
        int code;
    } cases[] = {
        {"", noAnswer},
        {"{}", noAnswer},
        {"{\"header\":", noAnswer},
        {std::string(60000, '['), noAnswer},
        {std::string("\0\xff\xfe", 3), noAnswer},
        {R"({"header":{"cmd":206,"event_name":"x"},"data":{}})", noAnswer},
        {R"({"header":{"cmd":"206","event_name":["x"]},"data":{}})", noAnswer},
        {R"({"header":{"cmd":"206","event_name":"x"}})", result::invalidRequest},
        {R"({"header":{"cmd":"206","event_name":"x"},"data":7})", result::invalidRequest},
        {R"({"header":{"cmd":"206","event_name":"x"},"data":{"CoinsNum":1},"msgId":"1"})", result::invalidRequest},
        {R"({"header":{"cmd":"206","event_name":"x"},"data":{"CoinsNum":1}})", result::wrongChecksum},
        {R"({"header":{"cmd":"206","event_name":"x"},"data":{"CoinsNum":1},"cs":{}})", result::wrongChecksum},
        {makeRequest(command::addToBalance, R"({"CoinsNum":"1"})"), result::invalidRequest},
        {makeRequest(command::addToBalance, R"({"CoinsNum":1e300})"), result::invalidRequest},
        {makeRequest(command::addToBalance, R"({"CoinsNum":[1]})"), result::invalidRequest},
        {makeRequest(command::addToBalance, R"({"Coins":1})"), result::memberMissing},
        {makeRequest(command::setProfile, R"({"RanksNum":{}})"), result::invalidRequest},
        {makeRequest(command::setProfile, "[]"), result::invalidRequest},
        {makeRequest(command::setProfile, R"({"RanksNum":"many"})"), result::invalidRequest},
        {makeRequest("205000", "{}"), result::invalidRequest},
        {makeRequest(command::startUnlocking, R"({"holderId":-1,"openChestType":0})"), result::invalidRequest},
        {makeRequest(command::startUnlocking, R"({"holderId":2147483648,"openChestType":0})"), result::invalidRequest},
        {makeRequest(command::startUnlocking, R"({"holderId":{},"openChestType":0})"), result::invalidRequest},
        {makeRequest(command::startUnlocking, R"({"openChestType":0})"), result::memberMissing},
        {makeRequest(command::openChest, R"({"holderId":0,"openChestType":100})"), result::slotEmpty},
        {makeRequest(command::openChest, R"({"holderId":4,"openChestType":100})"), result::slotLocked},
        {makeRequest(command::insertChest, R"({"chestId":0,"rankLvl":0})"), result::unknownChest},
        {makeRequest(command::storeValues, R"({"a":{"b":1}})"), result::invalidRequest},
        {makeRequest(command::storeValues, nested(90)), result::invalidRequest},
        {makeRequest(command::getValues, "[1,2]"), result::invalidRequest},
        {makeRequest(command::changeEquips, R"({"userEquipHeads":{"sz":1,"ms":[[1,2]]}})"), result::memberMissing},
        {makeRequest(command::listRanks, R"({"netRankType":77,"fromIndex":0,"iCount":0})"), result::invalidRequest},
        // Invalid friend operations are ignored, not refused.
        {makeRequest(command::friendOperation, R"({"operationType":5,"guestId":0})"), result::done},
        {makeRequest(command::friendOperation, R"({"operationType":100,"guestId":0})"), result::done},
        {makeRequest(command::friendOperation, "[]"), result::done},
        {makeRequest(command::batch, "{}"), result::invalidRequest},
        {makeRequest(
             command::batch, "[" + std::string(2000, ' ') + "0" +
                                 [] {
                                     std::string many;
                                     // Together with the 0 in front this makes 2001 elements: a
                                     // well-formed array, but none of its elements is an object.
                                     for (int i = 0; i < 2000; ++i) many += ",0";
                                     return many;
                                 }() +
                                 "]"),
         result::invalidRequest},
        {makeRequest(command::logIn, R"({"cid":3})"), result::memberMissing},
    };
    for (const auto& [frame, code] : cases) {
        player.send(frame);
        // A second request with the event name "after" follows each frame. Replies come in order,
        // so if the first one is named "after", the frame got no answer, and the test learns this
        // without waiting for the timeout.
        player.send(player.request(command::getTime, R"({"time_interval":180})", 0, "after"));
        const Json reply = Json::parse(player.read());
        const bool isAnswered = reply["header"]["event_name"].toText() != "after";
        EXPECT_EQ(isAnswered ? reply["code"].toInt(noAnswer) : noAnswer, code) << frame.substr(0, 200);
        // Takes the reply to "after" as well, or the next case would read it as its own.
        if (isAnswered) player.read();
    }
    EXPECT_EQ(player.coins(), 500);
}

TEST_F(ServerTest, TextsWithQuotesAndSqlComeBackUnchanged) {
    Player player(*server);
    player.logIn("bo");
    const std::string name = "Rob'); DROP TABLE account;--\" 🏸 \\";
    // The name contains quotes and a backslash, and request() inserts its data unescaped, so
    // JsonWriter has to do the escaping.
    JsonWriter profile;
    profile.startObject().key("Name").text(name).endObject();
    EXPECT_EQ(player.ask(command::setProfile, profile.result(), name)["header"]["event_name"].toText(), name);
    // logIn() sends "bo" as the name in this login, so the odd name can only come from what the
    // server stored.
    EXPECT_EQ(player.logIn("bo", Player::SilentRelogin)["data"]["basicUserInfo"]["Name"].toText(), name);
}

TEST_F(ServerTest, MessageOfMoreThan64KBEndsTheConnection) {
    Player player(*server), other(*server);
    player.logIn("bo");
    other.logIn("mei");
    // 60008 bytes, which leaves room for the header and the checksum below 64 KB (65536 bytes).
    // The 70000 bytes further down exceed the limit by themselves.
    const std::string longValue = R"({"a":")" + std::string(60000, 'x') + "\"}";
    EXPECT_EQ(player.ask(command::storeValues, longValue)["code"].toInt(-1), result::done);
    EXPECT_EQ(player.ask(command::getValues, R"({"a":""})")["data"].write(), longValue);
    player.send(std::string(70000, 'x'));
    player.takeMessages(1000);  // the server reads it in pieces
    EXPECT_FALSE(player.isConnected());
    EXPECT_EQ(other.ask(command::addToBalance, R"({"CoinsNum":1})")["code"].toInt(-1), result::done)
        << "other clients must not be affected";
}
