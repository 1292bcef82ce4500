#include "server/World.h"

#include <utility>

#include "kit/Clock.h"
#include "kit/Files.h"

namespace server {

namespace {

constexpr double secondsPerNewAccount = 0.2;

// Players' ids begin above those of the built-in players, and are never reused.
constexpr const char* tables = R"(
CREATE TABLE account (
    id INTEGER PRIMARY KEY AUTOINCREMENT,
    profile TEXT NOT NULL, chests TEXT NOT NULL, equips TEXT NOT NULL,
    imei TEXT NOT NULL DEFAULT '', extraInfo TEXT NOT NULL DEFAULT '',
    avatarUrl TEXT NOT NULL DEFAULT '', googleUserName TEXT NOT NULL DEFAULT '',
    createdAt INT NOT NULL, updatedAt INT NOT NULL, loggedInAt INT NOT NULL DEFAULT 0,
    loggedOffAt INT NOT NULL DEFAULT 0,
    residentState INT,
    trophies INT AS (json_extract(profile, '$.RanksNum')));
CREATE INDEX by_trophies ON account (trophies);
INSERT INTO sqlite_sequence VALUES ('account', 10000000);

CREATE TABLE sign_in (
    cid INT, name TEXT, player INT REFERENCES account ON DELETE CASCADE, PRIMARY KEY (cid, name));
CREATE TABLE answer (
    player INT REFERENCES account ON DELETE CASCADE, msgId INT, code INT, data TEXT, PRIMARY KEY (player, msgId));
CREATE TABLE kept_value (
    player INT REFERENCES account ON DELETE CASCADE, key TEXT, value TEXT, PRIMARY KEY (player, key)) WITHOUT ROWID;

CREATE TABLE friend (
    player INT REFERENCES account ON DELETE CASCADE, other INT REFERENCES account ON DELETE CASCADE,
    PRIMARY KEY (player, other));
CREATE TABLE friend_request (
    player INT REFERENCES account ON DELETE CASCADE, asker INT REFERENCES account ON DELETE CASCADE,
    PRIMARY KEY (player, asker));

CREATE TABLE season (number INT, endTime INT);
CREATE TABLE league ( -- of the leaderboard
    player INTEGER PRIMARY KEY REFERENCES account ON DELETE CASCADE,
    level INT NOT NULL DEFAULT 0, score INT NOT NULL DEFAULT 0,
    team INT, -- players ranked together in this season
    lastTable TEXT, summary TEXT -- of the last season, until the game confirms its end
);
CREATE INDEX by_team ON league (team);
PRAGMA user_version = 1;
)";

// Also applied to existing databases, at every start.
constexpr const char* migrations = R"(
UPDATE account SET residentState = 200 WHERE residentState = 100; -- shown as playing, since nobody answers an invitation
CREATE INDEX IF NOT EXISTS of_device ON account (imei);
CREATE INDEX IF NOT EXISTS sign_in_of ON sign_in (player);
CREATE INDEX IF NOT EXISTS friend_of ON friend (other);
CREATE INDEX IF NOT EXISTS request_of ON friend_request (asker);
CREATE INDEX IF NOT EXISTS by_level ON league (level, team);
CREATE TABLE IF NOT EXISTS last_match ( -- against another player, with the state of its room
    player INTEGER PRIMARY KEY REFERENCES account ON DELETE CASCADE, room INT, info TEXT);
)";

// State that is only valid while the server runs.
constexpr const char* temporaryTables = R"(
CREATE TEMP TABLE present ( -- players who have signed in since the server's start
    player INTEGER PRIMARY KEY, address TEXT,
    isOnline INT NOT NULL DEFAULT 0, isPlaying INT NOT NULL DEFAULT 0, shownRank INT);
CREATE TEMP TABLE invitation (inviter INT, guest INT, room INT, until INT, PRIMARY KEY (inviter, guest));
CREATE TEMP TABLE notification ( -- the latest about each other player, repeated if rejected
    player INT, other INT, operation INT, sentAt INT, repeatAt INT, PRIMARY KEY (player, other));
)";

}  // namespace

bool World::open(const Options& options) {
    hasBuiltInPlayers = options.hasBuiltInPlayers;
    newAccountLimit = {options.maxNewAccounts, secondsPerNewAccount};
    if (!Files::createFolder(options.folder) || !db.openOrCreate(options.folder + "/server.db")) return false;
    // Committed data survives a crash of the server; only a power cut can lose the last transactions.
    db.query("PRAGMA journal_mode = WAL");
    // These have to come before the transaction: SQLite ignores a change of foreign_keys inside
    // one. The setting belongs to the connection and is off by default, and without it the ON
    // DELETE CASCADE clauses do nothing.
    if (!db.execute("PRAGMA synchronous = NORMAL; PRAGMA foreign_keys = ON; PRAGMA temp_store = MEMORY")) return false;
    // One transaction for the whole schema: if a statement fails, user_version is rolled back too,
    // so the next start finds the database as it was and tries again.
    return tryTransaction([this] {
        // A new file has version 0. The script ends by setting it to 1, so later starts skip it.
        if (db.scalar("PRAGMA user_version") == 0) write(tables);
        // Runs on a new database as well, so each migration has to bear repetition, as with IF NOT
        // EXISTS.
        write(migrations);
        write(temporaryTables);
    });
}

// The shift is added before the fraction is cut off: 100.6 with a shift of 0.5 gives 101.
int World::now() const { return int(Clock::wall() + clockShift); }

void World::transaction(const std::function<void()>& work) {
    const size_t before = pushMessages.size();
    // Takes the write lock at once. It stands outside the try block, so a failed BEGIN, for
    // example within another transaction, doesn't roll back the outer work from here.
    write("BEGIN IMMEDIATE");
    try {
        work();
        write("COMMIT");
    } catch (...) {  // an open transaction would block all others
        // Not through write, because a Refusal thrown here would replace the exception that is
        // being passed on.
        db.execute("ROLLBACK");
        // Messages of earlier transactions stay: with three queued before and two added by the
        // work, three remain. The work mustn't take messages from the queue, or this would pad it
        // with empty ones.
        pushMessages.resize(before);
        throw;
    }
}

bool World::tryTransaction(const std::function<void()>& work) {
    try {
        transaction(work);
        return true;
    } catch (const Refusal&) {
        // The refusal's code is lost here. Exceptions of other types still reach the caller, after
        // the rollback.
        return false;
    }
}

void World::write(std::string_view sql, Sqlite::Arguments arguments) {
    if (!db.execute(sql, arguments)) throw Refusal{Unavailable};
}

// As a BLOB, because the length of a text ends at the first zero byte.
int World::getStoredBytes(int player) {
    // total gives 0 where sum would give NULL, so a player without stored values or names still
    // gets a number.
    return db.scalar(
        "SELECT length(CAST(profile || chests || equips || googleUserName AS BLOB)) + "
        "(SELECT total(length(CAST(key || value AS BLOB))) FROM kept_value WHERE player = id) + "
        "(SELECT total(length(CAST(name AS BLOB))) FROM sign_in WHERE player = id) FROM account WHERE id = ?",
        {player});
}

// Leaves an empty queue, so a message is handed out once.
std::vector<PushMessage> World::takePushMessages() { return std::exchange(pushMessages, {}); }

}  // namespace server
