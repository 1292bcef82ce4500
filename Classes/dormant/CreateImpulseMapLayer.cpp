/*
 * Builds a table of shots by simulating them. Each line starts from a fixed place and raises the
 * impulse try by try; judge() decides where a flight ends and whether it was the line's last.
 * Accepted shots are drawn and sorted by distance. ComputerImpulse() handles one line per call and
 * schedules itself again until all lines are there, then saves them.
 */
#include "dormant/CreateImpulseMapLayer.h"

#include <map>
#include <optional>

#include "engine/draw/DrawNode.h"
#include "kit/Files.h"

namespace {

constexpr float netHeight = 310, floorHeight = 190, outOfReach = 320;
// Bounds a line whose flights never get beyond its farthest point.
constexpr int mostTries = 1000;

struct Line {
    float clearance;  // above the net
    bool countsLowShots;
    Vec2 start, more;  // the impulse before the first try, and what each try adds
    float farthest;    // who flies beyond it ends the line
    Vec2 from;
};
constexpr Line table[] = {
    {0, false, {0.3f, 4.8f}, {0.25f, 0.1f}, 400, {10, 215}},
    {0, false, {0.3f, 3.8f}, {0.25f, 0.08f}, 400, {10, 265}},
    {-15, false, {2.5f, 5.5f}, {0.25f, 0.04f}, 500, {10, 215}},
    {-15, false, {2.5f, 4.5f}, {0.25f, 0.04f}, 500, {10, 265}},
    {-15, false, {4.5f, 7.4f}, {0.25f, 0.05f}, 1136, {10, 345}},
    {-15, false, {4.5f, 6.3f}, {0.25f, 0.05f}, 1136, {10, 380}},
    {60, false, {1.5f, 1.8f}, {0.25f, 0.01f}, 1136, {10, 410}},
    {55, false, {1.3f, 1.2f}, {0.25f, 0.01f}, 1136, {10, 440}},
    {40, true, {3, -2}, {0.8f, 0}, 1136, {10, 470}},
    {40, true, {3, -3}, {0.8f, 0}, 1136, {10, 500}},
    {40, true, {3, -4}, {0.8f, 0}, 1136, {10, 500}},
    {40, true, {3, -5}, {0.8f, 0}, 1136, {10, 500}},
    {120, true, {0.5f, 1.5f}, {0.25f, 0.01f}, 1136, {10, 420}},
    {50, true, {2.5f, 5}, {0.25f, 0.025f}, 1136, {10, 450}},
    {80, true, {2.5f, 3.6f}, {0.25f, 0.02f}, 1136, {10, 480}},
    {70, true, {2.5f, 3.2f}, {0.25f, 0.02f}, 1136, {10, 510}},
    {50, true, {5, -3}, {0.8f, 0}, 1136, {10, 540}},
    {50, true, {5, -4}, {0.8f, 0}, 1136, {10, 570}},
    {50, true, {5, -5}, {0.8f, 0}, 1136, {10, 600}},
};

// Drops the fractions, as the saved points are whole numbers.
LineProperty::Point whole(const TracePoint& point) { return {int(point.x), int(point.y)}; }

// Where a flight is judged: on the floor, or beyond the line's end.
struct Judged {
    float x = 0;
    bool isLast = false;
    std::optional<LineProperty::Point> rise, fall;
};

// Follows the flight point by point. Returns nothing if the trace stops before reaching the floor
// or passing out of reach; such a try is skipped.
std::optional<Judged> judge(const Trace& trace, const Line& line) {
    // A negative clearance lowers the mark: -15 gives 295.
    const float height = netHeight + line.clearance;
    Judged judged;
    const auto& points = trace.points;
    for (size_t i = 0; i < points.size(); ++i) {
        const TracePoint& at = points[i];
        // Looks one point ahead, and level flight counts as falling. The trace's last point has no
        // successor, so it is never taken as falling.
        const bool isFalling = i + 1 < points.size() && points[i + 1].y <= at.y;
        if (!judged.rise) {
            if (at.y >= height) judged.rise = whole(at);
        } else if (!judged.fall && isFalling && at.y < height) {
            judged.fall = whole(at);
        }
        judged.x = at.x;
        judged.isLast = at.x > line.farthest;
        // Beyond the farthest point, a ball at 320 or lower is still followed down to the floor,
        // so its distance is where it lands.
        if (at.y <= floorHeight || (judged.isLast && at.y > outOfReach)) return judged;
    }
    return std::nullopt;
}

}  // namespace

bool CreateImpulseMapLayer::init() {
    if (!Layer::init()) return false;
    traces = DrawNode::create();
    addChild(traces);
    ComputerImpulse();
    return true;
}

void CreateImpulseMapLayer::ComputerImpulse() {
    traces->clear();
    // The size of the map is the progress: it is both the number of finished lines and the index
    // of the next one.
    if (map.size() == lines) return saveData();
    map.push_back(computeLine(int(map.size())));
    // Returning between lines gives the loop a chance to run before the next batch of simulations.
    after(1, [this] { ComputerImpulse(); });
}

// The last lines of the table have no place to strike from.
ImpulseLine CreateImpulseMapLayer::computeLine(int number) {
    // An empty line still takes its place, so each run yields the full number of lines.
    if (size_t(number) >= std::size(table)) return {};
    const Line& line = table[number];
    std::map<float, LineProperty> shots;
    // Counts from 1, so the start values themselves are never tried: the first line begins with an
    // impulse of 0.55, 4.9.
    for (int i = 1; i <= mostTries; ++i) {
        const Vec2 impulse = line.start + line.more * float(i);
        const Trace trace = engine.tryHit(impulse, line.from, 0.017f);
        const std::optional<Judged> judged = judge(trace, line);
        if (!judged) continue;
        // A flight that never reached the line's height counts only where low shots do; its net
        // points are then saved as 0, 0.
        if (judged->rise || line.countsLowShots) {
            const float distance = judged->x - line.from.x;
            const LineProperty shot = {int(distance),
                                       {impulse.x, impulse.y},
                                       judged->rise.value_or(LineProperty::Point()),
                                       judged->fall.value_or(LineProperty::Point())};
            // The first shot with a given distance wins, and a repeated one isn't drawn. Keys are
            // exact floats: 100.2 and 100.7 are both kept, though each is saved as 100.
            if (shots.emplace(distance, shot).second) drawFlight(trace, i);
        }
        // Checked after storing, so the flight that ends the line is still part of it.
        if (judged->isLast) break;
    }
    ImpulseLine result;
    // The map is ordered by its key, so the shots go from the shortest distance to the longest.
    for (const auto& [distance, shot] : shots) result.push_back(shot);
    return result;
}

void CreateImpulseMapLayer::drawFlight(const Trace& trace, int number) {
    // Colours repeat every five tries: try 1 is blue, try 5 white.
    constexpr Color3B colours[] = {{255, 255, 255}, {0, 0, 255}, {255, 0, 0}, {0, 255, 0}, {255, 255, 0}};
    for (const TracePoint& at : trace.points)
        traces->drawDot({at.x, at.y}, 2, colours[size_t(number) % std::size(colours)]);
}

void CreateImpulseMapLayer::saveData() const {
    const std::string file = Files::writableFolder() + "gameData.json";
    using Map = std::vector<ImpulseLine>;
    // A missing or unreadable file counts as an empty list.
    Map all = Files::exists(file) ? ajson::tryRead<Map>(Files::read(file)).value_or(Map()) : Map();
    // Appends rather than replaces: a second run on a file with 23 lines leaves 46.
    all.insert(all.end(), map.begin(), map.end());
    Files::write(file, ajson::write(all));
}
