/*
 * Runs a tournament of the player against computer opponents: it draws the entrants, records the
 * results round by round and hands out the prize. The entrants live in the session's Tournament,
 * the current round in Global, where a negative value means that there is no tournament. After a
 * result the round moves on, and checkForContinue then simulates the other matches of the finished
 * round and saves the state. tournamentPreLoad restores both from the server, and end clears them
 * once the server has accepted it.
 */
#include "dormant/tournament/Tournament.h"

#include <algorithm>
#include <cstdlib>

#include "NetSystem/connection/Batch.h"
#include "NetSystem/login/PlayerName.h"
#include "NetSystem/store/UserDefaultNetDataCenter.h"
#include "core/Helpers.h"
#include "core/JsonConfig.h"
#include "core/RandomCenter.h"
#include "core/Session.h"
#include "dormant/tournament/SocketSendMsgUtils_TournamentInfo.h"
#include "economy/GameDataBaseManager.h"
#include "economy/chests/ChestAwardDistributer.h"
#include "economy/league/League2021Layer.h"
#include "kit/KeyValueStore.h"
#include "match/Opponents.h"
#include "simulation/Global.h"
#include "simulation/control/CharacterData.h"

using namespace tournament;

namespace {

// Counts failed tournaments on the device; drawDifficulty reads the count and resets it.
constexpr const char* failuresKey = "failedTournamentDifficulty";
// The prize value of the winner; a lower one counts as a failure once a round has been played.
constexpr int champion = 3;

// Returns a reference, so assigning to the result changes the round for the whole program.
int& getRound() { return Global::In().tournamentRound; }

std::string getNickname(int id) {
    return GameDataBaseManager::getInstance()
        ->getQuery("select * from AIDress where ID = ?", {id})
        .getText("nickNameCn");
}

// The first computer opponent, from `id` on, who isn't an entrant yet.
int getFreeOpponent(const Entrants& entrants, int id) {
    const int all =
        GameDataBaseManager::getInstance()->getQuery("select count(*) as count from AIDress").getInt("count");
    const auto isTaken = [&](int one) {
        return std::ranges::find(entrants, one, &PlayerInfo::nameId) != entrants.end();
    };
    // Walks through the ids 1 to `all` in a circle: with 10 opponents, 9 is followed by 10 and
    // then 1. The limit on tries ends the loop even if everyone is taken, and with an empty table
    // it prevents a division by zero.
    for (int tries = 0; tries < all && isTaken(id); ++tries) id = id % all + 1;
    return id;
}

// The entrants so far are passed in to keep the new id unique, so opponents must be added one at a
// time.
PlayerInfo makeOpponent(const Entrants& entrants, int level) {
    const int rank = getRankBetweenLvl(level);
    const int id = getFreeOpponent(entrants, getAIWithRank(rank));
    const bool male = RandomCenter::In().getRandOfEvent(0, true) < 70;
    return {.nameId = id, .rank = rank, .male = male, .name = getNickname(id)};
}

// Takes the levels by value because they are shuffled in place, and the shared configuration must
// keep its order.
template <class Levels> void addOpponents(Entrants& entrants, Levels levels) {
    getRandomArray(levels.data(), int(levels.size()), std::rand());
    for (const int level : levels) entrants.push_back(makeOpponent(entrants, level));
}

size_t drawDifficulty() {
    // The result is used as an index into the level groups, so a stored value outside 0 to 5 is
    // clamped first.
    const int chosen = std::clamp(store().getDataForKey(key::tournamentDifficulty), 0, 5);
    const int drawn = getDrawnDifficulty(chosen, KeyValueStore::getInt(failuresKey));
    // A draw that differs from the player's choice uses up the failures counted so far.
    if (drawn != chosen) KeyValueStore::set(failuresKey, 0);
    return size_t(drawn);
}

// Turns each pair into two neighbouring rows: row 5 takes the second member of pair 2. The field
// `team` holds the number of rows, 16 for eight pairs, and thereby tells the stages apart.
SocketSendMsgUtils_TournamentTeamInfo::Rows getBracketRows(const std::vector<Pair>& pairs) {
    SocketSendMsgUtils_TournamentTeamInfo::Rows bracketRows(pairs.size() * 2);
    for (int i = 0; i < int(bracketRows.size()); ++i) {
        bracketRows[size_t(i)].team = int(bracketRows.size());
        bracketRows[size_t(i)].ID = i;
        bracketRows[size_t(i)].teamid = pairs[size_t(i / 2)][size_t(i % 2)];
    }
    return bracketRows;
}

// Overwrites the stored tournament with blank rows. The stages of 8, 4, 2 and 1 pairs give 16 + 8
// + 4 + 2 = 30 bracket rows.
void clearData() {
    SocketSendMsgUtils_TournamentInfo::Rows rows(entrants);
    for (int i = 0; i < entrants; ++i) {
        rows[size_t(i)].teamId = i;
        rows[size_t(i)].scoreRounds.resize(rounds);
    }
    SocketSendMsgUtils_TournamentTeamInfo::Rows bracketRows;
    for (const size_t pairs : {8, 4, 2, 1}) {
        const auto stage = getBracketRows(std::vector<Pair>(pairs));
        bracketRows.insert(bracketRows.end(), stage.begin(), stage.end());
    }
    SocketSendMsgUtils_TournamentInfo::sendMsg_updateTournamentInfo("TournamentLayer::clearData", rows, nullptr);
    SocketSendMsgUtils_TournamentTeamInfo::sendMsg_updateTournamentTeamInfo("TournamentLayer::clearData", bracketRows,
                                                                            nullptr);
}

}  // namespace

Tournament& Tournament::In() { return ofSession<Tournament>(); }

void Tournament::draw() {
    getRound() = 0;
    const size_t difficulty = drawDifficulty();
    const TournamentConfig& levels = JsonConfig::m_tournamentConfig;
    entrants.clear();
    // The player must be entrant 0, because the methods below look up the player's opponent and
    // scores at that index.
    entrants.push_back({.rank = League2021Layer::getTotalCup(),
                        .male = Global::In().playerCharacter->role.male,
                        .name = getOwnName()});
    // The player's own group is filled first. The other groups are then added whole, newly
    // shuffled each time, until the field is full.
    addOpponents(entrants, levels.selfGroup[difficulty]);
    while (entrants.size() < size_t(tournament::entrants)) addOpponents(entrants, levels.otherGroup[difficulty]);
}

// ---- Rounds

void Tournament::checkForContinue() {
    // Opened before the saves so that both belong to one batch.
    const Batch batch("TournamentLayer::setPlayerData");
    // The round has already moved on when a result was recorded, so the matches to simulate are
    // those of the round before. In round 0 there are none.
    if (getRound() > 0) simulateRound(entrants, getRound() - 1);
    savePairs();
    saveEntrants("TournamentLayer::checkForContinue");
}

// The round is tested first, so no opponent is looked up beyond the last round. A negative
// opponent means that the player is out.
bool Tournament::isOver() const { return getRound() >= rounds || getEnemy(entrants, 0, getRound()) < 0; }
int Tournament::getPrize() const { return tournament::getPrize(entrants, getRound()); }

// Must not be called once the tournament is over: the opponent would be negative and the cast
// would make it a huge index.
void Tournament::prepareOpponent() const {
    const PlayerInfo& enemy = entrants[size_t(getEnemy(entrants, 0, getRound()))];
    // Opponent ids start at 1, so id 1 becomes index 0; max keeps an id of 0 from giving a
    // negative index.
    setNextOpponent({.nick = enemy.name,
                     .male = enemy.male,
                     .rank = getRankLvl(enemy.rank),
                     .index = std::max(enemy.nameId - 1, 0) % Challenger::opponentsPerRank,
                     .head = std::rand() % 10});
    Global::In().gameMode = GameMode::Tournament;
}

// Saves the scores together with the round, so that the result can't get lost.
void Tournament::setGameResult_network(bool win, bool quit, Score sets) {
    if (!isDrawn() || isOver()) return;
    int& round = getRound();
    const Score scores = getScores(round, win, quit, sets);
    // Looked up before the round is increased, as afterwards it would be the opponent of the next
    // round.
    const int enemy = getEnemy(entrants, 0, round);
    entrants[0].scoreRounds[size_t(round)] = scores.player;
    entrants[size_t(enemy)].scoreRounds[size_t(round)] = scores.opponent;
    ++round;
    // The round is a reference to the global one, so the saved rows already name the opponents of
    // the new round.
    saveEntrants("gameOverTournament");
    store().setDataForKey(key::tournamentRound, round);
}

// Needs a callable `done`, which gets the outcome of the whole batch. The prize is worked out
// first and copied into the callback, because the callback resets the round.
void Tournament::end(std::function<void(bool)> done) {
    const int prize = getRound() > 0 ? getPrize() : 0;
    const bool isFailed = getRound() > 0 && prize < champion;
    const Batch batch("TournamentLayer::gameOverShowReward", [=](bool succeeded) {
        // On failure the entrants and the round stay as they are, so the tournament can be ended
        // again.
        if (succeeded) {
            if (isFailed) checkSellPopUp();
            In().entrants.clear();
            getRound() = -1;
        }
        done(succeeded);
    });
    if (prize) {
        const int chest = caculateTournamentChest(prize);
        ChestAwardDistributer::distributeAwards_network(chest, League2021Layer::getRankLevel());
    }
    // Counts from the newest known number of wins and adds one for a champion. The number is
    // stored in the same call as the round.
    const int wins = store().getNewestDataForKey(key::tournamentsWon) + (prize == champion ? 1 : 0);
    store().setDataForKey({{key::tournamentRound, -1}, {key::tournamentsWon, wins}}, nullptr,
                          "TournamentLayer::clearData");
    clearData();
}

// Shows nothing; it raises the failure count that influences the next draw of the difficulty.
void Tournament::checkSellPopUp() { KeyValueStore::set(failuresKey, KeyValueStore::getInt(failuresKey) + 1); }

// Gives out the ids 1 to 4 once each and marks them as used: with 1 and 2 taken it returns 3, and
// after the fourth it returns 0.
int Tournament::getNewRedBagBlockID() {
    for (int id = 1; id <= 4; ++id) {
        const std::string key = "RedBagBlock" + std::to_string(id);
        if (KeyValueStore::getBool(key)) continue;
        KeyValueStore::set(key, true);
        return id;
    }
    return 0;
}

// ---- Stored on the server

void Tournament::saveEntrants(const char* name) const {
    SocketSendMsgUtils_TournamentInfo::Rows rows;
    for (int i = 0; i < int(entrants.size()); ++i) {
        const PlayerInfo& entrant = entrants[size_t(i)];
        NetModelSpace::TournamentInfoModel& row = rows.emplace_back();
        row.teamId = i;
        row.nameId = entrant.nameId;
        row.rank = entrant.rank;
        row.male = entrant.male;
        // After the last round there is no pairing to ask for, so -1 is stored.
        row.enemyId = getRound() < rounds ? getEnemy(entrants, i, getRound()) : -1;
        row.scoreRounds.assign(entrant.scoreRounds.begin(), entrant.scoreRounds.end());
    }
    SocketSendMsgUtils_TournamentInfo::sendMsg_updateTournamentInfo(name, rows, nullptr);
}

void Tournament::savePairs() const {
    // Pairs are saved for knockout rounds alone; group rounds and a finished tournament are
    // skipped.
    if (getRound() < groupRounds || getRound() >= rounds) return;
    SocketSendMsgUtils_TournamentTeamInfo::sendMsg_updateTournamentTeamInfo(
        "TournamentLayer::checkResult", getBracketRows(getPairs(entrants, getRound())), nullptr);
}

void initPlayerInfo(PlayerInfo& entrant, const SqliteRows& row) {
    const int id = row.getInt("nameId");
    entrant = {.nameId = id, .rank = row.getInt("rank"), .male = row.getInt("male") != 0, .name = getNickname(id)};
    // The columns count from 1 and the array from 0, so scoreRound1 fills the first score.
    for (int round = 1; int& score : entrant.scoreRounds) score = row.getInt("scoreRound" + std::to_string(round++));
}

// Having no tournament counts as success. The old entrants are cleared before the request, so they
// can't be mistaken for loaded ones while the reply is pending.
void tournamentPreLoad(std::function<void(bool)> done) {
    getRound() = store().getDataForKey(key::tournamentRound);
    Tournament::In().entrants.clear();
    if (getRound() < 0) return done(true);
    SocketSendMsgUtils_TournamentInfo::sendMsg_getAllTournamentInfo(
        "Global::tournamentPreLoad", [done](bool succeeded, const SocketSendMsgUtils_TournamentInfo::Rows& rows) {
            Entrants entrants;
            for (const auto& row : rows) {
                PlayerInfo& entrant = entrants.emplace_back();
                entrant = {
                    .nameId = row.nameId, .rank = row.rank, .male = row.male != 0, .name = getNickname(row.nameId)};
                // A shorter list leaves the remaining scores at their defaults, and a longer one
                // is cut to the number of rounds.
                std::copy_n(row.scoreRounds.begin(), std::min<size_t>(row.scoreRounds.size(), rounds),
                            entrant.scoreRounds.begin());
            }
            // Rows are gathered in a local list and moved over if the field is complete, so a
            // partial reply leaves the tournament empty. The local name hides the constant, hence
            // the qualified one.
            const bool isComplete = succeeded && entrants.size() == size_t(tournament::entrants);
            if (isComplete) Tournament::In().entrants = std::move(entrants);
            done(isComplete);
        });
}
