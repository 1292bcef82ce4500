/*
 * Defines the keys as inline constants. kept() builds a key from its stored name and default and
 * also adds it to key::all(), so declaring a key registers it for fetching. The default's type
 * fixes the key's type: 0 gives int, false gives bool, and a string literal goes through the const
 * char* overload and gives std::string. Order matters where ask() takes an existing key, which
 * must be defined above. Keys built directly as KeptKey stay out of the list.
 */
#pragma once

#include "NetSystem/NetModels/KeptKey.h"

// The player's key-value store on the server: counters, flags, times, progress. To add a key, add a line below: the
// game then fetches it at each sign-in, and reads and writes it through UserDefaultNetDataCenter.
namespace key {

// ---- The player. "Games" count all modes, "matches" only the leagues.
inline const KeptKey gamesPlayed = kept("totalGameV3X", 0);
// The string is the name in the server's store, while the variable is only its handle in the code.
// Changing the string makes the values saved under it unreachable; renaming the variable has no
// such effect.
inline const KeptKey gamesWon = kept("winGameV3X", 0);
inline const KeptKey matchesPlayed = kept("totalMatchV3X", 0);
inline const KeptKey matchesWon = kept("winMatchV3X", 0);
inline const KeptKey mostTrophies = kept("highRankNum", 0);
inline const KeptKey tournamentsWon = kept("tournamentWinV3X", 0);
inline const KeptKey tournamentDifficulty = kept("currentDifficulty", 0);
// The default is text, so this is a KeptKey<std::string> and its values are passed as strings,
// unlike lotteryTime below, whose 0 makes it an int.
inline const KeptKey starterPackStart = kept("newStartPackageTime", "0");
inline const KeptKey activeDays = kept("activeDays", 1);
inline const KeptKey signInDays = kept("SignDay_5", 0);
inline const KeptKey signedInToday = kept("DailyGiftGetted", false);
// Starts at -1, which keeps a new player distinct from one whose stored round is 0.
inline const KeptKey tournamentRound = kept("tournamentPlayRound", -1);
inline const KeptKey lastReset = kept("DailyTaskDay", "");
inline const KeptKey lotteryWon = kept("lotterySysGetInfo", "00000");
inline const KeptKey lotteryTime = kept("lastDrawTime", 0);
inline const KeptKey freeCoinsTime = kept("freeCoinTime", 0);
inline const KeptKey energyDrink = kept("energyDrink", 10);
// One string holds eight entries, separated by commas.
inline const KeptKey dayOfferCounts = kept("MenuShop2021_buyitems", "0,0,0,0,0,0,0,0");
inline const KeptKey tutorialProgress = kept("tutorialProgress", 0);
inline const KeptKey tutorial2019Finished = kept("tutorial2019Finished", false);
inline const KeptKey tutorialStep = kept("newTutorialStep", 0);
inline const KeptKey bindRewardTaken = kept("hasGotBindThirdPartyAccountRewards", false);
inline const KeptKey playOffWon = kept("playOffWinPop", false);  // unused

// ---- Modes, and what is sold
inline const KeptKey worldCupCountry = kept("WorldCupCurCountryId", 0);
inline const KeptKey worldCupRound = kept("WorldCupCurRoundId", 0);
inline const KeptKey worldCupWonRound = kept("WorldCupLastTryRoundId", -1);
inline const KeptKey worldCupPaid = kept("WorldCupHasPayForGame", false);
inline const KeptKey worldCupNeedsSummary = kept("WorldCupNeedSummary", false);
inline const KeptKey dailyShopSet = kept("hasSetDailyShop", false);  // unused, like the next two
// Expands to six separate keys, dailyShopBuyTime1 to dailyShopBuyTime6: numbering starts at 1 and
// each default adds one key. Element 0 is therefore the key that ends in 1.
inline const std::vector dailyShopCounts = kept("dailyShopBuyTime", 1, {0, 0, 0, 0, 0, 0});
// Adds the first of those keys to the list again, so dailyShopBuyTime1 is in it twice. Unlike
// kept(), ask() doesn't look for the name first, so no error is logged.
inline const KeptKey dailyShopCountAgain = ask(dailyShopCounts[0]);
inline const KeptKey passType = kept("LevelPassLvType", 1);
inline const KeptKey passLevel = kept("LevelPassLevel", 1);
inline const KeptKey passExp = kept("LevelPassExp", 0);
inline const KeptKey passReceived = kept("LevelPassReceived", "");
inline const KeptKey passMonth = kept("LevelPassBuyMonth", 0);
inline const KeptKey leagueTrophies = kept("LeagueTrophyDatas", "");
// Numbered from 0, so index and suffix agree: dayEquips[7] is DailyEquipRes7.
inline const std::vector dayEquips = kept("DailyEquipRes", 0, {0, 0, 0, 0, 0, 0, 0, 0});
inline const KeptKey dayEquipsDrawn = kept("DailyEquipResInited", false);
inline const KeptKey openLeague = kept("LeagueTrophyUNLOCK", 0);
inline const KeptKey packName = kept("hasPackName", "");
inline const KeptKey packStart = kept("PackageTime", "");
inline const KeptKey cupFound = kept("hasShowMission", false);
inline const KeptKey freeCupTickets = kept("Cup2022FreePower", 0);
inline const KeptKey cupRecoveryStart = kept("Cup2022FreePowerTime", 0);
inline const KeptKey cupVideoEnd = kept("Cup2022FreeTicketTime", 0);
inline const KeptKey boughtCupTickets = kept("Cup2022Power", 0);
inline const KeptKey cupProgress = kept("Cup2022Items", "");
// Only Cup2022Skill1 starts at 1000; Cup2022Skill2 to Cup2022Skill5 start at 0.
inline const std::vector cupSkills = kept("Cup2022Skill", 1, {1000, 0, 0, 0, 0});
// The leading comma leaves an empty field before the ten zeros, so splitting at commas puts them
// at positions 1 to 10. In dayOfferCounts, which has no leading comma, they start at position 0.
inline const KeptKey chestCounts = kept("SHOP_CHEST_DISCOUNT", ",0,0,0,0,0,0,0,0,0,0");
inline const KeptKey goldPigPlays = kept("goldPigLeftCnt", 3);
inline const KeptKey bombPlays = kept("bombModeLeftCnt", 3);
inline const KeptKey lobbyFound = kept("hasShowLobby", false);
inline const KeptKey drinkVideoEnd = kept("SHOP22_ENDURANCE_TIME", 0);
inline const KeptKey dayOffersEnd = kept("SHOP22_DAY_TIME", 0);
inline const KeptKey oldEquipsCompensated = kept("EquipSkillCompensate2020", false);
inline const KeptKey compensationStep = kept("EquipSkillCompensateStep", -1);  // unused
inline const KeptKey skinEventLevel = kept("GiftSkinActivity_Level", 0);
inline const KeptKey skinEventId = kept("GiftSkinActivity_Id", 0);
// Starts at 1, not 0, as do the keys from skinEventReceivedOf below.
inline const KeptKey skinEventReceived = kept("GiftSkinActivity_Receive", 1);
inline const KeptKey pkScore = kept("snsScore", 0);
inline const KeptKey pkCount = kept("snsPkCount", 0);
inline const KeptKey scoreGoodsCounts = kept("SHOP_PKSCORE_COUNT", ",0,0,0,0,0,0,0,0,0,0");

// ---- Gifts
inline const KeptKey quickOfflineCount = kept("offlineAdCount", 0);
inline const KeptKey offlineStart = kept("offlineTime", 0);
inline const KeptKey offlineSpent = kept("offlineGenTotalTime", 0);
inline const KeptKey offlineRewards = kept("offlineRewards", "");
inline const KeptKey quickOfflineRewards = kept("offlineQuicRewards", "");
inline const KeptKey turntableVideos = kept("turntableAdCount", 0);
inline const KeptKey turntablePause = kept("turntableTime", 0);
inline const KeptKey turntableFreeSpins = kept("turntableFreeCount", 0);
inline const KeptKey turntableRackets = kept("turntableRacketDatas", "");
inline const KeptKey turntablePool = kept("turntablePoolIndex", -1);
inline const KeptKey menuSeenToday = kept("IsFirstLoginToday", false);
inline const KeptKey strengthTime = kept("PPLastConsumeTime", 0);  // unused, like the next three
inline const KeptKey strength = kept("LevelPPCnt", 5);
// Both elements are copies of menuSeenToday, and each ask() adds one more entry, which makes three
// for IsFirstLoginToday. The type is written out because template arguments can't be deduced for
// the elements of an array.
inline const KeptKey<bool> menuSeenAgain[] = {ask(menuSeenToday), ask(menuSeenToday)};
inline const KeptKey signInRewards = kept("SignDaysReward", "000000");
inline const KeptKey skinEventsStart = kept("GiftSkin2023_Time", 0);

// ---- The last match with another player
inline const KeptKey settledRoom = kept("settledRoom", "");
inline const KeptKey settledRoomWinner = kept("settledRoomWinner", 0);

// Skin events of the config table, by suit. UserDefaultNetDataCenter adds them to the fetched keys.
inline KeptKey<int> skinEventLevelOf(int skinId) { return {"GiftSkin2023_Level_" + std::to_string(skinId), 0}; }
// Builds the key anew at each call and doesn't add it to key::all(). For suit 12 the name is
// GiftSkin2023_Receive_12 and the default 1.
inline KeptKey<int> skinEventReceivedOf(int skinId) { return {"GiftSkin2023_Receive_" + std::to_string(skinId), 1}; }

// Written every day but never fetched.
inline const KeptKey<int> worldCupTries{"curWorldCupChallengenum", 3};

}  // namespace key
