/*
 * Draws a cropped part of a picture, recomputed whenever the percentage, midpoint or change rate
 * is set; init() has to succeed first, as cropping needs the picture.
 */
#include "engine/tree/ProgressTimer.h"

#include <algorithm>

#include "engine/draw/Canvas.h"

bool ProgressTimer::init(Picture* newPicture) {
    if (!newPicture) return false;
    picture = newPicture;
    setAnchorPoint({0.5f, 0.5f});
    setContentSize(picture->getSize());
    updateVisiblePart();
    return Node::init();
}

void ProgressTimer::setPercentage(float newPercentage) {
    percentage = std::clamp(newPercentage, 0.0f, 100.0f);
    updateVisiblePart();
}

void ProgressTimer::setMidpoint(Vec2 share) {
    midpoint = share;
    updateVisiblePart();
}

void ProgressTimer::setBarChangeRate(Vec2 share) {
    changeRate = share;
    updateVisiblePart();
}

void ProgressTimer::updateVisiblePart() {
    const auto length = [this](float rate) { return 1 - rate + rate * percentage / 100; };
    // Centres the part on the midpoint but keeps it inside the picture: length 0.3 starts at 0.35
    // for midpoint 0.5 and at 0 for midpoint 0.
    const auto start = [](float middle, float length) { return std::clamp(middle - length / 2, 0.0f, 1 - length); };
    const Size whole = picture->getSize();
    const float wide = length(changeRate.x), high = length(changeRate.y);
    const float left = start(midpoint.x, wide), low = start(midpoint.y, high);
    visibleOrigin = {left * whole.width, low * whole.height};
    const Size size{wide * whole.width, high * whole.height};
    // The crop's y counts from the top: the lowest 30 of 100 start at 70.
    visiblePart = picture->crop({{visibleOrigin.x, whole.height - visibleOrigin.y - size.height}, size});
}

void ProgressTimer::draw(Canvas& canvas, const Transform& toWorld, float alpha) {
    // Shifts the crop to where it lies in the whole picture.
    const Transform moved = toWorld * Transform::translation(visibleOrigin);
    canvas.picture(*visiblePart, moved, visiblePart->getSize(), Canvas::colour(getColor(), alpha));
}
