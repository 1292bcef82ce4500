#include "ui/base/SceneOwner.h"

#include "core/MultiLanguageUtils.h"
#include "engine/loop/Director.h"
#include "kit/Log.h"

// ---- The tree

void SceneOwner::load(Node& owner, const std::string& path) {
    rootNode = SceneFile::load(path, this);
    if (rootNode) timeline = Timeline::load(path);
    if (!rootNode) rootNode = Node::create();  // the loader has said why
    owner.addChild(rootNode);
    rootNode->runAction(timeline);
    handelWithFile(rootNode);
}

Node* SceneOwner::getNodeByName(Node* start, const std::string& name) {
    if (!start || start->getName() == name) return start;
    for (const RefPtr<Node>& child : start->getChildren()) {
        if (Node* found = getNodeByName(child, name)) return found;
    }
    return nullptr;
}

void SceneOwner::useInstead(Node* start, Node* substitute, const std::string& name) {
    Log::error("no widget \"%s\" of the kind wanted", name.c_str());
    static const RefPtr<Node>& nowhere = *new RefPtr<Node>(Node::create());
    substitute->setVisible(false);
    (start ? start : nowhere.get())->addChild(substitute);
}

// ---- Animations

void SceneOwner::play(const std::string& animation, bool loop) {
    if (timeline) playNow(*timeline, animation, loop);
}

void playNow(Timeline& timeline, const std::string& animation, bool loop) {
    timeline.play(animation, loop);
    if (!loop && Director::In().isPaused()) timeline.gotoFrameAndPause(timeline.getEndFrame());
}

// ---- What the widgets of the scene file report

ui::TouchCallback SceneOwner::onLocateTouchCallback(const std::string&) {
    return [this](Node& sender, TouchPhase phase) { onTouch(sender, phase); };
}

ui::ClickCallback SceneOwner::onLocateClickCallback(const std::string& name) {
    return [this, name](Node& sender) { onClick(sender, name); };
}

ui::EventCallback SceneOwner::onLocateEventCallback(const std::string&) {
    return [this](Node& sender, int event) { onEvent(sender, event); };
}
