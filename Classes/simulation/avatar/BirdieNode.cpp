/*
 * Draws the shuttle together with a ribbon, fire particles, optional racket particles and a
 * shadow. These are siblings of the sprite, not children, so they don't follow it by themselves:
 * setPosition() moves them all, and advanceFlight() goes through it too. setTrailType() picks the
 * ribbon's look from a table and decides which of the trails are visible. init(parent) must come
 * first, since the other setters use the nodes it creates.
 */
#include "simulation/avatar/BirdieNode.h"

#include <algorithm>
#include <optional>

namespace {

constexpr float ground = 170;
constexpr float trailSeconds = 0.2f, trailSegment = 10, trailWidth = 20;
constexpr Color3B white;

// Indexed by the value of BirdieType, so both must keep the same order.
constexpr const char* birdies[] = {"Riruvudur/Birdie.png", "Riruvudur/BirdieFish.png", "SmashMode/BirdiePig.png",
                                   "SmashMode/BirdieBomb.png", "RacketEffect/egg.png"};

struct TrailLook {
    TrailType type;
    const char* ribbon = "fire.png";
    std::optional<Color3B> colour;  // none for white
    const char* particles = nullptr;
    Blend blend = Blend::Normal;
};
// Fire and None have no entry on purpose of the lookup: a missing look is what hides the ribbon in
// setTrailType().
const TrailLook looks[] = {
    {TrailType::Plain, "fire.png", white},
    {TrailType::Ghost, "fire.png", Color3B{255, 143, 241}},
    {TrailType::BestPoint, "fire.png", Color3B{100, 246, 0}},
    {TrailType::Perfect, "fire.png", Color3B{255, 246, 0}},
    {TrailType::Drive, "fire.png", Color3B{200, 0, 0}},
    {TrailType::Shark, "fire.png", white, "Shark/effect_particle_xuehua.plist"},
    {TrailType::Racket9900, "RacketEffect/Trial/9900.png", white, "RacketEffect/9900/9900.plist"},
    {TrailType::Violin, "RacketEffect/Trial/Violin.png", white, "RacketEffect/Violin/music_tuowei1.plist"},
    {TrailType::Lightsaber, "testTrail.png", white, nullptr, Blend::Add},
    {TrailType::Pan, "RacketEffect/Trial/pan.png"},
    {TrailType::Unicorn, "RacketEffect/Trial/Unicorn.png", white, "RacketEffect/Unicorn/caihong_tuowei1.plist"},
};

// Null for a trail without a ribbon.
const TrailLook* findTrailLook(TrailType type) {
    const auto found = std::ranges::find(looks, type, &TrailLook::type);
    return found == std::end(looks) ? nullptr : found;
}

}  // namespace

bool BirdieNode::init(Node* parent) {
    // Kept for checkTrailParticle(), which adds the racket's particles to the same parent later.
    trailParent = parent;
    streak = MotionStreak::create(trailSeconds, trailSegment, trailWidth, white, "fire.png");
    fireTrail = ParticleEmitter::create("Fire/huoyan-2_tuowei.plist");
    shadow = Sprite::create("Shadow.png");
    if (!streak || !fireTrail) return false;

    fireTrail->setPicture("Fire/huoyan-2.png");
    // The shadow has no size until the first setPosition() works it out from the height.
    shadow->setScale(0);
    for (Node* trail : {static_cast<Node*>(streak), static_cast<Node*>(fireTrail)}) {
        trail->setVisible(false);
        parent->addChild(trail);
    }
    parent->addChild(shadow, 0);
    return Sprite::init(birdies[0]);
}

void BirdieNode::setBirdieType(BirdieType type) {
    if (type == birdieType) return;
    birdieType = type;
    // A value outside the enum, such as 9, is remembered as it is but shows the normal shuttle.
    const bool known = type >= BirdieType::Normal && type <= BirdieType::Egg;
    setPicture(birdies[known ? int(type) : 0]);
}

void BirdieNode::setPosition(Vec2 at) {
    Sprite::setPosition(at);
    // Before init(parent) has made the trails, only the sprite itself moves.
    if (!streak) return;
    streak->setPosition(at);
    fireTrail->setPosition(at);
    if (racketTrail) racketTrail->setPosition(at);

    // The higher the shuttle, the larger and darker its shadow.
    const float height = std::max(at.y, 0.0f);
    shadow->setPosition({at.x, ground});
    shadow->setScale(height * 0.6f / 1000);
    // At a height of 500 the scale is 0.3 and the opacity 218; from 700 up the opacity stays at
    // 255. The shuttle's own opacity is multiplied in here, so after setOpacity() the shadow
    // changes only with the next move.
    shadow->setOpacity(uint8_t(std::min(height * 127.5f / 700 + 127.5f, 255.0f) * float(getOpacity()) / 255));
}

void BirdieNode::setVisible(bool shown) {
    Sprite::setVisible(shown);
    shadow->setVisible(shown);
}

void BirdieNode::setOpacity(uint8_t alpha) {
    Sprite::setOpacity(alpha);
    streak->setOpacity(alpha);
}

void BirdieNode::startFlight(std::vector<TracePoint> points) {
    flight = std::move(points);
    flightIndex = 0;
}

// The returned pointer refers into the stored flight, so it must not be used after the next
// startFlight().
const TracePoint* BirdieNode::advanceFlight() {
    if (flightIndex >= flight.size()) return nullptr;
    const TracePoint& point = flight[flightIndex++];
    setPosition({point.x, point.y});
    setRotation(point.rotation);
    return &point;
}

void BirdieNode::setTrailType(TrailType type) {
    const TrailLook* look = findTrailLook(type);
    // The ribbon is rebuilt only for a new type, but reset() below runs on every call, so each hit
    // starts with an empty ribbon.
    if (type != trailType) {
        streak->init(trailSeconds, trailSegment, trailWidth, white, look ? look->ribbon : "fire.png");
        if (look) streak->setBlend(look->blend);
        trailType = type;
    }
    streak->reset();

    // Types that are neither in the table nor Fire or None, such as 7, keep the visibility,
    // particles and colour set before.
    if (!look && type != TrailType::Fire && type != TrailType::None) return;
    streak->setVisible(look != nullptr);
    fireTrail->setVisible(type == TrailType::Fire);
    // Fire leaves the racket's particles as they were. The other types show them if their look
    // names a particle file, and hide them if not.
    if (type != TrailType::Fire) checkTrailParticle(type, look && look->particles);
    if (look && look->colour) streak->setColor(*look->colour);
}

void BirdieNode::checkTrailParticle(TrailType type, bool on) {
    if (on && !racketTrail && trailParent) {
        const TrailLook* look = findTrailLook(type);
        const char* snow = "Shark/effect_particle_xuehua.plist";
        racketTrail = ParticleEmitter::create(look && look->particles ? look->particles : snow);
        if (!racketTrail) return;
        // setPosition() had no emitter to move until now, so the new one must be brought to the
        // shuttle here.
        racketTrail->setPosition(getPosition());
        trailParent->addChild(racketTrail);
    }
    if (racketTrail) racketTrail->setVisible(on);
}
