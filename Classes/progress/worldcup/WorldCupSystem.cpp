/*
 * Runs the player through a fixed table of countries, whose index is the stored curCountryId.
 * After a match, setGameResult_network loads the run, lets playRound compute the next state and
 * stores all of it. A defeat or a won country sets needSummary and keeps lastTryRoundId, from
 * which getWorldCupPkScore derives the reward. Only after that is collected may restSummaryData
 * clear both.
 */
#include "progress/worldcup/WorldCupSystem.h"

#include <algorithm>
#include <array>
#include <cstdlib>

#include "NetSystem/store/UserDefaultNetDataCenter.h"
#include "core/MultiLanguageUtils.h"

namespace {

struct Country {
    int nameId, suitId, unlockRank, aiRank, section;
    const char* name;  // in the names of its pictures
};

// The order of rows is the order of play, and stored progress refers to it, so moving a row would
// change the country that players are in.
constexpr std::array<Country, WorldCupSystem::countries> table = {{
    {text::england, 3, 3, 3, 0, "England"},
    {text::france, 4, 3, 3, 0, "France"},
    {text::switzerland, 6, 3, 4, 0, "Swiss"},
    {text::denmark, 5, 3, 5, 0, "Denmark"},
    {text::china, 8, 5, 5, 1, "China"},
    {text::korea, 16, 5, 5, 1, "Korea"},
    {text::japan, 15, 5, 6, 1, "Japan"},
    {text::hongKong, 9, 5, 7, 1, "Hong-Kong"},
    {text::thailand, 10, 7, 7, 2, "Thailand"},
    {text::india, 7, 7, 8, 2, "India"},
    {text::malaysia, 11, 7, 9, 3, "Malaysia"},
    {text::singapore, 12, 9, 9, 3, "Singapore"},
    {text::australia, 13, 9, 10, 3, "Australia"},
    {text::indonesia, 14, 9, 11, 3, "Indonesia"},
}};

// Once all are won, the current country is 14, one past the end; clamping then yields the last
// row.
const Country& getCountry(int index) { return table[size_t(std::clamp(index, 0, WorldCupSystem::countries - 1))]; }

}  // namespace

WorldCupRun playRound(WorldCupRun run, bool win) {
    if (!win) {
        // The country, the payment and the last won round stay: the player restarts the same
        // country without a new fee, and the summary can still tell how far he got.
        run.curRoundId = 0;
        run.needSummary = true;
        return run;
    }
    run.lastTryRoundId = run.curRoundId++;
    if (run.curRoundId < WorldCupRun::rounds) return run;
    // Winning round 4 of country 2 gives country 3, round 0. The payment isn't carried over, so
    // the next country has its own fee.
    return {.curCountryId = run.curCountryId + 1, .lastTryRoundId = run.lastTryRoundId, .needSummary = true};
}

int getWorldCupPkScore(int lastTryRoundId) {
    constexpr int scores[] = {5, 10, 20, 40, 100, 0};
    // Shifted by one, as -1 means no win: that pays 5, a last win in round 0 pays 10, in round 3
    // 100, and in round 4 0.
    return scores[std::clamp(lastTryRoundId, -1, WorldCupRun::rounds - 1) + 1];
}

WorldCupRun WorldCupSystem::getRun() {
    const auto stored = [](const auto& key) { return store().getNewestDataForKey(key); };
    return {.curCountryId = stored(key::worldCupCountry),
            .curRoundId = stored(key::worldCupRound),
            .lastTryRoundId = stored(key::worldCupWonRound),
            .hasPayForGame = stored(key::worldCupPaid),
            .needSummary = stored(key::worldCupNeedsSummary)};
}

int WorldCupSystem::getCountryNameId(int country) { return getCountry(country).nameId; }
int WorldCupSystem::getCountrySuitId(int country) { return getCountry(country).suitId; }
std::string WorldCupSystem::getCountryNameString(int country) { return getCountry(country).name; }
int WorldCupSystem::getUnlockRank(int country) { return getCountry(country).unlockRank; }
int WorldCupSystem::getCurrentStageAIRank() { return getCountry(getRun().curCountryId).aiRank; }

std::vector<int> WorldCupSystem::getCurrentSectionCountrys() {
    std::vector<int> section;
    for (int country = 0; country < countries; ++country) {
        // For country 5 the result is 4, 5, 6 and 7, the rows of section 1.
        if (getCountry(country).section == getCountry(getRun().curCountryId).section) section.push_back(country);
    }
    return section;
}

void WorldCupSystem::setPayedForGame(const std::function<void(bool)>& done) {
    store().setDataForKey(key::worldCupPaid, true, done);
}

Challenger WorldCupSystem::getOpponent() {
    return {.nick = getStringWithId(getCountryNameId(getRun().curCountryId)),
            .rank = getCurrentStageAIRank(),
            .index = std::rand() % Challenger::opponentsPerRank,
            .head = std::rand() % 10};
}

void WorldCupSystem::setGameResult_network(bool win) {
    const WorldCupRun run = playRound(getRun(), win);
    store().setDataForKey({{key::worldCupCountry, run.curCountryId},
                           {key::worldCupRound, run.curRoundId},
                           {key::worldCupWonRound, run.lastTryRoundId},
                           {key::worldCupPaid, run.hasPayForGame},
                           {key::worldCupNeedsSummary, run.needSummary}},
                          nullptr, "setGameResult_network");
}

void WorldCupSystem::restSummaryData() {
    // Without the -1, a defeat in the next first match would pay for the old run's wins.
    store().setDataForKey({{key::worldCupNeedsSummary, false}, {key::worldCupWonRound, -1}}, nullptr,
                          "restSummaryData");
}
