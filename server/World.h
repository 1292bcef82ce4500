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

// The result of a command. From 98 on the game returns to the login screen, unless a comment says otherwise.
enum Code {
    Done = 0,
    WrongChecksum = 98,
    AccountOfAnother = 99,  // shows a pop-up
    Unreadable = 100,       // only reports a failure
    MemberMissing = 101,    // only reports a failure
    NotLoggedIn = 102,
    NoAccount = 104,
    TooFewDiamonds = 201,
    TooFewCoins = 204,
    SlotLocked = 301,
    NoFreeSlot = 305,  // only reports a failure
    SlotBought = 304,
    SlotEmpty = 303,
    UnknownChest = 306,
    NotNow = 402,  // shows a pop-up about a bad network
};

// Thrown by a command that can't be executed. Rolls back its whole message.
struct Refusal {
    int code;
};

// A push message to a player.
struct PushMessage {
    int player;
    std::string command;
    std::string data;
};

// The server's database, and the queue of push messages to players.
class World {
public:
    struct Options {
        std::string folder;        // of the database
        bool hasResidents = true;  // built-in players, as friends for new accounts
        int maxNewcomers = 1000;   // new accounts from one address at once
    };
    bool open(const Options& options);

    int now() const;
    double clockShift = 0;

    // Runs the work in a transaction. A Refusal rolls it back and drops its push messages; `transaction` passes the
    // Refusal on, `tryTransaction` returns false.
    void transaction(const std::function<void()>& work);
    bool tryTransaction(const std::function<void()>& work);
    // Executes a statement, and throws a Refusal if that fails.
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
    // The size of all data stored for the player, without the answers.
    int bytesOf(int player);
    bool hasPlayer(int player) { return db.scalar("SELECT 1 FROM account WHERE id = ?", {player}); }

    // Queues a push message, which is sent after the transaction if the player is connected.
    template <class Model> void tell(int player, const std::string& command, const Model& data) {
        pushMessages.push_back({player, command, ajson::write(data)});
    }
    std::vector<PushMessage> takePushMessages();

    Sqlite db;
    bool hasResidents = true;
    // Limits new accounts, by address, since each takes room on the disk.
    RateLimiter<std::string> newcomers{0, 0};
    // Limits friend requests and invitations, by sender and receiver, so that nobody is flooded with them.
    RateLimiter<std::pair<int, int>> requests{10, 60};
    std::map<std::string, int, std::less<>> refusals;  // for tests: refuses the next command of this name
    std::string pictureFolder;                         // a URL; a picture is named by the id of its player

private:
    std::vector<PushMessage> pushMessages;
};

}  // namespace server
