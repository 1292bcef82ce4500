#include "server/GameServer.h"

#include <algorithm>
#include <fstream>

#include "NetSystem/NetModels/BasicUserInfo.h"
#include "kit/Clock.h"
#include "kit/Files.h"
#include "kit/Log.h"
#include "kit/Md5.h"
#include "server/Answers.h"
#include "server/Friends.h"
#include "server/Leaderboards.h"

using namespace server;

namespace {

constexpr int beforeLogin = -5566;  // the player's id in the checksum of a first login
constexpr int secondsBetweenRanks = 600;
constexpr size_t maxUnread = 1 << 20;  // bytes, since anybody who reaches the server can send reports
// Seconds charged to the guest, so that nobody can guess names or flood the log.
constexpr double signInCost = 0.1, invalidMessageCost = 0.02;

std::string envelope(const std::string& command, const std::string& name, int time, const Json& id,
                     const Answer& answer) {
    JsonWriter json;
    json.startObject().key("header").startObject();
    json.key("cmd").text(command).key("event_name").text(name).endObject();
    json.key("code").whole(answer.code).key("time").whole(time);
    if (id.isNumber()) json.key("msgId").whole(id.toInt());
    return json.key("data").raw(answer.data).endObject().result();
}

// The path of the match server's URL. It is secret, since only the device itself knows its id.
std::string pathFor(const std::string& device) { return "/" + md5(device); }

// "&os=1&cv=105&im=DEVICE&ex=..."
std::string deviceIn(const std::string& query) {
    const size_t name = query.find("&im=");
    if (name == std::string::npos) return "";
    const size_t begin = name + 4;
    return query.substr(begin, query.find('&', begin) - begin);
}

}  // namespace

std::unique_ptr<GameServer> GameServer::start(const Options& options) {
    std::unique_ptr<GameServer> server(new GameServer(options));
    server->httpPort =
        server->network.open(options.address, options.httpPort, static_cast<Network::PageOwner&>(*server));
    server->gamePort =
        server->network.open(options.address, options.gamePort, static_cast<Network::SocketHandler&>(*server));
    server->matchPort = server->network.open(options.address, options.matchPort, server->matches);
    if (!server->httpPort || !server->gamePort || !server->matchPort) return nullptr;
    if (!server->world.open(options.world)) return nullptr;
    server->world.pictureFolder = "http://" + server->lookupHost() + "/pictures/";
    server->lastUsed = Clock::steady();
    server->runClock();
    return server;
}

std::string GameServer::lookupHost() const { return options.address + ":" + std::to_string(httpPort); }
std::string GameServer::socketUrl() const { return "ws://" + options.address + ":" + std::to_string(gamePort); }

std::string GameServer::matchUrl(const std::string& device) const {
    return "ws://" + options.address + ":" + std::to_string(matchPort) + pathFor(device);
}

double GameServer::idleSeconds() const { return Clock::steady() - lastUsed; }

// ---- Time

void GameServer::poll() {
    network.poll();
    if (network.guestCount() > 0) lastUsed = Clock::steady();
    if (world.now() != lastSecond) runClock();
    matches.poll();
    sendPushMessages();
    const auto due = std::stable_partition(delayedReplies.begin(), delayedReplies.end(),
                                           [](const DelayedReply& delayed) { return delayed.time > Clock::steady(); });
    for (auto delayed = due; delayed != delayedReplies.end(); ++delayed) network.send(delayed->guest, delayed->text);
    delayedReplies.erase(due, delayedReplies.end());
}

void GameServer::wait(double seconds) { network.wait(std::min(seconds, matches.secondsToNextStep())); }

void GameServer::runClock() {
    const int now = world.now();
    const bool isTimeForRanks = now / secondsBetweenRanks != lastSecond / secondsBetweenRanks;
    lastSecond = now;
    world.tryTransaction([&] {
        remindFriends(world);
        runSeason(world);
        if (isTimeForRanks) tellRanks(world);
    });
    sendPushMessages();
}

// ---- Messages

void GameServer::onMessage(int guest, const std::string& text) {
    const Json message = Json::parse(text);
    const Json header = message["header"];
    if (!header["cmd"].isText() || !header["event_name"].isText()) {
        network.charge(guest, invalidMessageCost);
        return Log::warning("guest %d sends an invalid request", guest);
    }
    Session& session = sessions[guest];
    Call call{world, session.player, header["cmd"].toText(), header["event_name"].toText(), message["data"]};
    if (call.command == command::login) {
        network.charge(guest, signInCost);
        call.address = network.addressOf(guest);
    }
    const Answer done = answer(session, call, message);
    if (done.code == Unreadable || done.code == WrongChecksum) network.charge(guest, invalidMessageCost);
    reply(guest, envelope(call.command, call.name, world.now(), message["msgId"], done));
    if (call.player != session.player) enter(guest, call.player, call.data["imei"].toText());
    sendPushMessages();
}

Answer GameServer::answer(Session& session, Call& call, const Json& message) {
    const Json id = message["msgId"];
    if (!(call.data.isObject() || call.data.isArray()) || (id && !id.isInt())) {
        Log::warning("%s: unreadable request", describe(call).c_str());
        return refuse(call, Unreadable);
    }
    if (!isGenuine(call, message)) {
        Log::warning("%s: wrong checksum", describe(call).c_str());
        return refuse(call, WrongChecksum);
    }
    if (call.command != command::login) {
        if (id) session.login.clear();
        return id && call.player ? answerOnce(call, id.toInt()) : answerNow(call);
    }
    const std::string login = call.data.write();
    if (session.login == login) return session.loginAnswer;
    session.loginAnswer = answerNow(call);
    session.login = session.loginAnswer.code == Done ? login : "";
    return session.loginAnswer;
}

bool GameServer::isGenuine(const Call& call, const Json& message) {
    const bool isLogin = call.command == command::login;
    if (call.command == command::serverTime || (!call.player && !isLogin)) return true;  // harmless, or refused anyway
    std::vector<int> players = {call.player};
    if (isLogin) players = {beforeLogin, call.player, accountNamedBy(world, call.data)};
    const std::string header = message["header"].write(), data = call.data.write(), given = message["cs"].toText();
    return std::any_of(players.begin(), players.end(),
                       [&](int player) { return requestChecksum(options.settings, header, player, data) == given; });
}

// An account has one connection: a new one replaces the old one, which is told so if it is on another device.
void GameServer::enter(int guest, int player, const std::string& device) {
    if (const int last = sessions[guest].player) leave(last);
    if (const int older = player ? guestOf(player) : 0) {
        if (sessions[older].device != device) push(player, "299", "{}");
        sessions[older].player = 0;
        network.hangUp(older);
    }
    sessions[guest].player = player;
    sessions[guest].device = device;
    if (!player) return;
    guests[player] = guest;
    network.markSignedIn(guest);
    // The match server compares this with the address of whoever signs in there as this player.
    world.write(
        "INSERT INTO present (player, address) VALUES (?, ?) ON CONFLICT DO UPDATE SET address = excluded.address",
        {player, network.addressOf(guest) + pathFor(device)});
}

void GameServer::onLeave(int guest) {
    const int player = sessions[guest].player;
    sessions.erase(guest);
    if (player) leave(player);
    sendPushMessages();
}

void GameServer::leave(int player) {
    guests.erase(player);
    world.tryTransaction([&] { leaveFriends(world, player); });
}

void GameServer::reply(int guest, const std::string& text) {
    if (lost > 0) {
        --lost;
    } else if (late.answers > 0) {
        --late.answers;
        delayedReplies.push_back({Clock::steady() + late.seconds, guest, text});
    } else {
        network.send(guest, text);
    }
}

void GameServer::sendPushMessages() {
    for (const auto& [player, command, data] : world.takePushMessages()) push(player, command, data);
}

void GameServer::push(int player, const std::string& command, const std::string& data) {
    network.send(guestOf(player), envelope(command, "", world.now(), {}, {Done, data}));
}

int GameServer::guestOf(int player) const {
    const auto found = guests.find(player);
    return found == guests.end() ? 0 : found->second;
}

// ---- Pages

Network::Page GameServer::onRequest(const Network::Request& request) {
    const auto& [path, service, query, body] = request;
    lastUsed = Clock::steady();
    if (service == "Server_ServerAddress.Index") return {200, "application/json", lookupReply(deviceIn(query))};
    if (service == "Server_StrLog.StrLog" && !body.empty()) {
        if (unreadMessages().size() < maxUnread) {
            Log::warning("a game could not read a message of this server");
            std::ofstream(options.world.folder + "/unread-messages.log", std::ios::app) << body << "\n";
        }
        return {200, "application/json", "{}"};
    }
    constexpr std::string_view pictures = "/pictures/";
    const std::string name = path.starts_with(pictures) ? path.substr(pictures.size()) : "";
    const bool isName = name.ends_with(".png") && name.find('/') == std::string::npos;
    const std::string picture = isName ? Files::read("Residents/" + name) : "";
    if (picture.empty()) return {404, "text/plain", "There is nothing here."};
    return {200, "image/png", picture};
}

std::string GameServer::lookupReply(const std::string& device) const {
    JsonWriter json;
    json.startObject().key("address").text(socketUrl()).key("countryCode").text("cn").key("netCodeVersion").whole(105);
    json.key("serverList").startObject().key(socketUrl()).text(matchUrl(device)).endObject();
    json.key("param").startObject().key("turnOnInterstitial").truth(false).endObject();
    return json.endObject().result();
}

std::string GameServer::unreadMessages() const { return Files::read(options.world.folder + "/unread-messages.log"); }

// ---- Hooks for tests

Json GameServer::getProfile(int player) {
    return Json::parse(ajson::write(world.get<NetModelSpace::BasicUserInfo>(player, "profile")));
}

void GameServer::setProfile(int player, const std::string& members) {
    Call call{world, player, "203", "", Json::parse(members)};
    answerNow(call);
}

void GameServer::setValues(int player, const std::string& values) {
    Call call{world, player, "401", "", Json::parse(values)};
    answerNow(call);
}

void GameServer::endSeason() {
    world.tryTransaction([&] { server::endSeason(world); });
    sendPushMessages();
}
