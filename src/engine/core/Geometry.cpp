/*
 * Tests whether a point lies in a polygon and does the affine arithmetic behind moving rectangles,
 * chaining transforms and undoing them.
 */
#include "engine/core/Geometry.h"

#include <algorithm>

namespace engine {

bool polygonContains(const Point* corners, int count, Point p)
{
    bool inside = false;
    for (int i = 0, k = count - 1; i < count; k = i++) {
        Point a = corners[i], b = corners[k];
        // Counts the edges that a ray from p towards larger x crosses. The first test requires the
        // ends to lie on different sides of p.y, so b.y - a.y can't be 0 in the division.
        if ((a.y > p.y) != (b.y > p.y) && p.x < (b.x - a.x) * (p.y - a.y) / (b.y - a.y) + a.x)
            inside = !inside;
    }
    return inside;
}

Rect Transform::apply(const Rect& r) const
{
    // A rotation or mirroring can make any corner the extreme one, so all four are compared.
    Point corners[] = {apply(r.origin), apply({r.maxX(), r.minY()}), apply({r.minX(), r.maxY()}),
                       apply({r.maxX(), r.maxY()})};
    Point low = corners[0], high = corners[0];
    for (Point corner : corners) {
        low = {std::min(low.x, corner.x), std::min(low.y, corner.y)};
        high = {std::max(high.x, corner.x), std::max(high.y, corner.y)};
    }
    return {low, {high.x - low.x, high.y - low.y}};
}

Transform Transform::after(const Transform& f) const
{
    return {a * f.a + c * f.b, b * f.a + d * f.b,        a * f.c + c * f.d,
            b * f.c + d * f.d, a * f.tx + c * f.ty + tx, b * f.tx + d * f.ty + ty};
}

Transform Transform::inverse() const
{
    float area = a * d - b * c;
    if (area == 0) return {0, 0, 0, 0, 0, 0};
    return {d / area, -b / area, -c / area, a / area, (c * ty - d * tx) / area, (b * tx - a * ty) / area};
}

}  // namespace engine
