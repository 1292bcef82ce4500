#pragma once

#include "simulation/control/GameClientServer.h"
#include "simulation/control/KeyBoardControl.h"

// Two players at one keyboard, each with one of these.
class SharedKeyBoard : public KeyBoardControl {
public:
    static RefPtr<SharedKeyBoard> create() { return make<SharedKeyBoard>(); }
    // Set A is that of who plays alone, the other one lies around the arrows.
    void setPlayerSide(GameClientServer& acts, StandSide side, bool useSetA);

    void onKeyPressed(int key) override { KeyBoardControl::onKeyPressed(toSetA(key)); }
    void onKeyReleased(int key) override { KeyBoardControl::onKeyReleased(toSetA(key)); }

private:
    int toSetA(int key) const;

    bool usesSetA = true;
};
