#pragma once

#include <map>
#include <memory>
#include <string>
#include <vector>

#include "NetSystem/NetModels/Settings.h"
#include "server/Commands.h"
#include "server/Network.h"
#include "server/matches/MatchServer.h"

// The game server: address lookup, accounts, and notifications between players. It has one thread, only works
// when it is polled, and takes the time from kit/Clock.
class GameServer : server::Network::PageOwner, server::Network::SocketHandler {
public:
    struct Options {
        server::World::Options world;
        std::string address = "127.0.0.1";              // only reachable from this machine
        int httpPort = 0, gamePort = 0, matchPort = 0;  // 0: any that is free
        size_t maxConnections = 4000;                   // connections of all kinds
        Settings settings = Settings::In();
    };
    // Null when a port is taken or the database can't be opened.
    static std::unique_ptr<GameServer> start(const Options& options);

    void poll();
    // Sleeps until a message comes, but no longer than this.
    void wait(double seconds);
    double idleSeconds() const;
    bool isIdle() const { return network.guestCount() == 0; }

    std::string lookupHost() const;
    std::string socketUrl() const;
    // Each device has its own URL. The match server only accepts players who connect by that of their device.
    std::string matchUrl(const std::string& device = "") const;

    // Hooks for tests.
    void shiftClock(double seconds) { world.clockShift += seconds; }
    void delayNext(int answers, double seconds) { late = {answers, seconds}; }
    void dropNext(int answers) { lost = answers; }
    // Refuses the next request of this command, alone or in a batch.
    void refuseNext(const std::string& command, int code) { world.refusals[command] = code; }
    void hangUp(int player) { network.hangUp(guestOf(player)); }
    void hangUpMatch(int player) { matches.hangUp(player); }
    void push(int player, const std::string& command, const std::string& data);
    Json getProfile(int player);
    // Members of the profile, or kept values, as JSON.
    void setProfile(int player, const std::string& members);
    void setValues(int player, const std::string& values);
    void endSeason();
    // Messages that games have reported as unreadable.
    std::string unreadMessages() const;

private:
    struct Session {
        int player = 0;
        std::string device;
        // A login has no message id. If it is repeated before any message with an id, it gets the same answer.
        std::string login;
        server::Answer loginAnswer;
    };
    struct DelayedReply {
        double time;
        int guest;
        std::string text;
    };

    explicit GameServer(const Options& options)
        : options(options), matches(world, network), network(options.maxConnections) {}

    void onMessage(int guest, const std::string& text) override;
    void onLeave(int guest) override;
    server::Network::Page onRequest(const server::Network::Request& request) override;

    server::Answer answer(Session& session, server::Call& call, const Json& message);
    bool isGenuine(const server::Call& call, const Json& message);
    void enter(int guest, int player, const std::string& device);
    void leave(int player);
    void reply(int guest, const std::string& text);
    void sendPushMessages();
    int guestOf(int player) const;
    void runClock();
    std::string lookupReply(const std::string& device) const;

    const Options options;
    int httpPort = 0, gamePort = 0, matchPort = 0;
    server::World world;
    std::map<int, Session> sessions;  // by guest
    std::map<int, int> guests;        // by player
    double lastUsed = 0;
    int lastSecond = 0;

    int lost = 0;
    struct {
        int answers = 0;
        double seconds = 0;
    } late;
    std::vector<DelayedReply> delayedReplies;

    server::MatchServer matches;
    server::Network network;  // last, to be destroyed first, with its connections
};
