/*
 * Simulates shuttle flights with Box2D and checks where and how they end. A hit, made of speed,
 * start position and step time, is turned into a trace of points with the index of the first
 * contact, either by computeFlight alone or by applyHit of an engine that keeps one trace per
 * shuttle. The tests compare traces with expected ranges, with their mirror image and with those
 * of a second process. Tests that use an engine first set the process-wide package root, since the
 * shape is read from there. The submerged area, on which air resistance depends, is checked
 * separately.
 */
#include <gtest/gtest.h>
#include <unistd.h>

#include <cstdlib>

#include "kit/Files.h"
#include "simulation/physics/Box2dEngine.h"
#include "simulation/physics/b2BuoyancyController.h"
#include "tests/support/Errors.h"
#include "tests/support/Paths.h"
#include "tests/support/ScratchFolder.h"

namespace {

constexpr float netX = 568, stepTime = 1 / 63.0f;

PhysicsShape shuttle() { return PhysicsShape::load(packageFile("Riruvudur/Physics.plist"), "shuttlecock2"); }

Trace fly(const Hit& hit) {
    // Loaded once from a full path, so later changes of the package root do not affect these
    // flights.
    static const PhysicsShape shape = shuttle();
    return computeFlight(hit, netX, shape);
}

// An exact text form of all numbers.
std::string describe(const Trace& trace) {
    std::string text = std::to_string(trace.contactIndex) + " " + std::to_string(trace.fallIndex) + "\n";
    char line[100];
    for (const TracePoint& point : trace.points) {
        // The format %a writes the exact binary value in hexadecimal, so two texts are equal only
        // if the numbers match to the last bit. Decimal output could hide small differences.
        std::snprintf(line, sizeof line, "%a %a %a %d %d\n", point.x, point.y, point.rotation, point.contact,
                      point.hardContact);
        text += line;
    }
    return text;
}

struct Range {
    float from, to;
    // Both ends belong to the range.
    bool contains(float value) const { return value >= from && value <= to; }
};

}  // namespace

// Clear, lift, drop, drive and smash fly as in real badminton.
TEST(Flights, MatchTheirKindOfShot) {
    // Speed comes first in a hit, then the start position. Landing is counted from the net at 568,
    // so the shuttle dropped at x = 300 must land near 300 - 568 = -268. The pig hits from the
    // right side at 872, which makes its landing negative.
    const struct {
        const char* name;
        Hit hit;
        Range landing;  // from the net
        Range top;
        Range steps;
        float steepness;  // height lost per pixel, at the end
    } cases[] = {
        {"clear", {{96, 51.5f}, {143, 375}, stepTime}, {430, 530}, {560, 660}, {80, 105}, 5},
        {"lift", {{74, 50}, {343, 275}, stepTime}, {400, 500}, {460, 540}, {70, 90}, 4},
        {"drop", {{60, 34}, {143, 375}, stepTime}, {80, 160}, {430, 520}, {60, 80}, 5},
        {"drive", {{81, 17}, {293, 375}, stepTime}, {370, 470}, {390, 440}, {50, 65}, 1.5f},
        {"smash", {{122, -44}, {293, 505}, stepTime}, {380, 450}, {480, 505}, {20, 35}, 0.4f},
        {"into the net", {{60, 0}, {400, 230}, stepTime}, {-100, -5}, {215, 235}, {5, 60}, 0},
        {"dropped", {{0, 0}, {300, 400}, stepTime}, {-269, -267}, {395, 400}, {30, 45}, 100},
        {"shot of the gold pig", {{-80, 65}, {872, 270}, 1 / 70.0f, true}, {-520, -420}, {500, 600}, {70, 105}, 3},
    };
    for (const auto& expected : cases) {
        SCOPED_TRACE(expected.name);
        const Trace trace = fly(expected.hit);
        const auto& points = trace.points;
        const TracePoint landing = points[trace.contactIndex];
        float top = 0;
        for (const TracePoint& point : points) top = std::max(top, point.y);
        EXPECT_TRUE(expected.landing.contains(landing.x - netX)) << landing.x - netX;
        EXPECT_TRUE(expected.top.contains(top)) << top;
        EXPECT_TRUE(expected.steps.contains(trace.contactIndex)) << trace.contactIndex;

        // Both points lie before the contact, so the slope is that of the free flight and not of
        // the bounce. The name "after" only means the later of the two.
        const TracePoint before = points[trace.contactIndex - 3], after = points[trace.contactIndex - 2];
        // Multiplying instead of dividing also works for the vertical drop, where x does not
        // change.
        EXPECT_GE(before.y - after.y, expected.steepness * std::abs(after.x - before.x));
        EXPECT_FALSE(after.contact);
        EXPECT_TRUE(landing.contact);
        EXPECT_LT(std::abs(points.back().x - landing.x), 50) << "the shuttle must not slide away after landing";
    }
}

TEST(Flights, AreSymmetric) {
    // The starts lie 300 to either side of the net: 568 - 300 = 268 and 568 + 300 = 868. Only the
    // horizontal speed changes its sign.
    const Trace left = fly({{70, 60}, {268, 275}, stepTime}), right = fly({{-70, 60}, {868, 275}, stepTime});
    // The loop indexes both traces with the same number, so their lengths up to the contact must
    // agree first.
    ASSERT_EQ(left.contactIndex, right.contactIndex);
    for (int i = 0; i < left.contactIndex; ++i) {
        ASSERT_NEAR(left.points[i].x - netX, netX - right.points[i].x, 0.5f) << "at point " << i;
        ASSERT_NEAR(left.points[i].rotation, -right.points[i].rotation, 0.5f) << "at point " << i;
    }
}

// Both devices of an online match compute each flight, whatever they have computed before.
TEST(Flights, AreIdenticalInEveryProcess) {
    const Hit hit = {{72.5f, 55.1f}, {243, 265}, 1 / 52.0f};
    // The test starts its own program again with this variable set. The second process only writes
    // its flight to the file and returns here, which also keeps it from starting a third.
    if (const char* file = std::getenv("FLIGHT_FILE")) {  // in the second process
        ASSERT_TRUE(Files::write(file, describe(fly(hit))));
        return;
    }
    // Computes other flights first, so that any state left behind in this process would show up as
    // a difference from the fresh one.
    for (float x = 100; x < 500; x += 40) fly({{x / 4, 60}, {x, 300}, stepTime, x > 300});
    const ScratchFolder folder;
    // The path names this process by its number, because /proc/self would mean the shell that runs
    // the command. The filter limits the second process to this test, so it computes no other
    // flight before.
    const std::string command = "FLIGHT_FILE=" + folder.path + "flight /proc/" + std::to_string(getpid()) +
                                "/exe --gtest_filter=Flights.AreIdenticalInEveryProcess > " + folder.path + "log";
    ASSERT_EQ(std::system(command.c_str()), 0);
    EXPECT_EQ(Files::read(folder.path + "flight"), describe(fly(hit)));
}

// Starts on, in or beyond the borders of the court must still give a trace of limited length with
// a contact. The index is checked against both ends before it is used, and it must not be 0, even
// if the shuttle starts on the floor.
TEST(Flights, AlwaysEndWithAContact) {
    const Hit cases[] = {
        {{0, 0}, {netX, 310}, stepTime},      // onto the top edge of the net
        {{0, 0}, {netX + 8, 320}, stepTime},  // just beside the net
        {{0, 400}, {300, 300}, stepTime},     // high above the air
        {{300, 300}, {300, 300}, stepTime},   // over the wall
        {{-150, 0}, {300, 300}, stepTime},    // against the wall
        {{0, -50}, {300, 50}, stepTime},      // below the floor
        {{0, -200}, {300, 172}, stepTime},    // on the floor already
        {{10, 10}, {300, 300}, 0},            // a time step of 0
    };
    for (const Hit& hit : cases) {
        SCOPED_TRACE(testing::Message() << "from " << hit.position.x << ", " << hit.position.y);
        const Trace trace = fly(hit);
        EXPECT_LE(trace.points.size(), 1500u);
        ASSERT_GT(trace.contactIndex, 0);
        ASSERT_LT(trace.contactIndex, int(trace.points.size()));
        EXPECT_TRUE(trace.points[trace.contactIndex].contact);
    }
}

TEST(Flights, EndDespiteABrokenShapeFile) {
    const std::string part = "<dict><key>density</key><real>2</real><key>corners</key><string>";
    // Leaves the array open, so each case adds its part and the closing tags. Corners are pairs of
    // x and y.
    const std::string start = "<plist><dict><key>shuttlecock2</key><dict><key>parts</key><array>";
    // A file without the shape or its parts reports one error, an unusable part reports two. Parts
    // fail if they have too few corners, the wrong direction, a dent, unreadable or huge numbers,
    // or a missing or extreme density.
    const struct {
        std::string file;
        int errors;
    } cases[] = {
        {"", 1},
        {"<plist><dict><key>shuttlecock2</key><dict></dict></dict></plist>", 1},
        {start + part + "0 0  9 0</string></dict></array></dict></dict></plist>", 2},            // a line
        {start + part + "0 0  0 9  9 9</string></dict></array></dict></dict></plist>", 2},       // clockwise
        {start + part + "0 0  9 0  3 3  0 9</string></dict></array></dict></dict></plist>", 2},  // concave
        {start + part + "0 0  9 0  oops</string></dict></array></dict></dict></plist>", 2},
        {start + part + "0 0  9e30 0  0 9e30</string></dict></array></dict></dict></plist>", 2},
        {start + "<dict><key>density</key><real>1e-38</real><key>corners</key><string>0 0  9 0  9 9</string></dict>"
                 "</array></dict></dict></plist>",
         2},
        {start + part + "9e4 9e4  90009 9e4  90009 90009</string></dict></array></dict></dict></plist>",
         2},  // far away
        {start + "<dict><key>density</key><real>1e38</real><key>corners</key><string>0 0  9 0  9 9</string></dict>"
                 "</array></dict></dict></plist>",
         2},
        {start + "<dict><key>corners</key><string>0 0  9 0  9 9</string></dict></array></dict></dict></plist>", 2},
    };
    const ScratchFolder folder;
    Files::setPackageRoot(folder.path);
    for (const auto& broken : cases) {
        SCOPED_TRACE(broken.file);
        Files::write(folder.path + "Physics.plist", broken.file);
        // The errors are announced before the engine exists, as loading the shape is what reports
        // them.
        expectErrors(broken.errors);
        Box2dEngine engine(netX);
        const int birdie = engine.createOneBirdie(false);
        engine.applyHit(birdie, {60, 60}, {300, 300}, stepTime);
        // A flight must still be computed and reach a contact, whatever the file holds.
        EXPECT_GT(engine.traces[birdie].contactIndex, 0);
    }
}

// Air resistance acts only on the part of a shape below a surface: high lobs rise above it.
TEST(SubmergedArea, IsComputedForSquaresAndCircles) {
    b2PolygonShape square;
    square.SetAsBox(1, 1);
    b2CircleShape circle;
    circle.m_radius = 1;
    // The square has sides of 2 and an area of 4. At height 0.5 it reaches from -0.5 to 1.5, so a
    // strip of 2 * 0.5 = 1 is submerged, centred at -0.25. Turned by 45 degrees at height 0, half
    // of it is below: a triangle of height sqrt(2), whose centre lies a third of that under the
    // surface.
    const struct {
        const b2Shape& shape;
        float height, angle, area, centre;  // of the shape and of its submerged part, above the surface
    } cases[] = {
        {square, -1.5f, 0, 4, -1.5f}, {square, 0.5f, 0, 1, -0.25f}, {square, 0, b2_pi / 4, 2, -std::sqrt(2.0f) / 3},
        {square, 1.1f, 0, 0, 0},      {circle, -2, 0, b2_pi, -2},   {circle, 0, 0, b2_pi / 2, -4 / (3 * b2_pi)},
        {circle, 2, 0, 0, 0},
    };
    constexpr float surface = 25;
    for (const auto& expected : cases) {
        SCOPED_TRACE(testing::Message() << (&expected.shape == &circle ? "circle" : "square") << " at height "
                                        << expected.height);
        const b2Transform place({3, surface + expected.height}, b2Rot(expected.angle));
        const SubmergedArea submerged = ComputeSubmergedArea(expected.shape, {0, 1}, surface, place);
        EXPECT_NEAR(submerged.area, expected.area, 1e-4f);
        // Nothing is submerged, so there is no centre to compare.
        if (expected.area == 0) continue;
        EXPECT_NEAR(submerged.centroid.x, 3, 1e-4f);
        EXPECT_NEAR(submerged.centroid.y, surface + expected.centre, 1e-4f);
    }
}

TEST(Flights, EachShuttleHasItsOwnTrace) {
    // An earlier test may have left the root at its scratch folder.
    Files::setPackageRoot(packageFile());
    Files::setSearchPaths({"Riruvudur"});
    Box2dEngine engine(netX);
    const int main = engine.createOneBirdie(false), ghost = engine.createOneBirdie(false);
    engine.applyHit(main, {60, 60}, {300, 300}, stepTime);
    const std::string flight = describe(engine.traces[main]);

    engine.applyHit(ghost, {80, 40}, {300, 300}, 0.017f);
    // No shuttle has this number, so the hit must be ignored and must not create a trace.
    engine.applyHit(ghost + 1, {80, 40}, {300, 300}, 0.017f);
    EXPECT_EQ(describe(engine.traces[main]), flight);
    EXPECT_FALSE(engine.traces.contains(ghost + 1));
}

TEST(Flights, AreShorterWithFastFallDrag) {
    Files::setPackageRoot(packageFile());
    Files::setSearchPaths({"Riruvudur"});
    Box2dEngine engine(netX);
    const int shuttle = engine.createOneBirdie(false);
    engine.applyHit(shuttle, {60, 60}, {300, 300}, stepTime);
    // Kept before the next hit, which replaces the trace of this shuttle.
    const int duration = engine.traces[shuttle].contactIndex;
    // Must come before the hit, because applyHit computes the whole flight at once.
    engine.setTraceType(shuttle, true);
    engine.applyHit(shuttle, {60, 60}, {300, 300}, stepTime);
    EXPECT_LT(engine.traces[shuttle].contactIndex, duration);
}
