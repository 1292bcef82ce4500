/*
 * Simulates a hit in a small Box2D world until the shuttle rests or a limit is reached, and
 * records a point for each step. The constructor of Court places floor, walls, net and shuttle and
 * applies the impulse; simulate then alternates between finished and step. BeginContact runs
 * inside the world's step and sets the contact flags, which step copies into the point it records
 * afterwards. A Court serves for one flight, since its flags, drag and trace aren't reset.
 */
#include "simulation/physics/Flight.h"

#include <cmath>

#include "simulation/physics/Bodies.h"
#include "simulation/physics/PhysicsWorld.h"
#include "simulation/physics/b2BuoyancyController.h"

namespace {

const b2Vec2 gravity = {0, -50};

constexpr float flightDrag = 6;
constexpr float fallingDrag = 1.2f;
constexpr float fastFallSpeed = 12;
constexpr float hardContactSpeed = 40;
constexpr float floorDamping = 10;  // or smashes would slide over the back line
constexpr float restSpeed = 1;
constexpr float reachableHeight = 560;  // pixels

// Limits for flights that never reach the floor: the shuttle left the court, hangs on the net, or flies for ever.
constexpr float minHeight = 100;  // pixels
// Counts only while there is no contact; after one, a single slow step ends the flight.
constexpr int maxRestingSteps = 60;
constexpr int maxFlightSteps = 1500;

// A shuttle leaves the racket cork first. Angles are computed in double, since the last bit of acos, asin and atan2 for
// floats depends on the version of the C library.
float launchAngle(const Hit& hit, float netX) {
    const float length = hit.impulse.length();
    if (length == 0) return 0;
    // Straight down gives 0, a flat hit 90 degrees and straight up 180, with the sign reversed to
    // the right of the net. The clamp keeps rounding errors from pushing the value beyond 1, where
    // acos returns NaN.
    const float angle = float(std::acos(double(b2Clamp(-hit.impulse.y / length, -1.0f, 1.0f))));
    return hit.position.x > netX ? -angle : angle;
}

b2BuoyancyControllerDef air() {
    b2BuoyancyControllerDef air;
    air.surfaceOffset = 800 / pixelsPerMetre;
    air.fluidDensity = 0.3f;
    air.linearDrag = flightDrag;
    air.angularDrag = 2;
    return air;
}

class Court : b2ContactListener {
public:
    // The boxes must match the constants in Flight.h: a centre at 170 and a height of 2 put the
    // top of the floor at floorTop, 171, and the net reaches from 170 to netTop, 290.
    Court(const Hit& hit, float netX, const PhysicsShape& shape)
        : floor(kBodyType::Floor, {1800, 2}, {netX, 170}, world),
          leftWall(kBodyType::Wall, {2, 1000}, {netX - 900, 670}, world),
          rightWall(kBodyType::Wall, {2, 1000}, {netX + 900, 670}, world),
          net(kBodyType::Net, {2, 120}, {netX, 230}, world),
          birdie(shape, hit.position, launchAngle(hit, netX), world),
          drag(static_cast<b2BuoyancyController*>(world.CreateController(air()))) {
        world.SetContactListener(this);
        drag->AddBody(birdie.shapeBody);
        birdie.shapeBody->ApplyLinearImpulse({hit.impulse.x, hit.impulse.y}, birdie.circleBody->GetWorldCenter(), true);
        trace.fastFallDrag = hit.fastFallDrag;
    }

    Trace simulate(float stepTime) {
        while (!finished()) step(stepTime);
        return std::move(trace);
    }

    // Declared before the boxes and the shuttle, which create their bodies in it during
    // construction.
    PhysicsWorld world{gravity};

private:
    // Cork and outline can both report contacts, and each new one slows the shuttle again. The net
    // is left out, so touching it doesn't count as a contact.
    void BeginContact(b2Contact* contact) override {
        const kBodyType kinds[] = {kindOf(contact->GetFixtureA()), kindOf(contact->GetFixtureB())};
        if (kinds[0] != kBodyType::Birdie && kinds[1] != kBodyType::Birdie) return;
        const kBodyType other = kinds[0] == kBodyType::Birdie ? kinds[1] : kinds[0];
        if (other != kBodyType::Floor && other != kBodyType::Wall) return;

        const b2Vec2 velocity = birdie.shapeBody->GetLinearVelocity();
        touched = true;
        // Measured before the slowdown below. A velocity of (30, -30) has a speed of about 42.4
        // and counts as hard; it then drops to (16.5, -10.5).
        touchedHard |= velocity.Length() > hardContactSpeed;
        birdie.shapeBody->SetLinearVelocity({velocity.x * 0.55f, velocity.y * 0.35f});
        for (b2Body* body : {birdie.shapeBody, birdie.circleBody}) body->SetLinearDamping(floorDamping);
    }

    void step(float stepTime) {
        world.Step(stepTime, 1, 1);

        const b2Vec2 velocity = birdie.shapeBody->GetLinearVelocity();
        auto& points = trace.points;
        // The new point isn't stored yet, so this marks the one before it. An index of 0 means
        // unset: with a single point stored, the mark is left to a later step.
        if (velocity.y < 0 && trace.fallIndex == 0 && !points.empty() && points.back().y < reachableHeight) {
            trace.fallIndex = int(points.size()) - 1;
        }
        // Nothing raises the drag again, so it stays low for the rest of the flight.
        if (trace.fastFallDrag && velocity.y < -fastFallSpeed) drag->linearDrag = fallingDrag;
        restingSteps = velocity.Length() < restSpeed ? restingSteps + 1 : 0;

        const b2Transform& transform = birdie.shapeBody->GetTransform();
        points.push_back({transform.p.x * pixelsPerMetre, transform.p.y * pixelsPerMetre,
                          -float(std::atan2(double(transform.q.s), double(transform.q.c))) * 57.29578f, touched,
                          touchedHard});
        if (touched && trace.contactIndex == 0) trace.contactIndex = int(points.size()) - 1;
    }

    // Rallies end with a contact, so the last point of a flight without one is marked as a contact.
    bool finished() {
        // With at least two points, the index set below can't be 0, which would mean that there is
        // no contact.
        if (trace.points.size() < 2) return false;
        if (trace.contactIndex != 0 && restingSteps > 0) return true;
        TracePoint& last = trace.points.back();
        if (last.y >= minHeight && restingSteps < maxRestingSteps && trace.points.size() < maxFlightSteps) return false;
        if (trace.contactIndex == 0) trace.contactIndex = int(trace.points.size()) - 1;
        last.contact = true;
        return true;
    }

    Box2dBox floor, leftWall, rightWall, net;
    Box2dBirdie birdie;
    b2BuoyancyController* drag;

    Trace trace;
    bool touched = false;
    bool touchedHard = false;
    int restingSteps = 0;  // in a row, in which the shuttle has hardly moved
};

}  // namespace

Trace computeFlight(const Hit& hit, float netX, const PhysicsShape& shuttle) {
    return Court(hit, netX, shuttle).simulate(hit.stepTime);
}

std::shared_ptr<PhysicsWorld> getWorldAfterFlight(const Hit& hit, float netX, const PhysicsShape& shuttle) {
    const auto court = std::make_shared<Court>(hit, netX, shuttle);
    court->simulate(hit.stepTime);
    // Points to the world but shares ownership of the whole Court, because the world still refers
    // to it as its listener and its bodies refer to the owners inside it.
    return {court, &court->world};
}
