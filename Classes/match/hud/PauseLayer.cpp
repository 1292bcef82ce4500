#include "match/hud/PauseLayer.h"

#include <utility>

#include "NetSystem/host/ADSdk.h"
#include "NetSystem/store/OnlineParamCenter.h"
#include "core/MultiLanguageUtils.h"
#include "core/SoundControl.h"
#include "engine/loop/Director.h"
#include "engine/scene/Actions.h"
#include "engine/ui/Button.h"
#include "kit/KeyValueStore.h"
#include "ui/base/Tools.h"

namespace {

constexpr Color4B darkness = {0, 0, 0, 230};
constexpr float untilPause = 0.25f;
constexpr const char* adCounter = "pauseInterstitial";

RefPtr<ui::Text> createText(int id, int size) {
    const RefPtr<ui::Text> text = ui::Text::create();
    setTextWithLanguage(text, id, size);
    return text;
}

}  // namespace

bool PauseLayer::init(bool showAd, Answered whoAsks) {
    if (!ModalLayer::init(darkness)) return false;
    answered = std::move(whoAsks);
    backCallback = [this] { btnCallBack(Continue); };

    const int mostAds = OnlineParamCenter::getInstance()->getOnlineParam().pause;
    if (showAd && KeyValueStore::getInt(adCounter) < mostAds) {
        ADSdk::getInstance()->showInterstitial("pause", adCounter, {});
    }

    const Size window = getContentSize();
    const RefPtr<ui::Text> title = createText(102, 50);
    title->setPosition({window.width / 2, window.height / 2});
    addChild(title);
    addButton("Riruvudur/GameUI/Images/Continue-Button.png", {window.width - 305, 76}, 116, Continue);
    addButton("Riruvudur/GameUI/Images/Quit-Button.png", {298, 76}, 565, Quit);
    runAction(act::sequence({act::delay(untilPause), act::call([this] { delayPause(); })}));
    return true;
}

void PauseLayer::addButton(const char* picture, Vec2 at, int textId, Tag tag) {
    ui::Button* const button = Tools::createScaleButton(picture, at, this, [this, tag](Node&) { btnCallBack(tag); });
    const RefPtr<ui::Text> caption = createText(textId, 30);
    caption->setPosition({button->getContentSize().width / 2, button->getContentSize().height + 25});
    button->addChild(caption);
}

void PauseLayer::delayPause() {
    Director::In().pause();
    active = true;
}

// Whatever takes the layer away, a lost session, say, must not leave the game standing.
void PauseLayer::onExit() {
    if (active) Director::In().resume();
    ModalLayer::onExit();
}

void PauseLayer::btnCallBack(Tag tag) {
    if (!std::exchange(active, false)) return;
    Director::In().resume();
    SoundControl::sharedCenter()->myPlayEffect("button");
    const Answered tell = std::move(answered);
    removeFromParent();
    tell(tag == Quit);
}
