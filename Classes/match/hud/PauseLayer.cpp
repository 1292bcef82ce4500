/*
 * Builds the pause dialog, asks for an interstitial while its counter is below the online limit,
 * and stops the Director shortly after the opening animation starts. Both buttons end in answer,
 * which resumes the Director, removes the dialog and then reports the choice. isGamePaused tells
 * whether this dialog currently holds the pause.
 */
#include "match/hud/PauseLayer.h"

#include <utility>

#include "NetSystem/host/ADSdk.h"
#include "NetSystem/store/OnlineParamCenter.h"
#include "engine/loop/Director.h"
#include "engine/tree/Actions.h"
#include "engine/ui/Widget.h"
#include "kit/KeyValueStore.h"

namespace {

constexpr Color4B darkness = {0, 0, 0, 230};
constexpr float pauseDelay = 0.25f;
constexpr const char* adCounter = "pauseInterstitial";

}  // namespace

bool PauseLayer::init(bool showAd, AnswerCallback callback) {
    if (!ModalLayer::init(darkness)) return false;
    onAnswered = std::move(callback);
    backCallback = [this] { find<ui::Widget>("continue")->click(); };

    const int maxAds = OnlineParamCenter::getInstance()->getOnlineParam().pause;
    if (showAd && KeyValueStore::getInt(adCounter) < maxAds) {
        ADSdk::getInstance()->showInterstitial("pause", adCounter, {});
    }

    load(*this, "GameUI/Pause.csb");
    rootNode->setContentSize(getContentSize());
    SceneFile::doLayout(*rootNode);
    onTap("quit", [this] { answer(true); });
    onTap("continue", [this] { answer(false); });
    play("ON");
    // The Director stops only after 0.25 s, which leaves the ON animation time to run.
    runAction(act::sequence({act::delay(pauseDelay), act::call([this] { delayPause(); })}));
    return true;
}

void PauseLayer::delayPause() {
    Director::In().pause();
    isGamePaused = true;
}

// Resumes the game also if something else removes the dialog, such as a lost session.
void PauseLayer::onExit() {
    if (isGamePaused) Director::In().resume();
    ModalLayer::onExit();
}

void PauseLayer::answer(bool quits) {
    // Taps before the pause has begun, and second taps, end here. Clearing the flag also keeps
    // onExit from resuming again.
    if (!std::exchange(isGamePaused, false)) return;
    Director::In().resume();
    // Moved to a local, since removal may destroy this layer.
    const AnswerCallback callback = std::move(onAnswered);
    removeFromParent();
    callback(quits);
}
