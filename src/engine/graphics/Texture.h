#pragma once

#include <functional>
#include <string>
#include <unordered_map>

#include "engine/graphics/Image.h"

struct SDL_Texture;

namespace engine {

// A picture ready to be drawn. Sprites keep it alive, whatever a cache drops. Its size is in layout units.
class Texture : public Object {
public:
    // Paints the whole picture with this many pixels for each unit.
    using Painter = std::function<Ref<Image>(float density)>;

    ~Texture() override;
    bool init(Ref<Image> image, std::string name = {});
    bool init(Size size, Painter painter, std::string name = {});  // painted as densely as it is shown
    int width() const { return int(size_.width); }
    int height() const { return int(size_.height); }
    Size size() const { return size_; }
    float density() const { return image_ ? image_->density() : 1; }
    size_t bytes() const;  // that it takes once it is drawn
    Image* image();
    const std::string& name() const { return name_; }  // file or cache key, for the printed tree
    void setSmooth(bool smooth);                       // off: sharp pixels when enlarged

    // For drawing it with so many screen pixels a unit. Uploaded at first use, and anew on a new screen.
    SDL_Texture* onScreen(float magnification);

private:
    static constexpr int kLevels = 4;  // a dense picture that is shown small is drawn from a halved copy
    int levelFor(float magnification) const;
    void upload(int level);
    void dropUploads();

    Ref<Image> image_;
    Painter painter_;
    Size size_;
    std::string name_;
    bool smooth_ = true;
    std::array<SDL_Texture*, kLevels> uploaded_{};
    int finest_ = kLevels;  // the level from which on all are uploaded
    unsigned epoch_ = 0;
};

// The density at which to paint what is shown with this magnification. One that is a little too dense stays,
// so that nothing is painted anew in each frame of an animation. `painted` 0: not painted yet.
float paintingDensity(float magnification, float painted);

class TextureCache {
public:
    static TextureCache& shared();
    Texture* get(const std::string& key) const;
    Ref<Texture> add(const std::string& file);  // from the cache or the file; null when it can't be read
    // An existing entry is replaced. Pictures made by the hundred, such as the texts of countdowns, don't
    // pile up: old ones leave once no sprite shows them.
    Ref<Texture> add(const std::string& key, Ref<Image> image);
    Ref<Texture> add(const std::string& key, Ref<Texture> texture);
    // Beyond this many bytes of pictures that no sprite shows, those not asked for the longest are dropped.
    void setBudget(size_t bytes) { budget_ = bytes; }
    void remove(const std::string& key);  // a missing key is no error; the file is read anew next time
    // All that no sprite shows. Within the budget, an unchanged file needn't be decoded again.
    void removeUnused();
    void purge();

private:
    struct Entry {
        Ref<Texture> texture;
        mutable uint64_t lastUse;
        uint64_t stamp = 0;    // of its file; 0: it has none
        bool dropped = false;  // kept only for the case that the same file is asked for again
    };
    void keep(const std::string& key, Ref<Texture> texture, uint64_t stamp = 0);
    void dropOldest();
    void keepBudget();

    std::unordered_map<std::string, Entry> textures_;
    mutable uint64_t clock_ = 0;
    size_t budget_ = 96 << 20, addedSinceTrim_ = 0;
    std::vector<std::pair<std::string, Weak<Texture>>> made_;  // not read from a file; the oldest first
    size_t nextTrim_ = 0;
};

}  // namespace engine
