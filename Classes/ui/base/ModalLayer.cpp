#include "ui/base/ModalLayer.h"

#include "engine/draw/Canvas.h"

bool ModalLayer::init(Color4B colour) {
    if (!Layer::init()) return false;
    ground = colour;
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

void ModalLayer::draw(Canvas& canvas, const Transform& toWorld, float alpha) {
    canvas.fill({{}, getContentSize()}, toWorld, Canvas::colour(ground.rgb(), alpha * float(ground.a) / 255));
}
