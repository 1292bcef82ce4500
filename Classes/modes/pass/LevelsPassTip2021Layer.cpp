#include "modes/pass/LevelsPassTip2021Layer.h"

#include "core/SoundControl.h"
#include "economy/rewards/IapNewSystemUtil.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"
#include "progress/pass/LevelsPass2021Layer.h"

bool LevelsPassTip2021Layer::init() {
    if (!BaseLayer::init()) return false;
    initRootNode("2021LevelsPass/levelspasstip.csb", true);
    find<ui::Text>("TextCnt")->setString(std::to_string(LevelPass::levelPrice));
    find<ui::Button>("ButtonBuy")->addClickEventListener([this](Node&) {
        SoundControl::sharedCenter()->myPlayEffect("button");
        leave();
        if (!IapNewSystemUtil::canPayDiamonds(LevelPass::levelPrice)) return;
        LevelsPass2021Layer::buy([](bool) {});
    });
    return true;
}
