#pragma once

#include <functional>
#include <vector>

#include "engine/base/Geometry.h"
#include "engine/base/Ref.h"

// One finger, or the mouse, from press to release.
class Touch {
public:
    Touch(int id, Vec2 at) : id(id), start(at), previous(at), location(at) {}

    int getID() const { return id; }
    Vec2 getLocation() const { return location; }
    Vec2 getStartLocation() const { return start; }
    Vec2 getPreviousLocation() const { return previous; }

private:
    friend class Input;
    int id;
    Vec2 start, previous, location;
};

enum class TouchPhase { Began, Moved, Ended, Cancelled };

// A node's callbacks for touches and keys. Listeners are asked from front to back in draw order. One that claims a
// touch gets its later phases too; one that swallows it keeps it from those behind.
class Listener : public Ref {
public:
    std::function<bool(Touch&)> onTouchBegan;  // whether it claims the touch
    std::function<void(Touch&)> onTouchMoved, onTouchEnded, onTouchCancelled;
    bool swallowTouches = false;
    bool followsChildren = false;  // also gets touches that a descendant of its node has swallowed; for lists

    std::function<void(int key)> onKeyPressed, onKeyReleased;

    static RefPtr<Listener> create() { return make<Listener>(); }
};

// Key codes that the game knows.
enum Key {
    KeyNone = 0,
    KeyBack = 6,
    KeyLeft = 26,
    KeyRight = 27,
    KeyEnter = 35,
    KeyPeriod = 74,
    Key0 = 76,
    KeyA = 124
};
