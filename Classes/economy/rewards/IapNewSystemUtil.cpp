#include "economy/rewards/IapNewSystemUtil.h"

#include "core/MultiLanguageUtils.h"
#include "menu/TipsNode.h"
#include "ui/base/Height.h"

namespace {

void show(int textId) {
    Scene* const scene = Director::In().getRunningScene();
    if (!scene) return;
    const char* const name = "tipsNodeName";
    scene->removeChildByName(name);
    const RefPtr<TipsNode> tip = TipsNode::create();
    tip->initAfterLoadFromCsb({{getStringWithId(textId), {255, 169, 0}}});
    tip->setName(name);
    tip->setPosition(Rect{{}, Director::In().getWinSize()}.middle());
    openPopUp(tip, Height::Tips);
}

}  // namespace

void IapNewSystemUtil::popUpTipsWhenNotEnoughCoins() { show(126); }
void IapNewSystemUtil::popUpTipsWhenNotEnoughDiamonds() { show(408); }
void IapNewSystemUtil::popUpTipsWhenNotEnoughPkScore() { show(1204); }
