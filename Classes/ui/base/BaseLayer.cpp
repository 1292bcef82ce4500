#include "ui/base/BaseLayer.h"

#include "app/GameApplication.h"
#include "ui/base/Afterimage.h"

namespace {

constexpr float drawnWidth = 1136;
constexpr float groundHeight = 720;  // of the pictures that fill a screen

}  // namespace

void BaseLayer::initRootNode(const std::string& path, bool fullWindow) {
    load(*this, path);
    rootNode->setContentSize({fullWindow ? m_screenSize.width : drawnWidth, m_screenSize.height});
    SceneFile::doLayout(*rootNode);
    if (Node* ground = getNodeByName(rootNode, "backGroundImage")) {
        ground->setScaleY(m_screenSize.height / groundHeight);
    }
    if (timeline && timeline->hasAnimation("ON")) play("ON");
}

void BaseLayer::leave() { Afterimage::replace(*this, timeline); }

// ---- Touches and keys

void BaseLayer::setTouchListener(RefPtr<Listener> listener) {
    removeListener(touchListener);
    touchListener = std::move(listener);
    addListener(touchListener);
}

void BaseLayer::setTouchEnabled(bool on) {
    if (!on) return setTouchListener(nullptr);
    if (!touchListener) setTouchListener(makeTouchListener(false));
}

void BaseLayer::setTouchesEnabled(bool on) {
    if (!on) return setTouchListener(nullptr);
    if (touchListener) return;
    const RefPtr<Listener> listener = Listener::create();
    listener->onTouches = [this](const std::vector<Touch*>& touches, TouchPhase phase) {
        switch (phase) {
            case TouchPhase::Began: return onTouchesBegan(touches);
            case TouchPhase::Moved: return onTouchesMoved(touches);
            case TouchPhase::Ended: return onTouchesEnded(touches);
            case TouchPhase::Cancelled: return onTouchesCancelled(touches);
        }
    };
    setTouchListener(listener);
}

void BaseLayer::addKeyboardEventListener() {
    if (keyboardListener) return;  // it only rested while the layer was away
    keyboardListener = Listener::create();
    keyboardListener->onKeyPressed = [this](int key) { onKeyPressed(key); };
    keyboardListener->onKeyReleased = [this](int key) { onKeyReleased(key); };
    addListener(keyboardListener);
}

void BaseLayer::removeKeyboardEventListener() {
    removeListener(keyboardListener);
    keyboardListener = nullptr;
}

void BaseLayer::onKeyReleased(int key) {
    if (key == KeyBack) keyBackCallBack();
}
