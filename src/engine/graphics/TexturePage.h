#pragma once

#include <unordered_map>
#include <vector>

#include "engine/core/Geometry.h"

struct SDL_Renderer;
struct SDL_Texture;

namespace engine {

// One texture with copies of the small pictures that are on the screen: what is drawn from one texture goes
// to the GPU in one call, in whatever order the pictures come. Each keeps a texture of its own, so the page
// can be filled anew when it is full of pictures that are no longer shown.
class TexturePage {
public:
    // The texture to draw the picture from. For one on the page, its corners (0 to 1) are moved there. One
    // that isn't will be on it in the next frame.
    SDL_Texture* textureFor(SDL_Texture* picture, Point (&corners)[4]);
    void update(SDL_Renderer* device);  // before each frame
    void forget(SDL_Texture* picture);
    void clear();  // when all textures are lost

private:
    struct Copy {
        int width = 0, height = 0;
        int left = 0, top = 0;  // on the page; 0: not there
        unsigned lastFrame = 0;
        bool fits = false;
    };
    void fillAnew(SDL_Renderer* device);
    bool add(SDL_Renderer* device, SDL_Texture* picture, Copy& copy);

    std::unordered_map<SDL_Texture*, Copy> copies_;
    std::vector<SDL_Texture*> waiting_;
    SDL_Texture* page_ = nullptr;
    int side_ = 0;
    int nextLeft_ = 0, row_ = 0, rowHeight_ = 0;  // copies stand in rows
    unsigned frame_ = 1, nextFilling_ = 0;
};

}  // namespace engine
