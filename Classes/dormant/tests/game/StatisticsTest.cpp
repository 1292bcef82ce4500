/*
 * Checks the values that are reported to statistics: the day of an account's first week and the
 * names of actions, modes, colours and languages. The clock, the login data and the language are
 * shared state, so the tests set them and put them back at the end.
 */
#include <gtest/gtest.h>

#include "NetSystem/connection/NetDataCenter.h"
#include "core/MultiLanguageUtils.h"
#include "core/Session.h"
#include "dormant/account/Statistics.h"
#include "kit/Clock.h"
#include "kit/Files.h"
#include "simulation/Global.h"
#include "simulation/control/ActType.h"
#include "tests/support/Paths.h"

TEST(Statistics, CountsTheDaysOfAnAccountsFirstWeek) {
    constexpr int hour = 3600, day = 24 * hour, midnight = 20000 * day;
    NetDataCenter::getInstance()->getUserLogin().Create_time = midnight - hour;
    for (const auto& [now, number] :
         {std::pair(midnight - hour / 2, 1), {midnight, 2}, {midnight + 6 * day - hour, 7}, {midnight + 6 * day, 0}}) {
        Clock::replace([now = now] { return now; });
        EXPECT_EQ(getDaysFromCreateAccount(), number) << "at " << now;
    }
    Clock::replace({});
    Session::end();
}

TEST(Statistics, NamesActionsModesColoursAndLanguages) {
    std::string names;
    // Values without a name give an empty string, which shows as two spaces in a row: here 2 and
    // 9, among the modes 2 and 5.
    for (int act = -1; act <= 9; ++act) names += getActTyepString(ActType(act)) + ' ';
    EXPECT_EQ(names, "moveLeft stand moveRight  hitShort hitLong smash smashEnd useSkill showOff  ");
    names.clear();
    for (int mode = 0; mode <= 5; ++mode) names += getModeString(GameMode(mode)) + ' ';
    EXPECT_EQ(names, "tutorial match  localNet tournament  ");
    EXPECT_EQ(getHairColor(2) + getHairColor(3) + getSkinColor(1) + getSkinColor(-2), "yellowerrorbrownerror");
    // For hair, -1 must give a real colour, though 3 is an error. Twenty calls catch an answer
    // that varies.
    for (int i = 0; i < 20; ++i) EXPECT_NE(getHairColor(-1), "error");
    Files::setPackageRoot(packageFile());
    MultiLanguageUtils::setCurrentLanguageType(MyLanguageType::Indonesian);
    EXPECT_EQ(getCurrentLanguageTypeString(), "indonesia");
    MultiLanguageUtils::setCurrentLanguageType(MyLanguageType::Chinese);
}
