#pragma once

#include "ui/base/LoadEffect.h"

// The machine that serves where there is no opponent.
class Robot : public LoadEffect {
public:
    static RefPtr<Robot> create() { return make<Robot>(); }
    bool init() override;

    // The shuttle leaves the machine a little later: then it calls this. Until then it takes no other wish.
    std::function<void()> shootLong;
    void shoot(bool shortShot);

private:
    bool shotWanted = false;
};
