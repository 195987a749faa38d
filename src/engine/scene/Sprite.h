#pragma once

#include <optional>

#include "engine/graphics/SpriteFrame.h"
#include "engine/scene/Node.h"

namespace engine {

// Shows a picture. make<Sprite>(…) returns null if the picture can't be read.
class Sprite : public Node {
public:
    Sprite();
    // Without a picture: its size is (0, 0), and only its children are drawn.
    bool init() override;
    bool init(const std::string& file);  // a path or a bare file name
    // Shows a rectangle of the picture, counted from its top left.
    bool init(const std::string& file, Rect part);
    bool init(Ref<Texture> texture);
    bool init(Ref<Texture> texture, Rect part);
    bool init(Ref<Image> image);
    bool init(Ref<SpriteFrame> frame);
    static Ref<Sprite> withFrameName(const std::string& name);

    Texture* getTexture() const { return texture_.get(); }
    // Shows the whole new picture in the area that the old picture covered. A sprite whose area is empty
    // takes the new picture's size. Null removes the picture.
    void setTexture(Ref<Texture> texture);
    void setSpriteFrame(Ref<SpriteFrame> frame);  // the sprite takes the frame's size
    void setTexturePart(Rect part);               // also sets the content size to the part's size
    void setFlipX(bool flip) { flipX_ = flip; }
    void setFlipY(bool flip) { flipY_ = flip; }
    bool isFlipX() const { return flipX_; }
    bool isFlipY() const { return flipY_; }

    void draw() override;
    std::string describe() const override;

protected:
    void show(Ref<Texture> texture, Rect part, Size drawn);
    void drawLeft(float share);  // draws only the left part of the picture; share is 0 to 1

private:
    Ref<Texture> texture_;
    std::string frameName_;
    Rect part_;
    Size drawn_;  // the area that the picture covers; setContentSize doesn't change it
    bool flipX_ = false, flipY_ = false;
};

// Groups sprites of one sheet. A child with a picture from elsewhere is drawn normally too.
class SpriteBatch : public Node {
public:
    using Node::init;
    bool init(const std::string& file, int capacity = 0);
    bool init(Ref<Texture> texture, int capacity = 0);
    Texture* getTexture() const { return texture_.get(); }

private:
    Ref<Texture> texture_;
};

// A picture that stretches only in the middle: its corners keep their size.
class NineSlice : public Node {
public:
    NineSlice();
    using Node::init;
    // `centre`, the part that stretches, and `part`, the part of the picture to show, are in layout units
    // from the top left. By default the middle third stretches in both directions.
    bool init(const std::string& file, std::optional<Rect> centre = {}, std::optional<Rect> part = {});
    void draw() override;
    std::string describe() const override;

private:
    Ref<Texture> texture_;
    Rect part_, centre_;
};

// Shows the left part of a picture, as wide as the percentage.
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
