/*
 * Computes and paints the rhombus under an object. The size, flip and place flag are read from the
 * record at each draw, so a change shows without any notice to the node.
 */
#include "town/objects/ObjectRectTile.h"

#include "data/records/MapObj.h"
#include "engine/graphics/Renderer.h"

namespace {

constexpr Color kFree{144, 255, 64}, kTaken{196, 0, 0};
constexpr float kAlpha = 178 / 255.0f;

}  // namespace

Footprint::Footprint(int width, int height)
{
    float w = float(width), h = float(height);
    // Width runs up to the left and height up to the right. A footprint of 2 by 1 gives (0, -22),
    // (-44, 0), (-22, 11) and (22, -11). The corners follow the outline, as the polygon calls
    // need.
    corners = {{{0, -22}, {-22 * w, 11 * (w - 2)}, {22 * (h - w), 11 * (h + w - 2)}, {22 * h, 11 * (h - 2)}}};
}

bool Footprint::contains(Point point) const
{
    return polygonContains(corners.data(), int(corners.size()), point);
}

void Footprint::draw(Color fill, bool withEdge) const
{
    auto& renderer = Renderer::shared();
    renderer.polygon({corners.begin(), corners.end()},
                     {fill.r / 255.0f, fill.g / 255.0f, fill.b / 255.0f, kAlpha});
    if (!withEdge) return;
    constexpr Point kUp{0, 1};
    // Starting from the last corner closes the outline. Each edge is a black strip one unit high.
    Point from = corners.back();
    for (Point to : corners) {
        renderer.polygon({from, to, to + kUp, from + kUp}, {0, 0, 0, 1});
        from = to;
    }
}

ObjectRectTile::ObjectRectTile(MapObj* record) : record_(record) {}

void ObjectRectTile::draw()
{
    // The reference is weak, so the record may be gone by now.
    if (!record_) return;
    int width = record_->getObjWidth(), height = record_->getObjHeight();
    if (record_->getIsFliped()) std::swap(width, height);
    Footprint(width, height).draw(record_->getIsPlace() ? kFree : kTaken, true);
}

std::string ObjectRectTile::describe() const
{
    return record_ && record_->getIsPlace() ? "free ground" : "taken ground";
}
