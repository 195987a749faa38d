#pragma once

#include <functional>
#include <memory>
#include <vector>

#include "engine/core/Geometry.h"
#include "engine/graphics/Texture.h"

struct SDL_Renderer;
struct SDL_Texture;

namespace engine {

class Node;
class TexturePage;

// Where nodes draw. Without a screen nothing is drawn, so that tests cost no pixels.
class Renderer {
public:
    static Renderer& shared();
    Renderer();
    ~Renderer();

    // Null: none. Called before the old one is destroyed, and with the same one after its textures were lost:
    // all textures upload themselves anew.
    void setScreen(SDL_Renderer* screen);
    SDL_Renderer* screen() const { return screen_; }
    int maxTextureSize() const { return maxTextureSize_; }

    void beginFrame(Size window);  // clears the window to black
    void endFrame();               // and shows it

    // --- For visit and draw
    bool isDrawing() const { return device_; }  // false: nothing that is drawn now will be seen
    const Transform& transform() const { return stack_.back(); }
    float magnification() const;  // screen pixels for one unit of the space that is drawn in
    void push(const Transform& local);
    void pop() { stack_.pop_back(); }
    // A part of a picture, in layout units from its top left, drawn into a rectangle of the node's space.
    void picture(Texture* texture, Rect part, Rect target, Color color, int opacity, bool flipX = false,
                 bool flipY = false);
    void polygon(const std::vector<Point>& corners, ColorAlpha color);  // filled, convex, in the node's space
    void rectangle(Rect rect, ColorAlpha color);
    void line(Point from, Point to, float width, ColorAlpha color);
    // Window points from the bottom left, cut to integers; cut to the clip around it, which popClip restores.
    void pushClip(Rect world);
    void popClip();

    // What `draw` draws, as a picture. `base` leads from the drawn space to the picture, `clips` from window
    // points.
    Ref<Image> paint(Size size, bool opaque, const Transform& base, const Transform& clips,
                     const std::function<void()>& draw);

private:
    friend class Texture;
    struct Batch;
    struct IntRect {
        int x, y, width, height;  // pixels from the top left
    };
    SDL_Texture* upload(const Image& image, bool smooth);

    void drop(SDL_Texture* texture, unsigned epoch);
    void forgetUploads();
    SDL_Renderer* memory();  // draws pictures while there is no screen
    void drawOn(SDL_Renderer* device);
    void use(SDL_Texture* texture);
    void flush();
    void applyClip();
    bool isOutside(const Point* corners, int count) const;

    SDL_Renderer* screen_ = nullptr;
    SDL_Renderer* memory_ = nullptr;
    SDL_Renderer* device_ = nullptr;  // what takes the drawing now
    bool inMemory_ = false;           // SDL's software renderer
    unsigned epoch_ = 1;              // grows when all uploaded textures are lost
    float pixelScale_ = 1;            // of a resized or high-density window
    static constexpr int kUsualTextureSize = 8192;
    int maxTextureSize_ = kUsualTextureSize;
    Size canvas_;
    Transform clipSpace_;
    std::vector<Transform> stack_{Transform{}};
    std::vector<IntRect> clips_;
    std::unique_ptr<Batch> batch_;
    std::unique_ptr<TexturePage> page_;
};

// The node drawn into a picture of this size, as a child of that picture; also outside a frame. Null when the
// size is impossible.
Ref<Image> drawNode(Node* node, Size size, float scale = 1, Point offset = {});
Ref<Image> drawWindow();  // the running scene as it stands; null without one

}  // namespace engine
