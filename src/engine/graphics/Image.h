#pragma once

#include <array>
#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "engine/core/Geometry.h"
#include "engine/core/Object.h"

namespace engine {

// Pixels in memory: 8-bit RGBA, not premultiplied, rows from the top. An image read from a file stays
// compressed until its pixels are read.
class Image : public Object {
public:
    bool init(int width, int height);    // a transparent image
    bool init(const std::string& file);  // a path or a bare file name; false if the file is no picture
    // Decodes a PNG or JPEG, recognised by its content; null for anything else.
    static Ref<Image> decode(const std::string& bytes);

    int width() const { return width_; }
    int height() const { return height_; }
    // Pixels per layout unit. A PNG gives it in a text chunk named "Density"; the default is 1.
    float density() const { return density_; }
    void setDensity(float density) { density_ = density; }
    Size size() const { return {float(width_) / density_, float(height_) / density_}; }  // in layout units
    uint8_t* pixel(int x, int y) { return &pixels()[(size_t(y) * width_ + x) * 4]; }
    const uint8_t* pixel(int x, int y) const { return &pixels()[(size_t(y) * width_ + x) * 4]; }
    std::vector<uint8_t>& pixels();
    const std::vector<uint8_t>& pixels() const
    {
        if (pixels_.empty()) unpack();
        return pixels_;
    }
    void pack() const;  // frees the pixels if they can be decoded again

    // A greyscale copy: each colour becomes r·R + g·G + b·B, truncated to a byte; alpha is unchanged.
    Ref<Image> gray(float r, float g, float b) const;
    // A copy with half the width and height, for drawing the image small.
    Ref<Image> halved() const;
    bool save(const std::string& path) const;  // as PNG or JPEG, by the extension of the path

private:
    bool initPacked(std::string bytes);
    void unpack() const;
    void applyGray() const;
    int width_ = 0, height_ = 0;
    float density_ = 1;
    std::optional<std::array<float, 3>> gray_;  // weights of gray(), applied when the image is decoded
    std::string packed_;                        // the compressed file; empty once a pixel may have changed
    mutable std::vector<uint8_t> pixels_;
};

}  // namespace engine
