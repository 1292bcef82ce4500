/*
 * Wires the buttons of a debug screen to calls that change the league rank, the wallet and the
 * chest slots, and settles league matches that weren't played. Amounts and ids are read from the
 * text fields when a button is tapped, so later edits count. The rank is kept by League2021Layer:
 * init copies its click index into a field, and gameCallBack writes the field back before it
 * settles a match.
 */
#include "dormant/developers/DebugLayer.h"

#include "NetSystem/senders/SocketSendMsgUtils_basicUserInfo.h"
#include "economy/GameDataBaseManager.h"
#include "economy/chests/OpenChestDataManager.h"
#include "economy/equip/EquipDataManager.h"
#include "economy/league/League2021Layer.h"
#include "economy/rewards/ResourceItemDataFactory.h"
#include "engine/ui/TextField.h"
#include "kit/Numbers.h"
#include "match/CaculateTools.h"
#include "match/GameOverLayer.h"
#include "match/Opponents.h"
#include "match/hud/GameModeAni.h"
#include "simulation/Global.h"
#include "ui/base/Loading.h"

bool DebugLayer::init() {
    if (!BaseLayer::init()) return false;
    initRootNode("DebugLayer.csb", true);
    const auto bind = [this](const char* button, std::function<void()> action) { onTap(button, std::move(action)); };
    GameDataBaseManager* const wallet = GameDataBaseManager::getInstance();
    bind("closeBtn", [] { Loading::go(Loading::Menu); });
    bind("setRankBtn", [this] { League2021Layer::reSetRank(getTextNum("rankNumText")); });
    // The pointer to the wallet is captured by copy because the lambda outlives init; a reference
    // to the local variable would dangle.
    bind("setCoinBtn", [=, this] { wallet->addCoin_network(getTextNum("coinNumText"), "debug", nullptr, {true}); });
    bind("setDiamondBtn",
         [=, this] { wallet->addDaimond_network(getTextNum("diamondNumText"), "debug", nullptr, {true}); });
    bind("deleteBtn", [] { SocketSendMsgUtils_basicUserInfo::sendMsg_clearData(nullptr); });
    bind("addChestBtn", [this] { addChest(); });
    bind("playThenWinBtn", [this] { gameCallBack(true); });
    bind("playThenLoseBtn", [this] { gameCallBack(false); });
    find<ui::TextField>("gameRankText")->setString(std::to_string(League2021Layer::getClickIndex()));
    return true;
}

int DebugLayer::getTextNum(const char* field) const {
    return numbers::clampTo<int>(numbers::parseInteger(find<ui::TextField>(field)->getString()));
}

// Does nothing if the number in the field isn't the id of a chest, or if the slots report that all
// unlocked ones are taken.
void DebugLayer::addChest() {
    const int chest = getTextNum("chestIDText");
    OpenChestDataManager* const slots = OpenChestDataManager::getInstance();
    const bool isChest = ResourceItemDataFactory::getResourceType(chest) == EN_RESOURCE_TYPE::Chest;
    if (!isChest || slots->isUnlockedChestSlotsAllHaveChests()) return;
    slots->insertChestInfoModelIntoChestSlot_network(chest, League2021Layer::getClickIndex(), [](bool) {});
}

void DebugLayer::gameCallBack(bool win) {
    // Rank and mode are set before the result screen is created and settled, so that both steps
    // find the new values.
    League2021Layer::setClickIndex(getTextNum("gameRankText"));
    Global::In().gameMode = GameMode::League;
    const RefPtr<GameOverLayer> screen = GameOverLayer::create(win);
    addChild(screen);
    // The lambda refers to `win` and `screen` by reference, so it may only run until this method
    // returns.
    screen->settle("gameOverVsMatch", [&] { CaculateTools::gameOverVsMatch(win, *screen); });
}

void DebugLayer::storyModeCallBack() {
    constexpr int opponentSuit = 22;  // resource id
    const ResourceItemData suit = ResourceItemDataFactory::createModel(opponentSuit, 1);
    // Without equipment the pointer is null, and the opponent gets an empty name.
    const Equip_abstract* const worn = suit.getEquip();
    setNextOpponent({.nick = worn ? worn->getDisplayName() : "", .rank = 1, .index = 3, .suit = suit.equipIndex});
    Global::In().gameMode = GameMode::Cup2022;
    openPopUp(GameModeAni::create());
}

void DebugLayer::testAddPiece(const Equip_abstract* equip) {
    EquipDataManager::getInstance()->distributeEquipPieces_network(equip, 100, nullptr, {.isShown = true});
}
