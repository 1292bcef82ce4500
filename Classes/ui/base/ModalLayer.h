#pragma once

#include <functional>

#include "engine/draw/ColorLayer.h"

// A sheet of colour over the window that keeps every touch from what lies behind.
class ModalLayer : public ColorLayer {
public:
    static RefPtr<ModalLayer> create(Color4B colour) { return make<ModalLayer>(colour); }
    using ColorLayer::init;
    bool init(Color4B colour) override;

    // On every touch that begins.
    std::function<void()> touchCallback;

    bool onTouchBegan(Touch& touch) override;
};
