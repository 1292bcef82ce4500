#pragma once

#include "ui/base/BaseLayer.h"

// The world cup's path of countries. Opens the current run, or the reward of a finished one, at once.
class WorldCupLayer2020 : public BaseLayer {
public:
    static RefPtr<WorldCupLayer2020> create() { return make<WorldCupLayer2020>(); }
    bool init() override;
    void onEnterTransitionDidFinish() override;

private:
    void showCountry(int country, int current);
    void enter(int country);
};
