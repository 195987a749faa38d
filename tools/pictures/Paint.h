#pragma once

#include <cairo/cairo.h>

#include <functional>
#include <memory>
#include <string>
#include <vector>

// Colours, the canvas of a picture, and a few kinds of shading that all pictures share, so that they have the
// same style.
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
    Colour lighter(double by) const;  // mixes in warm white
    Colour darker(double by) const;   // mixes in dark brown, which keeps shadows warm
    Colour mixed(Colour other, double part) const;
    Colour faded(double alpha) const { return {r, g, b, a * alpha}; }
    Colour grey() const;
};
// Parses a colour: "gold", "gold+" (lighter), "gold--" (darker twice), "gold/40" (40 % opaque), "#ffcc33" or
// "#ffcc33/40".
Colour colour(const std::string& name);
extern const Colour kInk;  // colour of outlines and texts

// The canvas of one picture. Points are in layout units from the top left.
class Canvas {
public:
    // Pixels per layout unit for all canvases that this thread makes, so temporary canvases are as dense as
    // the picture.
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

    // --- Paths. Each function begins a new path.
    void roundBox(Box box, double radius);
    void ellipse(Point middle, double rx, double ry);
    void polygon(const std::vector<Point>& points, double rounding = 0);
    void curve(const std::vector<Point>& points, bool closed);  // a smooth curve through all points
    void star(Point middle, double radius, int points, double inner);

    // --- Filling. The path is kept.
    void fill(Colour colour);
    void fillDown(Colour top, Colour bottom);  // a gradient from the top to the bottom of the path
    // The usual shading of all pictures: lighter above, darker below.
    void fillToy(Colour colour);
    void stroke(Colour colour, double width);
    // Limits what `draw` draws to the inside of the path.
    void clipped(const std::function<void()>& draw);
    void shadow(double blur, double down, Colour colour);  // draws a soft shadow of the path

    // Writes one line with its middle at the middle of the box. Its font size is at most `size`, and small
    // enough to fit into the box. A transparent `edge` draws no outline.
    void text(const std::string& text, Box box, double size, Colour colour, Colour edge = {},
              double edgeWidth = 0);
    double textWidth(const std::string& text, double size);

    void place(const Canvas& other, double x, double y, double scale = 1, double alpha = 1);
    void tint(const std::function<Colour(Colour)>& change);  // changes the colour of every pixel
    void blur(double radius);
    // The first and last column with a visible pixel; if there is none, the first is larger.
    std::pair<int, int> used(int row) const;
    bool touchesEdge() const;  // whether anything darker than a faint shadow touches the picture's edge

private:
    void chooseFace(const std::string& text);

    int width_, height_, density_ = density;
    cairo_surface_t* surface_;
    cairo_t* cr_;
};

}  // namespace art
