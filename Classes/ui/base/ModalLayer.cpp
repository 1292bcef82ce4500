#include "ui/base/ModalLayer.h"

bool ModalLayer::init(Color4B colour) {
    if (!ColorLayer::init(colour)) return false;
    touchListener = Listener::create();
    touchListener->swallowTouches = true;
    touchListener->onTouchBegan = [this](Touch& touch) { return onTouchBegan(touch); };
    addListener(touchListener);
    return true;
}

bool ModalLayer::onTouchBegan(Touch&) {
    if (const auto callback = touchCallback) callback();
    return true;
}
