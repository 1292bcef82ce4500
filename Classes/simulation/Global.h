#pragma once

#include <functional>
#include <string>

#include "engine/base/Ref.h"
#include "progress/events/ActivityConfigDataSingleton.h"
#include "simulation/control/PlayerTypes.h"

class CharacterData;

// Numbered as the server and the config data have it.
enum class GameMode : int {
    Training,  // and trials
    League,    // against the computer
    OnlineLeague,
    OnlineRoom,  // and challenges of friends
    Tournament,
    WorldCup,
    Cup2022,
    GoldPig,
    Bomb,
    SkinTrial,
    Count
};

enum class MyLanguageType : int;

// What the whole game shares between screens: the match that is being prepared or played, who plays it, and the stage
// of the tournament.
class Global {
public:
    static Global& In();
    // The start of a session, and what follows once the server has told who plays.
    void initData();
    void initPlayerData();
    // Lets everything begin anew that counts by the day, when one has begun. Needs what the server keeps.
    void initDays(std::function<void(bool)> done);
    // Without it, chance always falls on 0.
    void preHandelGameCoinfig();

    // Invites the player to come back. This edition shows no notices, so nobody sees them.
    static void setPushForPlay();

    // Every launch speaks Chinese, whatever was chosen before.
    static void initLanguage();
    static MyLanguageType getDefaultLanguageType();
    // The time as the server sees it.
    static int getTimeNowSecondsSince1970_COMMON();

    GameMode gameMode = GameMode::Training;
    // Null until the player's data have come.
    RefPtr<CharacterData> playerCharacter;
    // Null without an opponent. The screen that starts a match puts a new one here.
    RefPtr<CharacterData> opponentCharacter;
    // Lent for the next training: an offer lets the player try it.
    RacketLook lentRacket{};
    // Whose suit a trial is about.
    SkinEvent skinEvent;
    // 0 to 2 in the groups, then the rounds of 16, 8, 4 and 2. -1 without a tournament.
    int tournamentRound = -1;
};

inline constexpr int totalRounds = 3;

// The music of the menu, chosen by the player from three.
extern std::string musicTrack;
