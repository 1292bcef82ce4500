/*
 * Gives names to the values by which a message says what it asks for and how it went: commands are
 * text, because they also serve as member names in JSON, while results are integers.
 */
#pragma once

// The numbers of commands and results in the messages between games and the server.

namespace command {

constexpr const char *getTime = "16", *logIn = "201", *setProfile = "203", *deleteAccount = "205",
                     *addToBalance = "206", *countMatch = "408", *countAccounts = "1103";
constexpr const char *openChest = "302", *insertChest = "303", *startUnlocking = "304", *buySlot = "305",
                     *listChests = "306", *speedUp = "307";
constexpr const char *storeValues = "401", *getInt = "402", *getText = "403", *getValues = "406", *addToValues = "407";
constexpr const char *listEquips = "750", *changeEquips = "751";
// A mixed request holds several commands as members named by their numbers, such as
// {"402":{"k":0},"206":{"CoinsNum":5}}, and its reply has the same form.
constexpr const char *mixed = "800", *batch = "801";
constexpr const char *friendOperation = "2000", *listFriends = "2010", *listRanks = "2020", *confirmSummary = "2022";
constexpr const char *getDataVersion = "1201", *findStrategy = "1203";
// The season summary has the same number as confirmSummary, so only the direction of a message
// tells them apart.
constexpr const char *signedInElsewhere = "299", *rankChange = "2021", *seasonSummary = "2022";  // push messages

// The equipment of old accounts.
constexpr const char *listRows = "711", *storeRow = "712", *storeStates = "713", *storeRows = "714",
                     *listOldEquipment = "720";
// The tournament, and levels.
constexpr const char *listEntrants = "1001", *listPairings = "1002", *storeEntrants = "1003", *storePairings = "1004",
                     *listLevels = "1601", *storeLevels = "1602";

}  // namespace command

namespace result {

// Zero is also what a missing number is easily read as, so readers should ask for another default,
// such as -1.
constexpr int done = 0;
constexpr int wrongChecksum = 98, accountTaken = 99, invalidRequest = 100, memberMissing = 101, notLoggedIn = 102,
              noAccount = 104;
constexpr int tooFewDiamonds = 201, tooFewCoins = 204;
constexpr int slotLocked = 301, slotEmpty = 303, slotBought = 304, noFreeSlot = 305, unknownChest = 306;
constexpr int unavailable = 402;

}  // namespace result
