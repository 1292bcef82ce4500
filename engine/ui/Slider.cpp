#include "engine/ui/Slider.h"

#include <algorithm>

#include "engine/draw/Canvas.h"
#include "engine/draw/Picture.h"
#include "engine/draw/Shader.h"

namespace ui {

bool Slider::init() {
    setTouchEnabled(true);
    return ImageView::init();
}

void Slider::setPercent(float newPercent) { percent = std::clamp(newPercent, 0.0f, 100.0f); }

void Slider::setKnobPicture(const std::string& name) { knob = Picture::find(name); }

void Slider::setEnabled(bool on) {
    ImageView::setEnabled(on);
    setGrey(!on);
}

Rect Slider::getKnob() const {
    const Size track = getContentSize(), size = knob ? knob->getSize() : Size{};
    return {{track.width * percent / 100 - size.width / 2, (track.height - size.height) / 2}, size};
}

bool Slider::hitTest(Vec2 world) const {
    return ImageView::hitTest(world) || getKnob().contains(convertToNodeSpace(world));
}

void Slider::onTouch(Touch& touch, TouchPhase phase) {
    if (phase != TouchPhase::Began && phase != TouchPhase::Moved) return;
    const Vec2 finger = convertTouchToNodeSpace(touch);
    const Rect knobArea = getKnob();
    // A touch beside the knob brings it under the finger.
    if (phase == TouchPhase::Began) grip = knobArea.contains(finger) ? finger.x - knobArea.middle().x : 0;

    const float before = percent;
    setPercent((finger.x - grip) / std::max(1.0f, getContentSize().width) * 100);
    if (percent != before) dispatchEvent(PercentChanged);
}

void Slider::draw(Canvas& canvas, const Transform& toWorld, float alpha) {
    ImageView::draw(canvas, toWorld, alpha);
    if (!knob) return;
    const Rect place = getKnob();
    canvas.picture(*knob, toWorld * Transform::translation(place.origin), place.size, Canvas::colour(getColor(), alpha),
                   Blend::Normal, isEnabled() ? nullptr : &Shader::grey());
}

}  // namespace ui
