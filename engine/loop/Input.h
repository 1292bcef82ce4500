#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/tree/Touch.h"

class Node;

// Hands touches and keys to the listeners of the running scene, front to back, and typed text to one text field.
class Input {
public:
    static Input& In();

    // What the window, or a test, reports; handled in the next step.
    void touch(int id, TouchPhase phase, Vec2 at);
    void key(int code, bool pressed);
    // Typed or pasted; "\b" takes a character back and "\n" ends the line.
    void text(const std::string& typed);
    void handle();

    // Called when the back key is let go. No listener hears of that key.
    std::function<void()> onBack;

    // Who gets what is typed, until a touch elsewhere, the back key or null ends it. The window offers a keyboard
    // meanwhile, and no key reaches a listener.
    using TypingFunction = std::function<void(const std::string& typed)>;
    void setTyping(Node* owner, TypingFunction function);
    Node* getTyping() const { return typist; }

    // From here on the touch belongs to this listener alone; everybody else sees it cancelled.
    void takeOver(Touch& touch, Listener& listener);
    void cancelAll();
    // The screen has changed under the finger, and the second half of a double click means what was there before: for
    // a moment nothing hears a touch that begins where the last one did.
    void missSecondTap(int steps = 36) { stepsToSee = steps; }
    // Something has opened by itself: who touches it before he can have noticed means what was there before.
    void missTaps() { stepsToNotice = 18; }
    // No touch reaches anything of the running scene's children below this z order, but for the owner, until the
    // barrier goes.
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
        bool taken = false;  // by one listener for itself
    };
    struct Barrier {
        WeakPtr<Node> owner;
        int belowZ;
    };

    std::vector<Claim> receivers(const Vec2* at) const;
    std::shared_ptr<Finger> find(int id) const;
    bool isMissed(Vec2 at) const;
    void began(int id, Vec2 at);
    void goOn(int id, TouchPhase phase, Vec2 at);
    void pressed(int code, bool down);
    void typed(const std::string& text);
    // Ends those claims of a finger for which the test is true.
    template <class Test> static void cancel(Finger& finger, Test test);
    static bool tell(const Claim& claim, Touch& touch, TouchPhase phase);

    std::vector<std::function<void()>> events;
    std::vector<std::shared_ptr<Finger>> fingers;
    std::vector<Barrier> barriers;
    Vec2 lastTouch;
    int stepsToDoubleClick = 0, stepsToSee = 0, stepsToNotice = 0;
    WeakPtr<Node> typist;
    TypingFunction typing;
};
