/*
 * Stores the fill's alpha apart from the node's colour and applies it only in draw(): 128 at a
 * layer alpha of 0.5 draws with about 0.25.
 */
#include "engine/loop/ColorLayer.h"

#include "engine/draw/Canvas.h"

bool ColorLayer::init(Color4B fill) {
    setColor(fill.rgb());
    fillOpacity = fill.a;
    return Layer::init();
}

bool ColorLayer::init(Color4B fill, Size size) {
    if (!init(fill)) return false;
    setContentSize(size);
    return true;
}

void ColorLayer::draw(Canvas& canvas, const Transform& toWorld, float alpha) {
    canvas.fill({{}, getContentSize()}, toWorld, Canvas::colour(getColor(), alpha * float(fillOpacity) / 255));
}
