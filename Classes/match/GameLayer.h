#pragma once

#include "match/GameModes.h"
#include "ui/base/BaseLayer.h"

class DrawNode;
class GameUI;
class MatchShow;
struct ShownStroke;

// A match against the computer, as the player sees it, and its score. Whose turn it is and where the shuttle flies is
// up to Match. Modes without an opponent derive from it.
class GameLayer : public BaseLayer, public Match {
public:
    // The scene that belongs to the mode; null when it can't be built.
    static RefPtr<GameLayer> create(const MatchSettings& settings);
    explicit GameLayer(const MatchSettings& settings);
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

    // The flight to the player as a dotted line.
    void setHelpLineMode(bool on);
    bool isHelpLineOn() const { return helpLine; }

    // ---- What the players tell
    void playEffect(const char* sound) override;
    void warning() override;
    void showEnduranceTips() override;
    bool showPropTips() override;
    void teachSkill() override;

    const GameModeRow& mode;
    int tries = 1;        // at the last set
    bool frozen = false;  // nothing moves, as long as the screen explains something
    RefPtr<GameUI> gameUI;

protected:
    virtual void createPlayers();
    void addPlayer(PlayerControl* control);
    virtual RefPtr<GameUI> createUI();
    // Neither while the game waits for its server, nor under a question.
    bool canPlay() const;
    // The scene stands, and everybody is ready.
    virtual void begin();
    virtual void showFrame();
    void BeginContact(bool hard) override;
    // Settles it, before the result shows: the player may close the game meanwhile.
    void endMatch(bool win, bool quit);
    // What the player has won by it, listed on the result screen.
    virtual void settle(bool win, GameOverLayer& screen);
    void drawTrace();
    void clearTrace();

    RefPtr<MatchShow> show;
    RefPtr<GameOverLayer> result;  // once the match is settled

private:
    void freeze(bool on);
    void showBirdie();

    // ---- Strokes
    bool hitBirdie(PlayerControl& control, float distance, ActType act, HitLineType line) override;
    void addTwoFakeLine(const ShownStroke& stroke, float distance);
    void changeSkillProgress(PlayerControl& hitter, ActType act);
    void gainLeft() { player->addSkillProgress(skillGain); }
    void gainRight() { opponent->addSkillProgress(skillGain); }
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
