#include <gtest/gtest.h>

#include <clocale>

#include "core/Helpers.h"
#include "core/KtoFileUtils.h"
#include "core/WStringUtils.h"
#include "dormant/gameutils/Base64.h"
#include "dormant/gameutils/SpareHelpers.h"
#include "kit/Clock.h"
#include "kit/Files.h"
#include "tests/support/Places.h"
#include "tests/support/ScratchFolder.h"
#include "ui/base/CommonUtils.h"

TEST(CommonUtils, DaysAndTimes) {
    setenv("TZ", "UTC", 1);
    tzset();
    constexpr double day = 86400, lateEvening = 20000 * day - 30;
    for (const auto& [now, left] : {std::pair{lateEvening, 90.0f}, {lateEvening + 60, 86430.0f}}) {
        Clock::replace([now = now] { return now; });
        EXPECT_EQ(CommonUtils::getLeftSecondsForThisDayOver(), left);
    }
    EXPECT_EQ(CommonUtils::getCurrentDateString(), "2024-10-04_00:00:30");
    Clock::replace({});

    EXPECT_EQ(CommonUtils::getLocalizedTimeString_daysOrSeconds(86400), "24:00:00");
    EXPECT_EQ(CommonUtils::getLocalizedTimeStringWithTimeInSeconds(-1), "00:00:00");
    EXPECT_EQ(CommonUtils::getLocalizedTimeStringWithTimeInSeconds_4(3599), "59:59");
    EXPECT_EQ(CommonUtils::getLocalizedTimeStringWithTimeInSeconds_4(3600), "01:00:00");
    for (const auto& [coins, diamonds] : {std::pair{0, 0}, {1, 1}, {25, 1}, {26, 2}}) {
        EXPECT_EQ(CommonUtils::getNeededDiamondsCountToBuyCoins(coins), diamonds);
    }
}

TEST(CommonUtils, PartsOfJsonStayAsTheyAre) {
    const auto leaf = CommonUtils::getLeafJsonStringFromContainerJsonStringWithKey;
    const std::string json = R"({"a": {"b": [1, "x"]}, "name": "小明", "none": null})";
    EXPECT_EQ(leaf(json, "a"), R"({"b":[1,"x"]})");
    EXPECT_EQ(leaf(json, "name"), R"("小明")");
    EXPECT_EQ(leaf(json, "none"), "null");
    for (const char* broken : {"", "[1]", "{\"a\"", "7"}) EXPECT_EQ(leaf(broken, "a"), "");
    EXPECT_EQ(CommonUtils::getLeafJsonStringVectorFromContainerJsonStringWithKey(R"([{"a": 1}, "b"])"),
              (std::vector<std::string>{R"({"a":1})", R"("b")"}));
}

TEST(Helpers, Base64) {
    const struct {
        std::string bytes, text;
    } cases[] = {{"", ""}, {"f", "Zg=="}, {"fo", "Zm8="}, {"foo", "Zm9v"}, {"\xff\xfe\xfb\xf0", "//778A=="}};
    for (const auto& [bytes, text] : cases) {
        EXPECT_EQ(base64_encode(reinterpret_cast<const unsigned char*>(bytes.data()), unsigned(bytes.size())), text);
        EXPECT_EQ(base64_decode(text), bytes);
    }
    EXPECT_EQ(base64_decode("Zm9v\nZm9v"), "foo");
    EXPECT_EQ(base64_decode("Zm9vZ"), "foo");
}

TEST(Helpers, Texts) {
    using Pieces = std::vector<std::string>;
    const struct {
        std::string text, separator;
        Pieces pieces;
    } cases[] = {{"a,,b", ",", {"a", "", "b"}}, {"a::b::", "::", {"a", "b", ""}}, {"", ",", {""}}, {"ab", "", {"ab"}}};
    for (const auto& [text, separator, pieces] : cases) EXPECT_EQ(split(text, separator), pieces) << text;

    EXPECT_EQ(WStrToUTF8(L"a\u00e9\u20ac\U0001f3f8" + std::wstring(1, wchar_t(0x110000))), "aé€🏸?");
    std::setlocale(LC_CTYPE, "C.UTF-8");
    EXPECT_EQ(w2c(L"小明🏸"), "小明🏸");
    EXPECT_EQ(c2w("小明🏸"), L"小明🏸");
    EXPECT_EQ(c2w("\xff"), L"");

    std::string text = "[1,,";
    EXPECT_TRUE(WStringUtils::removeCharAtTheEnd(text, ',') && WStringUtils::removeCharAtTheFirst(text, '['));
    EXPECT_FALSE(WStringUtils::removeCharAtTheEnd(text, ']') || WStringUtils::removeCharAtTheFirst(text, ','));
    EXPECT_EQ(text, "1,");
    EXPECT_TRUE(WStringUtils::hasPrefixString_ignoreCase("wss://game", "WSS:"));
    EXPECT_FALSE(WStringUtils::hasPrefixString("ws", "wss"));
}

TEST(Helpers, FilesOfThePlayer) {
    const ScratchFolder folder;
    const std::string before = Files::writableFolder();
    Files::setWritableFolder(folder.path);
    EXPECT_TRUE(copyFile(assetFile("settings.json"), "mine.json"));
    EXPECT_FALSE(copyFile(assetFile("nothing.json"), "mine.json"));  // which stays
    EXPECT_TRUE(isFileExist("mine.json"));

    const std::string path = KtoFileUtils::getWritablePathWithFileName("mine.json");
    EXPECT_TRUE(KtoFileUtils::deleteFile_WithFullPath(path));
    EXPECT_FALSE(KtoFileUtils::deleteFile_WithFullPath(path) || isFileExist("mine.json"));
    Files::write(path, "");
    EXPECT_FALSE(isFileExist("mine.json"));
    Files::setWritableFolder(before);
}
