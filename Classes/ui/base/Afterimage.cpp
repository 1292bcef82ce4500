/*
 * Takes a closed layer out of the tree and lets its children fade or play their closing animation
 * for 0.15 seconds. replace() moves them into a new Afterimage at the same place and depth, which
 * removes itself at the end.
 */
#include "ui/base/Afterimage.h"

#include "engine/loop/Director.h"
#include "engine/scene/Timeline.h"
#include "engine/tree/Actions.h"
#include "engine/tree/Touch.h"

namespace {

constexpr const char* closing = "OFF";
constexpr float closingSeconds = 0.15f;

}  // namespace

void Afterimage::replace(Node& layer, Timeline* timeline) {
    // Removing the layer could release the last reference to it, but its children are still needed
    // below.
    const RefPtr<Node> kept = &layer, parent = layer.getParent();
    // Has to be asked before the removal, after which the layer is no longer running.
    const bool seen = layer.isRunning() && layer.isVisible() && !Director::In().isPaused();
    layer.removeFromParent();
    if (!seen) return;

    const RefPtr<Afterimage> image = make<Afterimage>();
    image->takeLooks(layer);
    parent->addChild(image, layer.getLocalZOrder());
    image->fadeAway(timeline);
}

void Afterimage::takeLooks(Node& layer) {
    looks = Node::create();
    looks->setPosition(layer.getPosition());
    // Loops over a copy, as moving a child changes the layer's own list.
    for (const RefPtr<Node>& child : std::vector(layer.getChildren())) looks->addChild(child);

    const RefPtr<Listener> shield = Listener::create();
    shield->swallowTouches = true;
    // While the game is paused, this node can't finish, so it lets touches pass and isn't drawn.
    shield->onTouchBegan = [](Touch&) { return !Director::In().isPaused(); };
    addListener(shield);
}

void Afterimage::fadeAway(Timeline* timeline) {
    RefPtr<Action> change = act::fadeOut(closingSeconds);
    if (timeline && timeline->hasAnimation(closing)) {
        looks->runAction(timeline);
        timeline->play(closing, false);
        // Read after play(), which selects the animation. The tween then sets the frames itself,
        // so the animation fits into closingSeconds whatever its length: from frame 40 to 52, it
        // is at 46 halfway.
        const float from = float(timeline->getCurrentFrame()), to = float(timeline->getEndFrame());
        change = act::tween(closingSeconds, from, to,
                            [kept = RefPtr<Timeline>(timeline)](float frame) { kept->gotoFrameAndPause(int(frame)); });
    }
    runAction(act::sequence({change, act::removeSelf()}));
}

void Afterimage::draw(Canvas& canvas, const Transform& toWorld, float alpha) {
    if (!Director::In().isPaused()) looks->visit(canvas, toWorld, alpha);
}
