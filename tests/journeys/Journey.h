#pragma once

#include <gtest/gtest.h>

#include <memory>
#include <source_location>

#include "app/LaunchedGame.h"
#include "engine/loop/Director.h"
#include "tests/support/Errors.h"
#include "tests/support/ScratchFolder.h"
#include "ui/base/Loading.h"

// Fixture for end-to-end tests: the whole game without a display. A test plays it like a player: taps a widget by its
// name, waits for another one, saves a screenshot. Steps run as fast as they can. The first scene is empty: each test
// opens its own screen.
class Journey : public testing::Test {
protected:
    using Location = std::source_location;  // of the calling test, for failure messages

    // Opens a window of 1136 x 640, or of the size in the environment: WINDOW=1493x640.
    Journey();
    // Restarts the game in a window of another size.
    void launch(Size window);

    virtual void runSteps(int count);
    void waitSeconds(float duration) { runSteps(int(duration * Director::stepsPerSecond)); }
    // The first visible node of this name, or null.
    Node* findVisible(const std::string& name) const;
    // Steps until the node is visible; fails after `timeout` seconds of the game's time.
    Node* waitFor(const std::string& name, float timeout = 10, Location caller = Location::current());
    // The string of a text widget. Waits until it is visible.
    std::string text(const std::string& name, Location caller = Location::current());

    Vec2 middleOf(const std::string& name, Location caller = Location::current()) const;
    static Vec2 middleOf(const Node& node);

    // Waits a few steps, then taps the centre of the node of this name.
    void tap(const std::string& name, Location caller = Location::current());
    void tap(Vec2 at);
    void drag(Vec2 from, Vec2 to);
    void pressKey(int key);

    // Saves the current frame as build/pictures/NAME.png.
    void saveScreenshot(const std::string& name);

    const ScratchFolder profile;
    std::unique_ptr<LaunchedGame> game;
};
