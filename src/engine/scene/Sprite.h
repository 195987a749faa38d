#pragma once

#include <optional>

#include "engine/graphics/SpriteFrame.h"
#include "engine/scene/Node.h"

namespace engine {

// Shows a picture. Made with make<Sprite>(…): null when the picture can't be read.
class Sprite : public Node {
public:
    Sprite();
    bool init() override;                           // without a picture: size (0, 0), draws only its children
    bool init(const std::string& file);             // path or bare name
    bool init(const std::string& file, Rect part);  // part counted from the picture's top left
    bool init(Ref<Texture> texture);
    bool init(Ref<Texture> texture, Rect part);
    bool init(Ref<Image> image);
    bool init(Ref<SpriteFrame> frame);
    static Ref<Sprite> withFrameName(const std::string& name);

    Texture* getTexture() const { return texture_.get(); }
    // Shows the whole new picture in the area that the old one covered. A sprite without an area takes the
    // picture's size; null takes the picture away.
    void setTexture(Ref<Texture> texture);
    void setSpriteFrame(Ref<SpriteFrame> frame);  // shown in the frame's own size
    void setTexturePart(Rect part);               // and the content size with it
    void setFlipX(bool flip) { flipX_ = flip; }
    void setFlipY(bool flip) { flipY_ = flip; }
    bool isFlipX() const { return flipX_; }
    bool isFlipY() const { return flipY_; }

    void draw() override;
    std::string describe() const override;

protected:
    void show(Ref<Texture> texture, Rect part, Size drawn);
    void drawLeft(float share);  // only the left part of the picture, 0 to 1

private:
    Ref<Texture> texture_;
    std::string frameName_;
    Rect part_;
    Size drawn_;  // covered area; the content size may be set apart from it
    bool flipX_ = false, flipY_ = false;
};

// Groups sprites of one sheet. Children from other sheets are drawn with their own picture.
class SpriteBatch : public Node {
public:
    using Node::init;
    bool init(const std::string& file, int capacity = 0);
    bool init(Ref<Texture> texture, int capacity = 0);
    Texture* getTexture() const { return texture_.get(); }

private:
    Ref<Texture> texture_;
};

// A picture whose corners keep their size and whose middle stretches.
class NineSlice : public Node {
public:
    NineSlice();
    using Node::init;
    // Rectangles in layout units from the top left. Without a centre the middle third both ways stretches.
    bool init(const std::string& file, std::optional<Rect> centre = {}, std::optional<Rect> part = {});
    void draw() override;
    std::string describe() const override;

private:
    Ref<Texture> texture_;
    Rect part_, centre_;
};

// One picture shown from the left by per cent.
class ProgressBar : public Sprite {
public:
    using Sprite::init;
    float getPercentage() const { return percentage_; }
    void setPercentage(float percentage);  // 0 to 100
    void draw() override;

private:
    float percentage_ = 0;
};

}  // namespace engine
