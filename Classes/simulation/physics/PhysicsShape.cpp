/*
 * Reads shapes from a property list and turns them into Box2D fixtures. load checks each part
 * before it reaches Box2D, so a broken part is dropped while the others are kept. addFixtures then
 * puts the remaining parts on a body, with the same material and group for all of them.
 */
#include "simulation/physics/PhysicsShape.h"

#include <algorithm>
#include <sstream>

#include "kit/Log.h"
#include "kit/PropertyList.h"

namespace {

constexpr float minDensity = 0.001f, maxDensity = 1000;

std::vector<b2Vec2> readCorners(const std::string& text) {
    std::vector<b2Vec2> corners;
    std::istringstream numbers(text);
    // Stops at the first text that isn't a number and drops a last x without a y: "32 64 96" gives
    // the single corner (1, 2).
    for (b2Vec2 corner; numbers >> corner.x >> corner.y;) corners.push_back(1 / pixelsPerMetre * corner);
    return corners;
}

// Box2D aborts the program on any other polygon.
bool isConvex(const std::vector<b2Vec2>& corners) {
    const size_t count = corners.size();
    if (count < 3 || count > b2_maxPolygonVertices) return false;
    constexpr float minLength = 1 / pixelsPerMetre, maxLength = 100 / pixelsPerMetre;
    for (size_t i = 0; i < count; ++i) {
        const b2Vec2 side = corners[(i + 1) % count] - corners[i];
        const b2Vec2 next = corners[(i + 2) % count] - corners[(i + 1) % count];
        const bool isFar = side.Length() > maxLength || corners[i].Length() > maxLength;
        // The cross product is positive at a left turn, so clockwise and nearly straight corners
        // fail. From (0, 0) over (10, 0) to (10, 10) it is 100 in square pixels; the least allowed
        // is 1.
        if (isFar || side.Length() < minLength || b2Cross(side, next) < minLength * minLength) return false;
    }
    return true;
}

}  // namespace

PhysicsShape PhysicsShape::load(const std::string& file, const std::string& name) {
    const Value list = PropertyList::read(file);
    const Value& description = list[name];

    PhysicsShape shape;
    shape.friction = std::clamp(description["friction"].toFloat(), 0.0f, 1.0f);
    shape.restitution = std::clamp(description["restitution"].toFloat(), 0.0f, 1.0f);
    shape.group = description["group"].toInt();
    for (const Value& entry : description["parts"].toList()) {
        const std::vector<b2Vec2> corners = readCorners(entry["corners"].toText());
        const float density = entry["density"].toFloat();
        if (!isConvex(corners) || density < minDensity || density > maxDensity) {
            Log::error("%s: shape %s has a part that isn't a convex polygon with a density", file.c_str(),
                       name.c_str());
            continue;
        }
        Part& part = shape.parts.emplace_back();
        part.outline.Set(corners.data(), int(corners.size()));
        part.density = density;
    }
    // Also reached if the shape exists but none of its parts passed the checks.
    if (shape.parts.empty()) Log::error("%s: there is no shape %s", file.c_str(), name.c_str());
    return shape;
}

void PhysicsShape::addFixtures(b2Body& body) const {
    for (const Part& part : parts) {
        b2FixtureDef fixture;
        // CreateFixture copies the shape, so the same parts can serve several bodies.
        fixture.shape = &part.outline;
        fixture.density = part.density;
        fixture.friction = friction;
        fixture.restitution = restitution;
        fixture.filter.groupIndex = int16(group);
        body.CreateFixture(&fixture);
    }
}
