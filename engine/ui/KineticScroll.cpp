#include "engine/ui/KineticScroll.h"

#include <algorithm>
#include <cmath>
#include <numbers>
#include <numeric>
#include <utility>

namespace ui {

namespace {

constexpr float friction = 2;    // exponential decay of the speed, per second
constexpr float stiffness = 12;  // of the critically damped spring at the ends
constexpr float minSpeed = 10;   // points per second below which a glide ends
constexpr float resistance = 0.55f;

// Rubber band: beyond an end the content follows the finger less and less, and never leaves the view completely.
float stretched(float way, float room) { return room * (1 - 1 / (way * resistance / room + 1)); }
float unstretched(float shown, float room) { return room / resistance * (1 / (1 - shown / room) - 1); }

}  // namespace

void KineticScroll::setRange(float newRoom, float length) {
    room = newRoom;
    end = std::max(0.0f, length - room);
    if (state == State::Resting) place = clamped(place);
}

void KineticScroll::setPlace(float newPlace) { rest(clamped(newPlace)); }

float KineticScroll::clamped(float there) const { return std::clamp(there, 0.0f, end); }

void KineticScroll::rest(float there) {
    place = there;
    speed = 0;
    state = State::Resting;
}

bool KineticScroll::isFast() const { return state == State::Led || std::abs(speed) > 60; }

// ---- Dragging

void KineticScroll::hold() {
    finger = clamped(place);
    const float beyond = place - finger;
    if (beyond != 0) finger += std::copysign(unstretched(std::min(std::abs(beyond), room * 0.9f), room), beyond);
    before = place;
    speed = 0;
    speeds = {};
    measured = 0;
    released = false;
    state = State::Held;
}

void KineticScroll::follow(float moved) {
    if (state != State::Held) return;  // glideTo() or setPlace() has ended the drag
    finger += moved;
    place = clamped(finger);
    const float beyond = finger - place;
    if (bounces && room > 0) place += std::copysign(stretched(std::abs(beyond), room), beyond);
    if (!bounces) finger = place;
}

void KineticScroll::letGo() { released = true; }

void KineticScroll::measure(float seconds) {
    // The step of the release only counts if the content moved: a finger is lifted a moment after its last move.
    if (!released || place != before)
        speeds[measured++ % speeds.size()] = (place - std::exchange(before, place)) / seconds;
    if (!released) return;
    const size_t counted = std::min(measured, speeds.size());
    speed = counted ? std::accumulate(speeds.begin(), speeds.end(), 0.0f) / float(counted) : 0;
    state = State::Free;
}

// ---- Movement

void KineticScroll::glideTo(float newPlace, float seconds) {
    from = place;
    to = clamped(newPlace);
    if (seconds <= 0 || from == to) return rest(to);
    passed = 0;
    duration = seconds;
    state = State::Led;
}

void KineticScroll::step(float seconds) {
    if (state == State::Held) measure(seconds);
    if (state == State::Led) {
        passed += seconds;
        if (passed >= duration) return rest(clamped(to));
        place = from + (to - from) * (1 - std::cos(passed / duration * std::numbers::pi_v<float>)) / 2;
    } else if (state == State::Free) {
        place == clamped(place) ? slide(seconds) : spring(seconds);
    }
}

void KineticScroll::slide(float seconds) {
    const float kept = std::exp(-friction * seconds);
    place += speed * (1 - kept) / friction;
    speed *= kept;
    if (!bounces && place != clamped(place)) return rest(clamped(place));
    if (std::abs(speed) < minSpeed && place == clamped(place)) rest(place);
}

void KineticScroll::spring(float seconds) {
    const float edge = clamped(place), beyond = place - edge;
    const float fade = std::exp(-stiffness * seconds), push = speed + stiffness * beyond;
    place = edge + (beyond + push * seconds) * fade;
    speed = (speed - stiffness * push * seconds) * fade;
    if (std::abs(place - edge) < 0.5f && std::abs(speed) < minSpeed * 2) rest(edge);
}

}  // namespace ui
