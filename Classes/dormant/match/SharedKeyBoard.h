#pragma once

#include "simulation/control/GameClientServer.h"
#include "simulation/control/KeyBoardControl.h"

// Keyboard input for two players at one keyboard, each with an instance of it.
class SharedKeyBoard : public KeyBoardControl {
public:
    static RefPtr<SharedKeyBoard> create() { return make<SharedKeyBoard>(); }
    // Key set A is that of a match with one player. The other one has the left and right arrow, period, Enter and 3.
    void setPlayerSide(GameClientServer& acts, StandSide side, bool useSetA);

    void onKeyPressed(int key) override { KeyBoardControl::onKeyPressed(toSetA(key)); }
    void onKeyReleased(int key) override { KeyBoardControl::onKeyReleased(toSetA(key)); }

private:
    int toSetA(int key) const;

    bool usesSetA = true;
};
