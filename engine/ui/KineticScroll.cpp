#include "engine/ui/KineticScroll.h"

#include <algorithm>
#include <cmath>
#include <numbers>
#include <numeric>
#include <utility>

namespace ui {

namespace {

constexpr float friction = 2;          // exponential decay of the speed, per second
constexpr float springFrequency = 12;  // of the critically damped spring at the ends, in radians per second
constexpr float minSpeed = 10;         // points per second below which a glide ends
constexpr float resistance = 0.55f;

// Rubber band: beyond an end the content follows the finger less and less, and never leaves the view completely.
float stretched(float distance, float viewLength) {
    return viewLength * (1 - 1 / (distance * resistance / viewLength + 1));
}
float unstretched(float shown, float viewLength) {
    return viewLength / resistance * (1 / (1 - shown / viewLength) - 1);
}

}  // namespace

void KineticScroll::setRange(float newViewLength, float contentLength) {
    viewLength = newViewLength;
    end = std::max(0.0f, contentLength - viewLength);
    if (state == State::Resting) offset = clamped(offset);
}

void KineticScroll::setOffset(float newOffset) { stopAt(clamped(newOffset)); }

float KineticScroll::clamped(float target) const { return std::clamp(target, 0.0f, end); }

void KineticScroll::stopAt(float target) {
    offset = target;
    speed = 0;
    state = State::Resting;
}

bool KineticScroll::isFast() const { return state == State::Animated || std::abs(speed) > 60; }

// ---- Dragging

void KineticScroll::beginDrag() {
    finger = clamped(offset);
    const float beyond = offset - finger;
    if (beyond != 0)
        finger += std::copysign(unstretched(std::min(std::abs(beyond), viewLength * 0.9f), viewLength), beyond);
    lastOffset = offset;
    speed = 0;
    speeds = {};
    measuredSteps = 0;
    isReleased = false;
    state = State::Dragged;
}

void KineticScroll::drag(float distance) {
    if (state != State::Dragged) return;  // animateTo() or setOffset() has ended the drag
    finger += distance;
    offset = clamped(finger);
    const float beyond = finger - offset;
    if (bounces && viewLength > 0) offset += std::copysign(stretched(std::abs(beyond), viewLength), beyond);
    if (!bounces) finger = offset;
}

void KineticScroll::endDrag() { isReleased = true; }

void KineticScroll::measureSpeed(float seconds) {
    // The step of the release only counts if the content moved: a finger is lifted a moment after its last move.
    if (!isReleased || offset != lastOffset)
        speeds[measuredSteps++ % speeds.size()] = (offset - std::exchange(lastOffset, offset)) / seconds;
    if (!isReleased) return;
    const size_t counted = std::min(measuredSteps, speeds.size());
    speed = counted ? std::accumulate(speeds.begin(), speeds.end(), 0.0f) / float(counted) : 0;
    state = State::Gliding;
}

// ---- Movement

void KineticScroll::animateTo(float newOffset, float seconds) {
    from = offset;
    to = clamped(newOffset);
    if (seconds <= 0 || from == to) return stopAt(to);
    passed = 0;
    duration = seconds;
    state = State::Animated;
}

void KineticScroll::step(float seconds) {
    if (state == State::Dragged) measureSpeed(seconds);
    if (state == State::Animated) {
        passed += seconds;
        if (passed >= duration) return stopAt(clamped(to));
        offset = from + (to - from) * (1 - std::cos(passed / duration * std::numbers::pi_v<float>)) / 2;
    } else if (state == State::Gliding) {
        offset == clamped(offset) ? glide(seconds) : springBack(seconds);
    }
}

void KineticScroll::glide(float seconds) {
    const float kept = std::exp(-friction * seconds);
    offset += speed * (1 - kept) / friction;
    speed *= kept;
    if (!bounces && offset != clamped(offset)) return stopAt(clamped(offset));
    if (std::abs(speed) < minSpeed && offset == clamped(offset)) stopAt(offset);
}

void KineticScroll::springBack(float seconds) {
    const float edge = clamped(offset), beyond = offset - edge;
    const float fade = std::exp(-springFrequency * seconds), push = speed + springFrequency * beyond;
    offset = edge + (beyond + push * seconds) * fade;
    speed = (speed - springFrequency * push * seconds) * fade;
    if (std::abs(offset - edge) < 0.5f && std::abs(speed) < minSpeed * 2) stopAt(edge);
}

}  // namespace ui
