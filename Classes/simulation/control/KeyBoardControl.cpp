#include "simulation/control/KeyBoardControl.h"

#include "engine/loop/Director.h"
#include "engine/loop/Touch.h"

namespace {

constexpr int letter(char name) { return KeyA + name - 'A'; }

constexpr KeyBoardControl::Keys keysA = {letter('A'), letter('D'), letter('J'), letter('K'), letter('L')};
constexpr KeyBoardControl::Keys keysB = {KeyLeft, KeyRight, KeyPeriod, KeyEnter, Key0 + 3};

}  // namespace

bool KeyBoardControl::init() {
    if (!BaseLayer::init()) return false;
    keys = &keysA;
    addKeyboardEventListener();
    setBackEnabled(false);
    return true;
}

void KeyBoardControl::setPlayerSide(StandSide newSide, bool useSetA) {
    side = newSide;
    keys = useSetA ? &keysA : &keysB;
}

void KeyBoardControl::onKeyPressed(int key) {
    if (key == keys->left) leftHeld = true, send(ActType::MoveLeft);
    if (key == keys->right) rightHeld = true, send(ActType::MoveRight);
    if (Director::In().isPaused()) return;  // or all strokes would follow as soon as the game goes on
    if (key == keys->shortHit) send(ActType::ShortHit);
    if (key == keys->longHit) send(ActType::LongHit);
    if (key == keys->smash) send(ActType::JumpSmash);
}

void KeyBoardControl::onKeyReleased(int key) {
    if (key == keys->left) {
        leftHeld = false;
        send(rightHeld ? ActType::MoveRight : ActType::Stop);
    }
    if (key == keys->right) {
        rightHeld = false;
        send(leftHeld ? ActType::MoveLeft : ActType::Stop);
    }
}
