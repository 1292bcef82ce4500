#include "ui/base/SceneOwner.h"

#include "core/MultiLanguageUtils.h"
#include "core/SoundControl.h"
#include "engine/loop/Director.h"
#include "kit/Log.h"

namespace {

// No animation runs while the game is paused, so this one jumps to its end: a pop-up stuck in its first frame would be
// invisible and block touches. Don't pause the game while one is opening.
void playNow(Timeline& timeline, const std::string& animation, bool loop) {
    timeline.play(animation, loop);
    if (!loop && Director::In().isPaused()) timeline.gotoFrameAndPause(timeline.getEndFrame());
}

}  // namespace

// ---- The tree

RefPtr<Node> SceneOwner::load(const std::string& path, WidgetCallbackHandler* handler) {
    const RefPtr<Node> tree = SceneFile::load(path, handler);
    if (!tree) return Node::create();  // the loader has logged the error
    handelWithFile(tree);
    return tree;
}

void SceneOwner::load(Node& owner, const std::string& path) {
    rootNode = load(path, this);
    timeline = Timeline::load(path);
    owner.addChild(rootNode);
    rootNode->runAction(timeline);
}

Node* SceneOwner::getNodeByName(Node* start, const std::string& name) {
    if (!start || start->getName() == name) return start;
    for (const RefPtr<Node>& child : start->getChildren()) {
        if (Node* found = getNodeByName(child, name)) return found;
    }
    return nullptr;
}

void SceneOwner::addSubstitute(Node* start, Node* substitute, const std::string& name) {
    Log::error("the scene has no widget \"%s\" of the requested type", name.c_str());
    static const RefPtr<Node>& nowhere = *new RefPtr<Node>(Node::create());
    substitute->setVisible(false);
    (start ? start : nowhere.get())->addChild(substitute);
}

void SceneOwner::onTap(ui::Widget& widget, std::function<void()> action, const char* sound) {
    widget.addClickEventListener([action = std::move(action), sound](Node&) {
        SoundControl::sharedCenter()->myPlayEffect(sound);
        action();
    });
}

// ---- Animations

void SceneOwner::play(const std::string& animation, bool loop) {
    if (timeline) playNow(*timeline, animation, loop);
}

void SceneOwner::play(Node* node, const std::string& animation, bool loop) {
    if (Timeline* own = Timeline::of(*node, animation)) playNow(*own, animation, loop);
}

// ---- Events of the widgets

ui::TouchCallback SceneOwner::onLocateTouchCallback(const std::string&) {
    return [this](Node& sender, TouchPhase phase) { onTouch(sender, phase); };
}

ui::ClickCallback SceneOwner::onLocateClickCallback(const std::string& name) {
    return [this, name](Node& sender) { onClick(sender, name); };
}

ui::EventCallback SceneOwner::onLocateEventCallback(const std::string&) {
    return [this](Node& sender, int event) { onEvent(sender, event); };
}
