/*
 * Builds a table of shots by trying ever larger impulses from fixed positions. `ComputerImpulse`
 * adds one line per call and calls itself again after a second, until `map` is full and is saved;
 * the size of `map` is also the number of the next line. For each try, `computeLine` has the
 * engine simulate the flight, `evaluate` cuts it off and marks where it crosses the net's height,
 * and `drawFlight` shows it.
 */
#include "dormant/flights/CreateImpulseMapLayer.h"

#include <rapidjson/document.h>

#include <optional>

#include "engine/tree/DrawNode.h"

namespace {

constexpr float netHeight = 310, floorHeight = 190, outOfReach = 320;
constexpr int maxTries = 1000;

struct LineSettings {
    float clearance;  // above the net
    bool includesLowShots;
    Vec2 start, increment;  // the impulse before the first try, and the increment per try
    float farthest;         // a shot beyond it ends the line
};
constexpr LineSettings lineSettings[] = {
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

// A flight until it reaches the floor, or is high up beyond `farthest`.
struct Flight {
    std::vector<Vec2> points;
    // `rise` is the first point at or above that height, `fall` the first one below it afterwards.
    // Either stays empty if the flight has no such point.
    std::optional<Vec2> rise, fall;        // where it crosses the net's height plus the clearance
    bool hasEnded = false, isFar = false;  // hasEnded stays false if it rests on the net
};

Flight evaluate(const std::vector<TracePoint>& points, const LineSettings& settings) {
    // A negative clearance lowers the mark: -15 gives 295, while 60 gives 370.
    const float height = netHeight + settings.clearance;
    Flight flight;
    for (size_t i = 0; i < points.size() && !flight.hasEnded; ++i) {
        const Vec2 at = flight.points.emplace_back(Vec2{points[i].x, points[i].y});
        // Needs the next point for comparison, so the last point of a trace never counts as
        // falling.
        const bool isFalling = i + 1 < points.size() && points[i + 1].y <= at.y;
        if (!flight.rise) {
            if (at.y >= height) flight.rise = at;
        } else if (!flight.fall && isFalling && at.y < height) {
            flight.fall = at;
        }
        flight.isFar = at.x > settings.farthest;
        // Being far isn't enough to end a flight. With `farthest` at 400, a shot at x = 450 ends
        // there if y is 350, but at y = 300 it continues towards the floor.
        flight.hasEnded = at.y <= floorHeight || (flight.isFar && at.y > outOfReach);
    }
    return flight;
}

void drawFlight(const Flight& flight, int number, DrawNode& traces) {
    constexpr Color3B colours[] = {{255, 255, 255}, {0, 0, 255}, {255, 0, 0}, {0, 255, 0}, {255, 255, 0}};
    const Color3B colour = colours[size_t(number) % std::size(colours)];
    // The crossing points get larger dots. An empty optional equals no point, so a flight without
    // crossings has small dots only.
    for (const Vec2 at : flight.points) traces.drawDot(at, at == flight.rise || at == flight.fall ? 5 : 2, colour);
}

}  // namespace

bool CreateImpulseMapLayer::init() {
    if (!Layer::init()) return false;
    // Has to exist before `ComputerImpulse`, which clears it and computes the first line right
    // away.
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

// The last lines stay empty, as `lineSettings` has none for them.
ImpulseLine CreateImpulseMapLayer::computeLine(int number) {
    if (size_t(number) >= std::size(lineSettings)) return {};
    const LineSettings& settings = lineSettings[number];
    const Vec2 from = BirdiePosArray[number];
    ImpulseLine shots;
    for (int i = 0; i < maxTries; ++i) {
        const Vec2 impulse = settings.start + settings.increment * float(i + 1);
        const Flight flight = evaluate(engine.tryHit(impulse, from, 0.017f).points, settings);
        const bool isIncluded = flight.rise || settings.includesLowShots;
        // A flight that came to rest without ending is drawn as well, but the next line keeps it
        // out of the table, as it has no landing point.
        if (isIncluded || !flight.hasEnded) drawFlight(flight, i, *traces);
        if (!flight.hasEnded) continue;
        // The key is the horizontal distance from the start to the flight's end. If two shots have
        // the same key, `try_emplace` keeps the earlier one. A low shot without crossing points
        // gets default vectors in their place.
        if (isIncluded)
            shots.try_emplace(flight.points.back().x - from.x, impulse, flight.rise.value_or(Vec2()),
                              flight.fall.value_or(Vec2()));
        // Checked after storing, so the first shot that is too far still belongs to the line.
        // Lines that never get this far stop after `maxTries`.
        if (flight.isFar) break;
    }
    return shots;
}

void CreateImpulseMapLayer::saveData() const {
    createFile("gameDataTestPoint.json");
    rapidjson::Document document;
    // Read first, so that the new lines are added to the existing document before it is written
    // back.
    readJsonFromeFile(document, "gameData.json");
    for (const ImpulseLine& line : map) setLineData(document, line);
    writeJsonFile(document, "gameData.json");
}
