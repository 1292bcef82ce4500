#pragma once

#include <functional>
#include <string>

#include "engine/base/Ref.h"
#include "progress/events/ActivityConfigDataSingleton.h"
#include "simulation/control/PlayerTypes.h"

class CharacterData;

// The server and the config tables use the same numbers.
enum class GameMode : int {
    Training,  // also racket trials
    League,    // against the computer
    OnlineLeague,
    OnlineRoom,  // also challenges between friends
    Tournament,
    WorldCup,
    Cup2022,
    GoldPig,
    Bomb,
    SkinTrial,
    Count
};

enum class MyLanguageType : int;

// The session's state that screens share: the current or next match, its players, and the round of the tournament.
class Global {
public:
    static Global& In();
    // Call it when a session starts.
    void initData();
    // Call it when the player's data have been loaded.
    void initPlayerData();
    // Resets the daily counters on a new day. Call it after the player's values have been loaded from the server.
    void initDays(std::function<void(bool)> done);
    // Seeds RandomCenter::In(), which only draws 0 until then, and loads the names of the figure's animations.
    void preHandelGameCoinfig();

    // Schedules local notifications that invite the player back. ADSdk ignores them.
    static void setPushForPlay();

    // Both replace the saved language with Chinese.
    static void initLanguage();
    static MyLanguageType getDefaultLanguageType();
    // The server's time, not the device's.
    static int getTimeNowSecondsSince1970_COMMON();

    GameMode gameMode = GameMode::Training;
    // Null until the player's data have been loaded.
    RefPtr<CharacterData> playerCharacter;
    // Null until a match with an opponent has been chosen.
    RefPtr<CharacterData> opponentCharacter;
    // A racket that an offer lends to the player for the next training match.
    RacketLook lentRacket{};
    // The event that the next skin trial belongs to.
    SkinEvent skinEvent;
    // 0 to 2: group matches; 3 to 6: rounds of 16, 8, 4 and 2 players; -1: no tournament.
    int tournamentRound = -1;
};

// Group matches of the tournament, before its knockout rounds.
inline constexpr int totalRounds = 3;

// The menu's music track, one of three that the player can choose.
extern std::string musicTrack;
