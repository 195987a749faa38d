/*
 * Writes a Cairo image surface as an eight-bit RGBA PNG, one row at a time through a single reused
 * buffer. writePng owns the file, the buffer, the text chunk and the libpng structures, while
 * writeRows sends the header, the rows and the end. An error that libpng raises there jumps back
 * into writeRows, which then returns false, so the cleanup in writePng runs either way.
 */
#include "Png.h"

#include <png.h>

#include <cstdint>
#include <cstdio>
#include <vector>

namespace art {

namespace {

// Converts a row from Cairo's premultiplied colours to the PNG's plain ones.
void convertRow(const uint32_t* from, std::vector<png_byte>& row)
{
    // The buffer's size sets how many pixels are read, at four bytes each.
    for (size_t at = 0; at < row.size(); at += 4, ++from) {
        const unsigned alpha = *from >> 24;
        for (int channel = 0; channel < 3; ++channel) {
            const unsigned value = *from >> (16 - 8 * channel) & 255;
            // Adding alpha / 2 rounds to the nearest value: 64 at alpha 128 becomes (16320 + 64) /
            // 128 = 128. Alpha 0 is handled apart because it would divide by zero.
            row[at + channel] = png_byte(alpha == 255 ? value
                                         : alpha      ? (value * 255 + alpha / 2) / alpha
                                                      : 0);
        }
        row[at + 3] = png_byte(alpha);
    }
}

bool writeRows(png_structp png, png_infop info, cairo_surface_t* surface, png_text* text,
               std::vector<png_byte>& row)
{
    // The row buffer belongs to the caller, so a jump back to this point skips no destructor.
    if (setjmp(png_jmpbuf(png))) return false;
    const int height = cairo_image_surface_get_height(surface),
              stride = cairo_image_surface_get_stride(surface);
    png_set_IHDR(png, info, row.size() / 4, height, 8, PNG_COLOR_TYPE_RGBA, PNG_INTERLACE_NONE,
                 PNG_COMPRESSION_TYPE_DEFAULT, PNG_FILTER_TYPE_DEFAULT);
    // The text has to be set before png_write_info, which writes it ahead of the pixels.
    png_set_text(png, info, text, 1);
    // Without a filter, flat colours and vertical gradients give the smallest files, which are also the
    // fastest to read.
    png_set_filter(png, 0, PNG_FILTER_NONE);
    png_set_compression_level(png, 4);
    png_write_info(png, info);
    for (int y = 0; y < height; ++y) {
        convertRow(
            reinterpret_cast<const uint32_t*>(cairo_image_surface_get_data(surface) + size_t(y) * stride),
            row);
        png_write_row(png, row.data());
    }
    png_write_end(png, info);
    return true;
}

}  // namespace

bool writePng(cairo_surface_t* surface, int density, const std::string& path)
{
    std::FILE* file = std::fopen(path.c_str(), "wb");
    if (!file) return false;
    // png_text holds bare pointers into these strings, so they must live until writeRows has
    // returned.
    std::string key = "Density", value = std::to_string(density);
    png_text text = {};
    text.compression = PNG_TEXT_COMPRESSION_NONE;
    text.key = key.data();
    text.text = value.data();
    std::vector<png_byte> row(size_t(cairo_image_surface_get_width(surface)) * 4);

    // The caller reports a failure.
    png_structp png = png_create_write_struct(
        PNG_LIBPNG_VER_STRING, nullptr, [](png_structp png, png_const_charp) { png_longjmp(png, 1); },
        nullptr);
    png_infop info = png_create_info_struct(png);
    png_init_io(png, file);
    const bool written = writeRows(png, info, surface, &text, row);
    png_destroy_write_struct(&png, &info);
    // fclose comes first so that the file is closed even after a failed write. It also flushes the
    // last bytes, so it can fail itself.
    return std::fclose(file) == 0 && written;
}

}  // namespace art
