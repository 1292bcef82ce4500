/*
 * Plain values for the arithmetic of layout and drawing, without shared state. A Transform carries
 * points and rectangles from one coordinate system to another; products chain such steps, and
 * inverse() leads back. Default values are neutral: zero lengths, opaque white and the identity.
 */
#pragma once

#include <cmath>
#include <cstdint>

// Small value types. Unless stated otherwise, lengths are points of the design resolution, and y points up.

struct Vec2 {
    float x = 0, y = 0;

    Vec2 operator+(Vec2 v) const { return {x + v.x, y + v.y}; }
    Vec2 operator-(Vec2 v) const { return {x - v.x, y - v.y}; }
    Vec2 operator-() const { return {-x, -y}; }
    Vec2 operator*(float f) const { return {x * f, y * f}; }
    Vec2 operator/(float f) const { return {x / f, y / f}; }
    Vec2& operator+=(Vec2 v) { return *this = *this + v; }
    Vec2& operator-=(Vec2 v) { return *this = *this - v; }
    // Compares exactly, without a tolerance: results of different calculations may differ in the
    // last bits.
    bool operator==(const Vec2&) const = default;

    float length() const { return std::hypot(x, y); }
    float distance(Vec2 v) const { return (*this - v).length(); }
};

struct Size {
    float width = 0, height = 0;

    Size operator*(float f) const { return {width * f, height * f}; }
    bool operator==(const Size&) const = default;
};

// Points on the edge lie inside; rectangles that only touch intersect.
struct Rect {
    // The lower left corner, as long as the size isn't negative. With a negative size, contains()
    // is false for every point.
    Vec2 origin;
    Size size;

    float left() const { return origin.x; }
    float bottom() const { return origin.y; }
    float right() const { return origin.x + size.width; }
    float top() const { return origin.y + size.height; }
    Vec2 middle() const { return {origin.x + size.width / 2, origin.y + size.height / 2}; }
    bool contains(Vec2 p) const { return p.x >= left() && p.x <= right() && p.y >= bottom() && p.y <= top(); }
    bool intersects(const Rect& r) const {
        return left() <= r.right() && r.left() <= right() && bottom() <= r.top() && r.bottom() <= top();
    }
    bool operator==(const Rect&) const = default;
};

struct Color3B {
    uint8_t r = 255, g = 255, b = 255;

    // Each cast keeps the lowest 8 bits: 0xFF8000 gives 255, 128, 0. Bits above the lowest 24 are
    // dropped.
    static constexpr Color3B hex(uint32_t rgb) { return {uint8_t(rgb >> 16), uint8_t(rgb >> 8), uint8_t(rgb)}; }
    // Multiplies the channels: tints one colour with the other.
    constexpr Color3B operator*(Color3B c) const {
        // The products are computed as int, so they don't overflow, and the division rounds down:
        // 200 * 128 / 255 = 100. White changes nothing.
        return {uint8_t(r * c.r / 255), uint8_t(g * c.g / 255), uint8_t(b * c.b / 255)};
    }
    bool operator==(const Color3B&) const = default;
};

struct Color4B {
    uint8_t r = 255, g = 255, b = 255, a = 255;

    Color4B() = default;
    constexpr Color4B(uint8_t r, uint8_t g, uint8_t b, uint8_t a = 255) : r(r), g(g), b(b), a(a) {}
    constexpr Color4B(Color3B c, uint8_t a = 255) : r(c.r), g(c.g), b(c.b), a(a) {}
    constexpr Color3B rgb() const { return {r, g, b}; }
    bool operator==(const Color4B&) const = default;
};

// A 2D affine transform: x' = a x + c y + tx, y' = b x + d y + ty.
struct Transform {
    float a = 1, b = 0, c = 0, d = 1, tx = 0, ty = 0;
    static constexpr Transform translation(Vec2 offset) { return {1, 0, 0, 1, offset.x, offset.y}; }

    Vec2 operator*(Vec2 p) const { return {a * p.x + c * p.y + tx, b * p.x + d * p.y + ty}; }
    // Applies the right one first.
    Transform operator*(const Transform& t) const {
        // The order matters: moving by 10 times scaling by 2 takes x = 1 to 12, the reverse takes
        // it to 22.
        return {a * t.a + c * t.b, b * t.a + d * t.b,        a * t.c + c * t.d,
                b * t.c + d * t.d, a * t.tx + c * t.ty + tx, b * t.tx + d * t.ty + ty};
    }
    Transform inverse() const {
        const float det = a * d - b * c;
        // A transform that flattens the plane, such as a scale of 0, has no inverse. The result
        // then maps every point to the origin instead of dividing by zero.
        if (det == 0) return {0, 0, 0, 0, 0, 0};
        const float i = 1 / det;
        return {d * i, -b * i, -c * i, a * i, (c * ty - d * tx) * i, (b * tx - a * ty) * i};
    }
    // The axis-aligned bounding box of the transformed rectangle.
    Rect operator*(const Rect& r) const {
        // All four corners are needed, since a rotation can make any of them the outermost. A 10 x
        // 20 rectangle at the origin, turned left by 90 degrees, gives origin (-20, 0) and size 20
        // x 10.
        const Vec2 p[] = {*this * Vec2{r.left(), r.bottom()}, *this * Vec2{r.right(), r.bottom()},
                          *this * Vec2{r.left(), r.top()}, *this * Vec2{r.right(), r.top()}};
        Vec2 low = p[0], high = p[0];
        for (Vec2 q : p) {
            low = {std::fmin(low.x, q.x), std::fmin(low.y, q.y)};
            high = {std::fmax(high.x, q.x), std::fmax(high.y, q.y)};
        }
        return {low, {high.x - low.x, high.y - low.y}};
    }
};
