#pragma once

#include "ui/base/LoadEffect.h"

// The machine that shoots shuttles where there is no opponent.
class Robot : public LoadEffect {
public:
    static RefPtr<Robot> create() { return make<Robot>(); }
    bool init() override;

    // Called when a shuttle leaves the machine, on long and short shots.
    std::function<void()> shootLong;
    // Starts the animation of a shot. Ignored until the last shuttle has left.
    void shoot(bool shortShot);

private:
    bool isShooting = false;
};
