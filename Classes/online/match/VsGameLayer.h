#pragma once

#include <array>

#include "online/VSCmdCenter.h"
#include "online/match/Lockstep.h"
#include "online/match/VsFigure.h"
#include "ui/base/BaseLayer.h"

class GameOverLayer;
class GameUIVs;
class CourtView;
struct ShownStroke;

// The scene of an online match, with the local player always on the left. After each step it looks for new events in
// the match and shows none of them twice, however often the match has rolled back.
class VsGameLayer : public BaseLayer, public VSMsg_abstract {
public:
    static RefPtr<VsGameLayer> create() { return make<VsGameLayer>(); }
    VsGameLayer();
    ~VsGameLayer() override;

    // A player's properties, read from the room so that both devices have the same.
    static VsPlayerRecord getPlayerRecord(const S2CRoomInfo& room, StandSide side);
    const VsMatch& getMatch() const { return match; }
    const Lockstep& getLockstep() const { return lockstep; }

    bool init() override;
    void onEnterTransitionDidFinish() override;
    void keyBackCallBack() override {}
    void update(float seconds) override;

    // ---- Events of the match server
    void onLoginIn(bool success) override;
    void onOppoOffLine(bool offLine) override;
    void onPingResult(int ms) override;
    void onGameOver(bool won) override;

private:
    void startGame();
    void press(ActType act);
    void playPendingStroke();
    void runMyLocalCmd();
    void resetInput();
    void applyHeldButtons();

    void showNewEvents();
    void showRally();
    void showStroke();
    void showPoint();
    void showSet();
    void showFrame();
    void showBirdie();
    void addTwoFakeLine(const ShownStroke& stroke);

    void endVsGame(bool won);
    void leaveWithoutResult(int textId);
    void delayShowGameOver(bool won, bool early);

    VsFigure& figureOf(StandSide side) { return *figures[side == own ? 0 : 1]; }
    Score ownFirst(Score score) const { return own == LeftSide ? score : Score{score.opponent, score.player}; }

    const StandSide own;
    const VsView view;
    VsMatch match;
    Lockstep lockstep;

    RefPtr<CourtView> courtView;
    RefPtr<GameUIVs> hud;
    std::array<std::unique_ptr<VsFigure>, 2> figures;  // the local player's first
    RefPtr<GameOverLayer> result;                      // once the match is settled
    bool isPaused = false;
    int stepsWithoutFrame = 0;  // from the server
    ActType pendingStroke = ActType::Nothing;

    // The events shown last: their ticks, and the number of the set.
    int shownRally = -1, shownStroke = -1, shownPoint = -1, shownSet = 0;
    int shownExpressions[2] = {-1, -1};
    int shownIndex = 0;  // of the shuttle's flight
};
