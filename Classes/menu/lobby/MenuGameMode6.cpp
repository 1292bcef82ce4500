/*
 * Fills the lobby page with game mode cards and starts matches from them. The row that getGameMode
 * returns steers both halves: it names the card's panel, and its playsKey, if set, makes the mode
 * limited. A tap runs through play, which takes one play off a limited mode, to startMatch.
 */
#include "menu/lobby/MenuGameMode6.h"

#include "NetSystem/host/ADSdk.h"
#include "NetSystem/store/UserDefaultNetDataCenter.h"
#include "kit/Log.h"
#include "match/GameModes.h"
#include "match/Opponents.h"
#include "menu/lobby/LobbyCard.h"
#include "modes/worldcup/WorldCupLayer2020.h"
#include "ui/base/Loading.h"

bool MenuGameMode6::init() {
    if (!BaseLayer::init()) return false;
    initRootNode("Event hall_2020/GameLobby.csb", false);
    for (int mode = 0; mode < int(GameMode::Count); ++mode) addMode(GameMode(mode));
    find<LobbyCard>(find<Node>("PanelWorldCup"), "FileNode")->initAfterLoadFromCsb([] {
        openPopUp(WorldCupLayer2020::create());
    });
    return true;
}

void MenuGameMode6::addMode(GameMode mode) {
    const GameModeRow& row = getGameMode(mode);
    if (!row.card) return;
    auto* const card = find<LobbyCard>(find<Node>(row.card), "FileNode");
    if (getNodeByName(card, "Mark")) Log::error("%s is still the placeholder for a future mode", row.card);
    card->initAfterLoadFromCsb([this, mode] { play(mode); });
    if (row.playsKey) card->showPlaysLeft(store().getDataForKey(*row.playsKey));
}

// Modes with a daily limit start once the server has counted the play.
void MenuGameMode6::play(GameMode mode) {
    const StoreKey<int>* const plays = getGameMode(mode).playsKey;
    if (!plays) return startMatch(mode);
    // The count is read anew because the card's label dates from when the page was built. With 1
    // left, 0 is stored and the match starts; with 0, the tap does nothing.
    const int left = store().getNewestDataForKey(*plays);
    if (left < 1) return;
    store().setDataForKey(*plays, left - 1, ifAlive(this, [mode](bool succeeded) {
        if (succeeded) startMatch(mode);
    }));
}

void MenuGameMode6::startMatch(GameMode mode) {
    if (!getGameMode(mode).createMatch) setRandomOpponent();
    ADSdk::getInstance()->setMultiTouchEnable(true);
    // Set before loading begins, as Loading::go is told only the target, not the mode.
    Global::In().gameMode = mode;
    Loading::go(Loading::Match);
}
