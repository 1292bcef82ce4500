/*
 * Tests helpers for texts, JSON, Base64, dates, files, geometry and sound, mostly by comparing the
 * result of a call with a fixed value. Some tests replace process-wide state, such as the clock,
 * the time zone or the writable folder, and have to set it again before they end, since later
 * tests share the process. The sound tests use a fixture that puts an effect into a scratch folder
 * and discards the sound control after each test.
 */
#include <gtest/gtest.h>

#include <chrono>
#include <climits>
#include <clocale>
#include <set>
#include <thread>

#include "core/MyTimeTools.h"
#include "core/SoundControl.h"
#include "dormant/helpers/Base64.h"
#include "dormant/helpers/Dates.h"
#include "dormant/helpers/GameUtils.h"
#include "dormant/helpers/JsonUtils.h"
#include "dormant/helpers/Sounds.h"
#include "dormant/helpers/Texts.h"
#include "engine/sound/Sound.h"
#include "kit/Clock.h"
#include "kit/Files.h"
#include "tests/support/Paths.h"
#include "tests/support/ScratchFolder.h"

TEST(Base64, EncodesAndDecodes) {
    // One, two and three bytes need two, one and no padding characters. The last case has bytes
    // above 127, which must not be taken as negative numbers, and needs the character "/".
    const struct {
        std::string bytes, text;
    } cases[] = {{"", ""}, {"f", "Zg=="}, {"fo", "Zm8="}, {"foo", "Zm9v"}, {"\xff\xfe\xfb\xf0", "//778A=="}};
    for (const auto& [bytes, text] : cases) {
        EXPECT_EQ(base64_encode(reinterpret_cast<const unsigned char*>(bytes.data()), unsigned(bytes.size())), text);
        EXPECT_EQ(base64_decode(text), bytes);
    }
}

TEST(Base64, DecodesUpToTheFirstInvalidCharacter) {
    // The newline isn't in the Base64 alphabet, so the group after it is dropped.
    EXPECT_EQ(base64_decode("Zm9v\nZm9v"), "foo");
    EXPECT_EQ(base64_decode("Zm9vZ"), "foo") << "a single character at the end isn't a whole byte";
}

TEST(JsonUtils, MergesObjects) {
    using Utils = JsonUtils_common;
    // The members are strung together without a check for equal keys, so "a" appears twice. Empty
    // objects leave no stray comma, and spaces between tokens go.
    EXPECT_EQ(Utils::stitchMultipleObjectJsonString({"{}", R"({"a": 1})", "{}", R"( {"b":{"c":[2]}} )", R"({"a":3})"}),
              R"({"a":1,"b":{"c":[2]},"a":3})");
    EXPECT_EQ(Utils::stitchMultipleObjectJsonString({}), "");
    // With nothing to append to, the addition comes back as it is, even if it's an array.
    EXPECT_EQ(Utils::appendObjectJsonString("", "[1]"), "[1]");
}

TEST(JsonUtils, DetectsTypes) {
    EXPECT_EQ(JsonUtils_common::getJsonType("[]"), JsonUtils_common::EmptyArray);
    EXPECT_EQ(JsonUtils_common::getJsonType("{"), JsonUtils_common::Other);
}

TEST(JsonUtils, SplitsArrays) {
    // Each element is written out as JSON again, so the string keeps its quotes and the object
    // loses its space.
    EXPECT_EQ(JsonUtils_common::getLeafJsonStringVectorFromContainerJsonStringWithKey(R"([{"a": 1}, "b"])"),
              (std::vector<std::string>{R"({"a":1})", R"("b")"}));
}

TEST(TextHelpers, RemoveCharactersAtBothEnds) {
    std::string text = "[1,,";
    // Each call removes at most one character, so one of the two commas stays. The calls that find
    // another character return false and leave the text alone.
    EXPECT_TRUE(removeCharAtTheEnd(text, ',') && removeCharAtTheFirst(text, '['));
    EXPECT_FALSE(removeCharAtTheEnd(text, ']') || removeCharAtTheFirst(text, ','));
    EXPECT_EQ(text, "1,");
}

TEST(TextHelpers, IgnoreTheCaseOfAPrefix) { EXPECT_TRUE(hasPrefixString_ignoreCase("wss://game", "WSS:")); }

TEST(TextHelpers, WriteSqlLiterals) {
    // The quote within the text is doubled, as SQL requires, or it would end the literal early.
    const std::pair<Value, const char*> cases[] = {{-7, "-7"}, {true, "1"}, {2.5f, "2.500000"}, {"it's", "'it''s'"}};
    for (const auto& [value, sql] : cases) EXPECT_EQ(getSqlStringFromTesso2dValue(value), sql);
}

TEST(TextHelpers, ConvertWideCharacters) {
    // The characters take one, two, three and four bytes in UTF-8. 0x110000 is one past the last
    // Unicode code point and becomes a question mark.
    EXPECT_EQ(WStrToUTF8(L"a\u00e9\u20ac\U0001f3f8" + std::wstring(1, wchar_t(0x110000))), "aé€🏸?");
    // Selects UTF-8 as the C library's multibyte encoding for the conversions below.
    std::setlocale(LC_CTYPE, "C.UTF-8");
    EXPECT_EQ(w2c(L"小明🏸"), "小明🏸");
    EXPECT_EQ(c2w("小明🏸"), L"小明🏸");
    // The byte 0xFF never occurs in UTF-8, so the conversion fails and gives an empty text.
    EXPECT_EQ(c2w("\xff"), L"");
}

TEST(GameUtils, TrimsTexts) {
    EXPECT_EQ(GameUtils::ltrim("  ab "), "ab ");
    // A text of nothing but spaces comes back unchanged.
    EXPECT_EQ(GameUtils::ltrim("   "), "   ");
    EXPECT_EQ(GameUtils::rtrim(" ab  "), " ab");
}

TEST(GameUtils, FormatsNumbers) {
    // Groups are counted from the right, and no separator goes before the first one. A group size
    // of 0 turns grouping off.
    EXPECT_EQ(GameUtils::SplitToNumber(999, 3, ","), "999");
    EXPECT_EQ(GameUtils::SplitToNumber(1234567, 3, ","), "1,234,567");
    EXPECT_EQ(GameUtils::SplitToNumber(1234, 0, ","), "1234");
    EXPECT_EQ(GameUtils::float2string(2), "2.00");
}

TEST(GameUtils, BreaksTextsIntoLines) {
    // The limit is a width, not a number of characters or bytes: 2 has room for three Latin
    // letters or two Chinese characters.
    EXPECT_EQ(GameUtils::splitToString("abcdefg", 2, "|"), "abc|def|g");
    EXPECT_EQ(GameUtils::splitToString("羽毛球", 2, "|"), "羽毛|球");
    // The last two bytes are the start of a character of three.
    EXPECT_EQ(GameUtils::splitToString("球\xE7\x90", 9, "|"), "球\xE7\x90") << "a truncated character stays";
    EXPECT_EQ(GameUtils::splitToString(nullptr, 9, "|"), "");
    char line[] = "some old text";
    // Of the 8 bytes, two characters of three bytes and the separator take 7 and the terminator
    // the last, so the third character is left out.
    GameUtils::splitToString("羽毛球", line, 8, 1, "|");
    EXPECT_STREQ(line, "羽|毛") << "a full buffer is still terminated";
}

TEST(GameUtils, SplitsTextsAtSeparators) {
    std::vector<std::string> pieces{"0"};
    // The pieces are added after those already in the vector, and two separators in a row give an
    // empty piece.
    GameUtils::splitToString("a::::b", pieces, "::");
    EXPECT_EQ(pieces, (std::vector<std::string>{"0", "a", "", "b"}));
    std::vector<int> numbers;
    // The space before -4 and the "x" after it are ignored, an empty piece counts as 0, and a
    // number too large for an int becomes INT_MAX.
    GameUtils::splitToString("3, -4x,,9999999999", numbers, ",");
    EXPECT_EQ(numbers, (std::vector{3, -4, 0, INT_MAX}));
}

TEST(GameUtils, DecodesWhatItHasEncoded) {
    std::string all;
    // Covers each byte value, including 0, which would end a C string.
    for (int byte = 0; byte < 256; ++byte) all += char(byte);
    EXPECT_NE(GameUtils::encode(all), all);
    EXPECT_EQ(GameUtils::decode(GameUtils::encode(all)), all);
}

TEST(GameUtils, FormatsTimesInTheDevicesTimeZone) {
    // POSIX counts the offset westwards, so -5:30 means 5 hours and 30 minutes ahead of UTC.
    setenv("TZ", "IST-5:30", 1);  // India's time zone, without installed zone data
    tzset();
    // 20000 days after the epoch is 2024-10-04, 00:00 UTC; with the offset and the 30 seconds, the
    // local time is 05:30:30. The quarter second shows only in the milliseconds.
    Clock::replace([] { return 20000 * 86400 + 30.25; });
    EXPECT_EQ(GameUtils::getCurrDate() + GameUtils::getCurrTime(), "2024-10-0405:30:30");
    EXPECT_EQ(GameUtils::getCurrMillisecond(), 1728000030250);
    EXPECT_EQ(GameUtils::time2str(GameUtils::getTimestamp()), "2024-10-04 05:30:30");
    // The year of such a time doesn't fit into the C library's calendar structure, so there is no
    // date to format.
    EXPECT_EQ(GameUtils::time2str(LONG_MAX), "");
    EXPECT_EQ(getCurrentDateString() + ' ' + getCurrentDateString_YMD(), "2024-10-04_05:30:30 2024-10-04");
    // Without these lines, later tests would run with the fixed time and India's time zone.
    Clock::replace({});
    setenv("TZ", "UTC", 1);
    tzset();
}

TEST(GameUtils, DrawsRandomNumbersInARange) {
    std::set<int> drawn;
    for (int i = 0; i < 100; ++i) {
        drawn.insert(GameUtils::randomNum(-1, 1));
        const float share = GameUtils::randomNum(2.0f, 3.0f);
        EXPECT_TRUE(share >= 2 && share <= 3) << share;
    }
    // If the draws are even, the chance that 100 of them miss one of the three numbers is below 1
    // in 10^16.
    EXPECT_EQ(drawn, (std::set{-1, 0, 1}));
    GameUtils::randomNum(INT_MIN, INT_MAX);  // no integer overflow
}

TEST(Dates, NextDayStartsAtMidnight) {
    constexpr int day = 86400, midnight = 20000 * day;
    const auto follows = [](int one, int other) { return isNextDay(std::to_string(one), std::to_string(other)); };
    // What counts is the calendar day, not the time between: one second across midnight is enough,
    // and so are two days less a second.
    EXPECT_TRUE(follows(midnight - 1, midnight) && follows(midnight - day, midnight + day - 1));
    // Rejected are the same day, the day after next, although only a day and a second away, and an
    // earlier time.
    EXPECT_FALSE(follows(midnight, midnight + 1) || follows(midnight - 1, midnight + day) || follows(midnight, 0));
}

TEST(Dates, EarlyTimesMoveToTheHourAfterEight) {
    constexpr int eight = 20000 * 86400 + 8 * 3600;
    // 07:59:30 becomes 08:59:30, while 08:00:00 is no longer early and stays.
    EXPECT_EQ(getFixedTime(eight - 30), eight + 3570);
    EXPECT_EQ(getFixedTime(eight), eight);
}

TEST(Timers, ArePendingUntilUnscheduled) {
    MyTimeTools::scheduleOnce(1, "timer", [](float) {});
    EXPECT_TRUE(isScheduled("timer"));
    MyTimeTools::unschedule("timer");
    EXPECT_FALSE(isScheduled("timer"));
}

TEST(GameUtils, ManagesFilesInThePlayersFolder) {
    const ScratchFolder folder;
    // The scratch folder is only for this test, so the previous path is kept and set again at the
    // end.
    const std::string before = Files::writableFolder();
    Files::setWritableFolder(folder.path);
    // The second call appends to the file, which is why "one two" is read below.
    EXPECT_EQ(GameUtils::saveFile("one ", "diary") + GameUtils::saveFile("two", "diary"), 0);
    EXPECT_NE(GameUtils::saveFile("three", "no/such/folder"), 0);
    GameUtils::renameFile("diary", "book");
    // "diary" has already been renamed, so this must not create "nothing", as checked below.
    GameUtils::renameFile("diary", "nothing");
    EXPECT_EQ(GameUtils::getFileByName("book"), "one two");
    GameUtils::deleteFile("book");
    Files::write(folder.path + "/empty", "");
    // The first was deleted, the second never created, and the third exists but has no content,
    // which counts as missing.
    for (const char* name : {"book", "nothing", "empty"}) EXPECT_FALSE(isFileExist(name)) << name;
    EXPECT_FALSE(GameUtils::isExistFile(nullptr));

    EXPECT_TRUE(copyFile(assetFile("settings.json"), "mine"));
    EXPECT_FALSE(copyFile(assetFile("nothing.json"), "mine"));  // keeps the target
    EXPECT_EQ(GameUtils::getFileByName("mine"), Files::read(assetFile("settings.json")));
    Files::setWritableFolder(before);
}

TEST(GameUtils, FindsOverlappingCircles) {
    // The centres are 5 apart, exactly the sum of the radii, so touching counts. In the next case
    // the distance is the root of 26, about 5.1.
    EXPECT_TRUE(GameUtils::isCollisionCircleWithCircle({0, 0}, 2, {5, 0}, 3));
    EXPECT_FALSE(GameUtils::isCollisionCircleWithCircle({0, 0}, 2, {5, 1}, 3));
}

TEST(GameUtils, ProjectsPointsOntoALine) {
    Vec2 foot;
    // A point may be up to 20 away from the line: 20 is accepted here, 21 is rejected below.
    EXPECT_TRUE(GameUtils::calculatePointOnLine({0, 0}, {10, 0}, {4, 20}, foot));
    EXPECT_EQ(foot, (Vec2{4, 0}));
    EXPECT_FALSE(GameUtils::calculatePointOnLine({0, 0}, {10, 0}, {14, 1}, foot))
        << "the foot is beyond the end of the line";
    // The foot is written even when the result is false, so callers must check the result before
    // using it.
    EXPECT_EQ(foot, (Vec2{14, 0}));
    EXPECT_FALSE(GameUtils::calculatePointOnLine({0, 0}, {10, 0}, {4, 21}, foot));
    EXPECT_FALSE(GameUtils::calculatePointOnLine({3, 3}, {3, 3}, {3, 3}, foot)) << "the line has no length";
}

namespace {

// Starts with an Ogg effect named "short".
class Sounds : public testing::Test {
protected:
    Sounds() {
        // SDL's dummy driver lets the tests run on machines without a sound device.
        setenv("SDL_AUDIODRIVER", "dummy", 1);
        Files::setPackageRoot(packageFile());
        Files::setSearchPaths({folder.path});
        Files::createFolder(folder.path + "ResourcesV300/sounds");
        // The content is that of an MP3 file; only the name makes it an Ogg effect.
        Files::write(folder.path + "ResourcesV300/sounds/short.ogg", Files::read("ResourcesV300/sounds/button.mp3"));
    }
    ~Sounds() override {
        // Settings such as effectsOn = false go with the instance, so they don't reach the next
        // test.
        SoundControl::destroyInstance();
        Files::setSearchPaths(before);
    }

private:
    const ScratchFolder folder;
    // Initialized before the constructor's body runs, so it holds the paths from before the
    // fixture replaces them.
    const std::vector<std::string> before = Files::searchPaths();
};

}  // namespace

// Paused music counts as playing, however short it is.
TEST_F(Sounds, MusicIsPausedAndResumed) {
    // Half a second is longer than the sound lasts: unpaused it would have ended by the first
    // check, and once resumed it has ended by the second.
    const auto wait = [] { std::this_thread::sleep_for(std::chrono::milliseconds(500)); };
    SoundControl::sharedCenter()->myPlayBackgroundMusic("button", false);
    myPauseBackgroundMusic();
    wait();
    EXPECT_TRUE(Sound::In().isMusicPlaying());
    myResumeBackgroundMusic();
    wait();
    EXPECT_FALSE(Sound::In().isMusicPlaying());
}

TEST_F(Sounds, OggEffectsPlayUnlessEffectsAreOff) {
    EXPECT_GT(myPlayEffectOgg("short"), 0);
    SoundControl::sharedCenter()->effectsOn = false;
    EXPECT_EQ(myPlayEffectOgg("short"), 0);
}
