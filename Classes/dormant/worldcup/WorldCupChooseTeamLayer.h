#pragma once

#include "dormant/worldcup/WorldCupSuitLayer.h"

class PlayerAnimate;

// A screen to choose a suit. It has a page for each country, with the player's figure in its suit.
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
