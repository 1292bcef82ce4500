/*
 * Runs the menu's pop-ups as a linked chain. The items are static, so their links and flags
 * outlast a single menu, and the weak pointer to the menu decides whether a chain may go on. An
 * item that neither opens something nor calls nextStep ends the run.
 */
#include "menu/popups/CheckPopUpItemMgr.h"

#include "menu/MainLayer5.h"
#include "menu/popups/CheckPopUpItems.h"
#include "menu/popups/GiftItems.h"
#include "menu/popups/OfferItems.h"

namespace {

WeakPtr<MainLayer5> menuOfQueue;

}  // namespace

void CheckPopUpItem_abstract::nextStep() {
    if (next && menuOfQueue && menuOfQueue->isRunning()) next->doSomething();
}

void CheckPopUpItemMgr::checkPopOrder() {
    static CheckPopUpItem_Compose compose;
    static CheckPopUpItem_SignIn signIn;
    static CheckPopUpItem_offlineReward offlineReward;
    static CheckPopUpItem_StartPackage startPackage;
    static CheckPopUpItem_Lottery lottery;
    static CheckPopUpItem_SkinGift skinGift;
    static CheckPopUpItem_ExtraGift extraGift;
    static CheckPopUpItem_HeadWear headWear;
    static CheckPopUpItem_ExtraGold extraGold;
    static CheckPopUpItem_NetRankChanged netRankChanged;
    static CheckPopUpItem_NetRankSummary netRankSummary;
    static CheckPopUpItem_FinalStep finalStep;
    // The array's order is the order of the pop-ups. finalStep has to stay last, since it never
    // calls nextStep.
    static CheckPopUpItem_abstract* const queue[] = {&compose,   &signIn,         &offlineReward,  &startPackage,
                                                     &lottery,   &skinGift,       &extraGift,      &headWear,
                                                     &extraGold, &netRankChanged, &netRankSummary, &finalStep};

    // Set before the first item runs: an item with nothing to show calls nextStep at once, which
    // would otherwise test the previous menu.
    menuOfQueue = MainLayer5::Inst;
    CheckPopUpItem_abstract* last = nullptr;
    for (CheckPopUpItem_abstract* const item : queue) {
        if (last) last->next = item;
        last = item;
    }
    queue[0]->doSomething();
    // An offer's buy button may open where the last screen had a button that the player is still tapping. If nothing has
    // opened, the taps are meant for the menu.
    if (CheckPopUpItem_abstract::opened) Input::In().ignoreSecondTap(2);
}
