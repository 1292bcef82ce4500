/*
 * Answers a game over three ports. An HTTP lookup hands out the websocket URLs of the other two,
 * and requests on the game port arrive in onMessage. They pass through process(), which checks and
 * executes them, then reply(), then startSession() if the command changed the player. Commands
 * leave their notifications in the world, and sendPushMessages delivers them afterwards.
 * `sessions` leads from a connection to its player and `clients` leads back, so the two have to
 * change together. Nothing happens unless the owner keeps calling poll().
 */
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

constexpr int idBeforeLogin = -5566;  // the player's id in the checksum of the first login
constexpr int secondsBetweenRankUpdates = 600;
constexpr size_t maxLogBytes = 1 << 20;  // of the reports, which anybody who reaches the server can send
// Seconds charged to the client, so that nobody can guess account names or flood the log.
constexpr double signInCost = 0.1, invalidMessageCost = 0.02;

// Replies and pushes share this form. A push passes a null id, so it has no msgId. The data is
// inserted as it is, and must already be valid JSON.
std::string envelope(const std::string& command, const std::string& name, int time, const Json& id,
                     const Answer& answer) {
    JsonWriter json;
    json.startObject().key("header").startObject();
    json.key("cmd").text(command).key("event_name").text(name).endObject();
    json.key("code").integer(answer.code).key("time").integer(time);
    if (id.isNumber()) json.key("msgId").integer(id.toInt());
    return json.key("data").raw(answer.data).endObject().result();
}

// The path of the match server's URL. It is secret, since only the device itself knows its id.
std::string matchPathOf(const std::string& device) { return "/" + md5(device); }

// "&os=1&cv=105&im=DEVICE&ex=..."
std::string findDevice(const std::string& query) {
    const size_t name = query.find("&im=");
    if (name == std::string::npos) return "";
    const size_t begin = name + 4;
    // In "&os=1&im=abc&ex=2", name is 5, begin is 9 and the next & is at 12, which gives "abc". If
    // no & follows, the length is huge and substr stops at the end of the query.
    return query.substr(begin, query.find('&', begin) - begin);
}

}  // namespace

std::unique_ptr<GameServer> GameServer::start(const Options& options) {
    std::unique_ptr<GameServer> server(new GameServer(options));
    server->httpPort =
        server->network.open(options.address, options.httpPort, static_cast<Network::HttpHandler&>(*server));
    server->gamePort =
        server->network.open(options.address, options.gamePort, static_cast<Network::SocketHandler&>(*server));
    server->matchPort = server->network.open(options.address, options.matchPort, server->matches);
    if (!server->httpPort || !server->gamePort || !server->matchPort) return nullptr;
    if (!server->world.open(options.world)) return nullptr;
    // Needs the open port: with 0 in the options, the real number is known only now.
    server->world.pictureUrl = "http://" + server->lookupHost() + "/pictures/";
    server->lastActive = Clock::steady();
    server->runEverySecond();
    return server;
}

std::string GameServer::lookupHost() const { return options.address + ":" + std::to_string(httpPort); }
std::string GameServer::socketUrl() const { return "ws://" + options.address + ":" + std::to_string(gamePort); }

std::string GameServer::matchUrl(const std::string& device) const {
    return "ws://" + options.address + ":" + std::to_string(matchPort) + matchPathOf(device);
}

double GameServer::idleSeconds() const { return Clock::steady() - lastActive; }

// ---- Time

void GameServer::poll() {
    network.poll();
    if (network.clientCount() > 0) lastActive = Clock::steady();
    if (world.now() != lastSecond) runEverySecond();
    matches.poll();
    sendPushMessages();
    // Moves the due replies to the end without changing their order: at time 6, replies for 5, 3
    // and 9 become 9, 5, 3, and the last two are sent and erased.
    const auto due = std::stable_partition(delayedReplies.begin(), delayedReplies.end(),
                                           [](const DelayedReply& delayed) { return delayed.time > Clock::steady(); });
    for (auto delayed = due; delayed != delayedReplies.end(); ++delayed) network.send(delayed->client, delayed->text);
    delayedReplies.erase(due, delayedReplies.end());
}

void GameServer::wait(double seconds) { network.wait(std::min(seconds, matches.secondsToNextStep())); }

void GameServer::runEverySecond() {
    const int now = world.now();
    // Compares the numbers of ten-minute slots: from 1199 to 1200 the quotient goes from 1 to 2.
    // The exact second of the change may be skipped.
    const bool areRanksDue = now / secondsBetweenRankUpdates != lastSecond / secondsBetweenRankUpdates;
    lastSecond = now;
    // updateSeason comes before sendRankChanges: a season that ends takes its players out of their
    // teams, and without a team they get no rank notification.
    world.tryTransaction([&] {
        updateFriends(world);
        updateSeason(world);
        if (areRanksDue) sendRankChanges(world);
    });
    sendPushMessages();
}

// ---- Messages

void GameServer::onMessage(int client, const std::string& text) {
    const Json message = Json::parse(text);
    const Json header = message["header"];
    if (!header["cmd"].isText() || !header["event_name"].isText()) {
        network.charge(client, invalidMessageCost);
        return Log::warning("client %d sent a message without a valid header", client);
    }
    // The call gets its own copy of the player's id. A command may change it, and comparing it
    // with the session's after the reply shows whether to start another session.
    Session& session = sessions[client];
    Call call{world, session.player, header["cmd"].toText(), header["event_name"].toText(), message["data"]};
    if (call.command == command::login) {
        network.charge(client, signInCost);
        call.address = network.addressOf(client);
    }
    const Answer result = process(session, call, message);
    if (result.code == InvalidRequest || result.code == WrongChecksum) network.charge(client, invalidMessageCost);
    // The reply goes out ahead of the notifications that the same request has caused. startSession
    // has to come before sendPushMessages, or those for a player who has just signed in would find
    // no connection.
    reply(client, envelope(call.command, call.name, world.now(), message["msgId"], result));
    if (call.player != session.player) startSession(client, call.player, call.data["imei"].toText());
    sendPushMessages();
}

Answer GameServer::process(Session& session, Call& call, const Json& message) {
    const Json id = message["msgId"];
    if (!(call.data.isObject() || call.data.isArray()) || (id && !id.isInt())) {
        Log::warning("%s: unreadable request", describe(call).c_str());
        return refuse(call, InvalidRequest);
    }
    if (!hasValidChecksum(call, message)) {
        Log::warning("%s: wrong checksum", describe(call).c_str());
        return refuse(call, WrongChecksum);
    }
    if (call.command != command::login) {
        if (id) session.login.clear();
        // executeOnce needs both a message id and a signed-in player; a request that lacks one
        // runs directly in a transaction.
        return id && call.player ? executeOnce(call, id.toInt()) : executeInTransaction(call);
    }
    const std::string login = call.data.write();
    // A repeated login gets the saved answer without being executed. The call keeps the session's
    // player, so onMessage doesn't start the session anew.
    if (session.login == login) return session.loginAnswer;
    session.loginAnswer = executeInTransaction(call);
    session.login = session.loginAnswer.code == Done ? login : "";
    return session.loginAnswer;
}

bool GameServer::hasValidChecksum(const Call& call, const Json& message) {
    const bool isLogin = call.command == command::login;
    if (call.command == command::serverTime || (!call.player && !isLogin)) return true;  // harmless, or refused later
    std::vector<int> players = {call.player};
    // A login may be signed with the id used before any login, with this connection's player, or
    // with the account that its data leads to. One match is enough.
    if (isLogin) players = {idBeforeLogin, call.player, findLoginAccount(world, call.data)};
    // The checksum is computed from text written anew from the parsed message, so write() has to
    // reproduce what the client has signed.
    const std::string header = message["header"].write(), data = call.data.write(), given = message["cs"].toText();
    return std::any_of(players.begin(), players.end(),
                       [&](int player) { return requestChecksum(options.settings, header, player, data) == given; });
}

// An account has one connection: a new one replaces the old one, and first notifies it if it belongs to another device.
void GameServer::startSession(int client, int player, const std::string& device) {
    if (const int last = sessions[client].player) endSession(last);
    if (const int older = player ? clientOf(player) : 0) {
        // `clients` still leads to the older connection here, so the notification reaches that
        // one.
        if (sessions[older].device != device) push(player, "299", "{}");
        // Without a player, the older connection's onDisconnect skips endSession, which would
        // remove the new entry in `clients` and mark the player offline.
        sessions[older].player = 0;
        network.disconnect(older);
    }
    sessions[client].player = player;
    sessions[client].device = device;
    if (!player) return;
    clients[player] = client;
    network.markSignedIn(client);
    // The match server only accepts this player from the same address and device.
    world.write(
        "INSERT INTO present (player, address) VALUES (?, ?) ON CONFLICT DO UPDATE SET address = excluded.address",
        {player, network.addressOf(client) + matchPathOf(device)});
}

void GameServer::onDisconnect(int client) {
    // 0 if the client never signed in, or if a newer connection has taken over its player.
    const int player = sessions[client].player;
    sessions.erase(client);
    if (player) endSession(player);
    sendPushMessages();
}

void GameServer::endSession(int player) {
    clients.erase(player);
    world.tryTransaction([&] { markOffline(world, player); });
}

void GameServer::reply(int client, const std::string& text) {
    // Dropping comes first: with one reply to drop and one to delay, the first is lost and the
    // second is late. Pushes don't pass through here.
    if (repliesToDrop > 0) {
        --repliesToDrop;
    } else if (repliesToDelay.count > 0) {
        --repliesToDelay.count;
        delayedReplies.push_back({Clock::steady() + repliesToDelay.seconds, client, text});
    } else {
        network.send(client, text);
    }
}

void GameServer::sendPushMessages() {
    // A message for a player who isn't connected is lost: clientOf gives 0, and the network
    // ignores numbers without a client.
    for (const auto& [player, command, data] : world.takePushMessages()) push(player, command, data);
}

void GameServer::push(int player, const std::string& command, const std::string& data) {
    network.send(clientOf(player), envelope(command, "", world.now(), {}, {Done, data}));
}

int GameServer::clientOf(int player) const {
    const auto found = clients.find(player);
    return found == clients.end() ? 0 : found->second;
}

// ---- HTTP

Network::HttpResponse GameServer::onRequest(const Network::HttpRequest& request) {
    const auto& [path, service, query, body] = request;
    lastActive = Clock::steady();
    if (service == "Server_ServerAddress.Index") return {200, "application/json", makeLookupReply(findDevice(query))};
    if (service == "Server_StrLog.StrLog" && !body.empty()) {
        if (unreadableMessages().size() < maxLogBytes) {
            Log::warning("a game has reported an unreadable message of this server: see unread-messages.log");
            std::ofstream(options.world.folder + "/unread-messages.log", std::ios::app) << body << "\n";
        }
        return {200, "application/json", "{}"};
    }
    constexpr std::string_view pictures = "/pictures/";
    // "/pictures/stranger-3.png" leads to "Residents/stranger-3.png". A name with a slash is
    // refused, so that the path stays in this folder.
    const std::string name = path.starts_with(pictures) ? path.substr(pictures.size()) : "";
    const bool isPictureName = name.ends_with(".png") && name.find('/') == std::string::npos;
    const std::string picture = isPictureName ? Files::read("Residents/" + name) : "";
    if (picture.empty()) return {404, "text/plain", "Not found"};
    return {200, "image/png", picture};
}

std::string GameServer::makeLookupReply(const std::string& device) const {
    JsonWriter json;
    json.startObject().key("address").text(socketUrl()).key("countryCode").text("cn");
    json.key("netCodeVersion").integer(105);
    json.key("serverList").startObject().key(socketUrl()).text(matchUrl(device)).endObject();
    json.key("param").startObject().key("turnOnInterstitial").boolean(false).endObject();
    return json.endObject().result();
}

std::string GameServer::unreadableMessages() const {
    return Files::read(options.world.folder + "/unread-messages.log");
}

// ---- Hooks for tests

Json GameServer::getProfile(int player) {
    return Json::parse(ajson::write(world.get<NetModelSpace::BasicUserInfo>(player, "profile")));
}

void GameServer::setProfile(int player, const std::string& members) {
    // Runs the command as if a game had sent it, but without checksum or reply. Notifications wait
    // for the next poll.
    Call call{world, player, "203", "", Json::parse(members)};
    executeInTransaction(call);
}

void GameServer::setValues(int player, const std::string& values) {
    Call call{world, player, "401", "", Json::parse(values)};
    executeInTransaction(call);
}

void GameServer::endSeason() {
    world.tryTransaction([&] { server::endSeason(world); });
    sendPushMessages();
}
