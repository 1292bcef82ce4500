/*
 * Checks the database wrapper with real files in a scratch folder: bound arguments, conversions
 * between column types, and failures. A query returns a cursor that can be copied, nested in
 * another one and read on after the database is closed. Failing calls return false, no rows or 0,
 * and the errors they log are counted.
 */
#include "kit/Sqlite.h"

#include <gtest/gtest.h>

#include "kit/Files.h"
#include "tests/support/Errors.h"
#include "tests/support/ScratchFolder.h"

TEST(Sqlite, BindsArgumentsAndKeepsRowsAfterClosing) {
    const ScratchFolder folder;
    const std::string path = folder.path + "players.db";
    Sqlite database;
    ASSERT_TRUE(database.openOrCreate(path));
    ASSERT_TRUE(
        database.execute("CREATE TABLE player (id INTEGER, name TEXT, share REAL); -- and an index\n"
                         "CREATE INDEX byName ON player (name);"));
    // Bound to a placeholder, the quote and semicolon remain data, so the count below finds this
    // very name once.
    const std::string name = "'; DROP TABLE player; --";
    ASSERT_TRUE(database.execute("INSERT INTO player VALUES (?, ?, ?), (2, '12 coins', NULL), (3, 'Cy', 0.5)",
                                 {5000000000, name, 1.5}));
    EXPECT_EQ(database.changes(), 3);
    EXPECT_EQ(database.scalar("SELECT count(*) FROM player WHERE name = ?", {name}), 1);

    SqliteRows players = database.query("SELECT * FROM player ORDER BY id;");
    int pairs = 0;
    // The copy has its own position, so players still stands on its first row afterwards. Three
    // outer rows times three inner ones give 9 pairs.
    for (SqliteRows one = players; !one.atEnd(); one.next()) {
        for (SqliteRows other = database.query("SELECT * FROM player"); !other.atEnd(); other.next()) ++pairs;
    }
    EXPECT_EQ(pairs, 9);

    database.close();
    // The first row by id is number 2: "12 coins" reads as 12, and the NULL share gives the
    // default.
    EXPECT_EQ(players.getInt("name"), 12);
    EXPECT_EQ(players.getDouble("share", -1), -1);
    EXPECT_EQ(players.getText("missing", "none"), "none");
    players.next();
    EXPECT_EQ(players.getText(size_t(2)), "0.5");
    players.next();
    EXPECT_EQ(players.getInt64("id"), 5000000000);
    // 5000000000 doesn't fit into an int and is clamped to the largest one.
    EXPECT_EQ(players.getInt("id"), 2147483647);
    EXPECT_EQ(players.getText("name"), name);
    players.next();
    EXPECT_TRUE(players.atEnd());
    EXPECT_EQ(players.getInt("id", 8), 8);
}

TEST(Sqlite, FailedStatementsAreLoggedAndReturnNoRows) {
    const ScratchFolder folder;
    Sqlite database;
    EXPECT_FALSE(database.open(folder.path + "missing.db"));
    EXPECT_FALSE(Files::exists(folder.path + "missing.db"));
    Files::write(folder.path + "text.db", std::string(5000, 'x'));
    EXPECT_FALSE(database.open(folder.path + "text.db"));
    EXPECT_TRUE(database.query("SELECT 1").atEnd());

    ASSERT_TRUE(database.openOrCreate(folder.path + "new.db"));
    EXPECT_FALSE(database.execute("CREATE TABLE a (x UNIQUE); INSERT INTO a VALUES (1); INSERT INTO a VALUES (1)"));
    // An argument without a placeholder makes the statement fail before it inserts anything, as
    // the final count of 1 shows.
    EXPECT_FALSE(database.execute("INSERT INTO a VALUES (2)", {5}));
    EXPECT_TRUE(database.query("SELECT nonsense FROM a").atEnd());
    EXPECT_EQ(database.scalar("SELEKT"), 0);
    EXPECT_EQ(database.scalar("SELECT count(*) FROM a"), 1);
    // Two files that can't be opened, a query without a database, the repeated unique value, the
    // surplus argument, the unknown column and the misspelled keyword make seven.
    expectErrors(7);
}
