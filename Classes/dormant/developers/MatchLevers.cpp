/*
 * Sets the score of a running match and ends it, hides nodes of the HUD, and turns the current
 * game mode into a short name.
 */
#include "dormant/developers/MatchLevers.h"

#include "match/GameLayer.h"
#include "match/hud/GameUI.h"

void fastWinGameOver(GameLayer& match) {
    match.setNumber = 2;
    // One set is already won, and 5:0 is the score of the second one.
    match.playerSets = 1, match.opponentSets = 0;
    match.playerPoints = 5, match.opponentPoints = 0;
    match.delayShowGameOver(true, false);
}

void hideTopUI(GameUI& hud) {
    for (const char* bar : {"eduNodeLeft", "eduNodeRight"}) hud.find<Node>(bar)->setVisible(false);
}
void hidePause(GameUI& hud) { hud.find<Node>("pauseBtn")->setVisible(false); }
void hideSmash(GameUI& hud) { hud.find<Node>("smashBtn")->setVisible(false); }

const char* getGameModeString() {
    switch (Global::In().gameMode) {
        case GameMode::Training: return "train";
        case GameMode::League: return "match";
        case GameMode::OnlineRoom: return "pvp";
        case GameMode::Tournament: return "tournament";
        case GameMode::WorldCup: return "worldCup";
        // Modes without a name of their own end up here, such as Cup2022.
        default: return "other";
    }
}
