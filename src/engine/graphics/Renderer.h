#pragma once

#include <functional>
#include <memory>
#include <unordered_map>
#include <vector>

#include "engine/core/Geometry.h"
#include "engine/graphics/Texture.h"

struct SDL_Rect;
struct SDL_Renderer;
struct SDL_Texture;

namespace engine {

class DrawList;
class Node;
class TexturePage;

// Nodes draw through it. Without a screen it draws nothing, so most tests spend no time on pixels.
class Renderer {
public:
    static Renderer& shared();
    Renderer();
    ~Renderer();

    // Null: no screen. Call it before the old SDL renderer is destroyed. If SDL has lost all textures, call
    // it with the same renderer: the textures are uploaded again.
    void setScreen(SDL_Renderer* screen);
    SDL_Renderer* screen() const { return screen_; }
    int maxTextureSize() const { return maxTextureSize_; }

    void beginFrame(Size window);  // clears the window to black
    void endFrame();               // shows the finished frame

    // --- For Node::visit and Node::draw
    bool isDrawing() const { return device_; }  // false: drawing can be skipped, as nobody will see it
    const Transform& transform() const { return stack_.back(); }
    float magnification() const;  // screen pixels per unit of the current node's space
    float windowScale() const;    // screen pixels per unit of a window's layout
    void push(const Transform& local);
    void pop() { stack_.pop_back(); }
    // Draws the rectangle `part` of a texture (layout units from its top left) into the rectangle `target` of
    // the current node's space.
    void picture(Texture* texture, Rect part, Rect target, Color color, int opacity, bool flipX = false,
                 bool flipY = false);
    // A filled convex polygon in the current node's space.
    void polygon(const std::vector<Point>& corners, ColorAlpha color);
    void rectangle(Rect rect, ColorAlpha color);
    void line(Point from, Point to, float width, ColorAlpha color);
    // Clips to a rectangle in window points from the bottom left, rounded down to integers and intersected
    // with the current clip. popClip restores the previous clip.
    void pushClip(Rect world);
    void popClip();

    // For tests: whether pictures are also drawn where an opaque one covers them.
    void setDrawsHidden(bool all) { drawsHidden_ = all; }

    // Runs `draw` and returns what it drew as an image. `base` converts from the drawn space to the image,
    // `clips` from window points to the image.
    Ref<Image> paint(Size size, bool opaque, const Transform& base, const Transform& clips,
                     const std::function<void()>& draw);

private:
    friend class Texture;
    SDL_Texture* upload(const Image& image, bool smooth);

    void drop(SDL_Texture* texture, unsigned epoch);
    void forgetUploads();
    SDL_Renderer* memory();  // the software renderer that draws images while there is no screen
    void drawOn(SDL_Renderer* device);
    void flush();
    const SDL_Rect* clip() const;  // null without a clip
    bool canHide(Point corner, Point opposite) const;
    void hideBelow(Point corner, Point opposite);  // what was drawn before an opaque rectangle
    bool isOutside(const Point* corners, int count) const;

    SDL_Renderer* screen_ = nullptr;
    SDL_Renderer* memory_ = nullptr;
    SDL_Renderer* device_ = nullptr;  // the renderer that is drawn with now; null while nothing is drawn
    bool inMemory_ = false;           // whether `device_` is SDL's software renderer
    unsigned epoch_ = 1;              // increases when all uploaded textures are lost
    float pixelScale_ = 1;            // pixels per window point; above 1 on a high-density screen
    static constexpr int kUsualTextureSize = 8192;
    int maxTextureSize_ = kUsualTextureSize;
    Size canvas_;
    Transform clipSpace_;
    std::vector<Transform> stack_{Transform{}};
    std::vector<SDL_Rect> clips_;  // in pixels from the top left
    const std::unique_ptr<DrawList> list_;
    const std::unique_ptr<TexturePage> page_;
    std::unordered_map<SDL_Texture*, Rect> uploads_;  // with their opaque parts, from 0 to 1
    std::vector<SDL_Texture*> dropped_;               // destroyed once the list is drawn, as it may show them
    bool drawsHidden_ = false;
};

// Draws a node into an image of this size, as if the node were a child of the image. Works outside a frame
// too. Null if the size is invalid.
Ref<Image> drawNode(Node* node, Size size, float scale = 1, Point offset = {});
Ref<Image> drawWindow();  // an image of the running scene; null without a scene

}  // namespace engine
