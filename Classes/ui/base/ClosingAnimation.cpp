/*
 * Keeps a removed layer's picture on screen for a moment. replace() takes the layer out of its
 * parent and puts a new node with the layer's children at the same z-order; start() animates that
 * node and then removes it. The children hang below `content`, which is not a child of the node,
 * so draw() visits it explicitly.
 */
#include "ui/base/ClosingAnimation.h"

#include "engine/loop/Director.h"
#include "engine/loop/Input.h"
#include "engine/scene/Timeline.h"
#include "engine/tree/Actions.h"
#include "engine/tree/Touch.h"

namespace {

constexpr const char* animationName = "OFF";
constexpr float duration = 0.15f;

}  // namespace

void ClosingAnimation::replace(Node& layer, Timeline* timeline) {
    // Both references are taken before the removal, which clears the layer's parent and could
    // release the layer itself.
    const RefPtr<Node> kept = &layer, parent = layer.getParent();
    const bool wasVisible = layer.isRunning() && layer.isVisible() && !Director::In().isPaused();
    layer.removeFromParent();
    if (!wasVisible) return;

    Input::In().ignoreSecondTap(0.4f);  // a double click is longer than the animation
    const RefPtr<ClosingAnimation> animation = make<ClosingAnimation>();
    animation->takeChildren(layer);
    parent->addChild(animation, layer.getLocalZOrder());
    animation->start(timeline);
}

void ClosingAnimation::takeChildren(Node& layer) {
    content = Node::create();
    content->setPosition(layer.getPosition());
    // Loops over a copy, because the children change their parent on the way.
    for (const RefPtr<Node>& child : std::vector(layer.getChildren())) content->addChild(child);

    const RefPtr<Listener> blocker = Listener::create();
    blocker->swallowTouches = true;
    // While the game is paused, this node can't finish, so it lets touches pass and isn't drawn.
    blocker->onTouchBegan = [](Touch&) { return !Director::In().isPaused(); };
    addListener(blocker);
}

void ClosingAnimation::start(Timeline* timeline) {
    RefPtr<Action> closing = act::fadeOut(duration);
    if (timeline && timeline->hasAnimation(animationName)) {
        // The tween runs on this node, as `content` gets no steps of its own. It moves the
        // timeline from the first to the last frame of "OFF" in 0.15 seconds, however long the
        // animation is: from frame 30 to 60, it shows frame 45 halfway.
        content->runAction(timeline);
        timeline->play(animationName, false);
        const float from = float(timeline->getCurrentFrame()), to = float(timeline->getEndFrame());
        closing = act::tween(duration, from, to,
                             [kept = RefPtr<Timeline>(timeline)](float frame) { kept->gotoFrameAndPause(int(frame)); });
    }
    runAction(act::sequence({closing, act::removeSelf()}));
}

void ClosingAnimation::draw(Canvas& canvas, const Transform& toWorld, float alpha) {
    if (!Director::In().isPaused()) content->visit(canvas, toWorld, alpha);
}
