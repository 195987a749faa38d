#pragma once

#include <cstdint>

namespace engine {

struct Point {
    float x = 0;
    float y = 0;
    bool operator==(const Point&) const = default;
    Point operator+(Point o) const { return {x + o.x, y + o.y}; }
    Point operator-(Point o) const { return {x - o.x, y - o.y}; }
    Point operator*(float f) const { return {x * f, y * f}; }
};

struct Size {
    float width = 0;
    float height = 0;
    bool operator==(const Size&) const = default;
    Size operator*(float f) const { return {width * f, height * f}; }
};

struct Rect {
    Point origin;
    Size size;
    Rect() = default;
    Rect(Point origin, Size size) : origin(origin), size(size) {}
    Rect(float x, float y, float width, float height) : origin{x, y}, size{width, height} {}
    bool operator==(const Rect&) const = default;
    float minX() const { return origin.x; }
    float minY() const { return origin.y; }
    float maxX() const { return origin.x + size.width; }
    float maxY() const { return origin.y + size.height; }
    Point middle() const { return {origin.x + size.width / 2, origin.y + size.height / 2}; }
    bool contains(Point p) const { return p.x >= minX() && p.x <= maxX() && p.y >= minY() && p.y <= maxY(); }
};

struct Color {
    uint8_t r = 255;
    uint8_t g = 255;
    uint8_t b = 255;
    bool operator==(const Color&) const = default;
};
inline constexpr Color kWhite{255, 255, 255};
inline constexpr Color kBlack{0, 0, 0};

struct ColorAlpha {  // a colour with components from 0 to 1, for drawing polygons
    float r = 1;
    float g = 1;
    float b = 1;
    float a = 1;
};

// Whether a point lies inside a polygon (even-odd rule).
bool polygonContains(const Point* corners, int count, Point p);

// x' = a x + c y + tx, y' = b x + d y + ty
struct Transform {
    float a = 1, b = 0, c = 0, d = 1, tx = 0, ty = 0;
    Point apply(Point p) const { return {a * p.x + c * p.y + tx, b * p.x + d * p.y + ty}; }
    Rect apply(const Rect& r) const;                // the bounding box of the transformed rectangle
    Transform after(const Transform& first) const;  // the transform that applies `first`, then this one
    Transform inverse() const;                      // all zeros if the scale is 0
};

}  // namespace engine
