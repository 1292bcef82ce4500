/*
 * Checks how many missing tickets return after some time, and how many seconds pass until none is
 * missing.
 */
#include "progress/cup2022/CupRules.h"

#include <gtest/gtest.h>

// With 3 missing and 130 seconds elapsed, 130 / 60 gives 2 tickets, and 3 * 60 - 130 leaves 50
// seconds.
TEST(CupRules, FreeTicketsRegenerate) {
    const struct {
        int missing;
        int64_t elapsed;
        int period;
        TicketRecovery recovery;
    } cases[] = {
        {0, 100, 60, {0, 0}},           {3, 0, 60, {0, 180}},   {3, 59, 60, {0, 121}},
        {3, 60, 60, {1, 120}},          {3, 130, 60, {2, 50}},  {3, 180, 60, {3, 0}},
        {3, 1'700'000'000, 60, {3, 0}}, {3, -30, 60, {0, 210}},  // the clock was set back
    };
    for (const auto& [missing, elapsed, period, recovery] : cases) {
        EXPECT_EQ(recoverTickets(missing, elapsed, period), recovery)
            << missing << " missing tickets after " << elapsed << " seconds";
    }
}
