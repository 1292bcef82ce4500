/*
 * Checks helpers for time, JSON and text splitting by comparing their results with fixed values.
 * The midnight test replaces the process-wide clock and resets it at its end.
 */
#include <gtest/gtest.h>

#include "core/Helpers.h"
#include "kit/Clock.h"
#include "ui/base/CommonUtils.h"

TEST(CommonUtils, CountsSecondsUntilAMinutePastTheNextMidnight) {
    // In UTC, local midnight falls on a multiple of 86400, which the expected values rely on.
    setenv("TZ", "UTC", 1);
    tzset();
    constexpr double day = 86400, lateEvening = 20000 * day - 30;
    // 30 seconds before midnight plus the extra minute make 90. A minute later it is 30 seconds
    // past midnight, so 86400 - 30 + 60 = 86430 remain.
    for (const auto& [now, left] : {std::pair{lateEvening, 90.0f}, {lateEvening + 60, 86430.0f}}) {
        Clock::replace([now = now] { return now; });
        EXPECT_EQ(CommonUtils::getLeftSecondsForThisDayOver(), left);
    }
    Clock::replace({});
}

TEST(CommonUtils, TimesAreFormatted) {
    EXPECT_EQ(CommonUtils::getLocalizedTimeString_daysOrSeconds(86400), "24:00:00");
    EXPECT_EQ(CommonUtils::getLocalizedTimeStringWithTimeInSeconds(-1), "00:00:00");
    EXPECT_EQ(CommonUtils::getLocalizedTimeStringWithTimeInSeconds_4(3599), "59:59");
    EXPECT_EQ(CommonUtils::getLocalizedTimeStringWithTimeInSeconds_4(3600), "01:00:00");
}

// Values come back as compact JSON, so strings keep their quotes. Input that is broken or no
// object gives an empty string.
TEST(CommonUtils, JsonMembersAreExtracted) {
    const auto getMember = CommonUtils::getLeafJsonStringFromContainerJsonStringWithKey;
    const std::string json = R"({"a": {"b": [1, "x"]}, "name": "小明", "none": null})";
    EXPECT_EQ(getMember(json, "a"), R"({"b":[1,"x"]})");
    EXPECT_EQ(getMember(json, "name"), R"("小明")");
    EXPECT_EQ(getMember(json, "none"), "null");
    for (const char* broken : {"", "[1]", "{\"a\"", "7"}) EXPECT_EQ(getMember(broken, "a"), "") << broken;
}

TEST(Split, KeepsEmptyPieces) {
    using Pieces = std::vector<std::string>;
    const struct {
        std::string text, separator;
        Pieces pieces;
    } cases[] = {{"a,,b", ",", {"a", "", "b"}}, {"a::b::", "::", {"a", "b", ""}}, {"", ",", {""}}, {"ab", "", {"ab"}}};
    for (const auto& [text, separator, pieces] : cases) EXPECT_EQ(split(text, separator), pieces) << text;
}
