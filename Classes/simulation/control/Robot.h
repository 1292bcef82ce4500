#pragma once

#include "ui/base/LoadEffect.h"

// The machine that shoots shuttles where there is no opponent.
class Robot : public LoadEffect {
public:
    static RefPtr<Robot> create() { return make<Robot>(); }
    bool init() override;

    // shoot() starts an animation, which calls shootLong() when the shuttle leaves. Calls until then are ignored.
    std::function<void()> shootLong;
    void shoot(bool shortShot);

private:
    bool isShooting = false;
};
