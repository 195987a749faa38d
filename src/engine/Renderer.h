#pragma once

#include <vector>

#include "engine/Geometry.h"
#include "engine/Texture.h"

struct SDL_Renderer;
struct SDL_Surface;

namespace engine {

class Node;

// Where nodes draw. Without a screen every call is taken and nothing is drawn, so that tests cost no pixels.
class Renderer {
public:
    static Renderer& shared();

    void setScreen(SDL_Renderer* screen);              // null: none; textures upload themselves anew
    SDL_Renderer* screen() const { return screen_; }
    unsigned epoch() const { return epoch_; }          // grows with each screen
    int maxTextureSize() const;

    // --- For visit and draw
    const Transform& transform() const { return stack_.back(); }
    void push(const Transform& local);
    void pop();
    void picture(Texture* texture, Rect part, Rect target, Color color, int opacity, bool flipX = false, bool flipY = false);
    void polygon(const std::vector<Point>& corners, ColorAlpha color);   // filled, convex, in the node's space
    void rectangle(Rect rect, ColorAlpha color);
    void line(Point from, Point to, float width, ColorAlpha color);
    // Window points from the bottom left, cut to integers; cut to the clip around it, which pop restores.
    void pushClip(Rect world);
    void popClip();

    void beginFrame(Size window);
    void endFrame();

private:
    void flush();
    struct Vertices;
    SDL_Renderer* screen_ = nullptr;
    unsigned epoch_ = 1;
    std::vector<Transform> stack_{Transform{}};
    std::vector<Rect> clips_;
    Size window_;
    Texture* batch_ = nullptr;
    std::vector<float> positions_, uvs_;
    std::vector<unsigned char> colors_;
    std::vector<int> indices_;
};

// The node drawn into a picture of this size, whatever the screen shows; also outside a frame.
Ref<Image> drawNode(Node* node, Size size, float scale = 1, Point offset = {});
Ref<Image> drawWindow();                               // the running scene as it stands

}  // namespace engine
