#include "match/GameModes.h"

#include <algorithm>
#include <utility>

#include "NetSystem/store/UserDefaultNetDataCenter.h"
#include "app/GameApplication.h"
#include "core/tables/Tables.h"
#include "dormant/tournament/TournamentLayer.h"
#include "dormant/worldcup/WorldCupSuitLayer.h"
#include "economy/equip/Equip_abstract.h"
#include "economy/league/League2021Layer.h"
#include "economy/league/PackOffers.h"
#include "economy/rewards/ResourceItemDataFactory.h"
#include "engine/loop/Director.h"
#include "match/CaculateTools.h"
#include "match/GoldPigLayer.h"
#include "match/PlayGroundMgr.h"
#include "menu/MainLayer5.h"
#include "modes/worldcup/WorldCupLayer2020.h"
#include "online/VSCmdCenter.h"
#include "progress/cup2022/Cup2022DataSingleton.h"
#include "progress/events/ActivityConfigDataSingleton.h"
#include "simulation/control/CharacterData.h"
#include "ui/base/Loading.h"

namespace {

int getKept(const KeptKey<int>& key) { return UserDefaultNetDataCenter::getInstance()->getDataForKey(key); }

// The starter pack lends its racket, and the skin event another one.
void prepareTraining(MatchSettings& settings) {
    if (PackOffers::In().triesRacket) settings.trialRacket = RacketLook::Fish;
    const bool isOfEvent = std::exchange(ActivityConfigDataSingleton::getInstance()->triesRacket, false);
    if (isOfEvent) settings.trialRacket = RacketLook::Racket9900;
}

void prepareTournament(MatchSettings& settings) {
    settings.length = getTournamentLength(getKept(key::tournamentDifficulty), Global::In().tournamentRound);
}

void prepareBombs(MatchSettings& settings) {
    const cfg::CommConfig& common = cfg::Tables::In().common();
    settings.length.points = std::max(common.bombPointsPerSet, 1);
    settings.bombEnduranceFactor = common.bombEnduranceFactor;
}

void settleRoom(bool win, GameOverLayer& screen) {
    CaculateTools::gameOverVsFriend(win, int(VSCmdCenter::getInstance()->getRoom().mode), screen);
}

std::string worldCupBackground() { return "MenuBg/MenuBgWorldCup.png"; }
std::string cupBackground() { return Cup2022DataSingleton::getInstance()->GetMapByConfig(); }
std::string cupPicture() { return Cup2022DataSingleton::getInstance()->GetMapInMatchByConfig(); }
// Trials lead from one chapter's city to the next.
const SkinEvent& getTrial() { return ActivityConfigDataSingleton::getInstance()->played; }
int trialChapter() { return ActivityConfigDataSingleton::getGiftSkinActivityLevel(getTrial()); }
std::string trialBackground() { return Cup2022DataSingleton::GetMapByConfig(trialChapter()); }
void dressForTrial(S2CRoles& player) {
    for (const int onTrial : {getTrial().skinId, getTrial().racketId}) {
        const Equip_abstract* const equip = ResourceItemDataFactory::getEquipModel(onTrial);
        if (equip) player.equips.at(size_t(equip->info.type)).equipId = equip->index;
    }
}
std::string trialPicture() { return Cup2022DataSingleton::GetMapInMatchByConfig(trialChapter()); }
void leaveTo(Layer* screen) { Director::In().replaceScene(createScene(screen), Transition::Fade, 0.5f); }
void toCup() { leaveTo(MainLayer5::create(MainLayer5::Cup2022)); }
void toTournament() { leaveTo(TournamentLayer::create()); }
void toWorldCup() { leaveTo(WorldCupLayer2020::create()); }
std::string goldPigPicture() { return "Riruvudur/2022Cup/bgInMatch/Bg-Beijing.png"; }

template <class T> RefPtr<GameLayer> createMatch(const MatchSettings& settings) {
    const RefPtr<T> match = new T(settings);
    return match->init() ? match : nullptr;
}

constexpr HudParts training{.score = false, .drinks = false, .pause = true};
constexpr HudParts league{.emotes = true, .ping = true};
constexpr HudParts goldPig{.score = false, .drinks = false};
constexpr float mapY = -65;
constexpr int everyLeague = 99;

// In the order of GameMode.
constexpr GameModeRow modes[] = {
    // Training
    {.label = "train",
     .modeString = "tutorial",
     .createMatch = createMatch<MachineLayer>,
     .court = "Training",
     .prepare = prepareTraining,
     .hud = training},
    // League
    {.label = "match",
     .modeString = "match",
     .entrance = Entrance::Search,
     .hud = league,
     .helpedLeagues = 1,
     .opponentEmotes = true,
     .lostByQuitting = true,
     .settle = CaculateTools::gameOverVsMatch},
    // OnlineLeague
    {.hud = league, .settle = CaculateTools::gameOverVsMatch},
    // OnlineRoom
    {.label = "pvp",
     .modeString = "localNet",
     .entrance = Entrance::Both,
     .court = "Tournament",
     .hud = league,
     .settle = settleRoom},
    // Tournament
    {.label = "tournament",
     .modeString = "tournament",
     .entrance = Entrance::Both,
     .court = "Tournament",
     .finalCourt = "WorldCup",
     .prepare = prepareTournament,
     .offersRetry = true,
     .lostByQuitting = true,
     .settle = CaculateTools::gameOverTournament,
     .leave = toTournament},
    // WorldCup
    {.label = "worldCup",
     .background = worldCupBackground,
     .dress = WorldCupSuitLayer::dressForMatch,
     .court = "WorldCup",
     .length = {1, 5},
     .offersRetry = true,
     .lostByQuitting = true,
     .settle = CaculateTools::gameOverWorldCup,
     .leave = toWorldCup},
    // Cup2022
    {.entrance = Entrance::Both,
     .background = cupBackground,
     .backgroundY = mapY,
     .court = "1",
     .courtPicture = cupPicture,
     .settle = CaculateTools::gameOverStory,
     .leave = toCup},
    // GoldPig
    {.playsKey = &key::goldPigPlays,
     .createMatch = createMatch<GoldPigLayer>,
     .court = "1",
     .courtPicture = goldPigPicture,
     .hud = goldPig,
     .helpedLeagues = everyLeague,
     .doublingLabel = "game_over_goldpig"},
    // Bomb
    {.playsKey = &key::bombPlays,
     .length = {1, 5},
     .prepare = prepareBombs,
     .bombs = true,
     .settle = CaculateTools::gameOverBomb},
    // SkinTrial
    {.entrance = Entrance::Both,
     .background = trialBackground,
     .backgroundY = mapY,
     .dress = dressForTrial,
     .court = "1",
     .courtPicture = trialPicture,
     .settle = CaculateTools::gameOverSkinActivity},
};
static_assert(std::size(modes) == size_t(GameMode::SkinTrial) + 1);

}  // namespace

void toMenu() { Loading::go(Loading::Menu); }

const GameModeRow& getGameMode(GameMode mode) { return modes[size_t(mode)]; }

std::string getModeString(GameMode mode) { return getGameMode(mode).modeString; }

void dressPlayer() {
    const Global& global = Global::In();
    global.playerCharacter->initSelfData();
    if (const auto dress = getGameMode(global.gameMode).dress) dress(global.playerCharacter->role);
}

MatchSettings getNextMatch() {
    const Global& global = Global::In();
    const GameModeRow& row = getGameMode(global.gameMode);
    dressPlayer();  // once more, for a player who was introduced: his record may have come from a room since
    MatchSettings settings{.mode = global.gameMode,
                           .length = row.length,
                           .court = PlayGroundMgr::getInGamePlayGroundCsbName(),
                           .leagueLevel = League2021Layer::getRankLevel(),
                           .matchesPlayed = getKept(key::matchesPlayed),
                           .energyDrinks = getKept(key::energyDrink)};
    if (row.prepare) row.prepare(settings);
    return settings;
}
