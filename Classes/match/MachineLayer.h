#pragma once

#include "match/GameLayer.h"

class Robot;

// A court where a machine shoots, and nobody counts: the training.
class MachineLayer : public GameLayer {
public:
    using GameLayer::GameLayer;

protected:
    void createPlayers() override;
    void placeMachine(PlayerControl* left);
    void begin() override { startMachine(1); }
    void startMachine(float shotAfter);
    void BeginContact(bool hard) override;
    // A shuttle that has landed, or was struck away, doesn't fly on.
    void endFlight();

    // Out of the machine, to the player.
    virtual void shoot(Vec2 muzzle);

    RefPtr<Robot> robot;

private:
    void serveBall();
};
