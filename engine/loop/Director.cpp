#include "engine/loop/Director.h"

#include "engine/draw/Canvas.h"
#include "engine/loop/Input.h"
#include "engine/loop/Scheduler.h"
#include "engine/scene/Action.h"
#include "engine/scene/Layer.h"

Director& Director::In() {
    static Director& director = *new Director;  // destructors of the last objects still call it
    return director;
}

void Director::step() {
    if (next) replaceNow();
    Scheduler::In().runPosted();
    Input::In().handle();
    // A transition goes on even while the game is paused, or nothing could end it.
    if (transition != Transition::None && (transitionTime += interval) >= transitionLength) finishTransition();
    if (paused) return;
    Scheduler::In().tick(interval);
    Actions::In().tick(interval);
}

void Director::replaceScene(Scene* scene, Transition how, float seconds) {
    next = scene;
    nextTransition = how;
    nextLength = seconds;
}

void Director::replaceNow() {
    if (transition != Transition::None) finishTransition();
    paused = false;
    RefPtr<Scene> old = std::exchange(running, std::exchange(next, nullptr));
    Input::In().cancelAll();
    if (old) {
        old->onExitTransitionDidStart();
        old->onExit();
    }
    if (old && nextTransition != Transition::None) {
        transition = nextTransition;
        transitionTime = 0;
        transitionLength = nextLength;
        leaving = std::move(old);
        running->onEnter();
        return;
    }
    if (old) old->cleanup();
    old = nullptr;  // its destructors run before the new scene enters
    running->onEnter();
    running->onEnterTransitionDidFinish();
}

void Director::finishTransition() {
    transition = Transition::None;
    leaving->cleanup();
    leaving = nullptr;
    running->onEnterTransitionDidFinish();
}

void Director::draw(Canvas& canvas) {
    canvas.begin(winSize);
    if (running) running->visit(canvas, {}, 1);
    if (leaving) leaving->visit(canvas, {}, 1 - transitionTime / transitionLength);
    canvas.finish();
}

void Director::shutDown() {
    stopped = paused = ended = false;
    if (transition != Transition::None) finishTransition();
    next = nullptr;
    const RefPtr<Scene> last = std::exchange(running, nullptr);
    if (!last) return;
    last->onExitTransitionDidStart();
    last->onExit();
    last->cleanup();
}
