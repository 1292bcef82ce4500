/*
 * Puts load on the server through clients that flood it, send oversized requests, stay silent or
 * ask for too much, and checks that it refuses or disconnects them while ordinary requests still
 * succeed. `ask` returns the answer to one request, whereas a flood is prepared with `request` and
 * pushed out with `send`, so that the work piles up before anything is measured. The time limits
 * are checked against measured CPU or wall time, with room for slow machines. Tests that need
 * other limits replace the fixture's server but keep its folder.
 */
#include <chrono>
#include <filesystem>

#include "server/Answers.h"
#include "server/Players.h"
#include "tests/server/ServerTest.h"

// Misbehaving clients must not affect the others.

namespace {

using Timer = std::chrono::steady_clock;

double secondsSince(Timer::time_point start) { return std::chrono::duration<double>(Timer::now() - start).count(); }

}  // namespace

TEST_F(ServerTest, BusyClientDoesNotSlowDownOthers) {
    restart(true);
    Player other(*server);
    other.logIn("mei");
    // Returns the CPU time for 200 small requests, each of which must succeed. CPU time leaves out
    // the periods in which the test process merely waits.
    const auto measure = [&other] {
        const double before = Clock::cpuTime();
        for (int i = 0; i < 200; ++i)
            EXPECT_EQ(other.ask(command::addToBalance, R"({"CoinsNum":1})")["code"].toInt(-1), result::done);
        return Clock::cpuTime() - before;
    };
    const double alone = measure();

    Player busy(*server);
    busy.logIn("bo");
    std::string requests;
    // Every entry starts with a comma, and `substr(1)` later drops the first one to give a valid
    // array. The other tests build their lists in the same way.
    for (int i = 0; i < 400; ++i) {
        requests += R"(,{"header":{"cmd":"2020","event_name":""},"data":{"netRankType":0,"fromIndex":0,"iCount":0}})";
    }
    EXPECT_EQ(busy.ask(command::batch, "[" + requests.substr(1) + "]")["code"].toInt(), result::invalidRequest)
        << "a batch that takes too long is refused";

    std::string values;
    for (int i = 0; i < 1000; ++i) values += ",\"" + std::to_string(i) + "\":0";
    // Built once, so that only sending is repeated. The 300 copies are already under way when the
    // second measurement starts.
    const std::string expensive = busy.request(command::storeValues, "{" + values.substr(1) + "}", 0);
    for (int i = 0; i < 300; ++i) busy.send(expensive);
    const auto start = Timer::now();
    const double disturbed = measure();
    // One client may use a quarter of the time, and some more at the start.
    EXPECT_LT(disturbed, 2 * alone + 1 + secondsSince(start) * 0.3);
}

// A match is settled in a short batch, which a slow machine must not refuse.
TEST(Batch, OnlyLongBatchesHaveATimeLimit) {
    const ScratchFolder folder;
    server::World world;
    ASSERT_TRUE(world.open({.folder = folder.path}));
    const int player = server::createPlayer(world);
    // Both batches get the same early start time, so only their length can explain the different
    // results: 20 commands pass and 100 are refused.
    for (const auto& [count, code] : {std::pair(20, server::Done), std::pair(100, server::InvalidRequest)}) {
        std::string coins;
        for (int i = 0; i < count; ++i) coins += R"(,{"header":{"cmd":"206","event_name":""},"data":{"CoinsNum":1}})";
        server::Call call{world, player, command::batch, "", Json::parse("[" + coins.substr(1) + "]")};
        // Moves the start back by 10, as if the call had already been running that long, which
        // saves the test from really waiting.
        call.start -= 10;
        EXPECT_EQ(server::executeInTransaction(call).code, code) << count << " commands";
    }
}

TEST_F(ServerTest, ServesOtherClientsBetweenExpensiveRequests) {
    std::string values, requests;
    for (int i = 0; i < 1000; ++i) values += ",\"" + std::to_string(i) + "\":0";
    // Each batch holds three commands with 1000 values each, so a single message is expensive.
    for (int i = 0; i < 3; ++i)
        requests += R"(,{"header":{"cmd":"401","event_name":""},"data":{)" + values.substr(1) + "}}";
    std::vector<std::unique_ptr<Player>> crowd;
    for (int i = 0; i < 15; ++i) {
        crowd.push_back(std::make_unique<Player>(*server));
        crowd.back()->logIn(std::to_string(i));
    }
    Player other(*server);
    other.logIn("mei");
    // 15 clients send 8 batches each, which makes the 120 answers mentioned below.
    for (const auto& busy : crowd) {
        const std::string batch = busy->request(command::batch, "[" + requests.substr(1) + "]", 0);
        for (int i = 0; i < 8; ++i) busy->send(batch);
    }
    // The cheapest request. More expensive ones would use up this client's own share of the time.
    for (int i = 0; i < 10; ++i) other.ask(command::getTime, "{}");
    size_t answers = 0;
    for (const auto& busy : crowd) {
        // Without the callback, taking the messages only collects what has already been answered.
        // Otherwise the server would go on working and the count would rise.
        busy->pollServer = nullptr;
        answers += busy->takeMessages().size();
    }
    // If the server had worked through the crowd's batches first, nearly all 120 answers would be
    // there after the ten cheap requests.
    EXPECT_LT(answers, 80u) << "of 120 answers";
}

// The server stores rows without interpreting them, but limits them, so that no message can block the other clients.
TEST_F(ServerTest, LimitsRowsAndTheirMembers) {
    // Joins copies with commas: `repeated("a", 3)` gives `a,a,a`, and a count of 0 gives an empty
    // text.
    const auto repeated = [](const char* text, int count) {
        std::string all;
        for (int i = 0; i < count; ++i) all += (i ? "," : "") + std::string(text);
        return all;
    };
    Player player(*server);
    player.logIn("bo");
    double before = Clock::cpuTime();
    EXPECT_EQ(player.ask(command::storeRow, R"({"T":{"ID":0,)" + repeated(R"("x":0)", 7000) + "}}")["code"].toInt(-1),
              result::invalidRequest);
    // The refused row shows how fast this machine handles a message of similar shape, and serves
    // as the yardstick for the next one.
    const double reading = Clock::cpuTime() - before;
    before = Clock::cpuTime();
    // Either answer is acceptable here. All 7000 rows have the ID 0, so if they are accepted they
    // replace each other and one remains.
    const bool isDone =
        player.ask(command::storeRows, R"({"T":[)" + repeated(R"({"ID":0})", 7000) + "]}")["code"].toInt(-1) ==
        result::done;
    EXPECT_LT(Clock::cpuTime() - before, 0.2 + 2 * reading);
    const Json kept = player.ask(command::listRows, R"({"req_name":"T"})")["data"]["userInfoModels"];
    EXPECT_EQ(kept.size(), isDone ? 1u : 0u) << "all rows or none";
}

TEST_F(ServerTest, DisconnectsClientsThatDoNotRead) {
    Player slow(*server), other(*server);
    other.logIn("mei");
    slow.isPaused = true;
    const std::string longName = slow.request(command::getTime, "{}", 0, std::string(60000, 'x'));
    // 300 requests with a name of 60,000 characters are about 18 million characters, sent while
    // the client reads no answers.
    for (int i = 0; i < 300; ++i) slow.send(longName);
    slow.isPaused = false;
    const auto start = Timer::now();
    while (slow.isConnected() && secondsSince(start) < 10) usleep(1000);
    EXPECT_FALSE(slow.isConnected());
    EXPECT_TRUE(other.isConnected());
}

TEST_F(ServerTest, LimitsSignInAttempts) {
    Player guesser(*server);
    // The same attempt is sent 100 times over one connection, without waiting for the answers.
    const std::string guess = guesser.request(command::logIn, R"({"cid":3})", 0);
    for (int i = 0; i < 100; ++i) guesser.send(guess);
    const auto start = Timer::now();
    int tried = 0;
    while (secondsSince(start) < 1) tried += !guesser.read().empty();
    // Some attempts must be answered, or a server that ignores sign-ins altogether would pass.
    EXPECT_GT(tried, 0);
    EXPECT_LT(tried, 15);
}

TEST_F(ServerTest, RejectsConnectionsFromWebPages) {
    Player player(*server);
    player.logIn("bo");
    for (const std::string& url : {server->socketUrl(), server->matchUrl()}) {
        EXPECT_FALSE(WebSocketClient(*server, url, "http://example.com").isConnected());
    }
    EXPECT_EQ(player.ask(command::addToBalance, R"({"CoinsNum":1})")["code"].toInt(-1), result::done);
}

// The network library would listen on all addresses if it couldn't parse the given one.
TEST_F(ServerTest, OnlyListensOnASingleIPv4Address) {
    // An IPv6 address, the wildcard for all interfaces, a host name and an empty text: each must
    // prevent the start.
    for (const char* address : {"::1", "0.0.0.0", "localhost", ""}) {
        EXPECT_FALSE(GameServer::start({.world = {.folder = folder.path}, .address = address})) << address;
    }
}

TEST_F(ServerTest, WaitReturnsAfterVeryShortTimeouts) {
    // If a wait hangs, the alarm signal ends the process after 20 seconds instead of blocking the
    // test run. `alarm(0)` cancels it.
    alarm(20);
    for (const double seconds : {0.0, 1e-6, 1e-4, 1e-3}) server->wait(seconds);
    alarm(0);
}

TEST_F(ServerTest, LimitsNewAccounts) {
    now = 1;  // the machine has just booted
    // The old server must be gone first: a plain assignment would start the new one on the same
    // folder before destroying the old.
    server.reset();
    server = GameServer::start({.world = {.folder = folder.path, .hasBuiltInPlayers = false, .maxNewAccounts = 3}});
    const auto enter = [this](const char* name) { return Player(*server).logIn(name)["code"].toInt(-1); };
    for (const char* name : {"bo", "mei", "lin"}) EXPECT_EQ(enter(name), result::done) << name;
    // Three new accounts use up the allowance. An existing account still gets in, and 0.3 seconds
    // later there is room for a new one.
    EXPECT_EQ(enter("another"), result::unavailable);
    EXPECT_EQ(enter("mei"), result::done);
    advanceClock(0.3);
    EXPECT_EQ(enter("another"), result::done);
}

TEST_F(ServerTest, AnonymousConnectionsDoNotKeepPlayersOut) {
    server.reset();
    server = GameServer::start({.world = {.folder = folder.path, .hasBuiltInPlayers = false}, .maxConnections = 20});
    Player bo(*server);
    bo.logIn("bo");
    std::vector<std::unique_ptr<Player>> silent;
    // 40 silent connections are twice the maximum, so the server has to drop some, starting with
    // the oldest, to let mei in. Bo has signed in and keeps his place.
    for (int i = 0; i < 40; ++i) silent.push_back(std::make_unique<Player>(*server));
    Player mei(*server);
    EXPECT_EQ(mei.logIn("mei")["code"].toInt(-1), result::done);
    EXPECT_EQ(bo.ask(command::addToBalance, R"({"CoinsNum":1})")["code"].toInt(-1), result::done);
    EXPECT_FALSE(silent.front()->isConnected());
}

TEST_F(ServerTest, LimitsDiskSpaceOfAnAccount) {
    Player player(*server);
    player.logIn("bo");
    player.ask(command::storeValues, R"({"kept":1})");
    const std::string value = std::string(50000, 'x');
    int code = 0, stored = 0;
    // Up to 600,000 characters in twelve values. The last must be refused, but at least three must
    // fit.
    for (int i = 0; i < 12; ++i) {
        const std::string key = std::to_string(i);
        code = player.ask(command::storeValues, "{\"" + key + "\":\"" + value + "\"}")["code"].toInt(-1);
        stored += code == result::done;
        player.ask(command::getValues, "{\"" + value + key + "\":0}");  // the answer is as long as the request
        player.ask(command::setProfile, R"({"HairColor":")" + value + "\"}");
    }
    EXPECT_EQ(code, result::invalidRequest);
    EXPECT_GE(stored, 3);
    // The key begins with a null character. A length taken up to the first null would be 0 and
    // miss the 50,000 characters after it.
    EXPECT_EQ(player.ask(command::storeValues, R"({"\u0000)" + value + R"(":0})")["code"].toInt(-1),
              result::invalidRequest)
        << "the keys count, too";
    EXPECT_EQ(player.ask(command::getValues, R"({"kept":0})")["data"].write(), R"({"kept":1})");
    EXPECT_EQ(player.ask(command::storeValues, R"({"0":0})")["code"].toInt(-1), result::done)
        << "a shorter value makes room";
    // Adds up all files in the folder, so whatever the server writes besides the values counts
    // towards the 2 MiB as well.
    uintmax_t bytes = 0;
    for (const auto& file : std::filesystem::directory_iterator(folder.path)) bytes += file.file_size();
    EXPECT_LT(bytes, 2 << 20) << "bytes on the disk for one account";
}
