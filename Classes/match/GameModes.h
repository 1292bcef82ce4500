#pragma once

#include <string>

#include "NetSystem/NetModels/StoreKey.h"
#include "match/hud/HudParts.h"
#include "simulation/Global.h"
#include "simulation/control/Match.h"

class GameLayer;
class GameOverLayer;

void returnToMenu();

// What differs between game modes: GameModes.cpp has a row for each. Add a column for a new difference,
// instead of checking for the mode elsewhere.
struct GameModeRow {
    GameMode mode;
    const char* card = nullptr;               // its card in the lobby: a panel of GameLobby.json
    const StoreKey<int>* playsKey = nullptr;  // counter of today's remaining plays; null if unlimited
    int (*playsADay)() = nullptr;             // daily limit; null for the key's initial value

    // ---- Before the match
    std::string (*background)() = nullptr;  // a picture; null for the league's
    float backgroundY = 0;
    void (*applyOutfit)(S2CRoles& player) = nullptr;  // for this match only

    // ---- The match
    RefPtr<GameLayer> (*createMatch)(const MatchSettings& settings) = nullptr;  // null for a plain GameLayer
    const char* court = nullptr;              // suffix of the scene file; null for the league's court
    const char* finalCourt = nullptr;         // the same for the tournament's knockout rounds
    std::string (*courtPicture)() = nullptr;  // replaces the court's background
    MatchLength length;
    void (*prepare)(MatchSettings& settings) = nullptr;  // adds settings of this mode
    HudParts hud;
    int maxHelpLineLeague = -1;   // the highest league with a help line; -1 for none
    bool bombs = false;           // instead of shuttles
    bool opponentEmotes = false;  // after rallies
    bool offersRetry = false;     // of the last set, after a lost match
    bool lostByQuitting = false;  // otherwise quitting cancels the match

    // ---- After the match
    void (*settle)(bool win, GameOverLayer& screen) = nullptr;  // grants the rewards; null without any
    const char* doublingLabel = "game_over";                    // statistics label for doubled rewards
    void (*leave)() = returnToMenu;
};

const GameModeRow& getGameMode(GameMode mode);
// Lets higher-level code fill in or extend a mode's row at program start.
GameModeRow& changeGameMode(GameMode mode);

// Updates the player's record, with the outfit for the next match.
void updatePlayerOutfit();
// Updates the player's outfit and returns the settings for the mode chosen in Global.
MatchSettings prepareNextMatch();
