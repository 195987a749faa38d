/*
 * Gathers polygons into batches that share one vertex and one index array, then sends each batch
 * to SDL in the order added. A batch grows while texture and clip stay the same. Opaque pictures
 * are tracked as covers; once they hide the whole canvas below one of them, drawing starts at that
 * one's batch. Drawing or clearing resets all of this for the next round.
 */
#include "engine/graphics/DrawList.h"

#include <algorithm>

namespace engine {

namespace {

bool isSame(const SDL_Rect& a, const SDL_Rect& b)
{
    return a.x == b.x && a.y == b.y && a.w == b.w && a.h == b.h;
}

bool isNothing(const DrawList::Area& area) { return area.left >= area.right || area.top >= area.bottom; }

// What is left of an area beside an opaque one, as long as that is a rectangle.
DrawList::Area beside(DrawList::Area area, const DrawList::Area& opaque)
{
    // Both flags are taken before the area shrinks. An area from 0 to 100 beside an equally high
    // picture from 0 to 60 keeps 60 to 100; a picture across the middle leaves it unchanged, which
    // errs towards drawing too much.
    const bool isAsHigh = opaque.top <= area.top && opaque.bottom >= area.bottom;
    const bool isAsWide = opaque.left <= area.left && opaque.right >= area.right;
    if (isAsHigh && opaque.left <= area.left) area.left = std::max(area.left, opaque.right);
    if (isAsHigh && opaque.right >= area.right) area.right = std::min(area.right, opaque.left);
    if (isAsWide && opaque.top <= area.top) area.top = std::max(area.top, opaque.bottom);
    if (isAsWide && opaque.bottom >= area.bottom) area.bottom = std::min(area.bottom, opaque.top);
    return area;
}

}  // namespace

void DrawList::continueOrBegin(SDL_Texture* texture, const SDL_Rect* clip)
{
    if (isOpen_) {
        const Batch& last = batches_.back();
        if (last.texture == texture && last.isClipped == (clip != nullptr) &&
            (!clip || isSame(last.clip, *clip)))
            return;
    }
    batches_.push_back(
        {texture, clip ? *clip : SDL_Rect{}, clip != nullptr, int(vertices_.size()), int(indices_.size())});
    isOpen_ = true;
}

void DrawList::add(SDL_Texture* texture, const SDL_Rect* clip, const Point* corners, const Point* uvs,
                   int count, SDL_Color color)
{
    continueOrBegin(texture, clip);
    // Indices count from the batch's first vertex because draw() passes a pointer to that vertex.
    const int first = int(vertices_.size()) - batches_.back().firstVertex;
    for (int i = 0; i < count; ++i) {
        const SDL_FPoint uv = uvs ? SDL_FPoint{uvs[i].x, uvs[i].y} : SDL_FPoint{0, 0};
        vertices_.push_back({{corners[i].x, corners[i].y}, color, uv});
    }
    // A fan around the first corner: four corners give the triangles 0 1 2 and 0 2 3.
    for (int i = 2; i < count; ++i) indices_.insert(indices_.end(), {first, first + i - 1, first + i});
}

void DrawList::hideBelow(Area opaque, Area canvas)
{
    covers_.push_back({batches_.size(), canvas});
    // Forces the opaque picture into a new batch, so that the index stored in its cover is where
    // drawing can start.
    isOpen_ = false;
    for (Cover& cover : covers_) cover.visible = beside(cover.visible, opaque);
    // An earlier cover has at least as much above it as a later one.
    const auto visible = std::ranges::find_if_not(covers_, isNothing, &Cover::visible);
    if (visible == covers_.begin()) return;
    // The last cover with nothing visible below it hides the most batches.
    firstVisible_ = std::prev(visible)->batch;
    covers_.erase(covers_.begin(), visible);
}

void DrawList::draw(SDL_Renderer* device)
{
    bool wasClipped = false;
    for (size_t i = firstVisible_; i < batches_.size(); ++i) {
        const Batch& batch = batches_[i];
        const bool isLast = i + 1 == batches_.size();
        // A batch ends where the next one begins, the last at the end of the arrays.
        const int vertexEnd = isLast ? int(vertices_.size()) : batches_[i + 1].firstVertex,
                  indexEnd = isLast ? int(indices_.size()) : batches_[i + 1].firstIndex;
        if (batch.isClipped || wasClipped)
            SDL_RenderSetClipRect(device, batch.isClipped ? &batch.clip : nullptr);
        wasClipped = batch.isClipped;
        SDL_RenderGeometry(device, batch.texture, &vertices_[size_t(batch.firstVertex)],
                           vertexEnd - batch.firstVertex, &indices_[size_t(batch.firstIndex)],
                           indexEnd - batch.firstIndex);
    }
    if (wasClipped) SDL_RenderSetClipRect(device, nullptr);
    clear();
}

void DrawList::clear()
{
    batches_.clear();
    vertices_.clear();
    indices_.clear();
    covers_.clear();
    firstVisible_ = 0;
    isOpen_ = false;
}

}  // namespace engine
