#pragma once

#include "match/GameModes.h"
#include "ui/base/BaseLayer.h"

class DrawNode;
class GameUI;
class CourtView;
struct ShownStroke;

// The scene of a match against the computer, with its score and settlement. The rules of a rally and the flight of the
// shuttle are in Match. The tutorial and modes without an opponent derive from it.
class GameLayer : public BaseLayer, public Match {
public:
    // The scene for the mode in `settings`; null on failure.
    static RefPtr<GameLayer> create(const MatchSettings& settings);
    explicit GameLayer(const MatchSettings& settings);
    ~GameLayer() override;

    bool init() override;
    void onEnterTransitionDidFinish() override;
    void update(float seconds) override;

    // ---- Rounds
    void startGame();
    void roundStartInit(PlayerControl& server) override;
    // Resets the points to 0:0 and shows the banner of the next set.
    void restartRoundTake();

    // ---- The end
    // Shows the result, after settling the match if that hasn't happened yet.
    void delayShowGameOver(bool win, bool quit);
    // Resumes the lost set for another try: the opponent loses two points, and the player gets
    // bonuses on speed and endurance.
    void boosterRestartRound();

    // The help line: the first part of an approaching shuttle's flight as a dotted line.
    void setHelpLineMode(bool on);
    bool isHelpLineOn() const { return helpLine; }

    // ---- Reported by the players
    void playEffect(const char* sound) override;
    void warning() override;
    void showEnduranceTips() override;
    bool showPropTips() override;
    void teachSkill() override;

    const GameModeRow& mode;
    int tries = 1;        // attempts at the last set
    bool frozen = false;  // no simulation, e.g. while a hint is open
    RefPtr<GameUI> gameUI;

protected:
    virtual void createPlayers();
    void addPlayer(PlayerControl* control);
    virtual RefPtr<GameUI> createUI();
    // False while the game waits for its server, or while a dialog lies on top.
    bool canPlay() const;
    // Starts the match, once the transition to the scene is over.
    virtual void beginMatch();
    virtual void showFrame();
    void BeginContact(bool hard) override;
    // Settles the match before the result shows, because the player may close the game in between.
    void endMatch(bool win, bool quit);
    // Grants the rewards and lists them on the result screen.
    virtual void settle(bool win, GameOverLayer& screen);
    void drawTrace();
    void clearTrace();

    RefPtr<CourtView> courtView;
    RefPtr<GameOverLayer> result;  // null until the match is settled

private:
    void freeze(bool on);
    void showBirdie();

    // ---- Strokes
    bool hitBirdie(PlayerControl& control, float distance, ActType act, HitLineType line) override;
    void addTwoFakeLine(const ShownStroke& stroke, float distance);
    void changeSkillProgress(PlayerControl& hitter, ActType act);
    void fillLeftGauge() { player->addSkillProgress(skillGain); }
    void fillRightGauge() { opponent->addSkillProgress(skillGain); }
    static constexpr int skillGain = 10;

    // ---- The score, in GameLayerScore.cpp
    void scoreCompute(Landing landing);
    void showScore();
    void showEmote(bool playerWon);
    void setOver(bool playerWon);
    void matchOver(bool playerWon);
    void offerRetry();
    void retryLastSet();
    void resumeLastSet();
    void startSet();
    Score getSets() const { return {playerSets, opponentSets}; }

    RefPtr<DrawNode> helpLine;
    int emotesShown = 0;
};
