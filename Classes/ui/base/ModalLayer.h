#pragma once

#include <functional>

#include "engine/loop/ColorLayer.h"
#include "ui/base/Height.h"

// A sheet of colour over the window that keeps every touch and the back key from what lies behind.
class ModalLayer : public ColorLayer {
public:
    static constexpr Height height = Height::PopUps;
    static RefPtr<ModalLayer> create(Color4B colour) { return make<ModalLayer>(colour); }
    using ColorLayer::init;
    bool init(Color4B colour) override;

    // On every touch that begins, and on the back key.
    std::function<void()> touchCallback, backCallback;

    bool onTouchBegan(Touch& touch) override;
    void onEnter() override;
    void onExit() override;
};
