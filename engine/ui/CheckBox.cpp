/*
 * Adds a lasting on/off state to the button: a click flips it, and draw() lays the mark over the
 * button's own drawing while it is on.
 */
#include "engine/ui/CheckBox.h"

#include "engine/draw/Canvas.h"
#include "engine/draw/Picture.h"

namespace ui {

bool CheckBox::init() {
    setZoomScale(0);
    return Button::init();
}

void CheckBox::setMarkPicture(const std::string& name) { mark = Picture::find(name); }

void CheckBox::onClick() {
    // Flipped before the event goes out, so that a listener's setSelected() has the last word.
    selected = !selected;
    dispatchEvent(selected ? Selected : Unselected);
}

void CheckBox::draw(Canvas& canvas, const Transform& toWorld, float alpha) {
    Button::draw(canvas, toWorld, alpha);
    if (!selected || !mark) return;
    const Size own = getContentSize(), size = mark->getSize();
    const Vec2 corner{(own.width - size.width) / 2, (own.height - size.height) / 2};
    canvas.picture(*mark, toWorld * Transform::translation(corner), size, Canvas::colour(getColor(), alpha));
}

}  // namespace ui
