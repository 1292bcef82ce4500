#pragma once

#include <vector>

#include "engine/loop/Touch.h"

class Node;

// Hands touches and keys to the listeners of the running scene, front to back.
class Input {
public:
    static Input& In();

    // What the window, or a test, reports; handled in the next step.
    void touch(int id, TouchPhase phase, Vec2 at);
    void key(int code, bool pressed);
    void handle();

    // From here on the touch belongs to this listener alone; everybody else sees it cancelled.
    void takeOver(Touch& touch, Listener& listener);
    void cancelAll();
    // No touch reaches anything of the running scene's children below this z order, until the barrier goes.
    void setBarrier(Node* owner, int belowZ);
    void removeBarrier(Node* owner);
    // Drops every listener but those of widgets.
    void removeAllListeners();

private:
    struct Event {
        int id;
        TouchPhase phase;
        Vec2 at;
        int key;
        bool pressed;
    };
    struct Claim {
        WeakPtr<Node> node;
        RefPtr<Listener> listener;
    };
    struct Finger {
        Touch touch;
        std::vector<Claim> claims;
    };
    struct Barrier {
        WeakPtr<Node> owner;
        int belowZ;
    };

    std::vector<Claim> receivers(const Vec2* at) const;
    Finger* finger(int id);
    void began(int id, Vec2 at);
    void goOn(int id, TouchPhase phase, Vec2 at);
    void pressed(int code, bool down);
    static void tell(const Claim& claim, Touch& touch, TouchPhase phase);

    std::vector<Event> events;
    std::vector<std::unique_ptr<Finger>> fingers;
    std::vector<Barrier> barriers;
};
