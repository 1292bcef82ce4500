/*
 * Wires the six large buttons once their layout is loaded and keeps the badges on two of them up
 * to date. Whether a mode is locked is asked while its button is set up, and the answer decides
 * both the look and what a tap does. A mode that unlocks later therefore needs the setup to run
 * again. The badges are drawn once during setup and again on events from the equipment and friends
 * data.
 */
#include "menu/MainMenuBtnsNode6.h"

#include "NetSystem/friends/SnsDataSingleton.h"
#include "core/MultiLanguageUtils.h"
#include "economy/equip/EquipDataManager.h"
#include "economy/league/SystemOpenConditionMgr.h"
#include "economy/league/UnlockTip.h"
#include "engine/loop/Events.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"
#include "ui/base/CsbNodeRegistMgr.h"

using Gates = SystemOpenConditionMgr;

namespace {

constexpr Color3B lockedTitle = {60, 54, 44};

const NodeClass<MainMenuBtnsNode6> mainMenuBtns("MainMenuBtnsNode6");

}  // namespace

void MainMenuBtnsNode6::initAfterLoadFromCsb() {
    // This mode has no condition. Icon and hint stay empty, which is fine because initButton
    // returns before it uses them for an open button.
    initButton("ButtonMatch", matchCallback, {.isOpen = true});
    initButton("ButtonCup", cupCallback,
               {Gates::isOpenedByRank_StorySystem(), "MainLayer/Images/challenge_icon_gray.png",
                [] { showTipsNode(Gates::getOpenUserRank_StorySystem()); }});
    initButton("ButtonEquip", equipCallback,
               {Gates::isOpenedByGameCnt_EquipSystem(), "MainLayer/Images/equipment-icon-gray.png",
                [] { showGamesToPlay(Gates::getOpenUserGameCnt__EquipSystem()); }});
    initButton("ButtonFriends", versusCallback,
               {Gates::isOpenedByRank_FriendSystem(), "MainLayer/Images/Buddy-icon-gray.png",
                [] { showTipsNode(Gates::getOpenUserRank_FriendSystem()); }});
    initButton("ButtonSkill", skillCallback,
               {Gates::isOpenedByGameCnt_SkillSystem(), "MainLayer/Images/Skill_icon_gray.png",
                [] { showGamesToPlay(Gates::getOpenUserGameCnt__SkillSystem()); }});
    initButton("ButtonLobby", gameLobbyCallback,
               {Gates::isOpenedByGameCnt_LobbySystem(), "MainLayer/Images/Event-hall-icon-gray.png",
                [] { showGamesToPlay(Gates::getOpenUserGameCnt__LobbySystem()); }});

    // showEquipDot works on the dot chosen here, so this comes before its first call.
    setDot(BaseNode::find<Node>(find<Node>("ButtonEquip"), "ANM_Dot_Info"));
    showEquipDot();
    showFriendsDot();
    // Both listeners capture this node and also name it as their owner, which ends them when the
    // node is destroyed.
    Events::In().listen(
        EquipDataManager::changedEvent, [this](void*) { showEquipDot(); }, this);
    Events::In().listen(
        SnsDataSingleton::requestsEvent, [this](void*) { showFriendsDot(); }, this);
}

// ---- The buttons

void MainMenuBtnsNode6::initButton(const char* name, const Callback& callback, const Lock& lock) {
    auto* const button = find<ui::Button>(name);
    // The button stays tappable while locked, since the tap is what tells the player how to unlock
    // it.
    onTap(*button, lock.isOpen ? callback : lock.showCondition);
    if (lock.isOpen) return;
    button->setPictures("MainLayer/Images/Gray_button.png");
    auto* const title = BaseNode::find<ui::Text>(button, "Text");
    title->setTextColor(lockedTitle);
    title->setOutline(0, lockedTitle);
    BaseNode::find<Node>(button, "Sprite")->setPicture(lock.icon);
}

// ---- Badges

// For equipment that is new or can be upgraded.
void MainMenuBtnsNode6::showEquipDot() {
    const EquipDataManager* const equips = EquipDataManager::getInstance();
    const bool hasBadge = equips->getTotalCountOfActState() > 0 || equips->getTotalCountOfUpgradeState() > 0;
    // Also runs without a badge, so that the dot disappears once nothing is new or upgradable.
    showDot(hasBadge);
    if (hasBadge) playAnmDotAnim(Info);
}

void MainMenuBtnsNode6::showFriendsDot() {
    // Both badges have the same node name, so the search starts at the button. The gate keeps the
    // dot off a locked button even when requests are waiting.
    BaseNode::find<Node>(find<Node>("ButtonFriends"), "ANM_Dot_Info")
        ->setVisible(Gates::isOpenedByRank_FriendSystem() && SnsDataSingleton::getInstance()->isShowRedDot());
}
