#pragma once

#include <string>
#include <unordered_map>

#include "engine/Image.h"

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

    SDL_Texture* onScreen();                           // uploaded when it is first drawn, and anew on a new screen

private:
    Ref<Image> image_;
    std::string name_;
    bool smooth_ = true;
    SDL_Texture* uploaded_ = nullptr;
    unsigned epoch_ = 0;
};

// Empties a cache of all that nobody else holds.
template <class Key, class T>
void forgetUnused(std::unordered_map<Key, Ref<T>>& cache)
{
    for (auto i = cache.begin(); i != cache.end();) {
        const Weak<T> held(i->second);
        i->second.reset();
        i->second = held.get();
        i = i->second ? std::next(i) : cache.erase(i);
    }
}

class TextureCache {
public:
    static TextureCache& shared();
    Texture* get(const std::string& key) const;
    Ref<Texture> add(const std::string& file);         // from the cache or the file; null when it can't be read
    Ref<Texture> add(const std::string& key, Ref<Image> image);  // an existing entry is replaced
    void remove(const std::string& key);               // a missing key is no error; the file is read anew next time
    void removeUnused();                               // all that no sprite shows
    void purge();

private:
    std::unordered_map<std::string, Ref<Texture>> textures_;
};

}  // namespace engine
