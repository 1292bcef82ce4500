#pragma once

#include <string>

#include "NetSystem/NetModels/KeptKey.h"
#include "match/hud/HudParts.h"
#include "simulation/Global.h"
#include "simulation/control/Match.h"

class GameLayer;
class GameOverLayer;

// How both players come on before a match.
enum class Entrance {
    None,
    Search,  // the opponent is still to be found
    Both
};

void toMenu();

// All that differs between the ways to play: GameModes.cpp has a row for each. What comes to differ is a new column
// there, and no question for the mode elsewhere.
struct GameModeRow {
    GameMode mode;
    const char* card = nullptr;              // leads to it from the lobby: a panel of GameLobby.json
    const KeptKey<int>* playsKey = nullptr;  // the server keeps there how often it can be played today; null for ever
    int (*playsADay)() = nullptr;            // null for what the key begins with

    // ---- Before the match
    Entrance entrance = Entrance::None;
    std::string (*background)() = nullptr;  // a picture; null for that of the player's league
    float backgroundY = 0;
    void (*dress)(S2CRoles& player) = nullptr;  // in what he wears for this match only

    // ---- The match
    RefPtr<GameLayer> (*createMatch)(const MatchSettings& settings) = nullptr;  // null for one against the computer
    const char* court = nullptr;  // the end of a scene file's name; null for that of the player's league
    const char* finalCourt = nullptr;
    std::string (*courtPicture)() = nullptr;  // hangs there instead of the court's own
    MatchLength length;
    void (*prepare)(MatchSettings& settings) = nullptr;  // adds what only this mode has
    HudParts hud;
    int helpedLeagues = -1;       // up to this level the player sees the way of what comes to him
    bool bombs = false;           // are played instead of shuttles
    bool opponentEmotes = false;  // he comments on rallies
    bool offersRetry = false;     // of a set that has lost the match
    bool lostByQuitting = false;  // others can be left as if they had never been

    // ---- And after it
    void (*settle)(bool win, GameOverLayer& screen) = nullptr;  // null where there is nothing to win
    const char* doublingLabel = "game_over";                    // in the statistics
    void (*leave)() = toMenu;
};

const GameModeRow& getGameMode(GameMode mode);
// For what stands above, as the program starts: a mode of its own, or what it adds to one.
GameModeRow& changeGameMode(GameMode mode);

// Fills in the player as he is now, in what he wears for the next match.
void dressPlayer();
// The match that Global prepares.
MatchSettings getNextMatch();
