/*
 * Acts directly on a running match and its HUD, and on the stored records of which leagues were
 * seen. The HUD functions only hide nodes, and nothing here shows them again.
 */
#include "dormant/developers/MatchDebug.h"

#include "economy/league/League2021Layer.h"
#include "kit/KeyValueStore.h"
#include "match/GameLayer.h"
#include "match/hud/GameUI.h"
#include "modes/league/LeagueScreen.h"

void fastWinGameOver(GameLayer& match) {
    // The score has to be complete before the end of the match is requested in the last line.
    match.setNumber = 2;
    match.playerSets = 1, match.opponentSets = 0;
    match.playerPoints = 5, match.opponentPoints = 0;
    match.delayShowGameOver(true, false);
}

void hideTopUI(GameUI& hud) {
    for (const char* bar : {"eduNodeLeft", "eduNodeRight"}) hud.find<Node>(bar)->setVisible(false);
}
void hidePause(GameUI& hud) { hud.find<Node>("pauseBtn")->setVisible(false); }
void hideSmash(GameUI& hud) { hud.find<Node>("smashBtn")->setVisible(false); }

void debugClearAnimRecord() {
    for (int league = 0; league <= League2021Layer::getMaxUnlock(); ++league) {
        KeyValueStore::remove(LeagueScreen::getSeenKey(std::to_string(league)));
    }
    // This record belongs to no league number, so the loop doesn't cover it.
    KeyValueStore::remove(LeagueScreen::getSeenKey("init"));
    KeyValueStore::flush();
}
