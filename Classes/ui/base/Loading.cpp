/*
 * Switches scenes, with or without a dark screen in between. Screens are factories in one
 * registry, which Target objects fill and makeTarget() reads. go() fades to a scene that holds
 * only the loading screen; once that fade is over, onEnterTransitionDidFinish() waits a moment and
 * switchScene() builds the real screen. fadeTo() builds it at once.
 */
#include "ui/base/Loading.h"

#include <map>

#include "core/KeyBackControl.h"
#include "core/MultiLanguageUtils.h"
#include "core/SoundControl.h"
#include "engine/loop/Director.h"
#include "kit/Log.h"
#include "ui/base/CommonUtils.h"
#include "ui/base/LoadEffect.h"

namespace {

using Create = std::function<RefPtr<Layer>()>;

// The map is made at the first call, so a Target constructed before main() in another .cpp file
// finds it ready, whatever the order in which the files are initialised.
std::map<Loading::Layers, Create>& targets() {
    static std::map<Loading::Layers, Create> registry;
    return registry;
}

RefPtr<Layer> makeTarget(Loading::Layers target) {
    const auto found = targets().find(target);
    if (found != targets().end()) return found->second();
    Log::error("no screen is registered for the loading target %d", int(target));
    return nullptr;
}

}  // namespace

RefPtr<Scene> createScene(Layer* layer) {
    const RefPtr<Scene> scene = Scene::create();
    if (scene) scene->addChild(layer);
    return scene;
}

Loading::Target::Target(Layers target, Create create) { targets()[target] = std::move(create); }

// create() makes the loading screen, which only remembers the target; the target's own factory
// runs later, in switchScene().
void Loading::go(Layers target) { Director::In().replaceScene(createScene(create(target)), Transition::Fade, 0.5f); }

void Loading::fadeTo(Layers target) {
    Director::In().replaceScene(createScene(makeTarget(target)), Transition::Fade, 0.5f);
}

bool Loading::isMenuOpen() {
    const Scene* const scene = Director::In().getRunningScene();
    return scene && scene->getChildByTag(menuTag);
}

bool Loading::init(Layers newTarget) {
    if (!ColorLayer::init(Color4B{0, 0, 0, 255})) return false;
    target = newTarget;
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
    RefPtr<Layer> next = makeTarget(target);
    // A match that can't be created falls back to the menu. If the menu or another target fails,
    // the player lands in the login scene.
    if (!next && target == Match) {
        Log::error("the match scene can't be created");
        next = makeTarget(Menu);
    }
    if (!next) return CommonUtils::transToLoginScene(false);
    Director::In().replaceScene(createScene(next), Transition::TilesToUpperRight, 0.5f);
}
