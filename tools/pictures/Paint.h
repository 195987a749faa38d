#pragma once

#include <cairo/cairo.h>

#include <functional>
#include <memory>
#include <string>
#include <vector>

// The paint box of the picture book: colours, one canvas a picture, and the few ways in which everything is
// shaded, so that all pictures look as if one hand had drawn them.
namespace art {

struct Point {
    double x = 0, y = 0;
};
struct Box {
    double x = 0, y = 0, w = 0, h = 0;
    Box grown(double by) const { return {x - by, y - by, w + 2 * by, h + 2 * by}; }
    Point middle() const { return {x + w / 2, y + h / 2}; }
};

struct Colour {
    double r = 0, g = 0, b = 0, a = 1;
    Colour lighter(double by) const;  // towards warm white
    Colour darker(double by) const;   // towards deep brown, so that shadows stay warm
    Colour mixed(Colour other, double part) const;
    Colour faded(double alpha) const { return {r, g, b, a * alpha}; }
    Colour grey() const;
};
// "gold", "gold+" (lighter), "gold--" (twice darker), "gold/40" (40 % opaque), "#ffcc33", "#ffcc33/40".
Colour colour(const std::string& name);
extern const Colour kInk;  // outlines and text

// Counted from the top left in layout units, as wide and high as the picture.
class Canvas {
public:
    // Pixels for each unit of the canvases that this thread makes: a picture's helper canvases are as dense
    // as itself.
    static inline thread_local int density = 1;

    Canvas(int width, int height);
    ~Canvas();
    Canvas(const Canvas&) = delete;
    Canvas& operator=(const Canvas&) = delete;

    int width() const { return width_; }
    int height() const { return height_; }
    Box box() const { return {0, 0, double(width_), double(height_)}; }
    cairo_t* cr() const { return cr_; }
    bool save(const std::string& path) const;

    // Paths. Each begins a new one.
    void roundBox(Box box, double radius);
    void ellipse(Point middle, double rx, double ry);
    void polygon(const std::vector<Point>& points, double rounding = 0);
    void curve(const std::vector<Point>& points, bool closed);  // smooth through all points
    void star(Point middle, double radius, int points, double inner);

    // Filling the path, which is kept.
    void fill(Colour colour);
    void fillDown(Colour top, Colour bottom);  // gradient over the path's height
    void fillToy(Colour colour);               // the house shading: light above, deeper below
    void stroke(Colour colour, double width);
    void clipped(const std::function<void()>& draw);       // draws inside the path
    void shadow(double blur, double down, Colour colour);  // a soft shadow of the path

    // One line, middle at `at`, as large as fits `box`, at most `size`. `edge` 0: no outline.
    void text(const std::string& text, Box box, double size, Colour colour, Colour edge = {},
              double edgeWidth = 0);
    double textWidth(const std::string& text, double size);

    void place(const Canvas& other, double x, double y, double scale = 1, double alpha = 1);
    void tint(const std::function<Colour(Colour)>& change);  // every pixel
    void blur(double radius);
    std::pair<int, int> used(
        int row) const;        // first and last column that isn't clear; none: the first is larger
    bool touchesEdge() const;  // with more than a faint shadow

private:
    void chooseFace(const std::string& text);

    int width_, height_, density_ = density;
    cairo_surface_t* surface_;
    cairo_t* cr_;
};

}  // namespace art
