#pragma once

#include "ui/base/BaseLayer.h"

// The entry to a tournament: the player chooses how strong the others are, and pays.
class TournamentDifficutyLayer : public BaseLayer {
public:
    static RefPtr<TournamentDifficutyLayer> create() { return make<TournamentDifficutyLayer>(); }
    bool init() override;

private:
    void choose(int newDifficulty);
    void start();

    int difficulty = 0;
};
