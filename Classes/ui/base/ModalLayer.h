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

    // Called for every touch that begins, and for the back key.
    std::function<void()> touchCallback, backCallback;

    bool onTouchBegan(Touch& touch) override;
    void onEnter() override;
    void onExit() override;
};
