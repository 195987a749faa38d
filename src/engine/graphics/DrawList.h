#pragma once

#include <SDL.h>

#include <vector>

#include "engine/core/Geometry.h"

namespace engine {

// Collects what is drawn on a canvas. Neighbours with the same texture and clip are drawn in one call, and
// what opaque pictures hide completely isn't drawn at all.
class DrawList {
public:
    struct Area {
        int left, top, right, bottom;  // pixels from the canvas's top left
    };

    // Adds a convex polygon. `texture` is null for a plain colour, `clip` is null without a clip.
    void add(SDL_Texture* texture, const SDL_Rect* clip, const Point* corners, const Point* uvs, int count,
             SDL_Color color);
    // Call this before adding an opaque picture that covers `opaque` of the canvas.
    void hideBelow(Area opaque, Area canvas);
    void draw(SDL_Renderer* device);  // and empties the list
    void clear();
    bool isEmpty() const { return vertices_.empty(); }

private:
    struct Batch {
        SDL_Texture* texture;
        SDL_Rect clip;
        bool isClipped;
        int firstVertex, firstIndex;
    };
    // An opaque picture and the part of the canvas in which what was added before it can still be seen.
    struct Cover {
        size_t batch;
        Area visible;
    };
    void continueOrBegin(SDL_Texture* texture, const SDL_Rect* clip);

    std::vector<Batch> batches_;
    std::vector<SDL_Vertex> vertices_;
    std::vector<int> indices_;  // count from the first vertex of their batch
    std::vector<Cover> covers_;
    size_t firstVisible_ = 0;
    bool isOpen_ = false;  // whether the last batch can take more
};

}  // namespace engine
