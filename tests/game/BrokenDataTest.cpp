// Missing, truncated and corrupt data files never crash the game.

#include <gtest/gtest.h>

#include <map>

#include "core/JsonConfig.h"
#include "core/Session.h"
#include "core/tables/Tables.h"
#include "economy/GameDataBaseManager.h"
#include "kit/Files.h"
#include "kit/Log.h"
#include "tests/support/Errors.h"
#include "tests/support/Paths.h"
#include "tests/support/ScratchFolder.h"

namespace {

using bright::serialization::ByteBuf;
using namespace std::string_literals;

TEST(ByteBuf, ReadsOnlyCompleteNumbers) {
    // The last column is the number of bytes that must remain unread. A truncated number must
    // leave all of them: two bytes given, two left. The suffix on the literals matters, because
    // without it a string would end at its first zero byte.
    const struct {
        std::string bytes;
        bool complete;
        int value;
        int left;
    } cases[] = {
        {"\x05"s, true, 5, 0},
        {"\x80\x05"s, true, 5, 0},
        {"\xBF\xFF\x01"s, true, 16383, 1},
        {"\xC0\x40\x00"s, true, 16384, 0},
        {"\xEF\xFF\xFF\xFF"s, true, 268435455, 0},
        {"\xF7\x00\x00\x01\x00"s, true, 256, 0},
        {"\xF0\xFF\xFF\xFF\xFF"s, true, -1, 0},
        // Truncated: nothing is read.
        {""s, false, 0, 0},
        {"\xC1\x00"s, false, 0, 2},
        {"\xF0\xFF\xFF\xFF"s, false, 0, 4},
    };
    for (const auto& [bytes, complete, value, left] : cases) {
        ByteBuf buf;
        buf.loadFromFile(bytes);
        // Starts at 0, the value expected in the truncated rows, so a failed read that still
        // writes something is noticed.
        int number = 0;
        EXPECT_EQ(buf.read(number), complete) << testing::PrintToString(bytes);
        EXPECT_EQ(number, value) << testing::PrintToString(bytes);
        EXPECT_EQ(buf.unread(), left) << testing::PrintToString(bytes);
    }
}

TEST(ByteBuf, RejectsInvalidLengths) {
    std::string text;
    std::vector<int> list;
    ByteBuf buf;
    buf.loadFromFile("\xF0\xFF\xFF\xFF\xFFtext");  // a negative length
    EXPECT_FALSE(buf.readString(text));
    // Announces five characters, but only four follow.
    buf.loadFromFile("\x05text");
    EXPECT_FALSE(buf.readString(text));
    buf.loadFromFile("\xF7\x7F\xFF\xFF\xFF\x01\x02");  // a length of 2147483647, followed by two numbers
    // The length has to be compared with the two bytes left before the list grows: that many ints
    // would take about 8 GB.
    EXPECT_FALSE(buf.read(list));
    EXPECT_TRUE(list.empty());
}

// Mutes the log while thousands of damaged files are read.
struct MutedLog {
    MutedLog() {
        Log::setSink([](Log::Level, std::string_view) {});
    }
    // Runs even when a failed assertion leaves the test early, so later tests do not inherit the
    // muted log.
    ~MutedLog() { Log::setSink({}); }
};

// The packaged tables, with one file replaced.
struct DamagedTables {
    std::string file;
    std::string bytes;

    bool loadInto(cfg::Tables& tables) const {
        // Shared by all instances, so each packaged file is read from the disk only once, although
        // the tests load the tables thousands of times.
        static std::map<std::string, std::string> packaged;
        return tables.load([this](ByteBuf& buf, const std::string& name) {
            const auto [entry, isNew] = packaged.try_emplace(name);
            if (isNew) entry->second = Files::read(packageFile("Riruvudur/GenerateDatas/" + name + ".bytes"));
            // Only the file with the given name gets the damaged bytes. The others come from the
            // cache.
            return buf.loadFromFile(name == file ? bytes : entry->second);
        });
    }
};

TEST(Tables, TruncatedFileFailsToLoad) {
    const MutedLog mutedLog;
    for (const char* file : {"tbcup2022oppo", "tbmaxgift2023config", "tbcommconfig", "tbluckturntable2023"}) {
        const std::string whole = Files::read(packageFile("Riruvudur/GenerateDatas/"s + file + ".bytes"));
        ASSERT_FALSE(whole.empty());
        // Tries each length from the empty file to one byte short. The full length is left out, as
        // it would load.
        for (size_t length = 0; length < whole.size(); ++length) {
            cfg::Tables tables;
            // Expected anew in each pass: a failed load logs exactly one error.
            expectErrors(1);
            ASSERT_FALSE((DamagedTables{file, whole.substr(0, length)}.loadInto(tables)))
                << file << " cut at " << length;
            // A failed load must not leave rows in this table either.
            ASSERT_TRUE(tables.shopPkScore2023.rows().empty());
        }
    }
}

TEST(Tables, CorruptByteDoesNotCrash) {
    const MutedLog mutedLog;
    const std::string whole = Files::read(packageFile("Riruvudur/GenerateDatas/tbcup2022oppo.bytes"));
    // Some changed bytes still give a readable file, so failures are counted instead of being
    // required at each position.
    int failed = 0;
    for (size_t position = 0; position < whole.size(); ++position) {
        std::string bytes = whole;
        bytes[position] = char(0xFF);
        cfg::Tables tables;
        failed += !DamagedTables{"tbcup2022oppo", bytes}.loadInto(tables);
    }
    EXPECT_GT(failed, 0);
    // The number is known only after the loop, so the errors are announced afterwards.
    expectErrors(failed);
}

TEST(Tables, MissingRowsHaveDefaultValues) {
    cfg::Tables tables;
    expectErrors(1);
    EXPECT_FALSE((DamagedTables{"tbcommconfig", "\x02"}.loadInto(tables)));
    EXPECT_EQ(tables.cup2022Items.get(0).skill, nullptr) << "rows must not be linked when a table failed to load";

    // One error for each of the three missing rows that are asked for below. Only find() reports a
    // missing row by a null pointer and without an error.
    expectErrors(3);
    EXPECT_EQ(tables.common().pkDailyMax, 0);
    // The default row must itself point to default goods and not to null, or this access would
    // crash.
    EXPECT_EQ(tables.shopPkScore2023.get(1).goods->rid, 0);
    EXPECT_EQ(tables.cup2022Items.get(99).map, "");
    EXPECT_EQ(tables.cup2022Items.find(99), nullptr);
}

// Writes the text as the config file of a new scratch folder and loads it from there. The package
// root still names that folder afterwards, so tests that look up packaged files must set it again.
// A failed assertion ends only this helper and not the test that called it.
void loadJsonConfig(std::string_view text) {
    const ScratchFolder folder;
    Files::createFolder(folder.path + "ResourcesV300");
    Files::setPackageRoot(folder.path);
    ASSERT_TRUE(Files::write(folder.path + "ResourcesV300/easyConfigData.json", text));
    JsonConfig::initParams();
}

// A load clears the ranks and the tutorial. Other values stay unless the file has valid ones.
TEST(JsonConfig, MissingAndInvalidMembersAreIgnored) {
    // The settings are static and may hold values from an earlier test. This brings back the
    // defaults, one of which is checked after the second load.
    JsonConfig::hitDistanceDatas = {};
    // References, so they show the values after each load.
    const auto& [shortHit, longHit] = JsonConfig::hitDistanceDatas;
    const auto& selfGroup = JsonConfig::m_tournamentConfig.selfGroup;
    const auto& areas = JsonConfig::m_hitRectConfig.hitRects;

    loadJsonConfig(R"({"rankData": [{"cupNum": 0, "winRank": 15}, {"AIRangeMin": 15}],
        "shortHitDistance": [60, 190, 7], "moveTutorialLeft": 400, "tmAIRankselfGroup": [[1, 2, 3], [4, 5, 6]],
        "hitRects": [{"x": -60, "y": 0, "w": 120, "h": 150}, {"w": 9}]})");
    ASSERT_EQ(JsonConfig::rankDatas.size(), 2u);
    EXPECT_EQ(JsonConfig::rankDatas[1].cupNum, 0);
    // The third number, 7, has no place in the array and is ignored.
    EXPECT_EQ(shortHit, (std::array{60, 190}));
    EXPECT_EQ(JsonConfig::m_tutorialConfig.moveTutorialLeft, 400);
    EXPECT_EQ(JsonConfig::m_tutorialConfig.moveTutorialRight, 0);
    EXPECT_EQ(selfGroup[1], (std::array{4, 5, 6}));
    EXPECT_EQ(areas[0], (Rect{{-60, 0}, {120, 150}}));

    loadJsonConfig(R"({"rankData": "none", "shortHitDistance": {"a": 1}, "longHitDistance": [1e99, "x"],
        "moveTutorialLeft": [], "tmAIRankselfGroup": [7, [8.9]], "hitRects": [[], 5]})");
    EXPECT_TRUE(JsonConfig::rankDatas.empty());
    EXPECT_EQ(shortHit, (std::array{60, 190}));
    // "x" is not a number, so the default stays.
    EXPECT_EQ(longHit[1], 180);
    EXPECT_EQ(JsonConfig::m_tutorialConfig.moveTutorialLeft, 0);
    EXPECT_EQ(selfGroup[0], (std::array{1, 2, 3}));
    // The only number given, 8.9, is cut to 8, while 5 and 6 remain from the first load. The 7 in
    // place of the first group is not a list, so that group stays whole.
    EXPECT_EQ(selfGroup[1], (std::array{8, 5, 6}));
    EXPECT_EQ(areas[0], (Rect{{-60, 0}, {120, 150}}));
}

TEST(JsonConfig, DamagedFileHasNoRanks) {
    for (const char* damaged : {R"({"rankData": [{"cupNum": 0}], )", ""}) {
        // Puts in one rank, so that an empty list afterwards proves that the load cleared it.
        JsonConfig::rankDatas.resize(1);
        expectErrors(1);
        loadJsonConfig(damaged);
        EXPECT_TRUE(JsonConfig::rankDatas.empty()) << damaged;
    }
}

TEST(GameDataBaseManager, MissingDatabaseHasNoRows) {
    // One error for the failed opening and one for the query without a database.
    expectErrors(2);
    EXPECT_FALSE(GameDataBaseManager::getInstance()->openDataBaseWithFullPath("/nowhere/riruvudur.db"));
    const SqliteRows rows = GameDataBaseManager::getInstance()->getQuery("SELECT * FROM EquipInfo");
    EXPECT_TRUE(rows.atEnd());
    // Reading a column past the end gives 0 instead of failing.
    EXPECT_EQ(rows.getInt("iID"), 0);
    Session::end();
}

}  // namespace
