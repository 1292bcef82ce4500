#pragma once

#include "match/MachineLayer.h"

class BirdieNode;
class GoldPigUI;

// A minute to collect coins. A pig shoots piglets, each worth a smash, and bombs, which have to go back to it. Three
// faults end the run.
class GoldPigLayer : public MachineLayer {
public:
    using MachineLayer::MachineLayer;
    bool init() override;
    void onExit() override;

    // Three, two, one, and the run goes on where the third fault has ended it. Once in a match.
    void retryGoldPig();
    bool goldPigRetried = false;

    // ---- What the hammer meets
    Vec2 getBombPosition() const override;
    void hitPig() override;
    void hitBomb() override;

    int faults = 0, coins = 0, pigCombo = 0;
    int secondsLeft = 60;

private:
    void createPlayers() override;
    RefPtr<GameUI> createUI() override;
    void begin() override;
    void update(float seconds) override;
    void showFrame() override;
    void BeginContact(bool hard) override;
    void settle(bool win, GameOverLayer& screen) override;

    void shoot(Vec2 muzzle) override;
    void shootBomb(Vec2 muzzle, float step);
    void flyBomb(Vec2 from, int direction, HitLineType line, float distance, float step);
    void moveBomb();
    void explodeBomb(Vec2 at);
    void removeBomb();

    void startClock();
    void countSecond();
    void addFault();
    // However the run ends: nothing flies, burns or moves any more.
    void endRun(bool won);
    void countRetry(int number);
    void resumeGoldPig();

    void earn(int gain, Vec2 at);
    void scatterCoins(int count, Vec2 from, const std::function<Vec2(int)>& ground, float speed);

    WeakPtr<GoldPigUI> panel;  // the same as gameUI
    RefPtr<Node> pig;
    RefPtr<BirdieNode> bomb;
    int fuseSound = 0;
    int paidCoins = 0;  // when the run ended the first time
};
