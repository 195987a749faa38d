/*
 * Holds pictures with their uploaded copies, and caches them by key. Texture::uploaded drops
 * copies of an older renderer epoch, repaints a text whose density no longer suits, then picks a
 * level and uploads what is missing. TextureCache numbers the requests with a running clock, which
 * decides the order in which unshown textures leave when the budget is exceeded.
 */
#include "engine/graphics/Texture.h"

#include <algorithm>
#include <cmath>

#include "engine/core/Single.h"
#include "engine/graphics/Renderer.h"
#include "engine/io/Files.h"

namespace engine {

float paintingDensity(float magnification, float painted)
{
    constexpr float kSteps = 16, kMost = 6;
    // At window scale 2 a step is 0.125, so magnification 2.05 is rounded up to 17 steps, or
    // 2.125. Subtracting 0.01 keeps a rounding error just above a whole step from costing another
    // one.
    const float step = Renderer::shared().windowScale() / kSteps,
                wanted = std::clamp(std::ceil(magnification / step - 0.01f) * step, 1.0f, kMost);
    // A density that is no such step was for another size of the window, and would now be blurred.
    const float steps = painted / step;
    const bool isStep = std::abs(steps - std::round(steps)) < 0.01f;
    // If 2.125 is wanted, a picture painted at 3 stays, as the limit is 3.1875; at 3.25 it is
    // repainted. An unpainted one (0) is always below `wanted`.
    return isStep && wanted <= painted && wanted * 1.5f > painted ? painted : wanted;
}

Texture::~Texture() { dropUploads(); }

bool Texture::init(Ref<Image> image, std::string name)
{
    if (!image) return false;
    size_ = image->size();
    image_ = std::move(image);
    name_ = std::move(name);
    return true;
}

bool Texture::init(Size size, Painter painter, std::string name)
{
    size_ = size;
    painter_ = std::move(painter);
    isText_ = true;
    name_ = std::move(name);
    return size.width >= 1 && size.height >= 1;
}

size_t Texture::bytes() const { return size_t(size_.width * size_.height * density() * density()) * 4; }

Image* Texture::image()
{
    if (!image_) image_ = painter_(1);
    return image_.get();
}

void Texture::setSmooth(bool smooth)
{
    if (smooth == std::exchange(smooth_, smooth)) return;
    dropUploads();
}

void Texture::dropUploads()
{
    for (SDL_Texture*& uploaded : uploaded_) {
        if (uploaded) Renderer::shared().drop(std::exchange(uploaded, nullptr), epoch_);
    }
    // No copy is left, so any level is below this and leads to an upload.
    finest_ = kLevels;
}

// Chooses the smallest copy that is enlarged by a fifth at most, and that isn't too large for the screen's
// renderer.
int Texture::levelFor(float magnification) const
{
    constexpr float kMostStretch = 1.2f;
    if (painter_ || density() == 1) return 0;
    const int side = std::max(image_->width(), image_->height()), most = Renderer::shared().maxTextureSize();
    int level = 0;
    // Looks at the next copy, with half the density. For density 4 and magnification 1, levels 1
    // and 2 reach 2.4 and 1.2 with the stretch, but level 3 only 0.6, so level 2 is chosen.
    while (level + 1 < kLevels &&
           (density() / float(2 << level) * kMostStretch >= magnification || side >> level > most))
        ++level;
    return level;
}

// Uploads this copy and all smaller ones. Halving takes less time than decoding the image again later.
void Texture::upload(int level)
{
    // Copies from `finest_` on exist already. If level 2 was uploaded first and level 0 is needed
    // now, only 0 and 1 are added.
    const int last = painter_ || density() == 1 ? 0 : finest_ - 1;
    Ref<Image> copy = image_;
    for (int each = 0; each <= last; ++each) {
        if (each > 0) copy = copy->halved();
        if (each >= level) uploaded_[each] = Renderer::shared().upload(*copy, smooth_);
    }
    finest_ = level;
    image_->pack();
}

SDL_Texture* Texture::uploaded(float magnification)
{
    if (const unsigned epoch = Renderer::shared().epoch_; epoch != epoch_) {
        // Comes before the new epoch is stored, because drop() must be told the epoch of the old
        // uploads.
        dropUploads();
        epoch_ = epoch;
    }
    if (painter_) {
        const float painted = image_ ? image_->density() : 0,
                    wanted = paintingDensity(magnification, painted);
        if (wanted != painted) {
            dropUploads();
            image_ = painter_(wanted);
        }
    }
    if (!image_) return nullptr;
    const int level = levelFor(magnification);
    if (level < finest_) upload(level);
    return uploaded_[level];
}

TextureCache& TextureCache::shared() { return *single<TextureCache>(); }

Texture* TextureCache::get(const std::string& key) const
{
    auto found = textures_.find(key);
    if (found == textures_.end() || found->second.dropped) return nullptr;
    found->second.lastUse = ++clock_;
    return found->second.texture.get();
}

Ref<Texture> TextureCache::add(const std::string& file)
{
    if (Texture* known = get(file)) return known;
    const uint64_t stamp = Files::shared().stamp(file);
    // As get() found nothing, an entry here was dropped by removeUnused. With an equal stamp it is
    // revived without decoding the file again.
    if (auto old = textures_.find(file); old != textures_.end() && old->second.stamp == stamp) {
        old->second.dropped = false;
        return get(file);
    }
    auto texture = make<Texture>(make<Image>(file), file);
    if (texture) keep(file, texture, stamp);
    return texture;
}

Ref<Texture> TextureCache::add(const std::string& key, Ref<Image> image)
{
    return add(key, make<Texture>(std::move(image), key));
}

Ref<Texture> TextureCache::add(const std::string& key, Ref<Texture> texture)
{
    if (!texture) return texture;
    keep(key, texture);
    made_.emplace_back(key, texture);
    dropOldest();
    return texture;
}

void TextureCache::keep(const std::string& key, Ref<Texture> texture, uint64_t stamp)
{
    addedSinceTrim_ += texture->bytes();
    textures_[key] = {std::move(texture), ++clock_, stamp};
    // A trim visits the whole cache, so it waits until more than an eighth of the budget was
    // added: 12 MiB by default.
    if (addedSinceTrim_ > budget_ / 8) keepBudget();
}

void TextureCache::keepBudget()
{
    addedSinceTrim_ = 0;
    std::vector<decltype(textures_)::iterator> unused;
    for (auto entry = textures_.begin(); entry != textures_.end(); ++entry) {
        if (!entry->second.texture->isShared()) unused.push_back(entry);
    }
    std::ranges::sort(unused, std::greater(), [](auto entry) { return entry->second.lastUse; });
    size_t kept = 0;
    // The sum includes erased textures, so once the budget is exceeded all older ones go too. With
    // budget 96 and sizes 50, 40, 10 and 1, the last two are erased.
    for (auto entry : unused) {
        if ((kept += entry->second.texture->bytes()) > budget_) textures_.erase(entry);
    }
}

void TextureCache::dropOldest()
{
    constexpr size_t kKept = 256;
    if (made_.size() < std::max(nextTrim_, 2 * kKept)) return;
    size_t old = made_.size() - kKept;
    std::erase_if(made_, [&](const auto& entry) {
        const bool isOld = old > 0 && old-- > 0;
        auto found = textures_.find(entry.first);
        // The key was removed or leads to another texture now, so this pair goes whatever its age.
        if (found == textures_.end() || found->second.texture != entry.second.get()) return true;
        if (!isOld || found->second.texture->isShared()) return false;
        textures_.erase(found);
        return true;
    });
    // If 300 pairs remain because they are shown, the next pass waits for 556, so that not every
    // add() searches the list.
    nextTrim_ = made_.size() + kKept;
}

void TextureCache::remove(const std::string& key) { textures_.erase(key); }

void TextureCache::removeUnused()
{
    for (auto& [key, entry] : textures_) entry.dropped |= !entry.texture->isShared();
    // Without a stamp there is no file whose return could revive the entry.
    std::erase_if(textures_,
                  [](const auto& entry) { return entry.second.dropped && entry.second.stamp == 0; });
    keepBudget();
}

void TextureCache::purge() { textures_.clear(); }

}  // namespace engine
