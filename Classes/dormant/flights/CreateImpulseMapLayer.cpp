#include "dormant/flights/CreateImpulseMapLayer.h"

#include <rapidjson/document.h>

#include <optional>

#include "engine/tree/DrawNode.h"

namespace {

constexpr float netHeight = 310, floorHeight = 190, outOfReach = 320;
constexpr int maxTries = 1000;

struct Line {
    float clearance;  // above the net
    bool countsLowShots;
    Vec2 start, more;  // the impulse before the first try, and the increment per try
    float farthest;    // a shot beyond it ends the line
};
constexpr Line table[] = {
    {0, false, {0.3f, 4.8f}, {0.25f, 0.1f}, 400},
    {0, false, {0.3f, 3.8f}, {0.25f, 0.08f}, 400},
    {-15, false, {2.5f, 5.5f}, {0.25f, 0.04f}, 500},
    {-15, false, {2.5f, 4.5f}, {0.25f, 0.04f}, 500},
    {-15, false, {4.5f, 7.4f}, {0.25f, 0.05f}, 1136},
    {-15, false, {4.5f, 6.3f}, {0.25f, 0.05f}, 1136},
    {60, false, {1.5f, 1.8f}, {0.25f, 0.01f}, 1136},
    {55, false, {1.3f, 1.2f}, {0.25f, 0.01f}, 1136},
    {40, true, {3, -2}, {0.8f, 0}, 1136},
    {40, true, {3, -3}, {0.8f, 0}, 1136},
    {40, true, {3, -4}, {0.8f, 0}, 1136},
    {40, true, {3, -5}, {0.8f, 0}, 1136},
    {120, true, {0.5f, 1.5f}, {0.25f, 0.01f}, 1136},
    {50, true, {2.5f, 5}, {0.25f, 0.025f}, 1136},
    {80, true, {2.5f, 3.6f}, {0.25f, 0.02f}, 1136},
    {70, true, {2.5f, 3.2f}, {0.25f, 0.02f}, 1136},
    {50, true, {5, -3}, {0.8f, 0}, 1136},
    {50, true, {5, -4}, {0.8f, 0}, 1136},
    {50, true, {5, -5}, {0.8f, 0}, 1136},
};

// A flight up to the floor, or to the end of the line.
struct Judged {
    std::vector<Vec2> way;
    std::optional<Vec2> rise, fall;        // where it crosses the line's height
    bool hasEnded = false, isFar = false;  // hasEnded stays false if it rests on the net
};

Judged judge(const std::vector<TracePoint>& points, const Line& line) {
    const float height = netHeight + line.clearance;
    Judged judged;
    for (size_t i = 0; i < points.size() && !judged.hasEnded; ++i) {
        const Vec2 at = judged.way.emplace_back(Vec2{points[i].x, points[i].y});
        const bool isFalling = i + 1 < points.size() && points[i + 1].y <= at.y;
        if (!judged.rise) {
            if (at.y >= height) judged.rise = at;
        } else if (!judged.fall && isFalling && at.y < height) {
            judged.fall = at;
        }
        judged.isFar = at.x > line.farthest;
        judged.hasEnded = at.y <= floorHeight || (judged.isFar && at.y > outOfReach);
    }
    return judged;
}

void drawFlight(const Judged& flight, int number, DrawNode& traces) {
    constexpr Color3B colours[] = {{255, 255, 255}, {0, 0, 255}, {255, 0, 0}, {0, 255, 0}, {255, 255, 0}};
    const Color3B colour = colours[size_t(number) % std::size(colours)];
    for (const Vec2 at : flight.way) traces.drawDot(at, at == flight.rise || at == flight.fall ? 5 : 2, colour);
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
    if (map.size() == lines) return saveData();
    map.push_back(computeLine(int(map.size())));
    after(1, [this] { ComputerImpulse(); });
}

// The last lines stay empty, as `table` has none for them.
ImpulseLine CreateImpulseMapLayer::computeLine(int number) {
    if (size_t(number) >= std::size(table)) return {};
    const Line& line = table[number];
    const Vec2 from = BirdiePosArray[number];
    ImpulseLine shots;
    for (int i = 0; i < maxTries; ++i) {
        const Vec2 impulse = line.start + line.more * float(i + 1);
        const Judged flight = judge(engine.tryHit(impulse, from, 0.017f).points, line);
        const bool counts = flight.rise || line.countsLowShots;
        if (counts || !flight.hasEnded) drawFlight(flight, i, *traces);
        if (!flight.hasEnded) continue;
        if (counts)
            shots.try_emplace(flight.way.back().x - from.x, impulse, flight.rise.value_or(Vec2()),
                              flight.fall.value_or(Vec2()));
        if (flight.isFar) break;
    }
    return shots;
}

void CreateImpulseMapLayer::saveData() const {
    createFile("gameDataTestPoint.json");
    rapidjson::Document document;
    readJsonFromeFile(document, "gameData.json");
    for (const ImpulseLine& line : map) setLineData(document, line);
    writeJsonFile(document, "gameData.json");
}
