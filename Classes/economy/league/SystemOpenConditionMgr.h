/*
 * Decides which features are open, by games played or by league. Each feature has a getter for its
 * threshold and a check that passes this number to hasPlayed or isInLeague, so a threshold is
 * changed in one place. Nothing is cached: a check reads the player's progress whenever it is
 * called.
 */
#pragma once

// What unlocks the game's features: a number of games in any mode, or a league. Leagues count from 1.
class SystemOpenConditionMgr {
public:
    // The threshold itself is enough: 1 opens the feature once one game has been counted.
    static int getOpenUserGameCnt__EquipSystem() { return 1; }
    static int getOpenUserGameCnt__SkillSystem() { return 1; }
    static int getOpenUserGameCnt__SignInSystem() { return 7; }
    static int getOpenUserGameCnt__ShopSystem() { return 3; }
    // PackOffers also depends on this one: before that game, its league packs have no time left
    // and aren't offered.
    static int getOpenUserGameCnt__StartPkgSystem() { return 1; }
    static int getOpenUserGameCnt__Lottery2021() { return 3; }
    static int getOpenUserGameCnt__NetRankSystem() { return 3; }
    static int getOpenUserGameCnt__LobbySystem() { return 2; }
    static int getOpenUserGameCnt__FreeCoinSystem() { return 2; }
    static int getOpenUserGameCnt__PassLevelSystem() { return 5; }

    // These are leagues, not games, and count from 1: a 3 stands for rank level 2.
    static int getOpenUserRank_FriendSystem() { return 3; }
    static int getOpenUserRank_SkinActivitySystem() { return 2; }
    static int getOpenUserRank_StorySystem() { return 2; }

    static bool isOpenedByGameCnt_EquipSystem() { return hasPlayed(getOpenUserGameCnt__EquipSystem()); }
    static bool isOpenedByGameCnt_SkillSystem() { return hasPlayed(getOpenUserGameCnt__SkillSystem()); }
    static bool isOpenedByGameCnt_SignInSystem() { return hasPlayed(getOpenUserGameCnt__SignInSystem()); }
    static bool isOpenedByGameCnt_ShopSystem() { return hasPlayed(getOpenUserGameCnt__ShopSystem()); }
    static bool isOpenedByGameCnt_StartPkgSystem() { return hasPlayed(getOpenUserGameCnt__StartPkgSystem()); }
    static bool isOpenedByGameCnt_Lottery2021() { return hasPlayed(getOpenUserGameCnt__Lottery2021()); }
    static bool isOpenedByGameCnt_NetRankSystem() { return hasPlayed(getOpenUserGameCnt__NetRankSystem()); }
    static bool isOpenedByGameCnt_LobbySystem() { return hasPlayed(getOpenUserGameCnt__LobbySystem()); }
    static bool isOpenedByGameCnt_FreeCoinSystem() { return hasPlayed(getOpenUserGameCnt__FreeCoinSystem()); }
    static bool isOpenedByGameCnt_PassLevelSystem() { return hasPlayed(getOpenUserGameCnt__PassLevelSystem()); }

    // Based on the rank level, which a defeat doesn't lower, so losing trophies doesn't close a
    // feature again. On old accounts the player may already enter a league whose features are
    // still closed.
    static bool isOpenedByRank_FriendSystem() { return isInLeague(getOpenUserRank_FriendSystem()); }
    static bool isOpenedByRank_SkinActivitySystem() { return isInLeague(getOpenUserRank_SkinActivitySystem()); }
    static bool isOpenedByRank_StorySystem() { return isInLeague(getOpenUserRank_StorySystem()); }

private:
    // Defined outside of the header, which therefore needs no include of the store or the leagues.
    static bool hasPlayed(int games);
    static bool isInLeague(int league);
};
