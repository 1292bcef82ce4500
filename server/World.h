#pragma once

#include <functional>
#include <map>
#include <string>
#include <utility>
#include <vector>

#include "kit/Model.h"
#include "kit/Sqlite.h"
#include "server/Allowance.h"

// Tests run game and server in one program, where their names must not meet.
namespace server {

// How a command ends. The ones from 98 on send the player back to the login screen, unless the comment says otherwise.
enum Code {
    Done = 0,
    WrongChecksum = 98,
    AccountOfAnother = 99,  // a notice
    Unreadable = 100,       // nothing but "it failed"
    MemberMissing = 101,    // the same
    NotLoggedIn = 102,
    NoAccount = 104,
    TooFewDiamonds = 201,
    TooFewCoins = 204,
    SlotLocked = 301,
    NoFreeSlot = 305,  // nothing but "it failed"
    SlotBought = 304,
    SlotEmpty = 303,
    UnknownChest = 306,
    NotNow = 402,  // a notice about a bad network
};

// Thrown by a command that can't be done. Nothing of its message is.
struct Refusal {
    int code;
};

// What a player is told without having asked.
struct News {
    int player;
    std::string command;
    std::string data;
};

// Everything that the server remembers, in one database, and what the players are to hear of it.
class World {
public:
    struct Options {
        std::string folder;        // of the database
        bool hasResidents = true;  // some players who are always there, as friends for whoever plays alone
        int mostNewcomers = 1000;  // who come from one address at once
    };
    bool open(const Options& options);

    int now() const;
    double clockShift = 0;

    // All of the work is stored, or nothing of it when it throws a refusal. News of work that isn't stored are dropped.
    void change(const std::function<void()>& work);
    bool tryChange(const std::function<void()>& work);
    // A statement that must succeed.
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
    // All that is kept about him, but for the newest answers.
    int bytesOf(int player);
    bool hasPlayer(int player) { return db.scalar("SELECT 1 FROM account WHERE id = ?", {player}); }

    // Reaches him once the present change is stored, if he is there.
    template <class Model> void tell(int player, const std::string& command, const Model& data) {
        news.push_back({player, command, ajson::write(data)});
    }
    std::vector<News> takeNews();

    Sqlite db;
    bool hasResidents = true;
    // Anybody may have an account, but each takes room on the disk. By address.
    Allowance<std::string> newcomers{0, 0};
    // Of players who want something of another one: he and the other. Nobody has to hear them without end.
    Allowance<std::pair<int, int>> requests{10, 60};
    std::map<std::string, int, std::less<>> refusals;  // of the next command of this name, for tests
    std::string pictureFolder;                         // an address; a picture is named by the id of its player

private:
    std::vector<News> news;
};

}  // namespace server
