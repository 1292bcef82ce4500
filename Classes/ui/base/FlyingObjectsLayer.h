#pragma once

#include <memory>

#include "ui/base/CsbNode.h"
#include "ui/base/FlyingObjectTargetContainer_abstract.h"
#include "ui/base/FlyingObjectsMgr.h"

struct FlyingIcon;
struct FlyingKind;

// The animation of one kind of reward.
struct FlyingObjectAnimConfig {
    WeakPtr<Node> target;  // the counter, a FlyingObjectTargetContainer_abstract
    FlyingObjectsMgr::Entries keys;
    int amount = 0;  // sum of all keys

    bool isValid() const { return target && amount >= 1 && !keys.empty(); }
};

// Shows new rewards in the menu: icons of coins, diamonds and trophies burst out of the middle and fly into their
// counters. Removes itself when all have landed.
class FlyingObjectsLayer : public CsbLayer_abstract {
public:
    static constexpr ZOrder zOrder = ZOrder::FlyingIcons;
    using Config = std::shared_ptr<FlyingObjectAnimConfig>;
    static RefPtr<FlyingObjectsLayer> create(Config coins, Config diamonds, Config ranks) {
        return make<FlyingObjectsLayer>(coins, diamonds, ranks);
    }
    using CsbLayer_abstract::init;
    bool init(const Config& coins, const Config& diamonds, const Config& ranks);

private:
    void burst();
    void fly(const FlyingKind& kind, float extraDelay);
    RefPtr<Action> getAction(const FlyingIcon& icon, const FlyingKind& kind, Vec2 target, float extraDelay);
    void onLanded(const FlyingKind& kind);
    bool isInFlight(const FlyingKind& kind) const;
    FlyingObjectTargetContainer_abstract* getCounter(FlyingObjectsMgr::Kind kind) const;

    Config configs[FlyingObjectsMgr::kinds];  // null for kinds that don't fly
    size_t arrivals[FlyingObjectsMgr::kinds] = {};
};
