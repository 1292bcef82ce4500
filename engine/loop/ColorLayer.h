#pragma once

#include "engine/loop/Layer.h"

// A rectangle of one colour, as large as the window unless it gets another size. The colour's alpha doesn't affect the
// children.
class ColorLayer : public Layer {
public:
    static RefPtr<ColorLayer> create(Color4B fill = {0, 0, 0, 0}) { return make<ColorLayer>(fill); }
    static RefPtr<ColorLayer> create(Color4B fill, Size size) { return make<ColorLayer>(fill, size); }
    // Can be called again to change colour and size.
    bool init() override { return init({0, 0, 0, 0}); }
    virtual bool init(Color4B fill);
    bool init(Color4B fill, Size size);

    void draw(Canvas& canvas, const Transform& toWorld, float alpha) override;

private:
    uint8_t fillOpacity = 0;
};
