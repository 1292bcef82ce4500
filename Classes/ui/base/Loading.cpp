#include "ui/base/Loading.h"

#include "app/GameApplication.h"
#include "core/KeyBackControl.h"
#include "core/MultiLanguageUtils.h"
#include "core/SoundControl.h"
#include "engine/loop/Director.h"
#include "kit/Log.h"
#include "match/GameLayer.h"
#include "menu/MainLayer5.h"
#include "online/match/VsGameLayer.h"
#include "ui/base/CommonUtils.h"
#include "ui/base/LoadEffect.h"

namespace {

RefPtr<Layer> makeTarget(Loading::Layers target) {
    if (target == Loading::Match) {
        if (const auto match = GameLayer::create(getNextMatch())) return match;
        Log::error("the match can't be built");
    }
    if (target == Loading::OnlineMatch) return VsGameLayer::create();
    return MainLayer5::create(MainLayer5::Main);
}

}  // namespace

void Loading::go(Layers target) { Director::In().replaceScene(createScene(create(target)), Transition::Fade, 0.5f); }

bool Loading::init(Layers itsTarget) {
    if (!ColorLayer::init(Color4B{0, 0, 0, 255})) return false;
    target = itsTarget;
    KeyBackControl::In().clear();
    SoundControl::sharedCenter()->myStopBackMusic();
    const RefPtr<LoadEffect> shuttle = LoadEffect::create(getCsbWithLanguage("LoginLayer/MENU_Loading_cn"));
    shuttle->setPosition(Rect{{}, getContentSize()}.middle());
    shuttle->playLoop("Loading");
    addChild(shuttle);
    return true;
}

void Loading::onEnterTransitionDidFinish() {
    ColorLayer::onEnterTransitionDidFinish();
    after(0.4f, [this] { switchScene(); });
}

void Loading::switchScene() {
    const RefPtr<Layer> next = makeTarget(target);
    if (!next) return CommonUtils::transToLoginScene(false);
    Director::In().replaceScene(createScene(next), Transition::TilesToUpperRight, 0.5f);
}
