#pragma once

#include <box2d/box2d.h>

#include <string>
#include <vector>

constexpr float pixelsPerMetre = 32;

// Outline and material of a physics body, loaded from a property list: "friction", "restitution", "group", and convex
// "parts" with "density" and "corners", in pixels from the body's origin, counter-clockwise.
class PhysicsShape {
public:
    // Leaves out invalid parts. Logs an error for each of them, and for an unknown shape.
    static PhysicsShape load(const std::string& file, const std::string& name);

    void addFixtures(b2Body& body) const;

private:
    struct Part {
        b2PolygonShape outline;
        float density;
    };

    std::vector<Part> parts;
    float friction = 0;
    float restitution = 0;
    int group = 0;  // bodies that share a negative group pass through each other
};
