#pragma once

#include <array>
#include <cstddef>

namespace ui {

// Kinetic scrolling along one axis: the content follows the finger, glides on, slows down, and springs back from beyond
// its ends. Places are distances from the start.
class KineticScroll {
public:
    // `room` is the size of the view, `length` that of the content.
    void setRange(float room, float length);
    void setBounce(bool on) { bounces = on; }
    float getEnd() const { return end; }
    float getPlace() const { return place; }
    void setPlace(float newPlace);

    // The phases of a drag: begin, move by `way`, end.
    void hold();
    void follow(float way);
    void letGo();
    // Scrolls with easing to this place, clamped to the ends.
    void glideTo(float newPlace, float seconds);

    void step(float seconds);
    bool isMoving() const { return state != State::Resting; }
    // Whether it moves too fast for the player to aim at something on it.
    bool isFast() const;

private:
    enum class State { Resting, Held, Free, Led };

    float clamped(float there) const;
    void measure(float seconds);
    void slide(float seconds);
    void spring(float seconds);
    void rest(float there);

    State state = State::Resting;
    bool bounces = true;
    float room = 0, end = 0, place = 0;
    float speed = 0;  // points a second

    float finger = 0;  // where the content would be without resistance beyond the ends
    float before = 0;  // place in the previous step
    std::array<float, 3> speeds{};
    size_t measured = 0;
    bool released = false;

    float from = 0, to = 0, passed = 0, duration = 0;
};

}  // namespace ui
