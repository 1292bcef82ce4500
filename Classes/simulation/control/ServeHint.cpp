#include "simulation/control/ServeHint.h"

#include "core/MultiLanguageUtils.h"
#include "engine/scene/Actions.h"
#include "engine/scene/SceneFile.h"
#include "engine/scene/Timeline.h"
#include "engine/ui/Text.h"
#include "ui/base/BaseLayer.h"

namespace {

constexpr int countAction = 5123;
constexpr int patience = 9;     // seconds until the hint serves
constexpr int lastSeconds = 6;  // that are shown

}  // namespace

bool ServeHint::init() {
    const RefPtr<Node> tree = SceneFile::load("GameUI/ServeAni.csb");
    const RefPtr<Timeline> timeline = Timeline::load("GameUI/ServeAni.csb");
    if (!tree || !timeline) return true;
    addChild(tree);
    tree->runAction(timeline);
    timeline->play("play", true);
    text = dynamic_cast<ui::Text*>(BaseLayer::getNodeByName(tree, "serveText"));
    return true;
}

void ServeHint::start(std::function<void()> whenOver) {
    stopActionByTag(countAction);
    serve = std::move(whenOver);
    secondsLeft = patience;
    setVisible(true);
    if (text) setTextWithLanguage(text, 911);
    const auto count = act::repeat(act::sequence({act::delay(1), act::call([this] { tick(); })}), patience + 1);
    count->setTag(countAction);
    runAction(count);
}

void ServeHint::clear() {
    stopActionByTag(countAction);
    setVisible(false);
}

void ServeHint::tick() {
    const int left = secondsLeft--;
    if (left == 0) {
        clear();
        return serve();
    }
    if (left > lastSeconds || !text) return;
    text->setString(std::to_string(left - 1));
    text->runAction(act::sequence({act::scaleTo(0.2f, 1.2f), act::scaleTo(0.1f, 1)}));
}
