#pragma once

#include <functional>

#include "engine/draw/Sprite.h"
#include "engine/figure/Skeleton.h"
#include "simulation/control/PlayerTypes.h"

// What a player's figure can be seen doing; the table "animation" names the clips of each kind.
// Forward is towards the net.
enum class GameAnimationType : int {
    MenuStand = 0,
    Bored = 1,
    Taunt = 4,
    ShowOff = 6,
    ShowLose = 7,
    ShowWin = 8,
    RunBack = 9,
    RunBackTired = 10,
    RunForward = 11,
    RunForwardTired = 12,
    Stand = 13,
    HighHit = 14,
    LowHit = 15,
    Smash = 16,
    HighDriveForward = 17,
    HighDriveBack = 18,
    LowDriveForward = 19,
    LowDriveBack = 20,
    Serve = 27,
    ServerStandAtLine = 29,
    ServerStand = 30,
    ServerForward = 31,
    ServerBack = 32,
    StandTired = 38,
    None = 39
};

// The figure of a player, on the court and on menus.
class PlayerAnimate : public Sprite {
public:
    // Without its files the figure is invisible, but there.
    static RefPtr<PlayerAnimate> create() { return make<PlayerAnimate>(); }

    // One of the clips of this kind, unless the figure shows one already.
    void displayAnimation(GameAnimationType type, bool loop);
    GameAnimationType getCurrentType() const { return currentType; }
    void setAniSpeed(float factor);

    // The effect that shows an active skill.
    void addSkillEffect(Skill skill);
    void removeRacketEffect();

    // What the racket itself leaves in the air.
    void createSharkRacketEffect();
    void create9900Effect();
    void createViolinEffect();

    // Null when its files could not be read.
    Skeleton* getSkeleton() const { return skeleton; }

private:
    RefPtr<Skeleton> skeleton;
    GameAnimationType currentType = GameAnimationType::None;
};
