/*
 * Controls tips from outside: openThenLoop() refuses one that is open, and open() relies on that
 * answer before it sets a timer.
 */
#include "dormant/widgets/TipsExtras.h"

#include "core/SoundControl.h"
#include "core/texts_generated.h"
#include "engine/tree/Actions.h"

void showSpecialTips(Node& mark) {
    constexpr const char* name = "specialTips";
    if (!mark.getChildByName(name)) {
        const RefPtr<Tips> bubble = Tips::create();
        bubble->setName(name);
        bubble->setPosition({25, 9});
        mark.addChild(bubble);
    }
    dynamic_cast<Tips&>(*mark.getChildByName(name)).setTips(Tips::Below, text::rarestQuality, true);
}

void open(Tips& tip) {
    if (!openThenLoop(tip)) return;
    // If a tip is closed after one second and reopened after two, an old timer left running would
    // close it one second later.
    tip.stopAllActions();
    tip.runAction(act::sequence({act::delay(3), act::call([&tip] { tip.close(); })}));
}

bool openThenLoop(Tips& tip) {
    if (tip.isOpen()) return false;
    SoundControl::sharedCenter()->myPlayEffect("Tips");
    tip.getTipsNode()->playThenLoop("ON", "Open");
    return true;
}

void closeInstantly(Tips& tip) {
    constexpr int closed = 101;
    // Stops a pending timed close as well, so it can't act on the tip later.
    tip.stopAllActions();
    tip.getTipsNode()->stopAt(closed);
}
