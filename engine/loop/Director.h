#pragma once

#include <atomic>
#include <functional>

#include "engine/base/Geometry.h"
#include "engine/base/Ref.h"

class Canvas;
class Scene;

enum class Transition { None, Fade, TilesToUpperRight };

// Shows one scene and runs the steps of the game, 59 a second.
class Director {
public:
    static constexpr float defaultInterval = 1.0f / 60;
    static Director& In();

    // ---- The window in design units; it never changes after the launch.
    Size getWinSize() const { return winSize; }
    void setDesignResolution(Size size) { winSize = size; }
    float getAnimationInterval() const { return interval; }
    void setAnimationInterval(float seconds) { interval = seconds; }

    // ---- Scenes. A replacement takes effect at the start of the next step; the latest request of a step wins.
    Scene* getRunningScene() const { return running; }
    void replaceScene(Scene* scene, Transition transition = Transition::None, float seconds = 0);
    bool isInTransition() const { return transition != Transition::None; }

    // ---- Standing still. No step at all, from any thread:
    void stopAnimation() { stopped = true; }
    void startAnimation() { stopped = false; }
    bool isStopped() const { return stopped; }
    // No updates, timers and actions, while touches and drawing go on:
    void pause() { paused = true; }
    void resume() { paused = false; }
    bool isPaused() const { return paused; }

    // Ends the program after this step.
    void end() { ended = true; }
    bool isEnded() const { return ended; }

    // One step of the game, without drawing.
    void step();
    void draw(Canvas& canvas);
    // Lets go of the scenes, at the end of the program or of a test.
    void shutDown();

private:
    void replaceNow();
    void finishTransition();

    Size winSize{1136, 640};
    float interval = defaultInterval;
    std::atomic<bool> stopped = false;
    bool paused = false, ended = false;

    RefPtr<Scene> running, next, leaving;
    Transition transition = Transition::None, nextTransition = Transition::None;
    float transitionTime = 0, transitionLength = 0, nextLength = 0;
};
