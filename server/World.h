#pragma once

#include <functional>
#include <map>
#include <string>
#include <utility>
#include <vector>

#include "kit/Model.h"
#include "kit/Sqlite.h"
#include "server/RateLimiter.h"

// The namespace prevents name clashes in the tests, where game and server are one program.
namespace server {

// Result codes of commands. From 98 on the game returns to the login screen, unless a comment says otherwise.
enum Code {
    Done = 0,
    WrongChecksum = 98,
    AccountTaken = 99,     // shows a pop-up
    InvalidRequest = 100,  // only reports a failure
    MemberMissing = 101,   // only reports a failure
    NotLoggedIn = 102,
    NoAccount = 104,
    TooFewDiamonds = 201,
    TooFewCoins = 204,
    SlotLocked = 301,
    SlotEmpty = 303,
    SlotBought = 304,
    NoFreeSlot = 305,  // only reports a failure
    UnknownChest = 306,
    Unavailable = 402,  // shows a pop-up about a bad network
};

// Thrown by a command that can't be executed.
struct Refusal {
    int code;
};

// A push message to a player.
struct PushMessage {
    int player;
    std::string command;
    std::string data;
};

// The state of the server: its database, the queue of push messages to players, and rate limits.
class World {
public:
    struct Options {
        std::string folder;             // of the database
        bool hasBuiltInPlayers = true;  // as friends for new accounts
        int maxNewAccounts = 1000;      // new accounts from one address at once
    };
    bool open(const Options& options);

    int now() const;
    double clockShift = 0;  // for tests

    // Runs the work in a transaction. An exception rolls it back, drops its push messages, and is passed on.
    void transaction(const std::function<void()>& work);
    // The same, but returns false if the work throws a Refusal.
    bool tryTransaction(const std::function<void()>& work);
    // Executes statements, and throws a Refusal if one fails.
    void write(std::string_view sql, Sqlite::Arguments arguments = {});

    // A player's documents: "profile", "chests", "equips".
    template <class Model> Model get(int player, const std::string& document) {
        const auto rows = db.query("SELECT " + document + " FROM account WHERE id = ?", {player});
        return ajson::tryRead<Model>(rows.getText(size_t(0))).value_or(Model());
    }
    template <class Model> void set(int player, const std::string& document, const Model& model) {
        write("UPDATE account SET " + document + " = ?, updatedAt = ? WHERE id = ?",
              {ajson::write(model), now(), player});
    }
    // Bytes of the player's documents, stored values and names.
    int getStoredBytes(int player);
    bool hasPlayer(int player) { return db.scalar("SELECT 1 FROM account WHERE id = ?", {player}); }

    // Queues a push message. It is sent after the transaction if the player is connected.
    template <class Model> void push(int player, const std::string& command, const Model& data) {
        pushMessages.push_back({player, command, ajson::write(data)});
    }
    std::vector<PushMessage> takePushMessages();

    Sqlite db;
    bool hasBuiltInPlayers = true;
    // New accounts for each address, since they take disk space.
    RateLimiter<std::string> newAccountLimit{0, 0};
    // Friend requests, invitations and their acceptances, for each sender and receiver, to prevent floods.
    RateLimiter<std::pair<int, int>> requestLimit{10, 60};
    std::map<std::string, int, std::less<>> forcedRefusals;  // for tests: result codes of the next commands, by number
    std::string pictureUrl;                                  // of the folder with players' pictures

private:
    std::vector<PushMessage> pushMessages;
};

}  // namespace server
