/*
 * Claims the touches that reach it and holds an entry for the back key while it is in a running
 * scene: onEnter() pushes the entry and onExit() pops it, both with this layer as its owner.
 */
#include "ui/base/ModalLayer.h"

#include "core/KeyBackControl.h"

bool ModalLayer::init(Color4B colour) {
    if (!ColorLayer::init(colour)) return false;
    touchListener = makeTouchListener(true);
    addListener(touchListener);
    return true;
}

bool ModalLayer::onTouchBegan(Touch&) {
    if (const auto callback = touchCallback) callback();
    return true;
}

void ModalLayer::onEnter() {
    KeyBackControl::In().pushKeyBackCallFunc(
        "",
        [this] {
            // Without a callback the key press is simply used up here.
            if (const auto callback = backCallback) callback();
        },
        this);
    ColorLayer::onEnter();
}

void ModalLayer::onExit() {
    ColorLayer::onExit();
    KeyBackControl::In().popKeyBackCallFunc(this);
}
