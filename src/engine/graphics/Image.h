#pragma once

#include <array>
#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "engine/core/Geometry.h"
#include "engine/core/Object.h"

namespace engine {

// Pixels in memory: 8-bit RGBA, not premultiplied, rows from the top. A picture read from a file stays packed
// until its pixels are asked for.
class Image : public Object {
public:
    bool init(int width, int height);    // transparent
    bool init(const std::string& file);  // path or bare name; false when it is no picture
    // PNG or JPEG, by content; null for anything else.
    static Ref<Image> decode(const std::string& bytes);

    int width() const { return width_; }
    int height() const { return height_; }
    // Pixels for each layout unit. A PNG says so in a text chunk named "Density"; without one it is 1.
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
    void pack() const;  // drops pixels that can be decoded again

    // r·R + g·G + b·B cut to a byte in each colour; alpha stays.
    Ref<Image> gray(float r, float g, float b) const;
    Ref<Image> halved() const;                 // half as many pixels each way, for drawing it small
    bool save(const std::string& path) const;  // .png or .jpg by the name's end

private:
    bool initPacked(std::string bytes);
    void unpack() const;
    void applyGray() const;
    int width_ = 0, height_ = 0;
    float density_ = 1;
    std::optional<std::array<float, 3>> gray_;  // the weights, applied when it is unpacked
    std::string packed_;                        // the file, as long as nobody may have changed a pixel
    mutable std::vector<uint8_t> pixels_;
};

}  // namespace engine
