/*
 * Tests the grid of precomputed shots, which gives an impulse for a hit position, a line and a
 * wanted distance. The look-up rules are checked on a tiny grid made by hand, and the fallback on
 * damaged files. The packaged grid is then checked for gaps, and a sample of its shots is flown
 * through the physics to compare the landing points. File paths are set through static calls, so
 * the tests that read a grid file set the package root first.
 */
#include <gtest/gtest.h>

#include "kit/Files.h"
#include "simulation/grid/ImpulseDataUtils.h"
#include "simulation/physics/Flight.h"
#include "tests/support/Errors.h"
#include "tests/support/Paths.h"
#include "tests/support/ScratchFolder.h"

namespace {

constexpr float netX = 568;

ImpulseDataUtils readPackagedGrid() {
    Files::setPackageRoot(packageFile());
    Files::setSearchPaths({"Riruvudur"});
    ImpulseDataUtils impulses(netX);
    impulses.readJsonFile();
    EXPECT_EQ(impulses.grid.data.size(), 15u);
    return impulses;
}

}  // namespace

TEST(Impulses, MatchTheWantedDistance) {
    ImpulseDataUtils impulses(netX);
    // Two columns are enough: the last case falls into column 3, which has no data, and must still
    // report that column.
    impulses.grid.data.resize(2);
    impulses.grid.data[0].l_highHit2_easy = {{250, 10, 1}, {300, 20, 2}, {350, 30, 3}};
    impulses.grid.data[1].l_lowSmash = {{400, 905, -64}};
    const struct {
        float x, wantedDistance;
        HitLineType line;
        int distance, column;
    } cases[] = {
        {568, 299.9f, l_highHit2_easy, 300, 0},  // below 300: rounded up
        {568, 300, l_highHit2_easy, 300, 0},     // from 300 on: rounded down
        {568, 320, faultSmash, 300, 0},          // faults have no shots of their own
        {568, 350, l_highHit2_easy, 0, 0},      {568, 250, l_highHit1_hard, 0, 0}, {518, 320, l_lowSmash, 400, 1},
        {618, 320, l_lowSmash, 400, 1},         {400, 320, l_lowSmash, 0, 3},
    };
    for (const auto& expected : cases) {
        SCOPED_TRACE(testing::Message() << expected.x << ", " << expected.wantedDistance);
        // Starts at a value no case expects, so a column that is never written is noticed.
        int column = -1;
        const auto shot =
            impulses.getBox2dWorldParam({expected.x, 300}, expected.wantedDistance, expected.line, column);
        EXPECT_EQ(shot.distance, expected.distance);
        EXPECT_EQ(column, expected.column);
        // Compares two conditions: the fallback impulse must appear exactly when no stored shot
        // was found.
        EXPECT_EQ(shot.impulse == Vec2(10, -3), expected.distance == 0);
    }
}

TEST(Impulses, HitPositionsMoveToTheCentreOfTheirCell) {
    const ImpulseDataUtils impulses(netX);
    // Cells are 50 by 50. The net line itself belongs to the cell on its left, so netX gives netX
    // - 25, while half a point further right gives netX + 25. Heights 190 and 239 share the cell
    // centred on 215.
    EXPECT_EQ(impulses.fixHitPosition({netX, 190}), Vec2(netX - 25, 215));
    EXPECT_EQ(impulses.fixHitPosition({netX + 0.5f, 239}), Vec2(netX + 25, 215));
    EXPECT_EQ(impulses.fixHitPosition({netX - 60, 290}), Vec2(netX - 75, 315));
}

TEST(Impulses, DamagedGridDropsTheShuttle) {
    const ScratchFolder folder;
    Files::setPackageRoot(folder.path);
    // An empty file, one cut off in the middle, and valid JSON with a number where a list belongs.
    for (const char* broken : {"", "{\"data\":[{", "{\"data\":[{\"l_lowSmash\":5}]}"}) {
        Files::write(folder.path + "GameImpulse.json", broken);
        expectErrors(1);
        ImpulseDataUtils impulses(netX);
        impulses.readJsonFile();
        int column = 0;
        EXPECT_EQ(impulses.getBox2dWorldParam({300, 300}, 200, l_lowSmash, column).impulse, Vec2(10, -3)) << broken;
    }
}

TEST(Impulses, GridHasShotsForEveryDistance) {
    const ImpulseDataUtils impulses = readPackagedGrid();
    for (const GridData& column : impulses.grid.data) {
        // Relies on the order of the enum: the lines are contiguous, and the smashes come last.
        for (int line = l_lowHit1_hard; line <= l_hightSmash; ++line) {
            SCOPED_TRACE(testing::Message() << "column " << column.index << ", line " << line);
            const bool isSmash = line >= l_lowSmash;
            const auto& shots = column.shots(HitLineType(line));
            // Must stop here on an empty list, as front() and back() would be undefined.
            ASSERT_FALSE(shots.empty());
            EXPECT_LE(shots.front().dis, isSmash ? 240 : 80);
            EXPECT_GE(shots.back().dis, 660);
            for (size_t i = 1; i < shots.size(); ++i) {
                // Distances rise strictly, in steps of at most 55, so a wanted distance within the
                // range is never far from a stored one.
                EXPECT_GT(shots[i].dis, shots[i - 1].dis);
                EXPECT_LE(shots[i].dis, shots[i - 1].dis + 55);
            }
        }
    }
}

// Simulates every fifth shot of the packaged grid.
TEST(Impulses, ShotsLandAtTheDistanceInTheGrid) {
    // The heights in tools/grid/Shots.cpp.
    constexpr float heights[] = {215, 275, 215, 275, 275, 315, 375, 440, 315, 375, 440, 375, 450, 505, 560};
    const ImpulseDataUtils impulses = readPackagedGrid();
    const PhysicsShape shuttle = PhysicsShape::load("Physics.plist", "shuttlecock2");
    for (const GridData& column : impulses.grid.data) {
        for (int line = l_lowHit1_hard; line <= l_hightSmash; ++line) {
            SCOPED_TRACE(testing::Message() << "column " << column.index << ", line " << line);
            const auto& shots = column.shots(HitLineType(line));
            for (size_t i = 0; i < shots.size(); i += 5) {
                // The line indexes the heights directly. Columns 1 and 2 start 75 and 125 from the
                // net, at the middle of their cells; column 0 is moved from 25 to 50.
                const Vec2 start = {netX - std::max(50, 25 + 50 * column.index), heights[line]};
                // The grid stores impulses in tenths.
                const Vec2 impulse = Vec2{float(shots[i].iX), float(shots[i].iY)} / 10;
                const Trace flight = computeFlight({impulse, start, 1 / 63.0f}, netX, shuttle);
                const auto& points = flight.points;
                // The cast cuts off the fraction: a landing 300.9 beyond the net matches a stored
                // 300.
                ASSERT_EQ(int(points[flight.contactIndex].x - netX), shots[i].dis);
                for (int j = 2; j < flight.contactIndex; ++j) {
                    const float before = points[j - 1].x - points[j - 2].x, after = points[j].x - points[j - 1].x;
                    // A free flight slows down gradually, and a touch of the net shows as a sudden
                    // loss. After a step of 10, the next must be longer than 8.7.
                    ASSERT_GT(after, 0.9f * before - 0.3f)
                        << "the shuttle touches the net on its flight to " << shots[i].dis;
                }
            }
        }
    }
}
