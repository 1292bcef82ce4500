/*
 * Paints an optional colour, then an optional picture over it, and wraps the drawing of the whole
 * widget in a clip area when clipping is on.
 */
#include "engine/ui/Layout.h"

#include "engine/draw/Canvas.h"
#include "engine/draw/Picture.h"

namespace ui {

void Layout::setBackgroundColor(Color3B fill, uint8_t fillOpacity) {
    background = fill;
    backgroundOpacity = fillOpacity;
}

void Layout::setBackgroundPicture(const std::string& name) { setBackgroundPicture(Picture::find(name)); }

void Layout::setBackgroundPicture(Picture* newPicture) {
    if (newPicture) picture = newPicture;
}

bool Layout::acceptsTouchAt(Vec2 world) const { return !isClipping || hitTest(world); }

void Layout::visit(Canvas& canvas, const Transform& parentToWorld, float parentAlpha) {
    if (!isClipping || !isVisible()) return Widget::visit(canvas, parentToWorld, parentAlpha);
    canvas.setGlobalZ(getGlobalZOrder());
    // The area is given in this node's coordinates and needs its transform; Widget::visit() gets
    // only the parent's. Each push needs the pop below, so hidden panels return before it.
    canvas.pushClip({{}, getContentSize()}, parentToWorld * getTransform());
    Widget::visit(canvas, parentToWorld, parentAlpha);
    canvas.popClip();
}

void Layout::draw(Canvas& canvas, const Transform& toWorld, float alpha) {
    const Size size = getContentSize();
    if (backgroundOpacity) {
        // Both opacities multiply: alpha 0.5 and backgroundOpacity 51 give 0.1.
        const uint32_t colour = Canvas::colour(background * getColor(), alpha * float(backgroundOpacity) / 255);
        canvas.fill({{}, size}, toWorld, colour);
    }
    if (picture) canvas.picture(*picture, toWorld, size, Canvas::colour(getColor(), alpha));
}

}  // namespace ui
