#pragma once

#include <functional>
#include <vector>

#include "engine/base/Geometry.h"
#include "engine/base/Ref.h"

// One finger on the glass, from began to ended. The mouse is one as well.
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

// What a node does with touches and keys. All nodes are asked from front to back, as they are drawn; who claims a touch
// gets its later phases too, and a listener that swallows ends the asking.
class Listener : public Ref {
public:
    std::function<bool(Touch&)> onTouchBegan;  // whether it claims the touch
    std::function<void(Touch&)> onTouchMoved, onTouchEnded, onTouchCancelled;
    bool swallowTouches = false;
    bool followsChildren = false;  // is asked for touches as well that something below its node has swallowed: lists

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
