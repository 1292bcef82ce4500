/*
 * Sends touches to the input singleton and runs one engine step after each, so a test sees the
 * effect of one event before it sends the next. Widgets made here add their events to one shared
 * string, and taking that string also empties it, so each expectation covers just what happened
 * since the last take.
 */
#pragma once

#include "engine/loop/Input.h"
#include "engine/ui/Widget.h"
#include "tests/engine/SceneTest.h"

// Adds touch input to SceneTest. Every event takes one step.
class TouchInputTest : public SceneTest {
protected:
    static constexpr int mouse = -1;  // as the window numbers it

    static void press(Vec2 at, int finger = mouse) { touch(finger, TouchPhase::Began, at); }
    static void move(Vec2 to, int finger = mouse) { touch(finger, TouchPhase::Moved, to); }
    static void lift(Vec2 at, int finger = mouse) { touch(finger, TouchPhase::Ended, at); }
    static void tap(Vec2 at, int finger = mouse) {
        press(at, finger);
        lift(at, finger);
    }
    static void drag(Vec2 from, Vec2 to, int moves) {
        press(from);
        // Starts at 1 because the press has already covered the start. Two moves from x 200 to 600
        // go to 400 and 600.
        for (int i = 1; i <= moves; ++i) move(from + (to - from) * (float(i) / float(moves)));
        lift(to);
    }

    // Adds a widget that logs its events: "a began, a ended, a clicked".
    template <class W> RefPtr<W> place(const std::string& name, const Rect& area, Node* parent = nullptr) {
        const RefPtr<W> widget = W::create();
        watch(*widget, name);
        widget->setContentSize(area.size);
        widget->setAnchorPoint({});
        // With the anchor at zero, the position is the corner of the area and not its middle.
        widget->setPosition(area.origin);
        (parent ? parent : &scene())->addChild(widget);
        return widget;
    }
    void watch(ui::Widget& widget, const std::string& name) {
        // Indexed by the value of the phase, so the order must match TouchPhase.
        static constexpr const char* phases[] = {"began", "moved", "ended", "cancelled"};
        widget.setName(name);
        widget.addTouchEventListener([=, this](Node&, TouchPhase phase) { logEvent(name, phases[int(phase)]); });
        widget.addClickEventListener([=, this](Node&) { logEvent(name, "clicked"); });
    }
    void logEvent(const std::string& name, const std::string& event) {
        loggedEvents += (loggedEvents.empty() ? "" : ", ") + name + " " + event;
    }
    std::string takeEvents() { return std::exchange(loggedEvents, {}); }

private:
    static void touch(int finger, TouchPhase phase, Vec2 at) {
        Input::In().touch(finger, phase, at);
        steps(1);
    }

    std::string loggedEvents;
};
