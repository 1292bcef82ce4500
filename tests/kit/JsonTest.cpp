/*
 * Tests the JSON code at two levels, and the MD5 digest used with it. Json is a tree that is read
 * leniently: a wrong type or a missing member gives a fallback. ajson maps text to structs through
 * their JSON_FIELDS lists; it converts scalars, but throws where the structure doesn't fit. The
 * structs in the middle of the file serve the Model tests.
 */
#include "kit/Json.h"

#include <gtest/gtest.h>

#include "kit/Files.h"
#include "kit/KeyValueStore.h"
#include "kit/Md5.h"
#include "kit/Model.h"
#include "tests/support/ScratchFolder.h"

TEST(Json, ConvertsNumbersAndGivesTheFallbackForOtherTypes) {
    const Json reply = Json::parse(
        R"( {"n": 1, "n": 2, "big": 9999999999, "cut": -2.9, "huge": 1e300, "text": "5", "on": true, "none": null,
             "list": [1, {"a": [ ]}, "\u0000\""]} )");
    // Of two members with the same name, the lookup finds the first. Both stay in members(), where
    // the second still gives 2.
    EXPECT_EQ(reply["n"].toInt(), 1);
    // Numbers beyond the range of the type are clamped to its limit, and fractions are cut towards
    // zero: -2.9 gives -2.
    EXPECT_EQ(reply["big"].toInt(), 2147483647);
    EXPECT_EQ(reply["big"].toInt64(), 9999999999);
    EXPECT_EQ(reply["cut"].toInt(), -2);
    EXPECT_EQ(reply["huge"].toInt64(), std::numeric_limits<int64_t>::max());
    EXPECT_EQ(reply["text"].toInt(7), 7);
    // 1e-400 is too small for a double and becomes 0.0. The integer -0 loses its sign.
    EXPECT_EQ(Json::parse("[0e300, 1e-400, 0.1, -0]").write(), "[0.0,0.0,0.1,0]");
    EXPECT_EQ(reply["on"].toText("x"), "x");
    EXPECT_EQ(reply["list"]["a"][size_t(3)]["b"].toDouble(0.5), 0.5);
    EXPECT_EQ(reply["list"].elements()[2].toText(), std::string("\0\"", 2));
    EXPECT_EQ(reply["list"].write(), R"([1,{"a":[]},"\u0000\""])");
    EXPECT_EQ(reply.members()[1].second.toInt(), 2);
    EXPECT_FALSE(reply["none"]);
    EXPECT_FALSE(reply["absent"]);
}

TEST(Json, InvalidAndDeeplyNestedTextsAreNull) {
    const auto nested = [](int depth) { return std::string(depth, '[') + std::string(depth, ']'); };
    EXPECT_TRUE(Json::parse(nested(100)));
    // 100 levels are allowed and 101 are not. The text with 200000 brackets must fail in the same
    // way, without using up the stack.
    for (const std::string& bad : {nested(101), std::string(200000, '['), std::string("{}x"), std::string()}) {
        EXPECT_FALSE(Json::parse(bad)) << bad.substr(0, 20);
    }
}

// The checksum covers the parsed and rewritten members, not the original text. The salts: 111 "a", 72 "b".
TEST(Json, RewrittenRequestsMatchTheirChecksum) {
    const struct {
        const char *request, *player, *checksum;
    } cases[] = {
        {R"({"header":{"cmd":"304","event_name":"unlock"},"data":{"holderId":1,"openChestType":0}})", "10000001",
         "ee2baed4d51ccd05991761fe7432613d"},
        {R"({"header": {"cmd": "205","event_name" : "clearData"},"data" : {}})", "10000001",
         "8f6e20073bb2fe163f8cd4b916623951"},
    };
    for (const auto& [text, player, checksum] : cases) {
        const Json request = Json::parse(text);
        // The player's id stands between the two rewritten parts. The spaces in the second request
        // are gone after write(), so they don't count.
        const std::string inner = request["header"].write() + player + request["data"].write();
        EXPECT_EQ(md5(md5(inner + std::string(111, 'a')) + std::string(72, 'b')), checksum);
    }
    // Zeros at the end are dropped, but 1.0 keeps one so that it stays apart from an integer.
    EXPECT_EQ(Json::parse("[0.5000000, 1.0, 12.3400000000000000, 7]").write(), "[0.5,1.0,12.34,7]");
}

// Padding takes at least 9 bytes of a 64-byte block. 55 bytes just leave room for it, 56 need a
// further block, and 64 are followed by a block of padding alone.
TEST(Md5, PadsLastBlocksOfAnyLength) {
    const std::pair<int, const char*> cases[] = {
        {0, "d41d8cd98f00b204e9800998ecf8427e"},  {55, "04364420e25c512fd958a70738aa8f72"},
        {56, "668a72d5ba17f08e62dabcafad6db14b"}, {63, "7dc2ca208106a2f703567bdff99d8981"},
        {64, "c1bb4f81d892b2d57947682aeb252456"}, {1000, "398533d48111e9f664b1f64cb10c4b63"},
    };
    for (const auto& [length, digest] : cases) EXPECT_EQ(md5(std::string(length, 'x')), digest) << length;
}

namespace {

enum class Action { left = -1, stand, right };

struct Shot {
    virtual std::string describe() { return "shot"; }
    int frameId = 0;
    Action action = Action::stand;
    JSON_FIELDS(frameId, action)
};

struct Base {
    virtual std::string getJsonString() { return ""; }
};

// Serialised in another order than declared, and without `hidden`.
struct Player : Base {
    // The unusual default 9 shows whether reading has set the id.
    explicit Player(int id = 9) : id(id) {}
    bool male = false;
    std::string hidden = "kept", nick;
    int64_t id;
    float height = 1;
    Shot last;
    std::vector<Shot> shots;
    // Not empty by default, so a reader that appended instead of replacing would be noticed.
    std::vector<std::vector<int>> rows = {{1}};
    std::map<std::string, bool> marks;
    // This variant writes the bool field `male` as 0 or 1, where JSON_FIELDS writes true or false.
    // Bools inside the map `marks` are still written as words.
    JSON_FIELDS_01(id, nick, male, height, last, shots, rows, marks)
};

struct Switch {
    bool on = false;
    int number = 0;
    float share = 0;
    JSON_FIELDS(on, number, share)
};

struct Nothing {
    JSON_FIELDS()
};

}  // namespace

TEST(Model, WritesTheListedFieldsInOrder) {
    Player player;
    player.nick = "Bo \"羽\"\n";
    player.id = -5000000000;
    player.male = true;
    player.height = 1.25;
    player.last.action = Action::left;
    player.shots.resize(1);
    player.rows = {{}, {1, 2}};
    player.marks = {{"b", true}, {"a", false}};
    // The action -1 is written as unsigned 32 bits, 4294967295, and is read back as left. The map
    // writes its keys sorted, "a" before "b".
    const std::string text = ajson::write(player);
    EXPECT_EQ(text,
              R"({"id":-5000000000,"nick":"Bo \"羽\"\n","male":1,"height":1,"last":{"frameId":0,"action":4294967295},)"
              R"("shots":[{"frameId":0,"action":0}],"rows":[[],[1,2]],"marks":{"a":false,"b":true}})");
    // Compares texts and not fields, since the height of 1.25 has already become 1 in the text.
    EXPECT_EQ(ajson::write(ajson::read<Player>(text)), text);
    EXPECT_EQ(ajson::read<Player>(text).last.action, Action::left);
    EXPECT_EQ(ajson::write(Switch{.on = true}), R"({"on":true,"number":0,"share":0})");
    EXPECT_EQ(ajson::write(std::vector<int>{3, 4}), "[3,4]");
    EXPECT_EQ(ajson::write(Nothing()), "{}");
}

TEST(Model, SkipsUnknownFieldsAndConvertsScalars) {
    const Player player = ajson::read<Player>(
        R"({"other": {"id": 1, "rows": [[[{}]]]}, "rows": [[5, "6x", 7.9], []], "Id": 2, "shots": [{"x": [1], "frameId": 3}, {}],
            "hidden": "no", "last": {}})");
    // Names are case-sensitive, so "Id" is skipped, and the "id" inside the unknown object doesn't
    // count either.
    EXPECT_EQ(player.id, 9);
    EXPECT_EQ(player.hidden, "kept");
    // Texts give their leading number and fractions are cut: "6x" becomes 6 and 7.9 becomes 7.
    EXPECT_EQ(player.rows, (std::vector<std::vector<int>>{{5, 6, 7}, {}}));
    ASSERT_EQ(player.shots.size(), 2);
    EXPECT_EQ(player.shots[0].frameId, 3);

    // Each value is read as a bool, an int and a float. Quoted texts differ by target: "TRUE"
    // gives true, 1 and 0, but "12" gives false, 12 and 12.
    const struct {
        const char* value;
        bool on;
        int number;
        float share;
    } cases[] = {
        {"1", true, 1, 1},         {"0", false, 0, 0},
        {"2.5", true, 2, 2.5},     {"true", true, 1, 1},
        {"false", false, 0, 0},    {"\"TRUE\"", true, 1, 0},
        {"\"12\"", false, 12, 12}, {"\"x\"", false, 0, 0},
        {"null", false, 0, 0},     {"5000000000", true, 2147483647, 5e9f},
    };
    for (const auto& [value, on, number, share] : cases) {
        const std::string text = value;
        const auto read = ajson::read<Switch>("{\"on\":" + text + ",\"number\":" + text + ",\"share\":" + text + "}");
        EXPECT_EQ(read.on, on) << value;
        EXPECT_EQ(read.number, number) << value;
        EXPECT_EQ(read.share, share) << value;
    }
}

TEST(Model, ReportsAndSavesInvalidJson) {
    const ScratchFolder folder;
    Files::setWritableFolder(folder.path);
    const struct {
        const char* text;
        int line, column;
        const char* reason;
    } cases[] = {
        {"[]", 1, 1, "read object must start with {!"},
        {"{\"id\":1,\n \"nick\":7}", 2, 9, "not a valid string."},
        {"{\"male\":[]}", 1, 9, "not a valid bool."},
        {"{\"rows\":[5]}", 1, 10, "array must start with [."},
        {"{\"last\":\"x\"}", 1, 12, "read object must start with {!"},
        {"{\"id\":1", 1, 8, "Missing a comma or '}' after an object member."},
    };
    for (const auto& [text, line, column, reason] : cases) {
        try {
            ajson::read<Player>(text);
            // Reached only if read did not throw.
            ADD_FAILURE() << text;
        } catch (const ajson::exception& error) {
            EXPECT_EQ(error.line, line) << text;
            EXPECT_EQ(error.column, column) << text;
            EXPECT_EQ(error.reason, reason) << text;
        }
        // A failed read stores the whole text under this key.
        EXPECT_EQ(KeyValueStore::getText("errorDataString"), text);
    }

    // Cleared so that the last check can show that tryRead, unlike read, stores nothing.
    KeyValueStore::remove("errorDataString");
    std::string reason;
    EXPECT_FALSE(ajson::tryRead<Player>(std::string(200000, '['), &reason));
    EXPECT_FALSE(ajson::tryRead<Player>("{\"x\":" + std::string(200000, '['), &reason));
    // The reason is that of the second text. Its object is level 1 and its first bracket, in
    // column 6, is level 2, so column 105 holds level 101, the first one too deep.
    EXPECT_EQ(reason, "error at line :1 col :105 msg:nested too deep.");
    EXPECT_EQ(KeyValueStore::getText("errorDataString", "none"), "none");
}
