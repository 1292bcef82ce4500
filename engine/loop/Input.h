#pragma once

#include <algorithm>
#include <functional>
#include <string>
#include <vector>

#include "engine/tree/Touch.h"

class Node;

// Dispatches touches and keys to the running scene's listeners, front to back, and typed text to the focused field.
class Input {
public:
    static Input& In();

    // Queue an input event from the window or a test; dispatchEvents() delivers it in the next step.
    void touch(int id, TouchPhase phase, Vec2 at);
    void key(int code, bool pressed);
    // Typed or pasted text; "\b" deletes a character and "\n" ends the input.
    void text(const std::string& typed);
    void dispatchEvents();

    // Called when the back key is released, except during transitions and text input. Listeners never get this key.
    std::function<void()> onBack;

    // Sets the text focus: `owner` gets typed text until a touch elsewhere, the back key or null ends it. Meanwhile the
    // window offers a keyboard, and listeners get no keys.
    using TextFunction = std::function<void(const std::string& typed)>;
    void setTextFocus(Node* owner, TextFunction function);
    Node* getTextFocus() const { return textFocus; }

    // Captures a touch: only this listener gets its later phases; for all others it is cancelled.
    void capture(Touch& touch, Listener& listener);
    void cancelAll();
    // Call it when the screen has changed under the finger, so that the second half of a double click doesn't hit
    // something new: for up to this time, a touch is ignored if it begins near the last one and within 0.7 seconds.
    void ignoreSecondTap(float seconds = 0.8f) { ignoreSecondTapSeconds = std::max(ignoreSecondTapSeconds, seconds); }
    // Call it when something has opened by itself: ignores all new touches until the player can have noticed it.
    void ignoreTaps() { ignoreTapsSeconds = 0.3f; }
    // Blocks touches on the running scene's children below this z order, except on owners of barriers, until the
    // barrier is removed or its owner destroyed.
    void setBarrier(Node* owner, int belowZ);
    void removeBarrier(Node* owner);
    bool isBarred(const Node& node) const;

private:
    struct Claim {
        WeakPtr<Node> node;
        RefPtr<Listener> listener;
    };
    struct Finger {
        Touch touch;
        std::vector<Claim> claims;
        bool isCaptured = false;  // by one listener
    };
    struct Barrier {
        WeakPtr<Node> owner;
        int belowZ;
    };

    // The listeners at this point, or all for a key, from front to back.
    std::vector<Claim> findReceivers(const Vec2* at) const;
    std::shared_ptr<Finger> find(int id) const;
    bool isIgnored(Vec2 at) const;
    void beginTouch(int id, Vec2 at);
    void continueTouch(int id, TouchPhase phase, Vec2 at);
    void dispatchKey(int code, bool down);
    void dispatchText(const std::string& text);
    // Cancels those claims of a finger for which the test is true.
    template <class Test> static void cancel(Finger& finger, Test test);
    static bool dispatch(const Claim& claim, Touch& touch, TouchPhase phase);

    std::vector<std::function<void()>> events;
    std::vector<std::shared_ptr<Finger>> fingers;
    std::vector<Barrier> barriers;
    Vec2 lastTouch;
    float doubleClickSeconds = 0, ignoreSecondTapSeconds = 0, ignoreTapsSeconds = 0;  // countdowns
    WeakPtr<Node> textFocus;
    TextFunction onText;
};
