/*
 * Sets up the global state that a match reads, then swaps the scene. start() and introduce() both
 * go through prepare(), which leaves the mode and a new opponent in Global; play() builds the
 * match from that, so it needs one of them to have run before. remember() books a league result,
 * and the next prepare() reads the league's rank and cups again.
 */
#include "match/NextMatch.h"

#include <algorithm>

#include "NetSystem/store/UserDefaultNetDataCenter.h"
#include "app/GameApplication.h"
#include "core/GameDataBaseManager.h"
#include "core/JsonConfig.h"
#include "core/SoundControl.h"
#include "engine/loop/Director.h"
#include "kit/Files.h"
#include "match/CaculateTools.h"
#include "match/GameLayer.h"
#include "match/GameModes.h"
#include "match/hud/GameModeAni.h"
#include "modes/league/League2021Layer.h"
#include "simulation/avatar/PlayerAnimate.h"
#include "simulation/control/CharacterData.h"

namespace {

constexpr const char* playedKey = "totalMatchV3X";
constexpr const char* wonKey = "winMatchV3X";

int getCount(const char* key) { return UserDefaultNetDataCenter::getInstance()->getNewestDataForKey(key).toInt(); }
void count(const char* key) { UserDefaultNetDataCenter::getInstance()->setDataForKey(key, getCount(key) + 1); }

void loadData() {
    GameDataBaseManager& data = *GameDataBaseManager::getInstance();
    // The open database stands for all three steps, so the configuration and the animations are
    // also loaded just once.
    if (data.isOpen()) return;
    data.openDataBaseWithFullPath(Files::fullPath("riruvudur.db"));
    JsonConfig::initParams();
    PlayerAnimate::initAnimationData();
}

RefPtr<CharacterData> createOpponent(int rank, int trophies) {
    const RefPtr<CharacterData> opponent = make<CharacterData>();
    opponent->strategy.initWithRank(rank, -1);
    opponent->initAIProperty(trophies);
    return opponent;
}

void prepare(GameMode mode) {
    loadData();
    Global& global = Global::In();
    // The player's data is kept from match to match; the opponent below is replaced each time.
    if (!global.playerCharacter) global.initPlayerData();
    global.gameMode = mode;
    global.opponentCharacter = createOpponent(League2021Layer::getRankLevel() + 1, League2021Layer::getTotalCup());
}

}  // namespace

void NextMatch::remember(bool won) {
    count(playedKey);
    if (won) count(wonKey);
    // Reads the rank before the trophies of this match are booked, so that it is the rank the
    // match was played in.
    League2021Layer::setClickIndex(League2021Layer::getRankLevel());
    League2021Layer::changeTrophy(League2021Layer::getTrophyCnt(won), nullptr);
}

RefPtr<GameLayer> NextMatch::start(GameMode mode) {
    prepare(mode);
    return play();
}

void NextMatch::introduce(GameMode mode) {
    // Comes before the scene is created, because the introduction shows the opponent chosen here.
    prepare(mode);
    Director::In().replaceScene(createScene(GameModeAni::create()), Transition::Fade, 0.5f);
}

RefPtr<GameLayer> NextMatch::play() {
    SoundControl::sharedCenter()->myStopBackMusic();
    const auto match = GameLayer::create(getNextMatch());
    Director::In().replaceScene(createScene(match), Transition::TilesToUpperRight, 0.5f);
    return match;
}
