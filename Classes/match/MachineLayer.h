#pragma once

#include "match/GameLayer.h"

class Robot;

// The training mode: a machine shoots shuttles at the player, without opponent and score.
class MachineLayer : public GameLayer {
public:
    using GameLayer::GameLayer;

protected:
    void createPlayers() override;
    void placeMachine(PlayerControl* left);
    void beginMatch() override { startMachine(1); }
    void startMachine(float shotAfter);
    void BeginContact(bool hard) override;
    // Removes the flight of a shuttle that has landed or was struck away.
    void endFlight();

    // Shoots a shuttle at the player.
    virtual void shoot(Vec2 muzzle);

    RefPtr<Robot> robot;

private:
    void serveBall();
};
