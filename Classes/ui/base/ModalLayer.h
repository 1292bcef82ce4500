#pragma once

#include <functional>

#include "engine/loop/ColorLayer.h"
#include "ui/base/ZOrder.h"

// A coloured layer over the window that blocks touches and the back key for everything behind it.
class ModalLayer : public ColorLayer {
public:
    static constexpr ZOrder zOrder = ZOrder::PopUps;
    static RefPtr<ModalLayer> create(Color4B colour) { return make<ModalLayer>(colour); }
    using ColorLayer::init;
    bool init(Color4B colour) override;

    std::function<void()> touchCallback;  // called when a touch begins
    std::function<void()> backCallback;   // called for the back key

    bool onTouchBegan(Touch& touch) override;
    void onEnter() override;
    void onExit() override;
};
