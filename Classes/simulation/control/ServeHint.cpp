#include "simulation/control/ServeHint.h"

#include <algorithm>

#include "core/MultiLanguageUtils.h"
#include "engine/tree/Actions.h"
#include "engine/ui/Text.h"

namespace {

constexpr int countAction = 5123;
constexpr int serveTimeout = 10;  // seconds until the serve is forced
constexpr int lastSeconds = 6;    // only these are counted down on the screen
constexpr float leftmost = 205;   // to the right of the emote button

}  // namespace

bool ServeHint::init() {
    if (!LoadEffect::init("GameUI/ServeAni.csb")) return false;
    text = BaseNode::find<ui::Text>(this, "serveText");
    playLoop("play");
    scheduleUpdate();
    return true;
}

// Keeps the text on the screen when the player stands at its edge.
void ServeHint::update(float) {
    const float x = getParent()->convertToWorldSpace({}).x;
    setPositionX(std::max(leftmost - x, 0.0f));
}

void ServeHint::start(std::function<void()> onTimeout) {
    stopActionByTag(countAction);
    timeoutCallback = std::move(onTimeout);
    secondsLeft = serveTimeout;
    setVisible(true);
    setTextWithLanguage(text, text::yourServe);
    const auto count = act::repeatForever(act::sequence({act::delay(1), act::call([this] { tick(); })}));
    count->setTag(countAction);
    runAction(count);
}

void ServeHint::clear() {
    stopActionByTag(countAction);
    setVisible(false);
}

void ServeHint::tick() {
    if (--secondsLeft <= 0) return timeoutCallback();  // repeated every second, as a busy player ignores it
    if (secondsLeft > lastSeconds) return;
    setVisible(true);
    text->setString(std::to_string(secondsLeft - 1));
    text->runAction(act::sequence({act::scaleTo(0.2f, 1.2f), act::scaleTo(0.1f, 1)}));
}
