/*
 * Draws a physics world afresh on each frame, with optional figures as text. `draw` first calls
 * `Step`, which drops the old shapes, applies the settings and lets Box2D call back the Draw...
 * methods; these fill this DrawNode, and the base class then renders it. The callbacks receive
 * metres and convert them to pixels. The profile is a separate path: `countStep` gathers times in
 * `sum`, `longest` and `steps`, and `describeProfile` prints them.
 */
#include "dormant/flights/DrawBox2d.h"

#include <algorithm>
#include <cstdio>
#include <utility>
#include <vector>

#include "engine/loop/Director.h"
#include "simulation/physics/Bodies.h"
#include "simulation/physics/Flight.h"

namespace {

// Pairs each label with a pointer to a member of b2Profile, so that the same table serves to add
// up the times and to print them.
constexpr struct {
    const char* name;
    float b2Profile::*time;
} stages[] = {
    {"step", &b2Profile::step},
    {"collide", &b2Profile::collide},
    {"solve", &b2Profile::solve},
    {"solve init", &b2Profile::solveInit},
    {"solve velocity", &b2Profile::solveVelocity},
    {"solve position", &b2Profile::solvePosition},
    {"solveTOI", &b2Profile::solveTOI},
    {"broad-phase", &b2Profile::broadphase},
};

Color4B toColour(const b2Color& colour, float alpha = 1) {
    // Expects shares from 0 to 1 and rounds down: 0.5 becomes 127. Larger values wouldn't fit into
    // the byte.
    const auto byte = [](float share) { return uint8_t(share * 255); };
    return {byte(colour.r), byte(colour.g), byte(colour.b), byte(colour.a * alpha)};
}

}  // namespace

bool DrawBox2d::init(std::shared_ptr<PhysicsWorld> newWorld) {
    world = std::move(newWorld);
    TextStyle style;
    style.size = 18;
    style.line = 25 / style.size;
    style.outline = 4;
    style.align = Align::Left;
    texts = ui::Text::create();
    texts->setStyle(style);
    // Anchored at its top left corner, so that further lines extend the text downwards from the
    // window's top edge.
    texts->setAnchorPoint({0, 1});
    texts->setPosition({5, Director::In().getWinSize().height});
    addChild(texts);
    return DrawNode::init();
}

void DrawBox2d::draw(Canvas& canvas, const Transform& toWorld, float alpha) {
    Step();
    DrawNode::draw(canvas, toWorld, alpha);
}

void DrawBox2d::Step() {
    clear();
    // `singleStep` is only consumed while paused. If it is set earlier, it stays pending until the
    // pause and then lets one frame through.
    const bool isRunning = !settings.paused || std::exchange(settings.singleStep, false);

    SetFlags((settings.shapes ? e_shapeBit : 0) | (settings.joints ? e_jointBit : 0) |
             (settings.boundingBoxes ? e_aabbBit : 0) | (settings.centresOfMass ? e_centerOfMassBit : 0));
    // Applied on each frame, so the values in `settings` override what other code has set on the
    // world.
    world->SetWarmStarting(settings.warmStarting);
    world->SetContinuousPhysics(settings.continuous);
    world->SetSubStepping(settings.subStepping);
    // Registered only for this one call. The world is shared and may outlive this node, and would
    // otherwise keep a dangling pointer.
    world->SetDebugDraw(this);
    world->DebugDraw();
    world->SetDebugDraw(nullptr);
    if (settings.controllers) world->DrawControllers(*this);

    // Counts drawn frames, not steps of the world: if the world wasn't stepped since the last
    // frame, the same profile enters the average again.
    if (isRunning && settings.hertz > 0) countStep();
    texts->setString((settings.paused ? "****PAUSED****\n" : "") + (settings.statistics ? describeWorld() : "") +
                     (settings.profile ? describeProfile() : ""));
}

void DrawBox2d::countStep() {
    ++steps;
    for (const auto& [name, time] : stages) {
        const float latest = world->GetProfile().*time;
        sum.*time += latest;
        longest.*time = std::max(longest.*time, latest);
    }
}

std::string DrawBox2d::describeWorld() const {
    char text[200];
    std::snprintf(text, sizeof text,
                  "bodies/contacts/joints = %d/%d/%d\nproxies/height/balance/quality = %d/%d/%d/%g\n",
                  world->GetBodyCount(), world->GetContactCount(), world->GetJointCount(), world->GetProxyCount(),
                  world->GetTreeHeight(), world->GetTreeBalance(), world->GetTreeQuality());
    return text;
}

std::string DrawBox2d::describeProfile() const {
    // Hides the member `texts`, the node that later shows this string.
    std::string texts;
    for (const auto& [name, time] : stages) {
        char text[100];
        // Before the first counted frame the average is printed as 0, which avoids a division by
        // zero. During a pause the latest time still follows the world, but average and maximum
        // stand still.
        std::snprintf(text, sizeof text, "%s [ave] (max) = %5.2f [%6.2f] (%6.2f)\n", name, world->GetProfile().*time,
                      steps > 0 ? sum.*time / float(steps) : 0, longest.*time);
        texts += text;
    }
    return texts;
}

// ---- Callbacks of b2World::DebugDraw()

void DrawBox2d::DrawPolygon(const b2Vec2* corners, int32 count, const b2Color& colour) {
    // The modulo closes the outline: with 4 corners, the last segment runs from corner 3 to corner
    // 0.
    for (int i = 0; i < count; ++i) DrawSegment(corners[i], corners[(i + 1) % count], colour);
}

void DrawBox2d::DrawSolidPolygon(const b2Vec2* corners, int32 count, const b2Color& colour) {
    std::vector<Vec2> outline;
    for (int i = 0; i < count; ++i) outline.push_back(pixels(corners[i]));
    // The fill has half the opacity and is added before the outline, so that overlapping bodies
    // remain distinguishable.
    drawSolidPoly(outline, toColour(colour, 0.5f));
    DrawPolygon(corners, count, colour);
}

void DrawBox2d::DrawCircle(const b2Vec2& middle, float radius, const b2Color& colour) {
    constexpr int sides = 24;
    b2Vec2 corners[sides];
    // Approximates the circle by 24 corners, 15 degrees apart; the x axis of each rotation is the
    // unit vector in that direction.
    for (int i = 0; i < sides; ++i) corners[i] = middle + radius * b2Rot(2 * b2_pi * float(i) / sides).GetXAxis();
    DrawPolygon(corners, sides, colour);
}

void DrawBox2d::DrawSolidCircle(const b2Vec2& middle, float radius, const b2Vec2& axis, const b2Color& colour) {
    drawDot(pixels(middle), radius * pixelsPerMetre, toColour(colour, 0.5f));
    DrawCircle(middle, radius, colour);
    // The radius along the body's axis makes the rotation visible, which a plain circle would
    // hide.
    DrawSegment(middle, middle + radius * axis, colour);
}

// Outlines, axes and radii all end up here, so this is where their metres become pixels.
void DrawBox2d::DrawSegment(const b2Vec2& from, const b2Vec2& to, const b2Color& colour) {
    drawLine(pixels(from), pixels(to), toColour(colour));
}

void DrawBox2d::DrawTransform(const b2Transform& transform) {
    // Each axis is 0.4 m long: x is red, y is green.
    DrawSegment(transform.p, transform.p + 0.4f * transform.q.GetXAxis(), {1, 0, 0});
    DrawSegment(transform.p, transform.p + 0.4f * transform.q.GetYAxis(), {0, 1, 0});
}

void DrawBox2d::DrawPoint(const b2Vec2& at, float size, const b2Color& colour) {
    // `size` is used as a diameter in pixels, so only the position is converted.
    drawDot(pixels(at), size / 2, toColour(colour));
}

RefPtr<DrawBox2d> getDrawDebugLayer(const Hit& hit, float netX) {
    // The view shares ownership of the world, so the caller needn't keep it.
    return DrawBox2d::create(getWorldAfterFlight(hit, netX, PhysicsShape::load("Physics.plist", "shuttlecock2")));
}
