// The tutorial's hints in the main menu.

#include "NetSystem/store/UserDefaultNetDataCenter.h"
#include "core/texts_generated.h"
#include "economy/league/League2021Layer.h"
#include "economy/league/SystemOpenConditionMgr.h"
#include "engine/ui/Button.h"
#include "match/tutorial/TutorialSystem.h"
#include "menu/MainLayer5.h"
#include "menu/PlayerSpineNode.h"

// Shows at most one hint for each call, as every branch returns. The figure and the buttons are
// dereferenced, so they must exist by then.
void MainLayer5::checkTutorialProgress() {
    TutorialSystem& tutorial = TutorialSystem::In();
    switch (tutorial.getStep()) {
        case TutorialSystem::WearEquip:
            if (SystemOpenConditionMgr::isOpenedByGameCnt_EquipSystem()) {
                return tutorial.equipTutorialWithTips(*figure, *find<ui::Button>("ButtonEquip"), text::lookAtNewGear);
            }
            [[fallthrough]];  // still locked: the server hasn't stored the match that unlocks it
        case TutorialSystem::PlayLeague:
            return tutorial.matchStartTutorialWithTips(*figure, *find<Node>("ButtonMatch"), text::tapToPlay);
        case TutorialSystem::PlayAgain:
            return tutorial.matchStartTutorialWithTips(*figure, *find<Node>("ButtonMatch"), text::playAgain);
        // At every other step, the tutorial leaves room for hints about new modes.
        default: return showNewMode();
    }
}

// Points at a newly unlocked mode until the player has opened it.
void MainLayer5::showNewMode() {
    // The mark is set once the mode was visited, so a mode counts as new while its mark is false.
    const auto isNew = [](const StoreKey<bool>& mark) { return !store().getDataForKey(mark); };
    // The cup goes first and hides the lobby's hint while it applies. It applies at rank level 1
    // only: at level 2 an unvisited cup is passed over and the lobby is checked.
    if (isNew(key::cupVisited) && League2021Layer::getRankLevel() == 1) {
        return TutorialSystem::In().matchStartTutorialWithTips(*figure, *find<Node>("ButtonCup"),
                                                               text::trySomethingNew);
    }
    // Both conditions are needed: a lobby that is still locked gets no hint, though it was never
    // visited.
    if (!isNew(key::lobbyVisited) || !SystemOpenConditionMgr::isOpenedByGameCnt_LobbySystem()) return;
    TutorialSystem::In().equipTutorialWithTips(*figure, *find<ui::Button>("ButtonLobby"), text::trySomethingNew);
}

void MainLayer5::showBackBtnTutorial() { TutorialSystem::In().maskBackBtn(*find<Node>("BackBtn")); }
