#pragma once

#include <algorithm>
#include <cmath>
#include <cstdint>

/// Points of the design resolution: origin bottom left, y up.
struct Point {
    float x = 0, y = 0;
    Point operator+(Point other) const { return {x + other.x, y + other.y}; }
    Point operator-(Point other) const { return {x - other.x, y - other.y}; }
    Point operator*(float factor) const { return {x * factor, y * factor}; }
    bool operator==(const Point&) const = default;
    float length() const { return std::hypot(x, y); }
};

struct Size {
    float width = 0, height = 0;
    Size operator*(float factor) const { return {width * factor, height * factor}; }
    bool operator==(const Size&) const = default;
};

struct Rect {
    float x = 0, y = 0, width = 0, height = 0;
    bool contains(Point p) const { return p.x >= x && p.x <= x + width && p.y >= y && p.y <= y + height; }
    Size size() const { return {width, height}; }
    bool operator==(const Rect&) const = default;
};

struct Color {
    uint8_t r = 255, g = 255, b = 255;
    bool operator==(const Color&) const = default;
};

/// Colour and opacity, 0..1 each, that a subtree is multiplied with when drawn.
struct Shade {
    float r = 1, g = 1, b = 1, a = 1;
};

/// How a picture meets what is beneath it. Pictures are premultiplied, so additive ones fade as well.
enum class Blend { Normal, Additive };

/// Maps points of a node to points of its parent, or of the world.
struct Transform {
    float a = 1, b = 0, c = 0, d = 1, x = 0, y = 0;

    Point operator()(Point p) const { return {a * p.x + c * p.y + x, b * p.x + d * p.y + y}; }
    /// First `inner`, then this.
    Transform operator*(const Transform& inner) const
    {
        return {a * inner.a + c * inner.b, b * inner.a + d * inner.b,     a * inner.c + c * inner.d,
                b * inner.c + d * inner.d, a * inner.x + c * inner.y + x, b * inner.x + d * inner.y + y};
    }
    Transform inverse() const
    {
        const float determinant = a * d - b * c;
        if (determinant == 0)
            return {0, 0, 0, 0, 0, 0};
        const float f = 1 / determinant;
        return {d * f, -b * f, -c * f, a * f, (c * y - d * x) * f, (b * x - a * y) * f};
    }
};
