// Measures the simulation of a whole flight in a new world, relative to the bare steps: the same bodies in an existing
// Box2D world, with Box2D's own damping instead of air resistance.

#include <algorithm>
#include <chrono>
#include <cstdio>

#include "simulation/physics/Flight.h"

namespace {

constexpr float netX = 568, stepTime = 1 / 63.0f;
constexpr Vec2 impulse = {72, 55}, from = {250, 275};
constexpr int rounds = 25, flightsPerRound = 400;

// Adds a static box, the default type of a body definition. Position and size are in pixels, with
// the position at the centre; SetAsBox() expects half the width and height.
void addBox(b2World& world, float width, float height, float x, float y) {
    b2BodyDef definition;
    definition.position = {x / pixelsPerMetre, y / pixelsPerMetre};
    b2PolygonShape box;
    box.SetAsBox(width / 2 / pixelsPerMetre, height / 2 / pixelsPerMetre);
    world.CreateBody(&definition)->CreateFixture(&box, 0);
}

// The yardstick for computeFlight(): a world that is built once and reused, so that a flight costs
// little more than its calls of Step().
class BareWorld {
public:
    explicit BareWorld(const PhysicsShape& shape) {
        addBox(world, 1800, 2, netX, 170);
        addBox(world, 2, 1000, netX - 900, 670);
        addBox(world, 2, 1000, netX + 900, 670);
        // The net is centred at 230 and 120 high, so it reaches from 170, the floor's centre line,
        // up to 290.
        addBox(world, 2, 120, netX, 230);

        b2BodyDef shuttle;
        shuttle.type = b2_dynamicBody;
        shuttle.linearDamping = 1.9f;
        feathers = world.CreateBody(&shuttle);
        shape.addFixtures(*feathers);
        cork = world.CreateBody(&shuttle);
        b2CircleShape circle;
        circle.m_radius = 10 / pixelsPerMetre;
        cork->CreateFixture(&circle, 2);
        b2RevoluteJointDef joint;
        // Both bodies still lie at the origin, so the joint connects their centres. That is why
        // fly() can put both at the same position without straining it.
        joint.Initialize(feathers, cork, cork->GetPosition());
        world.CreateJoint(&joint);
    }

    void fly(int steps) {
        // Undoes what the previous flight has left in both bodies: position, angle, speed, spin
        // and possibly sleep, in which Step() would not move them.
        for (b2Body* body : {feathers, cork}) {
            body->SetTransform({from.x / pixelsPerMetre, from.y / pixelsPerMetre}, 0);
            body->SetLinearVelocity({42, 32});
            body->SetAngularVelocity(0);
            body->SetAwake(true);
        }
        while (steps-- > 0) world.Step(stepTime, 1, 1);
    }

private:
    b2World world{{0, -50}};
    // The world owns both bodies, so these pointers stay valid as long as it exists.
    b2Body* feathers;
    b2Body* cork;
};

// The time of the fastest round, the least disturbed by other programs.
template <class Flight> double seconds(const Flight& flight) {
    using namespace std::chrono;
    double best = 1e9;
    for (int round = 0; round < rounds; ++round) {
        const auto start = steady_clock::now();
        for (int i = 0; i < flightsPerRound; ++i) flight();
        best = std::min(best, duration<double>(steady_clock::now() - start).count());
    }
    return best / flightsPerRound;
}

}  // namespace

int main() {
    const PhysicsShape shuttle = PhysicsShape::load(PACKAGE_DIR "/Riruvudur/Physics.plist", "shuttlecock2");
    const Hit hit = {impulse, from, stepTime};
    // The flight's number of points sets the number of bare steps, so that both sides cover the
    // same length.
    const int steps = int(computeFlight(hit, netX, shuttle).points.size());

    BareWorld bare(shuttle);
    const double ours = seconds([&] { computeFlight(hit, netX, shuttle); });
    const double theirs = seconds([&] { bare.fly(steps); });
    // A ratio of 1.5 means that computeFlight() takes half as long again as the bare steps.
    std::printf("flight_vs_bare %.2f ratio\n", ours / theirs);
}
