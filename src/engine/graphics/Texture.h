#pragma once

#include <functional>
#include <string>
#include <unordered_map>

#include "engine/graphics/Image.h"

struct SDL_Texture;

namespace engine {

// A picture ready to be drawn, with its size in layout units. Sprites keep their texture alive after a cache
// has dropped it.
class Texture : public Object {
public:
    // Paints the whole picture with `density` pixels per layout unit.
    using Painter = std::function<Ref<Image>(float density)>;

    ~Texture() override;
    bool init(Ref<Image> image, std::string name = {});
    // A text that `painter` paints, as densely as the screen shows it.
    bool init(Size size, Painter painter, std::string name = {});
    int width() const { return int(size_.width); }
    int height() const { return int(size_.height); }
    Size size() const { return size_; }
    float density() const { return image_ ? image_->density() : 1; }
    size_t bytes() const;  // memory used once the texture is drawn
    Image* image();
    const std::string& name() const { return name_; }  // file name or cache key, shown in the printed tree
    void setSmooth(bool smooth);                       // false keeps enlarged pixels sharp
    // A text's pixels are drawn on those of the screen.
    bool isText() const { return isText_; }
    void setIsText() { isText_ = true; }

    // The uploaded texture for drawing with `magnification` screen pixels per layout unit. Uploads it on
    // first use and again after the screen has changed.
    SDL_Texture* uploaded(float magnification);

private:
    // Copies of the picture, each half as large as the one before. A dense picture that is shown small is
    // drawn from a small copy.
    static constexpr int kLevels = 4;
    int levelFor(float magnification) const;
    void upload(int level);
    void dropUploads();

    Ref<Image> image_;
    Painter painter_;
    Size size_;
    std::string name_;
    bool smooth_ = true, isText_ = false;
    std::array<SDL_Texture*, kLevels> uploaded_{};
    int finest_ = kLevels;  // the largest uploaded copy; all smaller ones are uploaded too
    unsigned epoch_ = 0;
};

// The density at which to paint a picture that is shown with this magnification. `painted` is its density now
// (0: not painted yet). A picture that is slightly too dense keeps its density, so that an animation doesn't
// repaint it in every frame.
// The steps between two densities begin at the window's scale, so that a text which isn't enlarged itself has
// exactly the screen's pixels.
float paintingDensity(float magnification, float painted);

// Keeps textures by the name of their file, or by the key of a generated picture.
class TextureCache {
public:
    static TextureCache& shared();
    Texture* get(const std::string& key) const;
    Ref<Texture> add(const std::string& file);  // from the cache or the file; null if the file can't be read
    // Replaces an existing entry. Generated pictures that no sprite shows any more, such as old countdown
    // texts, are dropped, so they don't accumulate.
    Ref<Texture> add(const std::string& key, Ref<Image> image);
    Ref<Texture> add(const std::string& key, Ref<Texture> texture);
    // The most bytes that textures without a sprite may use. Beyond it the least recently requested are
    // dropped.
    void setBudget(size_t bytes) { budget_ = bytes; }
    // Does nothing for a missing key; the next add() reads the file again.
    void remove(const std::string& key);
    // Removes all textures that no sprite shows. Within the budget they stay in memory, so that an unchanged
    // file needn't be decoded again.
    void removeUnused();
    void purge();

private:
    struct Entry {
        Ref<Texture> texture;
        mutable uint64_t lastUse;
        uint64_t stamp = 0;  // of the texture's file (Files::stamp); 0 without a file
        // Removed from the cache, but kept in memory in case the same file is requested again.
        bool dropped = false;
    };
    void keep(const std::string& key, Ref<Texture> texture, uint64_t stamp = 0);
    void dropOldest();
    void keepBudget();

    std::unordered_map<std::string, Entry> textures_;
    mutable uint64_t clock_ = 0;
    size_t budget_ = 96 << 20, addedSinceTrim_ = 0;
    // Textures that don't come from a file, the oldest first.
    std::vector<std::pair<std::string, Weak<Texture>>> made_;
    size_t nextTrim_ = 0;
};

}  // namespace engine
