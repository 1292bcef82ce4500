/*
 * Plays the animations of one scene file one after another on a single timeline. start() runs an
 * entry, and the timeline's last-frame callback leads to lastFrame(), which takes the next entry
 * from the queue or, when none is left, reports the end and may remove the effect.
 */
#include "ui/base/LoadEffect.h"

bool LoadEffect::init(const std::string& path) {
    initRootNode(path);
    timeline->gotoFrameAndPause(0);
    timeline->setLastFrameCallback(ifAlive(this, [this] { lastFrame(); }));
    return true;
}

// ---- Playing

void LoadEffect::start(const FrameToPlay& frames) {
    currentAnimation = frames.name;
    timeline->play(frames.name, frames.loop);
}

void LoadEffect::play(const std::string& name, bool loop) {
    pendingFrames.clear();
    start({loop, name});
}

void LoadEffect::playThenLoop(const std::string& first, const std::string& second) {
    play(first);
    pushFrames(second, true);
}

void LoadEffect::playThenDelete(const std::string& name) {
    isDeleteInEnd = true;
    play(name);
}

void LoadEffect::stopAt(int frame) {
    pendingFrames.clear();
    currentAnimation.clear();
    timeline->gotoFrameAndPause(frame);
}

// ---- The end

LoadEffect* LoadEffect::deleteInEnd(bool flag) {
    isDeleteInEnd = flag;
    return this;
}

void LoadEffect::lastFrame() {
    // A looping entry gives way after its current pass if another one is waiting, because each
    // pass ends here.
    if (!pendingFrames.empty()) {
        const FrameToPlay next = pendingFrames.front();
        pendingFrames.pop_front();
        return start(next);
    }
    // The callback may drop the last other reference to this effect, which is still needed for the
    // line after it.
    const RefPtr<LoadEffect> kept = this;
    if (const auto callback = endCallback) callback();
    if (isDeleteInEnd) removeFromParent();
}
