/*
 * Turns key presses into actions: A and D move, while J, K and L play strokes. The held flags let
 * a release fall back on the other direction.
 */
#include "simulation/control/KeyBoardControl.h"

#include "engine/loop/Director.h"
#include "engine/tree/Touch.h"

namespace {

// Relies on the key codes of the letters being consecutive.
constexpr int letter(char name) { return KeyA + name - 'A'; }

constexpr int left = letter('A'), right = letter('D');
constexpr int shortHit = letter('J'), longHit = letter('K'), smash = letter('L');

}  // namespace

bool KeyBoardControl::init() {
    if (!BaseLayer::init()) return false;
    addKeyboardEventListener();
    setBackEnabled(false);
    return true;
}

void KeyBoardControl::onKeyPressed(int key) {
    if (key == left) {
        leftHeld = true;
        send(ActType::MoveLeft);
    }
    if (key == right) {
        rightHeld = true;
        send(ActType::MoveRight);
    }
    if (Director::In().isPaused()) return;  // or the queued strokes would be played on resume
    if (key == shortHit) send(ActType::ShortHit);
    if (key == longHit) send(ActType::LongHit);
    if (key == smash) send(ActType::JumpSmash);
}

void KeyBoardControl::onKeyReleased(int key) {
    if (key == left) {
        leftHeld = false;
        // With both keys down, releasing A continues to the right instead of stopping; the flag
        // must be cleared on release for this.
        send(rightHeld ? ActType::MoveRight : ActType::Stop);
    }
    if (key == right) {
        rightHeld = false;
        send(leftHeld ? ActType::MoveLeft : ActType::Stop);
    }
}
