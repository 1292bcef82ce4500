#pragma once

#include <atomic>

#include "engine/base/Geometry.h"
#include "engine/base/Ref.h"

class Canvas;
class Picture;
class Scene;

// The effect with which the next scene replaces the last frame of the old one.
enum class Transition { None, Fade, TilesToUpperRight };

// Owns the running scene, advances the game step by step and draws it.
class Director {
public:
    static constexpr int stepsPerSecond = 59;
    static constexpr float stepSeconds = 1.0f / stepsPerSecond;
    static Director& In();

    // The design resolution, fixed after launch.
    Size getWinSize() const { return winSize; }
    void setDesignResolution(Size size) { winSize = size; }

    // ---- Scenes. A replacement takes effect at the start of the next step; the latest request of a step wins.
    Scene* getRunningScene() const { return running; }
    // During a transition the new scene runs already, but no touch or key reaches it.
    void replaceScene(Scene* scene, Transition transition = Transition::None, float seconds = 0);
    bool isInTransition() const { return oldScene; }

    // ---- Stopping and pausing. Stop and restart all steps, from any thread:
    void stopAnimation() { stopped = true; }
    void startAnimation() { stopped = false; }
    bool isStopped() const { return stopped; }
    // Pause and resume updates, timers and actions, but not touches and drawing:
    void pause() { paused = true; }
    void resume() { paused = false; }
    bool isPaused() const { return paused; }

    // Ends the program after this step.
    void end() { ended = true; }
    bool isEnded() const { return ended; }

    // One step of the game, without drawing.
    void step();
    // Adds the running scene to the canvas; the caller then draws it with Canvas::finish().
    void draw(Canvas& canvas);
    // Releases the scenes, at the end of the program or of a test.
    void shutDown();

private:
    void switchScene();
    void finishTransition();

    Size winSize{1136, 640};
    std::atomic<bool> stopped = false;
    bool paused = false, ended = false;

    struct TransitionState {
        Transition kind = Transition::None;
        float seconds = 0, passed = 0;
    };

    RefPtr<Scene> running, next, oldScene;
    TransitionState nextTransition, transition;
    RefPtr<Picture> lastPicture;  // last frame of the old scene, drawn over the new one
};
