#pragma once

#include <functional>

#include "ui/base/BaseNode.h"

// Plays the animation of a scene file, or a part of it. Each call has its own timeline, so several can run at once.
class EffectAnimation : public Node {
public:
    static RefPtr<EffectAnimation> create(const std::string& path) { return make<EffectAnimation>(path); }
    using Node::init;
    bool init(const std::string& path);

    void playAnimation(bool loop, float speed, std::function<void()> onEnd = {});
    void playFromTo(int from, int to, float speed, bool loop, std::function<void()> onEnd = {});
    void removeSelf() { removeFromParent(); }
    Node* getNodeByName(const std::string& name) const { return BaseNode::getNodeByName(effectNode, name); }

private:
    RefPtr<Timeline> newTimeline(float speed, std::function<void()> onEnd);

    std::string csbPath;
    RefPtr<Node> effectNode;
};
