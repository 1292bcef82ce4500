#pragma once

#include <array>
#include <cstddef>

namespace ui {

// Kinetic scrolling along one axis: the content follows the finger, glides on, slows down, and springs back from beyond
// its ends. Offsets are distances from the start.
class KineticScroll {
public:
    void setRange(float viewLength, float contentLength);
    void setBounce(bool on) { bounces = on; }
    float getEnd() const { return end; }
    float getOffset() const { return offset; }
    void setOffset(float newOffset);

    void beginDrag();
    // Moves the content by the finger's movement since the last call; positive values scroll towards the end.
    void drag(float distance);
    void endDrag();
    // Scrolls with easing to this offset, clamped to the ends.
    void animateTo(float newOffset, float seconds);

    void step(float seconds);
    bool isMoving() const { return state != State::Resting; }
    // Whether the content glides too fast for the player to aim at something on it, or is moved by animateTo().
    bool isFast() const;

private:
    enum class State { Resting, Dragged, Gliding, Animated };

    float clamped(float target) const;
    void measureSpeed(float seconds);
    void glide(float seconds);
    void springBack(float seconds);
    void stopAt(float target);

    State state = State::Resting;
    bool bounces = true;
    float viewLength = 0, end = 0, offset = 0;
    float speed = 0;  // points a second

    float finger = 0;      // offset that the drag would give without resistance beyond the ends
    float lastOffset = 0;  // offset in the previous step
    std::array<float, 3> speeds{};
    size_t measuredSteps = 0;
    bool isReleased = false;

    float from = 0, to = 0, passed = 0, duration = 0;
};

}  // namespace ui
