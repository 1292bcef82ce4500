/*
 * Loads the scene file once for its nodes, and again through the stored path for the timeline of
 * each play call. Both play methods get a timeline that already runs on effectNode, then choose
 * its frames and looping.
 */
#include "dormant/widgets/EffectAnimation.h"

bool EffectAnimation::init(const std::string& path) {
    csbPath = path;
    effectNode = BaseNode::load(path);
    addChild(effectNode);
    return true;
}

RefPtr<Timeline> EffectAnimation::newTimeline(float speed, std::function<void()> onEnd) {
    const RefPtr<Timeline> timeline = Timeline::load(csbPath);
    timeline->setLastFrameCallback(std::move(onEnd));
    timeline->setSpeed(speed);
    effectNode->runAction(timeline);
    return timeline;
}

void EffectAnimation::playAnimation(bool loop, float speed, std::function<void()> onEnd) {
    newTimeline(speed, std::move(onEnd))->playFrom(0, loop);
}

void EffectAnimation::playFromTo(int from, int to, float speed, bool loop, std::function<void()> onEnd) {
    newTimeline(speed, std::move(onEnd))->play(from, to, loop);
}
