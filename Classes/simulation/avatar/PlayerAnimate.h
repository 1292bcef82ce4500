#pragma once

#include <functional>

#include "engine/figure/Skeleton.h"
#include "engine/tree/Sprite.h"
#include "simulation/control/PlayerTypes.h"

// The kinds of animation of a player's figure; the table "animation" lists the clips of each.
// Forward is towards the net.
enum class GameAnimationType : int {
    MenuStand = 0,
    Bored = 1,
    Wave = 2,
    Bow = 3,
    Taunt = 4,
    Clap = 5,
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
    Dive = 23,
    Serve = 27,
    ServerStandAtLine = 29,
    ServerStand = 30,
    ServerForward = 31,
    ServerBack = 32,
    GetUp = 33,
    SplitStep = 34,
    SinkDown = 35,
    Kneel = 36,
    StandTired = 38,
    None = 39
};

// The figure of a player, on the court and on menus.
class PlayerAnimate : public Sprite {
public:
    // Reads which clips belong to which kind, once for all figures.
    static void initAnimationData();
    // If the files are missing, the figure is created, but invisible.
    static RefPtr<PlayerAnimate> create() { return make<PlayerAnimate>(); }
    bool init() override;

    // Plays a random clip of this kind, unless one is playing already.
    void displayAnimation(GameAnimationType type, bool loop);
    // The same, but with the first clip, so that both devices of an online match show the same one.
    void displayAnimation_VsGame(GameAnimationType type, bool loop);
    // Makes the current stroke meet the shuttle after this many frames, with the clip of its kind that suits best.
    // `place` is the shuttle's position then, relative to the player's feet.
    void meetShuttle(Vec2 place, int frames);
    GameAnimationType getCurrentType() const { return currentType; }
    void setAniSpeed(float factor);
    // Called with the kind of each clip that ends.
    std::function<void(GameAnimationType)> animationEndCallback;

    // ---- Idle animation on menus, after some seconds
    void enableBoredState();
    void disableBoredState();
    void showBoredState();

    void addShadow();

    // ---- Effects that follow the racket or the runner
    // Shows an active skill.
    void addSkillEffect(Skill skill);
    // Removes the effect of the skill, not that of a special racket.
    void removeRacketEffect();
    // Adds the particles of a special racket, if it has any.
    void showRacket(RacketLook racket);
    void createSharkRacketEffect();
    void create9900Effect();
    void createViolinEffect();

    void update(float seconds) override;

    // Null when its files could not be read.
    Skeleton* getSkeleton() const { return skeleton; }

private:
    void createRacketEffect(const std::string& particles, Vec2 at);
    void followRacket();
    void placeSpeedLines(float movement);

    void show(GameAnimationType type, bool loop, bool first = false);
    void onClipEnd();
    void setMix(GameAnimationType a, GameAnimationType b, float seconds);
    void mixAll();

    RefPtr<Skeleton> skeleton;
    GameAnimationType currentType = GameAnimationType::None;

    RefPtr<Node> effectRoot, skillEffect, racketEffect;
    Skill activeSkill = Skill::None;
    float lastX = 0;
};
