#pragma once

#include <functional>

#include "engine/figure/Skeleton.h"
#include "engine/tree/Sprite.h"
#include "simulation/control/PlayerTypes.h"

// What a player's figure can be seen doing; the table "animation" names the clips of each kind.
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
    // Without its files the figure is invisible, but there.
    static RefPtr<PlayerAnimate> create() { return make<PlayerAnimate>(); }
    bool init() override;

    // One of the clips of this kind, unless the figure shows one already.
    void displayAnimation(GameAnimationType type, bool loop);
    // Always the first one, so that both devices of an online match show the same.
    void displayAnimation_VsGame(GameAnimationType type, bool loop);
    // The stroke that has just begun, or the clip of its kind that suits best, meets the shuttle after so many frames.
    // The place is that of the shuttle then, seen from where the player's feet will be.
    void meetShuttle(Vec2 place, int frames);
    GameAnimationType getCurrentType() const { return currentType; }
    void setAniSpeed(float factor);
    // Hears the kind of every clip that comes to an end.
    std::function<void(GameAnimationType)> animationEndCallback;

    // ---- On menus, who stands for long gets bored
    void enableBoredState();
    void disableBoredState();
    void showBoredState();

    void addShadow();

    // ---- Effects that follow the racket or the runner
    // The effect that shows an active skill.
    void addSkillEffect(Skill skill);
    void removeRacketEffect();
    // What the racket itself leaves in the air.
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
    void followRunner(float way);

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
