// What the menu shows those who don't know it yet.

#include "NetSystem/store/UserDefaultNetDataCenter.h"
#include "engine/ui/Button.h"
#include "match/tutorial/TutorialSystem.h"
#include "menu/MainLayer5.h"
#include "menu/PlayerSpineNode.h"
#include "menu/SystemOpenConditionMgr.h"
#include "modes/league/League2021Layer.h"

void MainLayer5::checkTutorialProgress() {
    TutorialSystem& tutorial = TutorialSystem::In();
    switch (tutorial.getStep()) {
        case TutorialSystem::WearEquip:
            if (SystemOpenConditionMgr::isOpenedByGameCnt_EquipSystem()) {
                return tutorial.equipTutorialWithTips(*figure, *find<ui::Button>("ButtonEquip"), 879);
            }
            [[fallthrough]];  // the server has refused the match that was to open it
        case TutorialSystem::PlayLeague:
            return tutorial.matchStartTutorialWithTips(*figure, *find<Node>("ButtonMatch"), 173);
        case TutorialSystem::PlayAgain:
            return tutorial.matchStartTutorialWithTips(*figure, *find<Node>("ButtonMatch"), 880);
        default: return showNewMode();
    }
}

// Until the player has been there.
void MainLayer5::showNewMode() {
    UserDefaultNetDataCenter* const store = UserDefaultNetDataCenter::getInstance();
    const auto isNew = [&](const char* mark, const ui::Button* button) {
        return button->isVisible() && !store->getDataForKey(mark).toBool();
    };
    auto* const cup = find<ui::Button>("ButtonCup");
    if (isNew("hasShowMission", cup) && League2021Layer::getRankLevel() == 1) {
        return TutorialSystem::In().matchStartTutorialWithTips(*figure, *cup, 993);
    }
    auto* const lobby = find<ui::Button>("ButtonLobby");
    if (!isNew("hasShowLobby", lobby) || !SystemOpenConditionMgr::isOpenedByGameCnt_LobbySystem()) return;
    TutorialSystem::In().equipTutorialWithTips(*figure, *lobby, 993);
}

void MainLayer5::showBackBtnTutorial() { TutorialSystem::In().maskBackBtn(*find<Node>("BackBtn")); }
