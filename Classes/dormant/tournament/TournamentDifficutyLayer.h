#pragma once

#include "ui/base/BaseLayer.h"

// Starts a tournament: the player chooses the difficulty and pays the entry fee.
class TournamentDifficutyLayer : public BaseLayer {
public:
    static RefPtr<TournamentDifficutyLayer> create() { return make<TournamentDifficutyLayer>(); }
    bool init() override;

private:
    void choose(int newDifficulty);
    void start();

    int difficulty = 0;
};
