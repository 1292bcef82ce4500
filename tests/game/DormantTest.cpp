/*
 * Checks text and geometry helpers with fixed inputs, mostly at their limits.
 */
#include <gtest/gtest.h>

#include "dormant/GameUtils.h"

TEST(GameUtils, Texts) {
    EXPECT_EQ(GameUtils::ltrim("  ab "), "ab ");
    EXPECT_EQ(GameUtils::ltrim("   "), "   ");
    EXPECT_EQ(GameUtils::rtrim(" ab  "), " ab");
    EXPECT_EQ(GameUtils::SplitToNumber(999, 3, ","), "999");
    EXPECT_EQ(GameUtils::SplitToNumber(1234567, 3, ","), "1,234,567");
    EXPECT_EQ(GameUtils::SplitToNumber(1234, 0, ","), "1234");

    // The limit is no plain count: 2 allows three letters but only two Chinese characters.
    EXPECT_EQ(GameUtils::splitToString("abcdefg", 2, "|"), "abc|def|g");
    EXPECT_EQ(GameUtils::splitToString("羽毛球", 2, "|"), "羽毛|球");
    // The byte E7 announces three bytes in UTF-8, but only two follow the first character.
    EXPECT_EQ(GameUtils::splitToString("球\xE7\x90", 9, "|"), "球\xE7\x90") << "a character that is cut off";

    // Includes the zero byte, so neither direction may stop at it.
    std::string all;
    for (int byte = 0; byte < 256; ++byte) all += char(byte);
    EXPECT_NE(GameUtils::encode(all), all);
    EXPECT_EQ(GameUtils::decode(GameUtils::encode(all)), all);
}

// Circles that just touch collide, as 2 + 3 = 5. A point up to 20 from the line counts, 21 does
// not. The foot is set even when it lies beyond the end.
TEST(GameUtils, Geometry) {
    EXPECT_TRUE(GameUtils::isCollisionCircleWithCircle({0, 0}, 2, {5, 0}, 3));
    EXPECT_FALSE(GameUtils::isCollisionCircleWithCircle({0, 0}, 2, {5, 1}, 3));
    Vec2 foot;
    EXPECT_TRUE(GameUtils::calculatePointOnLine({0, 0}, {10, 0}, {4, 20}, foot));
    EXPECT_EQ(foot, (Vec2{4, 0}));
    EXPECT_FALSE(GameUtils::calculatePointOnLine({0, 0}, {10, 0}, {14, 1}, foot)) << "beyond the end";
    EXPECT_EQ(foot, (Vec2{14, 0}));
    EXPECT_FALSE(GameUtils::calculatePointOnLine({0, 0}, {10, 0}, {4, 21}, foot));
    EXPECT_FALSE(GameUtils::calculatePointOnLine({3, 3}, {3, 3}, {3, 3}, foot)) << "there is no line";
}
