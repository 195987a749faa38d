#pragma once

#include <unordered_map>
#include <vector>

#include "engine/core/Geometry.h"

struct SDL_Renderer;
struct SDL_Texture;

namespace engine {

// One large texture with copies of the small pictures that are on the screen. Pictures drawn from the same
// texture go to the GPU in one call. Each picture also keeps its own texture, so a full page can be rebuilt
// without the pictures that are no longer shown.
class TexturePage {
public:
    // Returns the texture from which to draw a picture. If the picture is on the page, its texture
    // coordinates `corners` (0 to 1) are converted to the page. If it isn't, it is added before the next
    // frame.
    SDL_Texture* textureFor(SDL_Texture* picture, Point (&corners)[4]);
    void update(SDL_Renderer* device);  // call it before each frame
    void forget(SDL_Texture* picture);
    void clear();  // call it when all textures are lost

private:
    struct Copy {
        int width = 0, height = 0;
        int left = 0, top = 0;  // position on the page; 0: not on the page
        unsigned lastFrame = 0;
        bool fits = false;
    };
    void fillAnew(SDL_Renderer* device);
    bool add(SDL_Renderer* device, SDL_Texture* picture, Copy& copy);

    std::unordered_map<SDL_Texture*, Copy> copies_;
    std::vector<SDL_Texture*> waiting_;
    SDL_Texture* page_ = nullptr;
    int side_ = 0;
    int nextLeft_ = 0, row_ = 0, rowHeight_ = 0;  // where the next copy goes: copies are placed in rows
    unsigned frame_ = 1, nextFilling_ = 0;
    int64_t lastTime_ = 0;  // of the last frame, in seconds
};

}  // namespace engine
