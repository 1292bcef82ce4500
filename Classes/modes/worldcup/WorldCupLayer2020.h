#pragma once

#include "ui/base/BaseLayer.h"

// The countries of the world cup on one way. A run that goes on, or the reward of one that has ended, opens at once.
class WorldCupLayer2020 : public BaseLayer {
public:
    static RefPtr<WorldCupLayer2020> create() { return make<WorldCupLayer2020>(); }
    bool init() override;
    void onEnterTransitionDidFinish() override;

private:
    void showCountry(int country, int current);
    void enter(int country);
};
