/*
 * Defines the keys as global objects that register themselves: stored and fetchAtSignIn append
 * each one to key::fetched() while the program initializes its globals, so the list follows the
 * order of the lines below. The default also fixes the type of a key: 0 makes an int, false a
 * bool, and a quoted text a std::string. The variables have to stay inline, because a plain const
 * would give each source file its own copy, and each copy would register again and be logged as a
 * duplicate. The quoted name identifies the value on the server; the C++ name can change freely.
 */
#pragma once

#include "NetSystem/NetModels/StoreKey.h"

// The player's key-value store on the server: counters, flags, times, progress. To add a key, add a line below: the
// game then fetches it at the start of each session, and reads and writes it through UserDefaultNetDataCenter. Points
// in time are in seconds since 1970.
//
// The format of the request at sign-in includes keys that the game no longer uses, and repeats two keys.
namespace key {

// ---- The player. "Matches" count leagues, cups and skin events; "games" also count other modes.
inline const StoreKey gamesPlayed = stored("totalGameV3X", 0);
inline const StoreKey gamesWon = stored("winGameV3X", 0);
inline const StoreKey matchesPlayed = stored("totalMatchV3X", 0);
inline const StoreKey matchesWon = stored("winMatchV3X", 0);
inline const StoreKey mostTrophies = stored("highRankNum", 0);
inline const StoreKey tournamentsWon = stored("tournamentWinV3X", 0);
inline const StoreKey tournamentDifficulty = stored("currentDifficulty", 0);
// Text, although it is a time: the quoted default makes this a StoreKey<std::string>, so it cannot
// be compared directly with int times such as lastFreeCoins.
inline const StoreKey starterPackStart = stored("newStartPackageTime", "0");
inline const StoreKey activeDays = stored("activeDays", 1);
inline const StoreKey signInGiftsTaken = stored("SignDay_5", 0);
inline const StoreKey signInGiftTakenToday = stored("DailyGiftGetted", false);
// The default -1 keeps a player without a stored round apart from one with round 0 stored.
inline const StoreKey tournamentRound = stored("tournamentPlayRound", -1);
inline const StoreKey lastReset = stored("DailyTaskDay", "");
// Has to be text: as a number, "00000" would shrink to 0 and lose its five separate positions. The
// same holds for signInRewards with its six.
inline const StoreKey lotteryWon = stored("lotterySysGetInfo", "00000");
inline const StoreKey lastLotteryDraw = stored("lastDrawTime", 0);
inline const StoreKey lastFreeCoins = stored("freeCoinTime", 0);
inline const StoreKey energyDrink = stored("energyDrink", 10);
// Eight counts separated by commas, without a leading comma. Split at the commas, they have the
// indexes 0 to 7.
inline const StoreKey dayOfferPurchases = stored("MenuShop2021_buyitems", "0,0,0,0,0,0,0,0");
inline const StoreKey oldTutorialProgress = stored("tutorialProgress", 0);
inline const StoreKey tutorial2019Finished = stored("tutorial2019Finished", false);
inline const StoreKey tutorialStep = stored("newTutorialStep", 0);
inline const StoreKey bindRewardTaken = stored("hasGotBindThirdPartyAccountRewards", false);
inline const StoreKey playOffWon = stored("playOffWinPop", false);  // unused

// ---- Game modes and shop
inline const StoreKey worldCupCountry = stored("WorldCupCurCountryId", 0);
inline const StoreKey worldCupRound = stored("WorldCupCurRoundId", 0);
// Starts at -1, unlike worldCupRound, so that round 0 does not count as won from the beginning.
inline const StoreKey worldCupWonRound = stored("WorldCupLastTryRoundId", -1);
inline const StoreKey worldCupPaid = stored("WorldCupHasPayForGame", false);
inline const StoreKey worldCupNeedsSummary = stored("WorldCupNeedSummary", false);
inline const StoreKey dailyShopSet = stored("hasSetDailyShop", false);  // unused, like the next two
// Makes six keys, "dailyShopBuyTime1" to "dailyShopBuyTime6". The vector counts from 0, so element
// 0 is the key that ends in 1.
inline const std::vector dailyShopCounts = stored("dailyShopBuyTime", 1, {0, 0, 0, 0, 0, 0});
// Adds "dailyShopBuyTime1" to the fetched list a second time. It goes through fetchAtSignIn, which
// does not look for duplicates; stored would log an error here.
inline const StoreKey dailyShopCountRepeated = fetchAtSignIn(dailyShopCounts[0]);
inline const StoreKey passType = stored("LevelPassLvType", 1);
inline const StoreKey passLevel = stored("LevelPassLevel", 1);
inline const StoreKey passExp = stored("LevelPassExp", 0);
inline const StoreKey passReceived = stored("LevelPassReceived", "");
inline const StoreKey passMonth = stored("LevelPassBuyMonth", 0);
inline const StoreKey leagueTrophies = stored("LeagueTrophyDatas", "");
// Numbered from 0, so here the index and the number in the name agree: element 3 is
// "DailyEquipRes3".
inline const std::vector dayEquips = stored("DailyEquipRes", 0, {0, 0, 0, 0, 0, 0, 0, 0});
inline const StoreKey dayEquipsDrawn = stored("DailyEquipResInited", false);
inline const StoreKey unlockedLeague = stored("LeagueTrophyUNLOCK", 0);
inline const StoreKey packName = stored("hasPackName", "");
inline const StoreKey packStart = stored("PackageTime", "");
inline const StoreKey cupVisited = stored("hasShowMission", false);
inline const StoreKey freeCupTickets = stored("Cup2022FreePower", 0);
inline const StoreKey cupRecoveryStart = stored("Cup2022FreePowerTime", 0);
// The time at which a wait ends, not its start. The default 0 lies in 1970, so a new player has no
// wait ahead.
inline const StoreKey cupVideoWaitEnd = stored("Cup2022FreeTicketTime", 0);
inline const StoreKey boughtCupTickets = stored("Cup2022Power", 0);
inline const StoreKey cupProgress = stored("Cup2022Items", "");
// Five keys, "Cup2022Skill1" to "Cup2022Skill5". Only the first has a default other than 0, so the
// order of the numbers in the braces matters.
inline const std::vector cupSkills = stored("Cup2022Skill", 1, {1000, 0, 0, 0, 0});
// The leading comma matters when the text is split: part 0 is empty and the ten counts have the
// indexes 1 to 10, unlike in dayOfferPurchases. scoreGoodsPurchases has the same form.
inline const StoreKey chestPurchases = stored("SHOP_CHEST_DISCOUNT", ",0,0,0,0,0,0,0,0,0,0");
inline const StoreKey goldPigPlaysLeft = stored("goldPigLeftCnt", 3);
inline const StoreKey bombPlaysLeft = stored("bombModeLeftCnt", 3);
inline const StoreKey lobbyVisited = stored("hasShowLobby", false);
inline const StoreKey drinkVideoWaitEnd = stored("SHOP22_ENDURANCE_TIME", 0);
inline const StoreKey dayOffersEnd = stored("SHOP22_DAY_TIME", 0);
inline const StoreKey oldEquipsCompensated = stored("EquipSkillCompensate2020", false);
inline const StoreKey compensationStep = stored("EquipSkillCompensateStep", -1);  // unused
inline const StoreKey skinEventLevel = stored("GiftSkinActivity_Level", 0);
inline const StoreKey skinEventId = stored("GiftSkinActivity_Id", 0);
inline const StoreKey skinEventReceived = stored("GiftSkinActivity_Receive", 1);
inline const StoreKey pkScore = stored("snsScore", 0);
inline const StoreKey pkCount = stored("snsPkCount", 0);
inline const StoreKey scoreGoodsPurchases = stored("SHOP_PKSCORE_COUNT", ",0,0,0,0,0,0,0,0,0,0");

// ---- Gifts
inline const StoreKey quickOfflineCount = stored("offlineAdCount", 0);
inline const StoreKey offlineStart = stored("offlineTime", 0);
inline const StoreKey offlineSecondsSpent = stored("offlineGenTotalTime", 0);
inline const StoreKey offlineRewards = stored("offlineRewards", "");
inline const StoreKey quickOfflineRewards = stored("offlineQuicRewards", "");
inline const StoreKey turntableVideoSpinsUsed = stored("turntableAdCount", 0);
inline const StoreKey turntableWaitEnd = stored("turntableTime", 0);
inline const StoreKey turntableFreeSpinsUsed = stored("turntableFreeCount", 0);
inline const StoreKey turntableRackets = stored("turntableRacketDatas", "");
// The default -1 is no valid index, so a pool that was never stored differs from pool 0.
inline const StoreKey turntablePool = stored("turntablePoolIndex", -1);
inline const StoreKey menuSeenToday = stored("IsFirstLoginToday", false);
inline const StoreKey strengthTime = stored("PPLastConsumeTime", 0);  // unused, like the next three
inline const StoreKey strength = stored("LevelPPCnt", 5);
// Two more entries for "IsFirstLoginToday", which makes three in the fetched list together with
// menuSeenToday. Like dailyShopCountRepeated, they bypass the duplicate check of stored.
inline const StoreKey<bool> menuSeenTodayRepeated[] = {fetchAtSignIn(menuSeenToday), fetchAtSignIn(menuSeenToday)};
inline const StoreKey signInRewards = stored("SignDaysReward", "000000");
inline const StoreKey skinEventsStart = stored("GiftSkin2023_Time", 0);

// ---- The last match with another player
inline const StoreKey settledRoom = stored("settledRoom", "");
// Belongs to the room in settledRoom; if only one of the two is updated, they describe different
// matches.
inline const StoreKey settledRoomWinner = stored("settledRoomWinner", 0);

// Skin events of the config table, by suit. UserDefaultNetDataCenter adds them to the fetched keys.
inline StoreKey<int> skinEventLevelOf(int skinId) { return {"GiftSkin2023_Level_" + std::to_string(skinId), 0}; }
// Built on demand: suit 7 gives "GiftSkin2023_Receive_7" with the default 1, while its level
// starts at 0. Neither function registers its key, so calling them repeatedly does not lengthen
// the fetched list.
inline StoreKey<int> skinEventReceivedOf(int skinId) { return {"GiftSkin2023_Receive_" + std::to_string(skinId), 1}; }

// Written every day but never fetched.
inline const StoreKey<int> worldCupTries{"curWorldCupChallengenum", 3};

}  // namespace key
