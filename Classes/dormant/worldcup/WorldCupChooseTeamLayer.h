#pragma once

#include "dormant/worldcup/WorldCupSuitLayer.h"

class PlayerAnimate;

// The countries one after the other, with the player in the suit of the one in sight.
class WorldCupChooseTeamLayer : public WorldCupSuitLayer {
public:
    static RefPtr<WorldCupChooseTeamLayer> create() { return make<WorldCupChooseTeamLayer>(); }
    bool init() override;

private:
    void addPages();
    void turnTo(int newCountry, float seconds);
    void refresh() override;

    int country = 0;
    RefPtr<PlayerAnimate> figure;
};
