/*
 * Fits a screen's scene file to the window and gives its close button and the back key a common
 * way out. A tap on the button, or the back key on a screen without one, ends in goBack(), which
 * calls leave() unless the layer is the bottom screen of its scene. leave() passes the layer and
 * its timeline to ClosingAnimation. onEnter() and onExit() add and remove the back key handler,
 * with the layer itself as the key for removal.
 */
#include "ui/base/BaseLayer.h"

#include "core/KeyBackControl.h"
#include "engine/loop/Director.h"
#include "ui/base/ClosingAnimation.h"

namespace {

constexpr float designWidth = 1136;
constexpr float backgroundHeight = 720;  // of background pictures

constexpr const char* closeButtons[] = {"CloseBtn", "closeBtn", "ButtonClose", "CloseButton",
                                        "BackBtn",  "Back_btn", "SetCloseBtn"};

}  // namespace

void BaseLayer::initRootNode(const std::string& path, bool fullWindow) {
    load(*this, path);
    const Size window = Director::In().getWinSize();
    rootNode->setContentSize({fullWindow ? window.width : designWidth, window.height});
    SceneFile::doLayout(*rootNode);
    if (Node* background = getNodeByName(rootNode, "backGroundImage")) {
        // Stretches only the height: a window 800 high gives 800 / 720, about 1.11.
        background->setScaleY(window.height / backgroundHeight);
    }
    ui::Widget* const button = findCloseButton();
    // A click handler that the button got while the file was loaded takes precedence.
    if (button && !button->hasClickEventListener()) {
        onTap(*button, [this] { goBack(); });
    }
    if (timeline && timeline->hasAnimation("ON")) play("ON");
}

void BaseLayer::leave() { ClosingAnimation::replace(*this, timeline); }

// ---- The back key

void BaseLayer::onEnter() {
    // Registered before the children, whose handlers have priority over this one.
    if (handlesBack)
        KeyBackControl::In().pushKeyBackCallFunc(
            "", [this] { keyBackCallBack(); }, this);
    Layer::onEnter();
}

void BaseLayer::onExit() {
    Layer::onExit();
    KeyBackControl::In().popKeyBackCallFunc(this);
}

void BaseLayer::keyBackCallBack() {
    if (ui::Widget* button = findCloseButton()) {
        // A hidden button still uses up the key, so the screen stays open.
        if (button->isVisibleInTree()) button->click();
        return;
    }
    goBack();
}

void BaseLayer::goBack() {
    const Node& scene = *getParent();
    // All three must hold: directly in the scene, its first child, and at the z-order of screens.
    // A pop-up fails at least the last test and can leave.
    const bool isScreenOfScene = dynamic_cast<const Scene*>(&scene) && scene.getChildren().front() == this &&
                                 getLocalZOrder() == int(ZOrder::Screen);
    if (!isScreenOfScene) leave();
}

ui::Widget* BaseLayer::findCloseButton() const {
    // If a file contains several of these names, the earlier one in the list wins.
    for (const char* name : closeButtons) {
        if (auto* button = dynamic_cast<ui::Widget*>(getNodeByName(rootNode, name))) return button;
    }
    return nullptr;
}

// ---- Touches and keys

void BaseLayer::setTouchListener(RefPtr<Listener> listener) {
    // The old listener goes first, so there is at most one. Null, from setTouchEnabled(false),
    // leaves the layer without any.
    removeListener(touchListener);
    touchListener = std::move(listener);
    addListener(touchListener);
}

void BaseLayer::setTouchEnabled(bool on) {
    if (!on) return setTouchListener(nullptr);
    if (!touchListener) setTouchListener(makeTouchListener(false));
}

void BaseLayer::addKeyboardEventListener() {
    if (keyboardListener) return;  // it stays registered while the layer is outside the scene
    keyboardListener = Listener::create();
    keyboardListener->onKeyPressed = [this](int key) { onKeyPressed(key); };
    keyboardListener->onKeyReleased = [this](int key) { onKeyReleased(key); };
    addListener(keyboardListener);
}
