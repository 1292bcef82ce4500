#pragma once

// Most of the game opens little by little: after so many matches, or with a league. The numbers are those that locked
// buttons name; leagues count from 1.
class SystemOpenConditionMgr {
public:
    static int getOpenUserGameCnt__EquipSystem() { return 1; }
    static int getOpenUserGameCnt__SkillSystem() { return 1; }
    static int getOpenUserGameCnt__SignInSystem() { return 7; }
    static int getOpenUserGameCnt__ShopSystem() { return 3; }
    static int getOpenUserGameCnt__StartPkgSystem() { return 1; }
    static int getOpenUserGameCnt__Christmas2019() { return 1; }
    static int getOpenUserGameCnt__Lottery2021() { return 3; }
    static int getOpenUserGameCnt__NetRankSystem() { return 3; }
    static int getOpenUserGameCnt__LobbySystem() { return 2; }
    static int getOpenUserGameCnt__ChampPkgSystem() { return 1; }
    static int getOpenUserGameCnt__FreeCoinSystem() { return 2; }
    static int getOpenUserGameCnt__PassLevelSystem() { return 5; }

    static int getOpenUserRank_FriendSystem() { return 3; }
    static int getOpenUserRank_SkinActivitySystem() { return 2; }
    static int getOpenUserRank_TournamentSystem() { return 3; }
    static int getOpenUserRank_LocalNetVersusSystem() { return 2; }
    static int getOpenUserRank_StorySystem() { return 2; }
    static int getOpenUserRank_TutorialMiddleHit() { return 2; }
    static int getOpenUserRank_WorldCupSystem() { return 3; }
    static int getOpenUserRank_TutorialQualityHit() { return 3; }
    static int getOpenUserRank_LevelActivity_SpringFestival2020() { return 3; }

    static bool isOpenedByGameCnt_EquipSystem() { return hasPlayed(getOpenUserGameCnt__EquipSystem()); }
    static bool isOpenedByGameCnt_SkillSystem() { return hasPlayed(getOpenUserGameCnt__SkillSystem()); }
    static bool isOpenedByGameCnt_SignInSystem() { return hasPlayed(getOpenUserGameCnt__SignInSystem()); }
    static bool isOpenedByGameCnt_ShopSystem() { return hasPlayed(getOpenUserGameCnt__ShopSystem()); }
    static bool isOpenedByGameCnt_StartPkgSystem() { return hasPlayed(getOpenUserGameCnt__StartPkgSystem()); }
    static bool isOpenedByGameCnt_Christmas2019() { return hasPlayed(getOpenUserGameCnt__Christmas2019()); }
    static bool isOpenedByGameCnt_Lottery2021() { return hasPlayed(getOpenUserGameCnt__Lottery2021()); }
    static bool isOpenedByGameCnt_NetRankSystem() { return hasPlayed(getOpenUserGameCnt__NetRankSystem()); }
    static bool isOpenedByGameCnt_LobbySystem() { return hasPlayed(getOpenUserGameCnt__LobbySystem()); }
    static bool isOpenedByGameCnt_ChampPkgSystem() { return hasPlayed(getOpenUserGameCnt__ChampPkgSystem()); }
    static bool isOpenedByGameCnt_FreeCoinSystem() { return hasPlayed(getOpenUserGameCnt__FreeCoinSystem()); }
    static bool isOpenedByGameCnt_PassLevelSystem() { return hasPlayed(getOpenUserGameCnt__PassLevelSystem()); }

    static bool isOpenedByRank_FriendSystem() { return isInLeague(getOpenUserRank_FriendSystem()); }
    static bool isOpenedByRank_SkinActivitySystem() { return isInLeague(getOpenUserRank_SkinActivitySystem()); }
    static bool isOpenedByRank_TournamentSystem() { return isInLeague(getOpenUserRank_TournamentSystem()); }
    static bool isOpenedByRank_LocalNetVersusSystem() { return isInLeague(getOpenUserRank_LocalNetVersusSystem()); }
    static bool isOpenedByRank_StorySystem() { return isInLeague(getOpenUserRank_StorySystem()); }
    static bool isOpenedByRank_TutorialMiddleHit() { return isInLeague(getOpenUserRank_TutorialMiddleHit()); }
    static bool isOpenedByRank_WorldCupSystem() { return isInLeague(getOpenUserRank_WorldCupSystem()); }
    static bool isOpenedByRank_TutorialQualityHit() { return isInLeague(getOpenUserRank_TutorialQualityHit()); }
    static bool isOpenedByRank_LevelActivity_SpringFestival2020() {
        return isInLeague(getOpenUserRank_LevelActivity_SpringFestival2020());
    }

private:
    static bool hasPlayed(int matches);
    static bool isInLeague(int league);
};
