#pragma once

#include <gtest/gtest.h>

#include <memory>
#include <source_location>

#include "app/LaunchedGame.h"
#include "tests/support/Errors.h"
#include "tests/support/ScratchFolder.h"
#include "ui/base/Loading.h"

// The whole game without a display, played as a player plays it: tap a widget by its name, wait for another one,
// take a picture. Steps follow each other as fast as the machine can. It begins on an empty stage: each test puts the
// screen there that it is about.
class Journey : public testing::Test {
protected:
    using Line = std::source_location;  // of the test, for its failures

    // In a window of 1136 x 640, or as the environment says: WINDOW=1493x640.
    Journey();
    // Starts the game afresh, in a window of another shape.
    void launch(Size window);

    virtual void steps(int count);
    void seconds(float time) { steps(int(time * 59)); }
    // The first visible node of this name, or null.
    Node* see(const std::string& name) const;
    // Goes on until a node can be seen; fails after some seconds of the game's time.
    Node* waitFor(const std::string& name, float longest = 10, Line line = Line::current());
    // What a text says, as soon as it can be seen.
    std::string text(const std::string& name, Line line = Line::current());

    Vec2 middleOf(const std::string& name, Line line = Line::current()) const;
    static Vec2 middleOf(const Node& node);

    // A finger on the middle of what has this name, for a few steps.
    void tap(const std::string& name, Line line = Line::current());
    void tap(Vec2 at);
    void drag(Vec2 from, Vec2 to);
    void press(int key);

    // Saves what the player sees now as build/pictures/NAME.png.
    void picture(const std::string& name);

    const ScratchFolder profile;
    std::unique_ptr<LaunchedGame> game;
};
