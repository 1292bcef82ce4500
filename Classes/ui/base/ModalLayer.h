#pragma once

#include <functional>

#include "engine/scene/Layer.h"

// A sheet of colour over the window that keeps every touch from what lies behind.
class ModalLayer : public Layer {
public:
    static RefPtr<ModalLayer> create(Color4B colour) { return make<ModalLayer>(colour); }
    using Layer::init;
    virtual bool init(Color4B colour);

    // On every touch that begins.
    std::function<void()> touchCallback;

    bool onTouchBegan(Touch& touch) override;
    void draw(Canvas& canvas, const Transform& toWorld, float alpha) override;

private:
    Color4B ground;
};
