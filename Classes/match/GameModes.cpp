/*
 * Describes each game mode by one row of a table and builds the settings of the next match from
 * the row of the chosen mode. The constant rows are checked by the compiler and copied into a
 * changeable array, which getGameMode reads and changeGameMode opens to other code. At program
 * start, modes with limited plays register their daily counters. When a match is loaded,
 * prepareNextMatch renews the player's outfit, fills in the common settings and lets the row's own
 * function adjust them; a GameLayer is then created from the result.
 */
#include "match/GameModes.h"

#include <algorithm>
#include <array>
#include <utility>

#include "NetSystem/store/UserDefaultNetDataCenter.h"
#include "core/Helpers.h"
#include "core/tables/Tables.h"
#include "economy/equip/Equip_abstract.h"
#include "economy/league/League2021Layer.h"
#include "economy/rewards/ResourceItemDataFactory.h"
#include "match/CaculateTools.h"
#include "match/GoldPigLayer.h"
#include "match/PlayGroundMgr.h"
#include "progress/DailyReset.h"
#include "progress/cup2022/Cup2022DataSingleton.h"
#include "progress/events/ActivityConfigDataSingleton.h"
#include "simulation/control/CharacterData.h"
#include "ui/base/Loading.h"

namespace {

// The lent racket serves for one match: taking it over puts the plain look back in Global, so the
// next training starts without it.
void prepareTraining(MatchSettings& settings) {
    settings.trialRacket = std::exchange(Global::In().lentRacket, RacketLook::Plain);
}

void prepareBombs(MatchSettings& settings) {
    const cfg::CommConfig& common = cfg::Tables::In().common();
    // Replaces the points from the row's length. A configured 0 or less becomes 1, so that a set
    // can still be won.
    settings.length.points = std::max(common.bombPointsPerSet, 1);
    settings.bombEnduranceFactor = common.bombEnduranceFactor;
}

std::string worldCupBackground() { return "MenuBg/MenuBgWorldCup.png"; }
// The table stores functions instead of finished paths, because its rows are compile-time
// constants while the map is chosen at run time.
std::string cupBackground() { return Cup2022DataSingleton::getInstance()->GetMapByConfig(); }
std::string cupPicture() { return Cup2022DataSingleton::getInstance()->GetMapInMatchByConfig(); }
const SkinEvent& getTrial() { return Global::In().skinEvent; }
// Each level of a skin trial uses the pictures of another cup chapter.
int trialChapter() { return ActivityConfigDataSingleton::getGiftSkinActivityLevel(getTrial()); }
std::string trialBackground() { return Cup2022DataSingleton::GetMapByConfig(trialChapter()); }
// Puts the skin and racket on trial into the slots of their equipment types. An id without a model
// is skipped, and that slot keeps what the player wears. The player's other slots stay unchanged.
void wearTrialEquipment(S2CRoles& player) {
    for (const int onTrial : {getTrial().skinId, getTrial().racketId}) {
        const Equip_abstract* const equip = ResourceItemDataFactory::getEquipModel(onTrial);
        if (equip) player.equips.at(size_t(equip->info.type)).equipId = equip->index;
    }
}
std::string trialPicture() { return Cup2022DataSingleton::GetMapInMatchByConfig(trialChapter()); }
void returnToCup() { Loading::fadeTo(Loading::Cup); }
void returnToWorldCup() { Loading::fadeTo(Loading::WorldCup); }
std::string goldPigPicture() { return "Riruvudur/2022Cup/bgInMatch/Bg-Beijing.png"; }

// Creates a layer of the given class for the row's createMatch column. The pointer owns the object
// before init runs, so a failed init yields null and the object is released.
template <class T> RefPtr<GameLayer> createMatch(const MatchSettings& settings) {
    const RefPtr<T> match = new T(settings);
    return match->init() ? match : nullptr;
}

// Only the parts that differ are named here. The others keep the defaults of HudParts.
constexpr HudParts training{.score = false, .drinks = false, .pause = true};
constexpr HudParts league{.emotes = true, .ping = true};
constexpr HudParts goldPig{.score = false, .drinks = false};
constexpr float mapY = -65;
constexpr int everyLeague = 99;

// In the order of GameMode.
constexpr GameModeRow rows[] = {
    {.mode = GameMode::Training,
     .card = "PanelTraining",
     .createMatch = createMatch<MachineLayer>,
     .court = "Training",
     .prepare = prepareTraining,
     .hud = training},
    {.mode = GameMode::League,
     .hud = league,
     .maxHelpLineLeague = 1,
     .opponentEmotes = true,
     .lostByQuitting = true,
     .settle = CaculateTools::gameOverVsMatch},
    {.mode = GameMode::OnlineLeague, .hud = league, .settle = CaculateTools::gameOverVsMatch},
    {.mode = GameMode::OnlineRoom, .court = "Tournament", .hud = league, .settle = CaculateTools::gameOverVsFriend},
    {.mode = GameMode::Tournament},  // the tournament fills in the rest with changeGameMode
    {.mode = GameMode::WorldCup,
     .background = worldCupBackground,
     .court = "WorldCup",
     .length = {1, 5},
     .offersRetry = true,
     .lostByQuitting = true,
     .settle = CaculateTools::gameOverWorldCup,
     .leave = returnToWorldCup},
    {.mode = GameMode::Cup2022,
     .background = cupBackground,
     .backgroundY = mapY,
     .court = "1",
     .courtPicture = cupPicture,
     .settle = CaculateTools::gameOverStory,
     .leave = returnToCup},
    {.mode = GameMode::GoldPig,
     .card = "PanelGoldPig",
     .playsKey = &key::goldPigPlaysLeft,
     .createMatch = createMatch<GoldPigLayer>,
     .court = "1",
     .courtPicture = goldPigPicture,
     .hud = goldPig,
     .maxHelpLineLeague = everyLeague,
     .doublingLabel = "game_over_goldpig"},
    {.mode = GameMode::Bomb,
     .card = "PanelBomb",
     .playsKey = &key::bombPlaysLeft,
     .playsADay = [] { return cfg::Tables::In().common().bombDailyCount; },
     .length = {1, 5},
     .prepare = prepareBombs,
     .bombs = true,
     .settle = CaculateTools::gameOverBomb},
    {.mode = GameMode::SkinTrial,
     .background = trialBackground,
     .backgroundY = mapY,
     .applyOutfit = wearTrialEquipment,
     .court = "1",
     .courtPicture = trialPicture,
     .settle = CaculateTools::gameOverSkinActivity},
};
// The array takes its size from the rows written above. Without this check, a new mode lacking a
// row would make getGameMode read past the end.
static_assert(std::size(rows) == size_t(GameMode::Count), "each GameMode has one row");
// A row passes if its mode, used as an index, leads back to the row itself. Two swapped rows would
// each find the other and stop the build.
constexpr bool isInOrder(const GameModeRow& row) { return &row == &rows[size_t(row.mode)]; }
static_assert(std::ranges::all_of(rows, isInOrder), "the rows stand in the order of GameMode");

// The changeable copy behind getGameMode and changeGameMode. Being initialised at compile time, it
// is ready before any code that runs at program start, so other files can change rows then in
// whatever order they are started.
constinit std::array modes = std::to_array(rows);

const AtStart newDay([] {
    for (const GameModeRow& row : modes) {
        // Modes without a key can be played without limit and need no counter.
        if (!row.playsKey) continue;
        // A function is stored, not a value, so the daily limit is read when the counter is asked
        // for. Bombs take it from the configuration, the gold pig from its key's default. The row
        // may be held by reference, since it lives in the static array above.
        dailyCounters.push_back(
            [&row] { return StoreValue(*row.playsKey, row.playsADay ? row.playsADay() : row.playsKey->defaultValue); });
    }
});

// The settings are prepared when the loading target runs, so they reflect the mode and the stored
// values of that moment.
const Loading::Target nextMatch(Loading::Match, [] { return GameLayer::create(prepareNextMatch()); });

}  // namespace

void returnToMenu() { Loading::go(Loading::Menu); }

const GameModeRow& getGameMode(GameMode mode) { return modes[size_t(mode)]; }
// Gives access to the same row that getGameMode returns, so a change is seen by every later
// reader.
GameModeRow& changeGameMode(GameMode mode) { return modes[size_t(mode)]; }

void updatePlayerOutfit() {
    const Global& global = Global::In();
    // Must come first: the outfit of the mode is laid over the player's own data, and loading that
    // data afterwards could undo it.
    global.playerCharacter->initSelfData();
    if (const auto applyOutfit = getGameMode(global.gameMode).applyOutfit) applyOutfit(global.playerCharacter->role);
}

MatchSettings prepareNextMatch() {
    const Global& global = Global::In();
    const GameModeRow& row = getGameMode(global.gameMode);
    updatePlayerOutfit();  // again after the versus screen: a room may have replaced the record
    MatchSettings settings{.mode = global.gameMode,
                           .length = row.length,
                           .court = PlayGroundMgr::getInGamePlayGroundCsbName(),
                           .leagueLevel = League2021Layer::getRankLevel(),
                           .matchesPlayed = store().getDataForKey(key::matchesPlayed),
                           .energyDrinks = store().getDataForKey(key::energyDrink)};
    // Runs last so that a mode can override the common values, as bombs do with the points of a
    // set.
    if (row.prepare) row.prepare(settings);
    return settings;
}
