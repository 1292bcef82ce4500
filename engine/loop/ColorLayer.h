#pragma once

#include "engine/loop/Layer.h"

// An area of one colour, as large as the window unless it gets another size. How clear the colour is concerns the area
// alone: children show as they are.
class ColorLayer : public Layer {
public:
    static RefPtr<ColorLayer> create(Color4B fill = {0, 0, 0, 0}) { return make<ColorLayer>(fill); }
    static RefPtr<ColorLayer> create(Color4B fill, Size size) { return make<ColorLayer>(fill, size); }
    // Also for a live layer, which then has the new colour and size.
    bool init() override { return init({0, 0, 0, 0}); }
    virtual bool init(Color4B fill);
    bool init(Color4B fill, Size size);

    void draw(Canvas& canvas, const Transform& toWorld, float alpha) override;

private:
    uint8_t fillOpacity = 0;
};
