#pragma once

#include <gtest/gtest.h>

#include <memory>
#include <source_location>

#include "app/LaunchedGame.h"
#include "engine/loop/Director.h"
#include "tests/support/Errors.h"
#include "tests/support/ScratchFolder.h"
#include "ui/base/Loading.h"

// Fixture for end-to-end tests: the whole game without a display, operated as by a player: tap a widget by its name,
// wait for another one, take a picture. Steps run as fast as they can. The first scene is empty: each test opens its
// own screen.
class Journey : public testing::Test {
protected:
    using Line = std::source_location;  // of the calling test, for failure messages

    // Opens a window of 1136 x 640, or of the size in the environment: WINDOW=1493x640.
    Journey();
    // Restarts the game in a window of another size.
    void launch(Size window);

    virtual void steps(int count);
    void seconds(float time) { steps(int(time * Director::stepsPerSecond)); }
    // The first visible node of this name, or null.
    Node* see(const std::string& name) const;
    // Steps until the node is visible; fails after `longest` seconds of the game's time.
    Node* waitFor(const std::string& name, float longest = 10, Line line = Line::current());
    // The string of a text widget. Waits until it is visible.
    std::string text(const std::string& name, Line line = Line::current());

    Vec2 middleOf(const std::string& name, Line line = Line::current()) const;
    static Vec2 middleOf(const Node& node);

    // Touches the centre of the node of this name for a few steps.
    void tap(const std::string& name, Line line = Line::current());
    void tap(Vec2 at);
    void drag(Vec2 from, Vec2 to);
    void press(int key);

    // Saves the current frame as build/pictures/NAME.png.
    void picture(const std::string& name);

    const ScratchFolder profile;
    std::unique_ptr<LaunchedGame> game;
};
