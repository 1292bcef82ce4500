#pragma once

#include "match/MachineLayer.h"

class BirdieNode;
class GoldPigUI;

// The gold pig mode: one minute to collect coins. The pig shoots piglets to smash, and bombs to hit back at it. Three
// faults end the run.
class GoldPigLayer : public MachineLayer {
public:
    using MachineLayer::MachineLayer;
    bool init() override;
    void onExit() override;

    // Counts down and resumes a run that ended with the third fault. Once per match.
    void retryGoldPig();
    bool goldPigRetried = false;

    // ---- Hits of the player's hammer
    Vec2 getBombPosition() const override;
    void hitPig() override;
    void hitBomb() override;

    int faults = 0, coins = 0, pigCombo = 0;
    int secondsLeft = 60;

private:
    void createPlayers() override;
    RefPtr<GameUI> createUI() override;
    void beginMatch() override;
    void update(float seconds) override;
    void showFrame() override;
    void BeginContact(bool hard) override;
    void settle(bool win, GameOverLayer& screen) override;

    void shoot(Vec2 muzzle) override;
    void shootBomb(Vec2 muzzle, float step);
    void launchBomb(Vec2 from, int direction, HitLineType line, float distance, float step);
    void moveBomb();
    void explodeBomb(Vec2 at);
    void removeBomb();

    void startClock();
    void countSecond();
    void addFault();
    // Settles the run, and shows the result after some seconds.
    void endRun(bool won);
    void countDownToRetry(int seconds);
    void resumeGoldPig();

    void earn(int gain, Vec2 at);
    void scatterCoins(int count, Vec2 from, const std::function<Vec2(int)>& landing, float speed);

    WeakPtr<GoldPigUI> panel;  // the same as gameUI
    RefPtr<Node> pig;
    RefPtr<BirdieNode> bomb;
    int fuseSound = 0;
    int paidCoins = 0;  // already paid before a retry
};
