/*
 * Generates a grid of shots for a set of strokes and columns, and shows a live court with a
 * shuttle. Tapping the button starts `computeNext`, which handles one column of one stroke per
 * call, draws and stores its shots, and schedules itself until all strokes are done and the grid
 * is written to a file. The shots come from `computeOneGrid`, which simulates flights by
 * `computeFlight` and doesn't touch the layer's world. That world is advanced by `update`, and
 * `runOnce` strikes the shuttle in it.
 */
#include "dormant/flights/EditLayer.h"

#include <algorithm>

#include "dormant/flights/DrawBox2d.h"
#include "engine/ui/Text.h"
#include "kit/Files.h"
#include "simulation/physics/NetTouch.h"
#include "simulation/physics/b2BuoyancyController.h"
#include "ui/base/BaseNode.h"

namespace {

constexpr int columns = 13;
constexpr float columnWidth = 50;
constexpr int maxTries = 60, maxShots = 30;
constexpr float behindCourt = 100;  // distance from the window to the wall; a shot that lands behind it ends the series

// For the columns up to `lastColumn`: the impulse before the first try, and the increment per try.
struct ImpulseRange {
    // Inclusive: with ranges up to 0 and 2, column 0 uses the first one, and columns 1 and 2 the
    // second.
    int lastColumn;
    Vec2 start, increment;
};
struct StrokeSettings {
    HitLineType line;
    float height;  // at which the shuttle is struck
    // Must be in ascending order and end with column 12, because `computeOneGrid` takes the first
    // range that reaches its column and relies on finding one.
    std::vector<ImpulseRange> impulses;
};

// Shared by the three smashes, which differ only in height. The downward part stays at -25, and
// just the forward part grows.
const std::vector<ImpulseRange> smashes = {
    {1, {10, -25}, {5, 0}}, {3, {15, -25}, {5, 0}}, {4, {20, -25}, {5, 0}}, {12, {30, -25}, {5, 0}}};

// In the order in which they are tried.
const StrokeSettings strokes[] = {
    {l_lowHit1_hard,
     215,
     {{0, {1, 12}, {0.2f, 0.5f}},
      {2, {5, 25}, {1, 0.3f}},
      {4, {10, 27}, {1, 0.3f}},
      {6, {15, 29.5f}, {1, 0.3f}},
      {10, {20, 30}, {1, 0.3f}},
      {12, {20, 31}, {1, 0.2f}}}},
    {l_lowHit2_hard,
     275,
     {{0, {1, 14}, {0.2f, 0.4f}},
      {2, {5, 20}, {1, 0.3f}},
      {4, {10, 20}, {1, 0.2f}},
      {6, {15, 22}, {1, 0.2f}},
      {10, {20, 26}, {1, 0.2f}},
      {11, {20, 26}, {1, 0.1f}},
      {12, {20, 28}, {1, 0.1f}}}},
    {l_lowHit1_normal,
     215,
     {{0, {1, 14}, {0.2f, 0.5f}},
      {2, {5, 27}, {1, 0.4f}},
      {4, {10, 29}, {1, 0.4f}},
      {6, {15, 32}, {1, 0.4f}},
      {9, {20, 34}, {1, 0.4f}},
      {12, {20, 34}, {1, 0.3f}}}},
    {l_lowHit2_normal,
     275,
     {{0, {1, 15}, {0.5f, 0.5f}},
      {2, {5, 20}, {1.2f, 0.7f}},
      {4, {10, 22}, {1.2f, 0.7f}},
      {6, {15, 24.5f}, {1.2f, 0.7f}},
      {7, {20, 28}, {1.2f, 0.7f}},
      {12, {20, 28}, {1.2f, 0.5f}}}},
    {l_lowHit2_easy,
     275,
     {{0, {1, 15}, {0.5f, 0.5f}},
      {2, {5, 30}, {1.2f, 0.7f}},
      {4, {10, 32}, {1.2f, 0.7f}},
      {6, {15, 34.5f}, {1.2f, 0.7f}},
      {7, {20, 38}, {1.2f, 0.7f}},
      {12, {20, 38}, {1.2f, 0.5f}}}},
    {l_highHit1_normal,
     315,
     {{1, {5, 17}, {1, 0.8f}}, {3, {7, 18}, {1, 0.8f}}, {9, {15, 22}, {1, 0.8f}}, {12, {15, 22}, {1, 0.7f}}}},
    {l_highHit2_normal,
     375,
     {{1, {5, 12}, {1, 0.8f}}, {3, {7, 13}, {1, 0.8f}}, {9, {15, 17}, {1, 0.8f}}, {12, {15, 15}, {1, 0.7f}}}},
    {l_highHit3_normal,
     440,
     {{1, {5, 9}, {1, 0.8f}},
      {3, {7, 10}, {1, 0.8f}},
      {4, {15, 12}, {1, 0.8f}},
      {9, {15, 10}, {1, 0.8f}},
      {12, {15, 7}, {1, 0.7f}}}},
    {l_highHit1_hard,
     315,
     {{4, {3, 8}, {1, 0.5f}},
      {6, {3, 8}, {1, 0.4f}},
      {7, {3, 9}, {1, 0.4f}},
      {9, {3, 10}, {1, 0.3f}},
      {12, {3, 11}, {1, 0.3f}}}},
    {l_highHit2_hard,
     375,
     {{3, {3, 7}, {1, 0.4f}},
      {4, {3, 8}, {1, 0.4f}},
      {8, {3, 10}, {1, 0.3f}},
      {9, {3, 12}, {1, 0.3f}},
      {12, {3, 13}, {1, 0.3f}}}},
    {l_highHit3_hard,
     440,
     {{3, {3, 6}, {1, 0.3f}}, {8, {3, 6}, {1, 0.2f}}, {10, {3, 10}, {1, 0.2f}}, {12, {3, 10}, {1, 0.1f}}}},
    {l_highHit2_easy,
     375,
     {{0, {3, 7}, {1, 0.4f}},
      {1, {5, 18}, {1, 1}},
      {2, {5, 16}, {1, 1}},
      {3, {5, 15}, {1, 1}},
      {5, {5, 15}, {1, 0.8f}},
      {8, {5, 14}, {1, 0.7f}},
      {9, {10, 14}, {1, 0.7f}},
      {12, {10, 13}, {1, 0.6f}}}},
    {l_lowSmash, 450, smashes},
    {l_middleSmash, 505, smashes},
    {l_hightSmash, 560, smashes},
};

}  // namespace

// Raises the impulse step by step and keeps the shots that reach the other side, up to 30 from at
// most 60 tries. The line must have an entry in `strokes`, as the search result is used without a
// check.
std::vector<SimulatedShot> computeOneGrid(HitLineType line, int column, float netX, const PhysicsShape& shuttle) {
    const StrokeSettings& stroke = *std::ranges::find(strokes, line, &StrokeSettings::line);
    const ImpulseRange& impulses =
        *std::find_if(stroke.impulses.begin(), stroke.impulses.end(),
                      [column](const ImpulseRange& each) { return column <= each.lastColumn; });
    // Columns count away from the net: with the net at 568, column 0 starts at 518 and column 1 at
    // 468.
    const Vec2 from = {netX - columnWidth * float(column + 1), stroke.height};
    std::vector<SimulatedShot> shots;
    int touches = 0;
    // Starts at 1, so the range's start itself isn't tried. For l_lowHit1_hard in column 0, the
    // first impulse is (1.2, 12.5) and the sixtieth (13, 42).
    for (int i = 1; i <= maxTries && shots.size() < maxShots; ++i) {
        const Vec2 impulse = impulses.start + impulses.increment * float(i);
        Trace trace = computeFlight({impulse, from}, netX, shuttle);
        const float landing = trace.points[size_t(trace.contactIndex)].x;
        // Further tries have an even larger forward impulse, so the series ends here. With the net
        // at 568, the limit is 1236.
        if (landing > 2 * netX + behindCourt) break;
        // A shot that stays on the player's own side is left out, but uses up one of the tries.
        if (landing < netX) continue;
        // For a shot that touches the net, this is a running number 1, 2, 3 and so on instead of a
        // distance. Otherwise it is the distance behind the net in whole pixels: a landing at
        // 900.7 with the net at 568 gives 332.
        const int distance = touchesNet(trace) ? ++touches : int(landing - netX);
        // Impulses are stored in tenths as integers, so 12.5 becomes 125 and further decimals are
        // cut off.
        shots.push_back({{distance, int(impulse.x * 10), int(impulse.y * 10)}, std::move(trace)});
    }
    return shots;
}

bool EditLayer::init() {
    if (!Layer::init()) return false;
    // Creates 14 entries, one more than there are columns. `computeNext` fills 0 to 12, so the
    // last one is written without shots.
    for (int i = 0; i <= columns; ++i) grid.data.emplace_back().index = i;
    const RefPtr<Sprite> background = Sprite::create("Riruvudur/GameBg/GameBgTraining.png");
    background->setAnchorPoint({0.5f, 0});
    background->setPosition({getContentSize().width / 2, -120});
    addChild(background);
    traces = DrawNode::create();
    addChild(traces);

    const RefPtr<ui::Text> button = ui::Text::create("C_impuse", "", 30);
    button->setName("C_impuse");
    button->setPosition({100, 500});
    button->setTouchEnabled(true);
    BaseNode::onTap(*button, [this] {
        strokeIndex = column = 0;
        computeNext();
    });
    addChild(button);

    createWorld();
    scheduleUpdate();
    return true;
}

void EditLayer::createWorld() {
    b2BuoyancyControllerDef fluid;
    fluid.surfaceOffset = 800 / pixelsPerMetre;
    fluid.fluidDensity = 0.3f;
    fluid.linearDrag = 2;
    fluid.angularDrag = 6;
    // The controller only acts on bodies that are added to it, so it must exist before
    // `createBirdie` adds the shuttle.
    air = world->CreateController(fluid);

    const auto [width, height] = getContentSize();
    PhysicsWorld* const court = world.get();
    // The floor extends 100 pixels beyond the window on either side, which lets it reach the wall.
    // The wall stands where `computeOneGrid` ends its series if the net is in the middle of the
    // window.
    addChild(Box2dSprite::createBox(kBodyType::Floor, {width + 2 * behindCourt, 2}, {width / 2, 170}, court));
    addChild(Box2dSprite::createBox(kBodyType::Wall, {2, 2 * height}, {width + behindCourt, height + 190}, court));
    // With its centre at 230 and a height of 120, the net reaches from 170, the middle of the
    // floor, up to 290.
    addChild(Box2dSprite::createBox(kBodyType::Net, {2, 120}, {width / 2, 230}, court));
    addChild(DrawBox2d::create(world));
    createBirdie();
}

void EditLayer::createBirdie() {
    birdie = Birdie::create(world.get());
    birdie->setBox2dPosition({100, 400}, 0);
    // Only the shape body is added, so the controller doesn't act directly on the circle body.
    air->AddBody(birdie->getBody());
    addChild(birdie);
}

void EditLayer::runOnce(Vec2 position, Vec2 impulse) {
    // Also stops the shuttle, so that speed left from an earlier flight doesn't add to the new
    // impulse.
    birdie->setBox2dPosition(position, 0);
    birdie->strike(impulse);
}

// The time step is fixed and ignores the real frame time, so the simulation runs slower if the
// frame rate drops. One iteration each is used for velocities and positions.
void EditLayer::update(float) { world->Step(1 / 60.0f, 1, 1); }

// Computes one column every few seconds, to leave time to inspect its flights.
void EditLayer::computeNext() {
    // Reached after the last column of the last stroke. As nothing is scheduled any more, the run
    // ends here.
    if (strokeIndex == std::size(strokes)) {
        Files::write(Files::writableFolder() + "GameImpulse.json", ajson::write(grid));
        return;
    }
    const HitLineType line = strokes[strokeIndex].line;
    const auto shots = computeOneGrid(line, column, getContentSize().width / 2, shuttle);
    traces->clear();
    for (size_t i = 0; i < shots.size(); ++i) {
        drawFlight(shots[i], i);
        // Only the impulse and distance go into the grid; the trace serves just for drawing.
        grid.data[size_t(column)].shots(line).push_back(shots[i].shot);
    }
    // Columns advance first, then strokes: 15 strokes with 13 columns make 195 calls, so the
    // pauses of 3.2 seconds add up to more than ten minutes before the file is written.
    if (++column == columns) column = 0, ++strokeIndex;
    scheduleOnce([this](float) { computeNext(); }, 3.2f, "computeNext");
}

void EditLayer::drawFlight(const SimulatedShot& flight, size_t number) {
    constexpr Color3B colours[] = {{255, 255, 255}, {0, 0, 255}, {255, 0, 0}, {0, 255, 0}, {255, 255, 0}};
    constexpr float gap = 30;
    // Lies more than one gap away from where the strokes start, so that the first point of a
    // flight always gets a dot.
    Vec2 last = {-gap, -gap};
    // Ends at the contact that `computeOneGrid` takes as the landing; later points of the trace
    // aren't drawn.
    for (int i = 0; i <= flight.trace.contactIndex; ++i) {
        const Vec2 at = {flight.trace.points[size_t(i)].x, flight.trace.points[size_t(i)].y};
        // Skips points until the flight is more than 30 pixels from the last dot, which spaces the
        // dots evenly at any speed.
        if (at.distance(last) <= gap) continue;
        traces->drawDot(at, 3, colours[number % std::size(colours)]);
        last = at;
    }
}
