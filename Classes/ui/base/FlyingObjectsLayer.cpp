/*
 * Plays the flight of new rewards into their counters. init() keeps the valid configurations, sets
 * their counters back and clears the amounts in the manager; burst() then starts the kinds one
 * after the other. Each icon runs its own sequence from getAction(), which ends in onLanded().
 * There `configs` and `arrivals` decide when a counter may stop counting and when the layer
 * removes itself.
 */
#include "ui/base/FlyingObjectsLayer.h"

#include <span>

#include "engine/tree/Actions.h"
#include "engine/tree/Sprite.h"

using Mgr = FlyingObjectsMgr;

// ---- How the icons fly

struct FlyingIcon {
    // Seconds before this icon appears, added to the delay of its whole kind.
    float delay;
    Vec2 burst;  // from the middle to where it pops up
    // Control points of its Bézier curve: distances along and beside the straight line, in shares of its length.
    float along1 = 0.15f, beside1 = 0.1f, along2 = 0.85f, beside2 = 0.1f;
    // Chooses the side of the straight line on which positive `beside` values lie.
    bool bendsLeft = false;
};

// Look and timing of one kind of icon. `container` names the node in the scene file that holds the
// sprites, whose origin is the middle of the burst.
struct FlyingKind {
    Mgr::Kind id;
    const char* container;
    const char* picture;
    // An icon grows to `popScale`, changes to `pulseScale` during `pulseSeconds`, and reaches
    // `endScale` at the end of its flight.
    float popScale, pulseSeconds, pulseScale, flightSeconds;
    std::span<const FlyingIcon> icons;
};

namespace {

constexpr float startScale = 0.3f, endScale = 1, popSeconds = 1 / 6.0f;

// Entries that give only delay and burst use the default curve of FlyingIcon.
constexpr FlyingIcon coinIcons[] = {
    {0, {-77, 18.41f}, 0.15f, 0.1f, 0.85f, 0.1f, true},
    {1 / 30.0f, {86.85f, 47.45f}, 0.15f, 0.1f, 0.85f, 0.1f, true},
    {0.1f, {48.8f, -38.53f}, 0.15f, 0.1f, 0.85f, 0.1f, true},
    {0.05f, {-30.33f, -41.57f}, 0.15f, 0.1f, 0.85f, 0.1f, true},
    {0, {-19.2f, 60.67f}, 0.5f, 0, 0.5f, 0},
    {1 / 12.0f, {19.1f, 15.35f}},
    {0, {23.83f, 54.89f}},
    {0.1f, {-28.18f, -9.79f}},
    {7 / 60.0f, {-41.62f, 21.29f}},
};
constexpr FlyingIcon diamondIcons[] = {
    {0, {-71.18f, 67.38f}},    {1 / 30.0f, {40.87f, 102.89f}},  {0.15f, {89.62f, 16.61f}},
    {0.1f, {15.28f, -77.05f}}, {1 / 60.0f, {-54.74f, -60.82f}},
};
constexpr FlyingIcon rankIcons[] = {
    {1 / 60.0f, {-152.68f, -3.39f}, 0.25f, 0.1f, 0.75f, 0.1f, true},
    {0, {42.54f, -60}, 0.3f, 0.1f, 0.7f, 0.1f, true},
    {0.05f, {-14.81f, 83.51f}, 0.15f, 0.1f, 0.85f, 0.1f, true},
};

// The landing callbacks hold a reference to these constants, so a FlyingKind must outlive the
// animation.
constexpr FlyingKind flyingCoins{Mgr::Coin, "coinContainer", "Icon-Coin-small.png", 1, 1 / 3.0f, 1.15f,
                                 1 / 3.0f,  coinIcons};
constexpr FlyingKind flyingDiamonds{Mgr::Gem, "diamondContainer", "diamondCOIN.png", 1, 11 / 30.0f,
                                    1.15f,    5 / 12.0f,          diamondIcons};
constexpr FlyingKind flyingRanks{Mgr::Rank, "rankContainer", "Icon-Ranking.png", 0.8f, 8 / 15.0f,
                                 1,         13 / 30.0f,      rankIcons};

}  // namespace

// ---- The flight

bool FlyingObjectsLayer::init(const Config& coins, const Config& diamonds, const Config& ranks) {
    if (!CsbLayer_abstract::init()) return false;
    initRootNode("2020.7.3/FlyingObjectsLayer.csb", false);
    play("startAnim");
    // Indexed by Kind, so the order must match the values of that enum.
    const Config given[] = {coins, diamonds, ranks};
    for (const Mgr::Kind kind : {Mgr::Coin, Mgr::Gem, Mgr::Rank}) {
        if (!given[kind] || !given[kind]->isValid()) continue;
        configs[kind] = given[kind];
        getCounter(kind)->flyObject_prepareData(given[kind]->amount);
        // Cleared at the start of the animation, not at its end, so that the same amounts aren't
        // pending again while the icons fly.
        Mgr::getInstance()->clear(kind, given[kind]->keys);
    }
    // Deferred to the first step, when the layout is final.
    runAction(act::call([this] { burst(); }));
    return true;
}

void FlyingObjectsLayer::burst() {
    // With all three kinds, coins start at 0, diamonds at 1/12 and trophies at 1/12 + 1/6 = 1/4
    // second. With coins and trophies only, the trophies start at 1/6.
    float delay = 0;
    if (configs[Mgr::Coin]) fly(flyingCoins, delay);
    if (configs[Mgr::Coin]) delay = configs[Mgr::Gem] ? 1 / 12.0f : 1 / 6.0f;
    if (configs[Mgr::Gem]) fly(flyingDiamonds, delay);
    if (configs[Mgr::Gem]) delay += 1 / 6.0f;
    if (configs[Mgr::Rank]) fly(flyingRanks, delay);
}

void FlyingObjectsLayer::fly(const FlyingKind& kind, float extraDelay) {
    const auto* const counter = getCounter(kind.id);
    Node* const container = find<Node>(kind.container);
    // The configuration holds the counter weakly. If it has gone by now, the icons fly back to the
    // container's origin.
    const Vec2 target = counter ? container->convertToNodeSpace(counter->getTargetNodeWorldPos()) : Vec2{};
    for (const FlyingIcon& icon : kind.icons) {
        const RefPtr<Sprite> sprite = Sprite::create();
        sprite->setPicture(kind.picture);
        // Invisible and small until its delay is over; the sequence then fades it in and enlarges
        // it.
        sprite->setOpacity(0);
        sprite->setScale(startScale);
        container->addChild(sprite);
        sprite->runAction(getAction(icon, kind, target, extraDelay));
    }
}

RefPtr<Action> FlyingObjectsLayer::getAction(const FlyingIcon& icon, const FlyingKind& kind, Vec2 target,
                                             float extraDelay) {
    // All points are in the container's coordinates. The sprite starts at the origin and moveBy()
    // takes it to `burst`, where the curve begins.
    const Vec2 path = target - icon.burst;
    // The path turned by a quarter, with the same length, so `along` and `beside` are shares of
    // one distance. A path of (300, 400) that bends left has the normal (-400, 300); with 0.15 and
    // 0.1 the first control point is burst + (45, 60) + (-40, 30) = burst + (5, 90).
    const Vec2 normal = icon.bendsLeft ? Vec2{-path.y, path.x} : Vec2{path.y, -path.x};
    const Vec2 control1 = icon.burst + path * icon.along1 + normal * icon.beside1;
    const Vec2 control2 = icon.burst + path * icon.along2 + normal * icon.beside2;
    return act::sequence({
        act::delay(icon.delay + extraDelay),
        act::fadeIn(1 / 60.0f),
        act::together({act::scaleTo(popSeconds, kind.popScale), act::moveBy(popSeconds, icon.burst)}),
        act::scaleTo(kind.pulseSeconds, kind.pulseScale),
        act::together({act::bezierTo(kind.flightSeconds, control1, control2, target),
                       act::scaleTo(kind.flightSeconds, endScale)}),
        act::call([this, &kind] { onLanded(kind); }),
        act::removeSelf(),
    });
}

// ---- The landing

void FlyingObjectsLayer::onLanded(const FlyingKind& kind) {
    // Counted even when the counter has gone, since the layer waits for all icons.
    ++arrivals[kind.id];
    if (auto* counter = getCounter(kind.id)) {
        counter->flyObject_touchAnim();
        counter->flyObject_startRefreshUpdate();
        // Only the last icon of a kind lets the counter stop; until then it keeps refreshing.
        if (!isInFlight(kind)) counter->flyObject_markShouldStopRefresh();
    }
    if (!isInFlight(flyingCoins) && !isInFlight(flyingDiamonds) && !isInFlight(flyingRanks)) removeFromParent();
}

// A kind without a configuration counts as landed, so it doesn't hold up the removal of the layer.
bool FlyingObjectsLayer::isInFlight(const FlyingKind& kind) const {
    return configs[kind.id] && arrivals[kind.id] < kind.icons.size();
}

// Call it only for a kind that has a configuration. The result is null if the target no longer
// exists or isn't such a counter.
FlyingObjectTargetContainer_abstract* FlyingObjectsLayer::getCounter(Mgr::Kind kind) const {
    return dynamic_cast<FlyingObjectTargetContainer_abstract*>(configs[kind]->target.get());
}
