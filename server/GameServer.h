#pragma once

#include <map>
#include <memory>
#include <string>
#include <vector>

#include "NetSystem/NetModels/Settings.h"
#include "server/Commands.h"
#include "server/Network.h"
#include "server/matches/MatchServer.h"

// The game server: address lookup, accounts, and notifications between players. Single-threaded: it only works inside
// poll() and wait(). Tests can replace its clock, kit/Clock.
class GameServer : server::Network::HttpHandler, server::Network::SocketHandler {
public:
    struct Options {
        server::World::Options world;
        std::string address = "127.0.0.1";              // only reachable from this machine
        int httpPort = 0, gamePort = 0, matchPort = 0;  // 0: any that is free
        size_t maxConnections = 4000;                   // connections of all kinds
        Settings settings = Settings::In();
    };
    // Null if it can't listen on the address and its ports, or can't open the database.
    static std::unique_ptr<GameServer> start(const Options& options);

    void poll();
    // Waits for messages, for at most this time.
    void wait(double seconds);
    double idleSeconds() const;  // since the last connection or HTTP request
    bool isIdle() const { return network.clientCount() == 0; }

    std::string lookupHost() const;
    std::string socketUrl() const;
    // Each device has its own URL. The match server only accepts players who connect with that of their device.
    std::string matchUrl(const std::string& device = "") const;

    // ---- Hooks for tests
    void shiftClock(double seconds) { world.clockShift += seconds; }
    // Both affect the next `count` replies.
    void delayReplies(int count, double seconds) { repliesToDelay = {count, seconds}; }
    void dropReplies(int count) { repliesToDrop = count; }
    // Refuses the next request with this command, alone or in a batch.
    void refuseNext(const std::string& command, int code) { world.forcedRefusals[command] = code; }
    void disconnect(int player) { network.disconnect(clientOf(player)); }
    void disconnectFromMatch(int player) { matches.disconnect(player); }
    void push(int player, const std::string& command, const std::string& data);
    Json getProfile(int player);
    // Both take a JSON object with the values to change, and keep all others.
    void setProfile(int player, const std::string& members);
    void setValues(int player, const std::string& values);
    void endSeason();
    // The server's messages that a game couldn't parse and has reported.
    std::string unreadableMessages() const;

private:
    struct Session {
        int player = 0;
        std::string device;
        // A login has no message id: the same one again is a repetition if no message with an id came in between.
        std::string login;
        server::Answer loginAnswer;
    };
    struct DelayedReply {
        double time;
        int client;
        std::string text;
    };

    explicit GameServer(const Options& options)
        : options(options), matches(world, network), network(options.maxConnections) {}

    void onMessage(int client, const std::string& text) override;
    void onDisconnect(int client) override;
    server::Network::HttpResponse onRequest(const server::Network::HttpRequest& request) override;

    server::Answer process(Session& session, server::Call& call, const Json& message);
    bool hasValidChecksum(const server::Call& call, const Json& message);
    void startSession(int client, int player, const std::string& device);
    void endSession(int player);
    void reply(int client, const std::string& text);
    void sendPushMessages();
    int clientOf(int player) const;
    void runEverySecond();
    std::string makeLookupReply(const std::string& device) const;

    const Options options;
    int httpPort = 0, gamePort = 0, matchPort = 0;
    server::World world;
    std::map<int, Session> sessions;  // by client
    std::map<int, int> clients;       // by player
    double lastActive = 0;
    int lastSecond = 0;

    int repliesToDrop = 0;
    struct {
        int count = 0;
        double seconds = 0;
    } repliesToDelay;
    std::vector<DelayedReply> delayedReplies;

    server::MatchServer matches;
    server::Network network;  // last, to be destroyed first: closing connections calls this object
};
