#pragma once

#include <string>
#include <unordered_map>

#include "engine/graphics/Image.h"

struct SDL_Texture;

namespace engine {

// A picture ready to be drawn. Sprites keep it alive, whatever a cache drops.
class Texture : public Object {
public:
    ~Texture() override;
    bool init(Ref<Image> image, std::string name = {});
    int width() const { return image_->width(); }
    int height() const { return image_->height(); }
    Size size() const { return {float(width()), float(height())}; }
    Image* image() const { return image_.get(); }
    const std::string& name() const { return name_; }  // file or cache key, for the printed tree
    void setSmooth(bool smooth);                       // off: sharp pixels when enlarged
    bool isSmooth() const { return smooth_; }

    SDL_Texture* onScreen();  // uploaded when it is first drawn, and anew on a new screen

private:
    Ref<Image> image_;
    std::string name_;
    bool smooth_ = true;
    SDL_Texture* uploaded_ = nullptr;
    unsigned epoch_ = 0;
};

class TextureCache {
public:
    static TextureCache& shared();
    Texture* get(const std::string& key) const;
    Ref<Texture> add(const std::string& file);  // from the cache or the file; null when it can't be read
    // An existing entry is replaced. Pictures made by the hundred, such as the texts of countdowns, don't
    // pile up: old ones leave once no sprite shows them.
    Ref<Texture> add(const std::string& key, Ref<Image> image);
    void remove(const std::string& key);  // a missing key is no error; the file is read anew next time
    void removeUnused();                  // all that no sprite shows
    void purge();

private:
    void dropOldest();
    std::unordered_map<std::string, Ref<Texture>> textures_;
    std::vector<std::pair<std::string, Weak<Texture>>>
        made_;  // those that no file stands behind, the oldest first
    size_t nextLook_ = 0;
};

}  // namespace engine
