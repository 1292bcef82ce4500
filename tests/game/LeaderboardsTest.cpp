/*
 * Tests two pieces of the ranking table: the reordering of its rows when a player changes rank,
 * and the scroll offset that brings a row into view. The first works on plain row data, the second
 * on numbers alone, so neither needs a table on the screen.
 */
#include <gtest/gtest.h>

#include "social/NetRankTableView.h"

using NetModelSpace::NetRankInfo;

namespace {

NetRankInfo row(int player, int rank) {
    NetRankInfo entry;
    entry.guestId = player;
    entry.netRank = rank;
    return entry;
}

}  // namespace

TEST(Leaderboards, MovedPlayerShiftsTheOthers) {
    // Separators follow the two promoted players, and precede the relegated one.
    const NetRankListData before{{row(1, 0), row(2, 1), row(0, NetRankInfo::PromotedAbove), row(3, 2),
                                  row(0, NetRankInfo::RelegatedBelow), row(4, 3)}};
    const struct {
        int player, to;
        // Player ids in display order, with | for a separator. Separators keep their places while
        // players move past them: when player 4 rises to rank 0, player 2 drops below the first
        // separator and player 3 below the second.
        const char* order;
    } moves[] = {{4, 0, "41|2|3"}, {1, 3, "23|4|1"}, {2, 2, "13|2|4"},
                 {3, 1, "13|2|4"}, {1, 9, "23|4|1"}, {9, 0, "12|3|4"}};  // a rank beyond the end; an unknown player
    for (const auto& [player, to, order] : moves) {
        NetRankListData list = before;
        list.move(row(player, to));
        std::string shown;
        int rank = 0;
        for (const NetRankInfo& entry : list.rows) {
            const bool isSeparator = entry.netRank < 0;
            // The rank advances only on player rows, because || skips the right side for
            // separators.
            EXPECT_TRUE(isSeparator || entry.netRank == rank++) << "player " << player << " to rank " << to;
            shown += isSeparator ? "|" : std::to_string(entry.guestId);
        }
        EXPECT_EQ(shown, order) << "player " << player << " to rank " << to;
    }
}

TEST(Leaderboards, EveryRowCanBeScrolledIntoView) {
    constexpr float row = 75;
    for (const float view : {375.0f, 406.0f, 501.0f}) {
        for (const int rows : {1, 5, 27, 100}) {
            for (int index = 0; index < rows; ++index) {
                const float offset = NetRankTableView::getCentredOffset(index, rows, view);
                // Offsets count from the bottom, so the first row has the highest top. A single
                // row in a view of 375 needs an offset of 300 to sit at the upper edge.
                const float top = offset + row * float(rows - index);
                EXPECT_TRUE(top <= view && top >= row) << index << " of " << rows << " in " << view;
                EXPECT_GE(offset + row * float(rows), view) << "there is a gap above the first row";
            }
        }
    }
}
