/*
 * Draws pictures whole, in part, stretched in nine pieces or cut off at a percentage. A sprite's
 * picture, the part of it and the area it covers are set together by show, where the init
 * overloads that take a picture and setSpriteFrame end up; Sprite and ProgressBar both draw
 * through drawLeft. Parts of a picture are counted from its top left, targets from the node's
 * lower left. NineSlice has its own texture and works out its pieces from the content size at each
 * drawing.
 */
#include "engine/scene/Sprite.h"

#include <algorithm>

#include "engine/graphics/Renderer.h"

namespace engine {

Sprite::Sprite() { setAnchorPoint({0.5f, 0.5f}); }

bool Sprite::init() { return true; }

bool Sprite::init(const std::string& file) { return init(TextureCache::shared().add(file)); }

bool Sprite::init(const std::string& file, Rect part) { return init(TextureCache::shared().add(file), part); }

bool Sprite::init(Ref<Texture> texture) { return texture && init(texture, Rect({}, texture->size())); }

bool Sprite::init(Ref<Texture> texture, Rect part)
{
    if (!texture) return false;
    show(std::move(texture), part, part.size);
    return true;
}

bool Sprite::init(Ref<Image> image) { return image && init(make<Texture>(std::move(image))); }

bool Sprite::init(Ref<SpriteFrame> frame)
{
    if (!frame) return false;
    setSpriteFrame(std::move(frame));
    return true;
}

Ref<Sprite> Sprite::withFrameName(const std::string& name)
{
    return make<Sprite>(Ref<SpriteFrame>(SpriteFrameCache::shared().get(name)));
}

void Sprite::show(Ref<Texture> texture, Rect part, Size drawn)
{
    texture_ = std::move(texture);
    // The name belongs to a frame, so a new picture drops it; setSpriteFrame sets it again
    // afterwards.
    frameName_.clear();
    part_ = part;
    drawn_ = drawn;
    setContentSize(drawn);
}

void Sprite::setTexture(Ref<Texture> texture)
{
    const bool covers = drawn_.width > 0 && drawn_.height > 0;
    if (texture && !covers) {
        // Read before the move empties the reference.
        const Size size = texture->size();
        show(std::move(texture), Rect({}, size), size);
        return;
    }
    texture_ = std::move(texture);
    frameName_.clear();
    // drawn_ is kept: a picture of 80 by 80 set on a sprite covering 40 by 40 is shown at half
    // size. With null the area is kept too, for the next picture.
    if (texture_) part_ = Rect({}, texture_->size());
}

void Sprite::setSpriteFrame(Ref<SpriteFrame> frame)
{
    if (!frame) return;
    show(frame->texture(), frame->part(), frame->part().size);
    frameName_ = frame->name();
}

void Sprite::setTexturePart(Rect part) { show(texture_, part, part.size); }

void Sprite::draw() { drawLeft(1); }

void Sprite::drawLeft(float share)
{
    // Picture and target are cut by the same share, so nothing is squeezed: at 0.25, a picture 200
    // wide shows its left 50 units.
    const Rect part(part_.origin, {part_.size.width * share, part_.size.height});
    const Rect target({}, {drawn_.width * share, drawn_.height});
    Renderer::shared().picture(texture_.get(), part, target, getColor(), getOpacity(), flipX_, flipY_);
}

std::string Sprite::describe() const
{
    if (!frameName_.empty()) return frameName_;
    return texture_ ? texture_->name() : std::string();
}

bool SpriteBatch::init(const std::string& file, int capacity)
{
    return init(TextureCache::shared().add(file), capacity);
}

bool SpriteBatch::init(Ref<Texture> texture, int)
{
    texture_ = std::move(texture);
    return bool(texture_);
}

NineSlice::NineSlice() { setAnchorPoint({0.5f, 0.5f}); }

bool NineSlice::init(const std::string& file, std::optional<Rect> centre, std::optional<Rect> part)
{
    texture_ = TextureCache::shared().add(file);
    if (!texture_) return false;
    part_ = part.value_or(Rect({}, texture_->size()));
    const Size third = part_.size * (1 / 3.0f);
    // Relative to part_, not to the whole picture: a part of 30 by 30 gets a centre of 10 by 10 at
    // (10, 10).
    centre_ = centre.value_or(Rect({third.width, third.height}, third));
    setContentSize(part_.size);
    return true;
}

namespace {

// The limits of the three strips in one direction, in the picture and in the drawn area.
struct Strips {
    float from[4], to[4];
    Strips(float length, float middle, float middleLength, float target)
        : from{0, middle, middle + middleLength, length},
          to{0, middle, target - (length - middle - middleLength), target}
    {
        const float ends = length - middleLength;
        // Too little room for both ends: the middle strip vanishes and the ends shrink in
        // proportion. Ends of 10 and 10 in a target of 12 get 6 each; without this, the strips
        // would overlap.
        if (target < ends) to[1] = to[2] = ends > 0 ? target * middle / ends : 0;
    }
};

}  // namespace

void NineSlice::draw()
{
    const Size size = getContentSize();
    const Strips across(part_.size.width, centre_.minX(), centre_.size.width, size.width);
    const Strips down(part_.size.height, centre_.minY(), centre_.size.height, size.height);
    for (int row = 0; row < 3; ++row) {
        for (int column = 0; column < 3; ++column) {
            const Rect source(part_.minX() + across.from[column], part_.minY() + down.from[row],
                              across.from[column + 1] - across.from[column],
                              down.from[row + 1] - down.from[row]);
            // Rows run from the top, but the node's y points up, so the row's lower edge is
            // subtracted from the height.
            const Rect target(across.to[column], size.height - down.to[row + 1],
                              across.to[column + 1] - across.to[column], down.to[row + 1] - down.to[row]);
            if (target.size.width <= 0 || target.size.height <= 0) continue;
            Renderer::shared().picture(texture_.get(), source, target, getColor(), getOpacity());
        }
    }
}

std::string NineSlice::describe() const { return texture_ ? texture_->name() : std::string(); }

// The clamp keeps the share that draw passes to drawLeft within 0 to 1.
void ProgressBar::setPercentage(float percentage) { percentage_ = std::clamp(percentage, 0.0f, 100.0f); }

void ProgressBar::draw() { drawLeft(percentage_ / 100); }

}  // namespace engine
