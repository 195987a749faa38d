#include "engine/graphics/Texture.h"

#include "engine/core/Single.h"
#include "engine/graphics/Renderer.h"

namespace engine {

Texture::~Texture()
{
    if (uploaded_) Renderer::shared().drop(uploaded_, epoch_);
}

bool Texture::init(Ref<Image> image, std::string name)
{
    image_ = std::move(image);
    name_ = std::move(name);
    return bool(image_);
}

void Texture::setSmooth(bool smooth)
{
    if (smooth == smooth_) return;
    smooth_ = smooth;
    Renderer& renderer = Renderer::shared();
    if (uploaded_ && epoch_ == renderer.epoch_) renderer.setSmooth(uploaded_, smooth);
}

SDL_Texture* Texture::onScreen()
{
    Renderer& renderer = Renderer::shared();
    if (epoch_ != renderer.epoch_) {
        uploaded_ = renderer.upload(*image_, smooth_);
        epoch_ = renderer.epoch_;
    }
    return uploaded_;
}

TextureCache& TextureCache::shared() { return *single<TextureCache>(); }

Texture* TextureCache::get(const std::string& key) const
{
    auto found = textures_.find(key);
    return found == textures_.end() ? nullptr : found->second.get();
}

Ref<Texture> TextureCache::add(const std::string& file)
{
    if (Texture* known = get(file)) return known;
    auto texture = make<Texture>(make<Image>(file), file);
    if (texture) textures_[file] = texture;
    return texture;
}

Ref<Texture> TextureCache::add(const std::string& key, Ref<Image> image)
{
    auto texture = make<Texture>(std::move(image), key);
    if (!texture) return texture;
    textures_[key] = texture;
    made_.emplace_back(key, texture);
    dropOldest();
    return texture;
}

void TextureCache::dropOldest()
{
    constexpr size_t kKept = 256;
    if (made_.size() < std::max(nextLook_, 2 * kKept)) return;
    size_t old = made_.size() - kKept;
    std::erase_if(made_, [&](const auto& entry) {
        const bool isOld = old > 0 && old-- > 0;
        auto found = textures_.find(entry.first);
        if (found == textures_.end() || found->second != entry.second.get()) return true;
        if (!isOld || found->second->isShared()) return false;
        textures_.erase(found);
        return true;
    });
    nextLook_ = made_.size() + kKept;
}

void TextureCache::remove(const std::string& key) { textures_.erase(key); }

void TextureCache::removeUnused()
{
    std::erase_if(textures_, [](const auto& entry) { return !entry.second->isShared(); });
}

void TextureCache::purge() { textures_.clear(); }

}  // namespace engine
