// contact_sheet OUT.png PICTURE…: draws all pictures with their names onto one sheet, for comparing them.

#include <cairo/cairo.h>

#include <algorithm>
#include <filesystem>
#include <iostream>
#include <string>
#include <vector>

// The first loop lays the pictures out in rows and the second draws them, because the sheet's
// height is known only once the last row is placed.
int main(int count, char** arguments)
{
    if (count < 3) {
        std::cerr << "use: contact_sheet OUT.png PICTURE…\n";
        return 2;
    }
    constexpr double kWidth = 1600, kCell = 200, kGap = 8;
    struct Placed {
        cairo_surface_t* picture;
        std::string name;
        double x, y, scale;
    };
    std::vector<Placed> all;
    double x = kGap, y = kGap, row = 0;
    for (int i = 2; i < count; ++i) {
        cairo_surface_t* picture = cairo_image_surface_create_from_png(arguments[i]);
        const double w = cairo_image_surface_get_width(picture), h = cairo_image_surface_get_height(picture);
        // Cairo gives a surface of width 0 for a file that it can't read as a PNG, so such files
        // are left out.
        if (w < 1) continue;
        // Pictures are shrunk to fit 320 by 200 but never enlarged: one of 640 by 200 gets the
        // scale 0.5. The width of at least 84 leaves room for the name under a narrow picture.
        const double scale = std::min({1.0, kCell * 1.6 / w, kCell / h}), wide = std::max(w * scale, 84.0);
        if (x + wide > kWidth) x = kGap, y += row + kGap, row = 0;
        all.push_back({picture, std::filesystem::path(arguments[i]).stem().string(), x, y, scale});
        x += wide + kGap, row = std::max(row, h * scale + 13);
    }
    cairo_surface_t* sheet = cairo_image_surface_create(CAIRO_FORMAT_RGB24, int(kWidth), int(y + row + kGap));
    cairo_t* cr = cairo_create(sheet);
    cairo_set_source_rgb(cr, 0.55, 0.72, 0.5);
    cairo_paint(cr);
    for (const Placed& p : all) {
        cairo_save(cr);
        cairo_translate(cr, p.x, p.y);
        // The inner save and restore limit the scale to the picture, so that the names all have
        // the same font size.
        cairo_save(cr);
        cairo_scale(cr, p.scale, p.scale);
        cairo_set_source_surface(cr, p.picture, 0, 0);
        cairo_paint(cr);
        cairo_restore(cr);
        cairo_set_source_rgb(cr, 0, 0, 0);
        cairo_set_font_size(cr, 9);
        cairo_move_to(cr, 0, cairo_image_surface_get_height(p.picture) * p.scale + 10);
        cairo_show_text(cr, p.name.substr(0, 24).c_str());
        cairo_restore(cr);
    }
    return cairo_surface_write_to_png(sheet, arguments[1]) == CAIRO_STATUS_SUCCESS ? 0 : 1;
}
