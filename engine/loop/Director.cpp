#include "engine/loop/Director.h"

#include <algorithm>
#include <limits>

#include "engine/draw/Canvas.h"
#include "engine/draw/Picture.h"
#include "engine/loop/Input.h"
#include "engine/loop/Layer.h"
#include "engine/loop/Window.h"
#include "engine/tree/Action.h"
#include "engine/tree/Scheduler.h"

namespace {

// Draw the last frame of the old scene during a transition. `share` of the transition has passed, 0 to 1.

void drawFading(Canvas& canvas, const Picture& last, float share) {
    canvas.picture(last, {}, last.getSize(), Canvas::colour({}, 1 - share));
}

// Each tile shrinks to nothing, the one in the upper right corner last.
void drawTiles(Canvas& canvas, const Picture& last, float share) {
    constexpr int columns = 16, rows = 9;
    constexpr float shrinking = 0.4f;  // share of the time that one tile takes
    const Size tile{last.getSize().width / columns, last.getSize().height / rows};
    for (int i = 0; i < columns * rows; ++i) {
        const float x = float(i % columns), y = float(i / columns);  // from the upper left
        const float start = (1 - shrinking) * (x / (columns - 1) + 1 - y / (rows - 1)) / 2;
        const float scale = 1 - std::clamp((share - start) / shrinking, 0.0f, 1.0f);
        const Vec2 middle{(x + 0.5f) * tile.width, last.getSize().height - (y + 0.5f) * tile.height};
        const Transform place{
            scale, 0, 0, scale, middle.x - tile.width / 2 * scale, middle.y - tile.height / 2 * scale};
        canvas.picture(*last.crop({{x * tile.width, y * tile.height}, tile}), place, tile, Canvas::colour({}, 1));
    }
}

}  // namespace

Director& Director::In() {
    static Director& director = *new Director;  // never destroyed: destructors at exit still call it
    return director;
}

void Director::step() {
    if (next) switchScene();
    Scheduler::In().runPosted();
    Input::In().dispatchEvents();
    // Transitions also run while the game is paused: they block input, so nothing could resume it.
    if (oldScene && (transition.passed += stepSeconds) >= transition.seconds) finishTransition();
    if (paused) return;
    Scheduler::In().tick(stepSeconds);
    Actions::In().tick(stepSeconds);
}

void Director::replaceScene(Scene* scene, Transition kind, float seconds) {
    next = scene;
    nextTransition = {kind, seconds};
}

void Director::switchScene() {
    if (oldScene) finishTransition();
    transition = nextTransition;
    const bool isImmediate = transition.kind == Transition::None || !running;
    if (!isImmediate && Window::In()) {
        const Pixels seen = Window::In()->capture();
        lastPicture = Picture::create(Texture::create(seen), float(seen.width) / winSize.width);
    }

    RefPtr<Scene> old = std::exchange(running, std::exchange(next, nullptr));
    Input::In().cancelAll();
    if (old) {
        old->onExitTransitionDidStart();
        old->onExit();
    }
    paused = false;  // the new scene couldn't resume a pause of the old one
    if (!isImmediate) {
        oldScene = std::move(old);
        return running->onEnter();
    }
    if (old) old->cleanup();
    old = nullptr;  // destroyed before the new scene enters
    Picture::removeUnused();
    running->onEnter();
    running->onEnterTransitionDidFinish();
}

void Director::finishTransition() {
    lastPicture = nullptr;
    RefPtr<Scene> old = std::exchange(oldScene, nullptr);
    old->cleanup();
    old = nullptr;
    Picture::removeUnused();
    running->onEnterTransitionDidFinish();
}

void Director::draw(Canvas& canvas) {
    canvas.begin(winSize);
    if (running) running->visit(canvas, {}, 1);
    if (lastPicture) {
        canvas.setGlobalZ(std::numeric_limits<float>::max());
        const auto drawLast = transition.kind == Transition::Fade ? drawFading : drawTiles;
        drawLast(canvas, *lastPicture, transition.passed / transition.seconds);
    }
}

void Director::shutDown() {
    stopped = paused = ended = false;
    if (oldScene) finishTransition();
    next = nullptr;
    const RefPtr<Scene> last = std::exchange(running, nullptr);
    if (!last) return;
    last->onExitTransitionDidStart();
    last->onExit();
    last->cleanup();
}
