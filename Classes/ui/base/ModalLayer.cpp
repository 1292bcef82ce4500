#include "ui/base/ModalLayer.h"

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
