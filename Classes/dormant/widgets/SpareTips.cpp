/*
 * Finds the bubble by its name below the mark, so the first call creates it and later calls reuse
 * it.
 */
#include "dormant/widgets/SpareTips.h"

#include "ui/dialogs/Tips.h"

void showSpecialTips(Node& mark) {
    constexpr const char* name = "specialTips";
    if (!mark.getChildByName(name)) {
        const RefPtr<Tips> bubble = Tips::create();
        bubble->setName(name);
        bubble->setPosition({25, 9});
        mark.addChild(bubble);
    }
    dynamic_cast<Tips&>(*mark.getChildByName(name)).setTips(2, 128, true);
}
