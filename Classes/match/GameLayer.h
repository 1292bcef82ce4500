#pragma once

#include "match/GameModes.h"
#include "ui/base/BaseLayer.h"

class BirdieNode;
class DrawNode;
class GameUI;
class KeyBoardControl;
class LoadEffect;
class Robot;
class Sprite;

// A match against the computer or the serving machine, as the player sees it: the court with everybody on it, and the
// score. Whose turn it is and where the shuttle flies is up to Match.
class GameLayer : public BaseLayer, public Match {
public:
    // Null when the match can't be built.
    static RefPtr<GameLayer> create(const MatchSettings& settings);
    ~GameLayer() override;

    bool init() override;
    void onEnterTransitionDidFinish() override;
    void update(float seconds) override;

    // ---- Rounds
    void startGame();
    void roundStartInit(PlayerControl& server) override;
    // The next set starts at 0:0, with a banner.
    void restartRoundTake();

    // ---- The end. A match is settled once.
    void delayShowGameOver(bool win, bool quit);
    // The player has paid for another try at the set that he lost: he comes back stronger.
    void boosterRestartRound();

    // The crowd cheers or boos, and stays excited at the end of a match.
    void showCrowds(bool cheer, bool hold, bool force);
    // The flight to the player as a dotted line.
    void setHelpLineMode(bool on);
    bool isHelpLineOn() const { return helpLine; }

    // ---- The gold pig
    Vec2 getBombPosition() const override;
    void hitPig() override;
    void hitBomb() override;
    // The player may go on after the third fault.
    void resumeGoldPig();

    // ---- What the players tell
    void playEffect(const char* sound) override;
    void warning() override;
    void showEnduranceTips() override;
    void showPropTips() override;

    const GameModeRow& mode;
    int tries = 1;                            // at the last set
    int faults = 0, coins = 0, pigCombo = 0;  // of the gold pig
    bool frozen = false;                      // nothing moves, as long as the screen explains something
    RefPtr<GameUI> gameUI;
    RefPtr<KeyBoardControl> keyboard;

private:
    explicit GameLayer(const MatchSettings& settings);

    // ---- Building
    void createPlayers();
    void createMachine();
    void createShadow(PlayerControl* control, int z);
    void createBirdie();
    void createUI();
    void createNet(Node& court);
    void initPlayer(PlayerControl& control);
    void startMachine(float shotAfter);
    bool hasMachine() const { return robot; }

    // ---- The frame, in GameLayerHits.cpp
    void showBirdie();
    void showServe();
    void showGhosts();
    void showBestPoint();
    void setShadow();

    // ---- Strokes
    bool hitBirdie(PlayerControl& control, float distance, ActType act, HitLineType line) override;
    void hitSound(const PlayerControl& hitter, HitLineType line);
    void qualityHandle(const PlayerControl& hitter);
    void addTwoFakeLine(const PlayerControl& hitter, float distance, HitLineType line);
    void dressBirdie(const PlayerControl& hitter);
    void showTrail(const PlayerControl& hitter);
    void showHitEffect(const PlayerControl& hitter, ActType act);
    void createLightningEffect();
    void changeSkillProgress(PlayerControl& hitter, ActType act);
    void drawTrace();
    Vec2 besideBirdie() const;

    // ---- The score, in GameLayerScore.cpp
    void BeginContact(bool hard) override;
    void scoreCompute(Landing landing);
    void showLanding(bool hard);
    void showEmote(bool playerWon);
    void setOver(bool playerWon);
    void matchOver(bool playerWon);
    void retryLastSet();
    void resumeLastSet();
    void startSet();

    // ---- The serving machine and the gold pig, in GameLayerMachine.cpp
    void serveBall();
    void serveTraining();
    void servePig();
    void shootBomb(float step);
    void flyBomb(Vec2 from, int direction, HitLineType line, float distance, float step);
    void moveBomb();
    void explodeBomb();
    void addFault();
    void coinEffect(Vec2 at);
    void coinEffectOnFloor(float landingX);
    void showCombo();
    void showGain(int gain, Vec2 at);
    RefPtr<Node> createCoin(Vec2 at);

    RefPtr<Node> worldLayer;
    RefPtr<LoadEffect> crowd;  // null where nobody watches
    RefPtr<Sprite> playerShadow, opponentShadow;

    // A shuttle on the screen that follows a flight.
    struct Flyer {
        int trace = 0;
        int cursor = 0;
        RefPtr<BirdieNode> node;
    };
    void showPoint(Flyer& flyer);
    RefPtr<BirdieNode> birdieNode;
    Flyer ghosts[2], bomb;

    RefPtr<Sprite> hitMarker, hitLine;
    RefPtr<DrawNode> helpLine;

    RefPtr<Robot> robot;
    RefPtr<Sprite> pig;
    int fuseSound = 0;

    int emotesShown = 0;
    bool settled = false;
};
