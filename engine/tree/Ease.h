#pragma once

#include <cmath>
#include <numbers>

// Easing curves: map the elapsed time, 0 to 1, to the progress, which may overshoot 1 on the way.
namespace ease {

using Curve = float (*)(float t);

inline float linear(float t) { return t; }
inline float step(float) { return 0; }

inline float sineIn(float t) { return 1 - std::cos(t * std::numbers::pi_v<float> / 2); }
inline float sineOut(float t) { return std::sin(t * std::numbers::pi_v<float> / 2); }
inline float sineInOut(float t) { return (1 - std::cos(t * std::numbers::pi_v<float>)) / 2; }

inline float quadraticIn(float t) { return t * t; }
inline float quadraticOut(float t) { return t * (2 - t); }
inline float smoothstep(float t) { return t * t * (3 - 2 * t); }
inline float quarticOut(float t) { return 1 - (1 - t) * (1 - t) * (1 - t) * (1 - t); }

// Overshoots by a tenth and comes back.
inline float back(float t) { return 1 + (t - 1) * (t - 1) * (2.70158f * (t - 1) + 1.70158f); }

// Falls, and bounces three times, each time lower.
inline float bounce(float t) {
    constexpr float speed = 7.5625f, width = 2.75f;
    if (t < 1 / width) return speed * t * t;
    if (t < 2 / width) return speed * (t - 1.5f / width) * (t - 1.5f / width) + 0.75f;
    if (t < 2.5f / width) return speed * (t - 2.25f / width) * (t - 2.25f / width) + 0.9375f;
    return speed * (t - 2.625f / width) * (t - 2.625f / width) + 0.984375f;
}

// Overshoots early, then oscillates to rest.
inline float elastic(float t) {
    return 1 + std::exp2(-10 * t) * std::sin((t - 0.075f) * 2 * std::numbers::pi_v<float> / 0.3f);
}

}  // namespace ease
