/*
 * Shows the price of a level and, on a tap, closes itself and starts the purchase if the diamonds
 * suffice.
 */
#include "modes/pass/LevelsPassTip2021Layer.h"

#include "economy/rewards/IapNewSystemUtil.h"
#include "engine/ui/Text.h"
#include "progress/pass/LevelsPass2021Layer.h"

bool LevelsPassTip2021Layer::init() {
    if (!BaseLayer::init()) return false;
    initRootNode("2021LevelsPass/levelspasstip.csb", true);
    find<ui::Text>("TextCnt")->setString(std::to_string(LevelPass::levelPrice));
    onTap("ButtonBuy", [this] {
        leave();
        if (!IapNewSystemUtil::canPayDiamonds(LevelPass::levelPrice)) return;
        // The dialog has already left, so the result is ignored here.
        LevelsPass2021Layer::buy([](bool) {});
    });
    return true;
}
