/*
 * Shows currency amounts in the menu's top bar and keeps them current. Each counter draws itself
 * once after loading and again at every CurrenciesChanged event, asking its subclass for the
 * number through getAmount(). Coins and diamonds are read from the user info, energy drinks and
 * the pk score from store(). The flying counters also register their icon and text as the target
 * of the icons that fly in.
 */
#include "menu/counters/UserTreasureNode.h"

#include <algorithm>

#include "NetSystem/connection/NetDataCenter.h"
#include "NetSystem/store/UserDefaultNetDataCenter.h"
#include "economy/league/SystemOpenConditionMgr.h"
#include "engine/ui/Text.h"
#include "menu/MenuEvent.h"
#include "ui/base/CsbNodeRegistMgr.h"

namespace {

const NodeClass<CoinsNode> coinsNode("CoinsNode");
const NodeClass<DiamondsNode> diamondsNode("DiamondsNode");
const NodeClass<EnergyDrinkNode> energyDrinkNode("EnergyDrinkNode");
const NodeClass<SnsScoreNode> snsScoreNode("SnsScoreNode");

}  // namespace

void UserTreasureNode::initAfterLoadFromCsb() {
    Node* const plus = find<Node>("PlusIcon");
    // Decided once at loading: the plus and its tap handler appear or stay away together.
    plus->setVisible(isOpenedForBought());
    if (isOpenedForBought()) onTap("Btn", [this] { btnClicked(); });
    listenToMenuEvents(this, [this](MenuEvent event) {
        if (event == MenuEvent::CurrenciesChanged) refreshUI();
    });
    refreshUI();
}

// Scales long numbers down to fit between the icon and the plus.
void UserTreasureNode::refreshUI() {
    constexpr float icon = 26, plus = 46;
    auto* const number = find<ui::Text>("NumberText");
    number->setString(std::to_string(getAmount()));
    // In a counter 150 wide, 150 - 26 - 46 leaves 78 for the digits, so a text 104 wide is scaled
    // to 0.75. The minimum with 1 keeps short numbers from being enlarged.
    const float maxWidth = getContentSize().width - icon - plus;
    number->setScale(std::min(1.0f, maxWidth / number->getContentSize().width));
}

bool UserTreasureNode::isOpenedForBought() const { return SystemOpenConditionMgr::isOpenedByGameCnt_ShopSystem(); }

void UserTreasureNode::btnClicked() {
    if (clickedCallback) clickedCallback();
}

// ---- Icons that fly in

void FlyingTreasureNode::initAfterLoadFromCsb() {
    UserTreasureNode::initAfterLoadFromCsb();
    flyObject_init();
}

// Looks up nodes of the loaded scene, so it has to follow the loading.
void FlyingTreasureNode::flyObject_init() {
    targetNode = find<Node>("IconSprite");
    baseScale = targetNode->getScale();
    countText = find<ui::Text>("NumberText");
}

void FlyingTreasureNode::startScheduler() {
    // stopScheduler() cancels by this same key, so the two strings must match.
    schedule([this](float seconds) { flyObject_updateRefreshText(seconds); }, "countUp");
}

void FlyingTreasureNode::stopScheduler() { unschedule("countUp"); }

// ---- Amounts

int CoinsNode::getAmount() const { return NetDataCenter::getInstance()->getUserInfo().CoinsNum; }
int DiamondsNode::getAmount() const { return NetDataCenter::getInstance()->getUserInfo().DiamondsNum; }

int EnergyDrinkNode::getAmount() const { return store().getDataForKey(key::energyDrink); }

int SnsScoreNode::getAmount() const { return store().getDataForKey(key::pkScore); }
