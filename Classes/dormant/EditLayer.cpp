/*
 * Searches for impulses that carry a shuttle across the net, and shows the flights while it
 * collects them. A table gives each kind of shot a striking height and, by column, a series of
 * growing impulses; computeOneGrid() simulates these and keeps the ones that get across. A click
 * on the layer's button starts computeNext(), which handles one column, draws and stores its shots
 * and schedules itself for the next. When all kinds are done, it writes the grid as JSON and
 * stops. The layer's own world is scenery and plays no part in the search.
 */
#include "dormant/EditLayer.h"

#include <algorithm>

#include "dormant/DrawBox2d.h"
#include "engine/loop/Director.h"
#include "engine/ui/Text.h"
#include "kit/Files.h"
#include "simulation/physics/NetTouch.h"

namespace {

constexpr int columns = 13;
constexpr float columnWidth = 50;
// The search in a column ends at whichever limit comes first.
constexpr int mostTries = 60, mostShots = 30;
constexpr float behindCourt = 100;  // beyond the window stands the wall, and stronger shots only fly farther

// Up to this column: the impulse before the first try, and what each try adds.
struct Tries {
    // Entries must ascend by this, and the last must reach column 12, because the lookup takes the
    // first match without checking that there is one.
    int lastColumn;
    // Tries count from 1, so `start` itself is never flown.
    Vec2 start, more;
};
struct Manner {
    float height;  // at which the shuttle is struck
    std::vector<Tries> tries;
};

// Struck downwards at a constant rate; only the forward part grows. Has to stand before `manners`,
// which copies it during initialization.
const std::vector<Tries> smashes = {
    {1, {10, -25}, {5, 0}}, {3, {15, -25}, {5, 0}}, {4, {20, -25}, {5, 0}}, {12, {30, -25}, {5, 0}}};

// By HitLineType.
const Manner manners[] = {
    {215,
     {{0, {1, 12}, {0.2f, 0.5f}},
      {2, {5, 25}, {1, 0.3f}},
      {4, {10, 27}, {1, 0.3f}},
      {6, {15, 29.5f}, {1, 0.3f}},
      {10, {20, 30}, {1, 0.3f}},
      {12, {20, 31}, {1, 0.2f}}}},
    {275,
     {{0, {1, 14}, {0.2f, 0.4f}},
      {2, {5, 20}, {1, 0.3f}},
      {4, {10, 20}, {1, 0.2f}},
      {6, {15, 22}, {1, 0.2f}},
      {10, {20, 26}, {1, 0.2f}},
      {11, {20, 26}, {1, 0.1f}},
      {12, {20, 28}, {1, 0.1f}}}},
    {215,
     {{0, {1, 14}, {0.2f, 0.5f}},
      {2, {5, 27}, {1, 0.4f}},
      {4, {10, 29}, {1, 0.4f}},
      {6, {15, 32}, {1, 0.4f}},
      {9, {20, 34}, {1, 0.4f}},
      {12, {20, 34}, {1, 0.3f}}}},
    {275,
     {{0, {1, 15}, {0.5f, 0.5f}},
      {2, {5, 20}, {1.2f, 0.7f}},
      {4, {10, 22}, {1.2f, 0.7f}},
      {6, {15, 24.5f}, {1.2f, 0.7f}},
      {7, {20, 28}, {1.2f, 0.7f}},
      {12, {20, 28}, {1.2f, 0.5f}}}},
    {275,
     {{0, {1, 15}, {0.5f, 0.5f}},
      {2, {5, 30}, {1.2f, 0.7f}},
      {4, {10, 32}, {1.2f, 0.7f}},
      {6, {15, 34.5f}, {1.2f, 0.7f}},
      {7, {20, 38}, {1.2f, 0.7f}},
      {12, {20, 38}, {1.2f, 0.5f}}}},
    {315,
     {{4, {3, 8}, {1, 0.5f}},
      {6, {3, 8}, {1, 0.4f}},
      {7, {3, 9}, {1, 0.4f}},
      {9, {3, 10}, {1, 0.3f}},
      {12, {3, 11}, {1, 0.3f}}}},
    {375,
     {{3, {3, 7}, {1, 0.4f}},
      {4, {3, 8}, {1, 0.4f}},
      {8, {3, 10}, {1, 0.3f}},
      {9, {3, 12}, {1, 0.3f}},
      {12, {3, 13}, {1, 0.3f}}}},
    {440, {{3, {3, 6}, {1, 0.3f}}, {8, {3, 6}, {1, 0.2f}}, {10, {3, 10}, {1, 0.2f}}, {12, {3, 10}, {1, 0.1f}}}},
    {315, {{1, {5, 17}, {1, 0.8f}}, {3, {7, 18}, {1, 0.8f}}, {9, {15, 22}, {1, 0.8f}}, {12, {15, 22}, {1, 0.7f}}}},
    {375, {{1, {5, 12}, {1, 0.8f}}, {3, {7, 13}, {1, 0.8f}}, {9, {15, 17}, {1, 0.8f}}, {12, {15, 15}, {1, 0.7f}}}},
    {440,
     {{1, {5, 9}, {1, 0.8f}},
      {3, {7, 10}, {1, 0.8f}},
      {4, {15, 12}, {1, 0.8f}},
      {9, {15, 10}, {1, 0.8f}},
      {12, {15, 7}, {1, 0.7f}}}},
    {375,
     {{0, {3, 7}, {1, 0.4f}},
      {1, {5, 18}, {1, 1}},
      {2, {5, 16}, {1, 1}},
      {3, {5, 15}, {1, 1}},
      {5, {5, 15}, {1, 0.8f}},
      {8, {5, 14}, {1, 0.7f}},
      {9, {10, 14}, {1, 0.7f}},
      {12, {10, 13}, {1, 0.6f}}}},
    {450, smashes},
    {505, smashes},
    {560, smashes},
};

}  // namespace

// Flies one try after the other from weak to strong, and sorts them by where they come down: short
// of the net, on the far side, or beyond the wall.
std::vector<TriedShot> computeOneGrid(HitLineType line, int column, float netX, const PhysicsShape& shuttle) {
    // The type serves as the index, so the table has to keep the order of the enum.
    const Manner& manner = manners[line];
    // Column 5 of the first manner skips the entries up to 0, 2 and 4 and takes the one up to 6:
    // its first try is {15, 29.5} + {1, 0.3} = {16, 29.8}.
    const Tries& tries = *std::find_if(manner.tries.begin(), manner.tries.end(),
                                       [column](const Tries& each) { return column <= each.lastColumn; });
    // Columns count away from the net: column 0 is 50 pixels before it, column 12 is 650.
    const Vec2 from = {netX - columnWidth * float(column + 1), manner.height};
    std::vector<TriedShot> shots;
    int touches = 0;
    for (int i = 1; i <= mostTries && shots.size() < mostShots; ++i) {
        const Vec2 impulse = tries.start + tries.more * float(i);
        Trace trace = computeFlight({impulse, from}, netX, shuttle);
        const float landing = trace.points[size_t(trace.contactIndex)].x;
        // Twice netX is the width of the window, as the net stands in its middle. The tries after
        // this one are stronger still, so the search can end.
        if (landing > 2 * netX + behindCourt) break;
        // Came down on the striker's side; a stronger try may still get across.
        if (landing < netX) continue;
        // Touching shots get 1, 2, 3 and so on within the column. Others get whole pixels behind
        // the net: with the net at 640, landing at 900.7 gives 260.
        const int distance = touchesNet(trace) ? ++touches : int(landing - netX);
        // Impulses are stored as whole tenths: 12.5 becomes 125.
        shots.push_back({{distance, int(impulse.x * 10), int(impulse.y * 10)}, std::move(trace)});
    }
    return shots;
}

bool EditLayer::init() {
    if (!Layer::init()) return false;
    // Has to be loaded before buildCourt(), which gives this shape to the shuttle on show.
    shuttle = PhysicsShape::load("Physics.plist", "shuttlecock2");
    // Creates entries 0 to 13, while computeNext() fills 0 to 12. It indexes them directly, so
    // they must exist before the first click.
    for (int i = 0; i <= columns; ++i) grid.data.emplace_back().index = i;
    buildCourt();
    traces = DrawNode::create();
    addChild(traces);

    const RefPtr<ui::Text> button = ui::Text::create("C_impuse", "", 30);
    button->setName("C_impuse");
    button->setPosition({100, 500});
    button->setTouchEnabled(true);
    button->addClickEventListener([this](Node& sender) {
        // A second click would start another chain of computeNext() calls on the same line and
        // column.
        dynamic_cast<ui::Widget&>(sender).setEnabled(false);
        computeNext();
    });
    addChild(button);
    return true;
}

void EditLayer::buildCourt() {
    const Size window = getContentSize();
    const float middle = window.width / 2;
    const RefPtr<Sprite> ground = Sprite::create("Riruvudur/GameBg/GameBgTraining.png");
    ground->setAnchorPoint({0.5f, 0});
    ground->setPosition({middle, -120});
    addChild(ground);
    // The floor, 200 pixels wider than the window on either side.
    addChild(Box2dSprite::createBox({window.width + 400, 2}, {middle, 170}, &world));
    // The wall, as far behind the window as computeOneGrid() lets shots land.
    addChild(Box2dSprite::createBox({2, 2 * window.height}, {window.width + behindCourt, window.height + 190}, &world));
    // The net: 120 pixels around a middle of 230 reach from 170, the height of the floor, to 290.
    addChild(Box2dSprite::createBox({2, 120}, {middle, 230}, &world));
    b2BodyDef place;
    place.position = {100 / PixelsPerMetre, 400 / PixelsPerMetre};
    addChild(Box2dSprite::create(place, "Riruvudur/Birdie.png", shuttle, &world));
    addChild(DrawBox2d::create(&world));
}

// One column after the other, each long enough to be looked at.
void EditLayer::computeNext() {
    // The line has moved past the last type, so the grid is complete. Returning without a new
    // after() ends the chain.
    if (line > l_hightSmash) {
        Files::write(Files::writableFolder() + "GameImpulse.json", ajson::write(grid));
        return;
    }
    traces->clear();
    const auto shots = computeOneGrid(HitLineType(line), column, getContentSize().width / 2, shuttle);
    for (size_t i = 0; i < shots.size(); ++i) {
        drawFlight(shots[i], i);
        grid.data[size_t(column)].shots(HitLineType(line)).push_back(shots[i].shot);
    }
    // Column 12 is followed by column 0 of the next type.
    if (++column == columns) column = 0, ++line;
    after(3.2f, [this] { computeNext(); });
}

void EditLayer::drawFlight(const TriedShot& flight, size_t number) {
    constexpr Color3B colours[] = {{255, 255, 255}, {0, 0, 255}, {255, 0, 0}, {0, 255, 0}, {255, 255, 0}};
    constexpr float gap = 30;
    // Far enough outside that a first point with no negative coordinate gets its dot: even {0, 0}
    // is about 42 pixels away.
    Vec2 last = {-gap, -gap};
    for (const TracePoint& point : flight.trace.points) {
        const Vec2 at = {point.x, point.y};
        // Measured from the last dot and not from the last point, so that slow parts of a flight
        // don't become a solid line.
        if (at.distance(last) < gap) continue;
        // The five colours repeat: shot 5 is white again, like shot 0.
        traces->drawDot(at, 3, colours[number % std::size(colours)]);
        last = at;
    }
}
