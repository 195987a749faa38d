/*
 * Turns the points, lengths and colours of a shape into those of the canvas, and draws a path as
 * the current round needs it. The path is made from the results of at(); paints() or line() then
 * adds its shadow, outline or colour. Colour words pass through resolve(), the parser in Paint.cpp
 * and inShade(), in this order.
 */
#include "Pen.h"

#include <cmath>
#include <cstdlib>
#include <stdexcept>

namespace art {

namespace {

// The direction of shadows: how many columns and rows a shadow extends per pixel of height. The sun is on the
// left.
constexpr double kShadowColumns = 0.017, kShadowRows = -0.005;

// Adds a shade to a colour name: "gold/40" and "+" give "gold+".
std::string withEnding(const std::string& colour, const std::string& ending)
{
    // The opacity goes because the parser reads signs only before the slash. Existing signs stay,
    // so gold+ and + give gold++.
    return ending.empty() ? colour : colour.substr(0, colour.find('/')) + ending;
}

Colour inkFor(const Style& style, Colour colour)
{
    return style.tinted ? inShade(colour, 1.5).darker(0.5) : style.ink;
}

}  // namespace

// Red is kept most: depth 2 leaves 0.71 of red but 0.61 of green and blue. Depth 0 changes
// nothing.
Colour inShade(Colour c, double depth)
{
    return {c.r * std::pow(0.84, depth), c.g * std::pow(0.78, depth), c.b * std::pow(0.78, depth), c.a};
}

Point Pen::at(const Shape::At& p) const
{
    const Sheet& sheet = placement.sheet;
    if (p.ground) {
        const bool shadow = round == Round::kShadow;
        // A shadow lies on the ground, so height becomes a shift: z = 100 moves the point by 1.7
        // columns and −0.5 rows, which is 48.4 right and 13.2 down at zoom 1.
        const double column = p.x + (shadow ? p.z * kShadowColumns : 0),
                     row = p.y + (shadow ? p.z * kShadowRows : 0);
        return {sheet.ground.x + (column - row) * 22 * sheet.zoom,
                sheet.ground.y + ((column + row) * 11 - (shadow ? 0 : p.z)) * sheet.zoom};
    }
    // Flat points lie in a square of 100 by 100. Mirroring, scale and turn work around its middle,
    // which therefore stays in place.
    const double x = (mirrored ? 100 - p.x : p.x) - 50, y = p.y - 50, unit = placement.scale * sheet.unit;
    const double c = std::cos(placement.turn), s = std::sin(placement.turn);
    return {sheet.corner.x + 50 * sheet.unit + (x * c - y * s) * unit,
            sheet.corner.y + 50 * sheet.unit + (x * s + y * c) * unit};
}

std::vector<Point> Pen::at(const std::vector<Shape::At>& points) const
{
    std::vector<Point> out;
    for (const auto& point : points) out.push_back(at(point));
    return out;
}

// The first point decides for the whole shape, so there must be at least one.
double Pen::length(double value) const
{
    return value * (shape.points[0].ground ? placement.sheet.zoom : placement.sheet.unit * placement.scale);
}

std::string Pen::resolve(const std::string& word) const
{
    if (!word.starts_with('$')) return word;
    size_t end = 1;
    while (end < word.size() && std::isalnum(static_cast<unsigned char>(word[end]))) ++end;
    const std::string key = word.substr(1, end - 1);
    // The style comes first, so it can replace a drawing's colours. The value found is not
    // resolved again.
    for (const auto* colours : {&placement.style.colours, &drawing.colours})
        if (auto found = colours->find(key); found != colours->end())
            return withEnding(found->second, word.substr(end));
    throw std::runtime_error("no colour $" + key);
}

std::string Pen::text(const char* option, const std::string& otherwise) const
{
    const auto found = shape.options.find(option);
    return resolve(found == shape.options.end() ? otherwise : found->second);
}

double Pen::number(const char* option, double otherwise) const
{
    return shape.options.contains(option) ? std::atof(text(option).c_str()) : otherwise;
}

Colour Pen::colour() const { return colour("", shape.colour.empty() ? "white" : shape.colour); }

Colour Pen::colour(const char* option, const std::string& otherwise) const
{
    // The prefix is needed because the member functions hide the parser of the same name.
    return inShade(art::colour(text(option, otherwise)), placement.shade);
}

bool Pen::paints(Colour colour) const
{
    const Style& style = placement.style;
    if (round == Round::kShadow) canvas.fill(kInk.faded(colour.a));
    // Twice the edge, because half of the line lies inside the path, where the paint goes.
    if (round == Round::kInk && !shape.has("bare")) canvas.stroke(inkFor(style, colour), 2 * style.edge);
    return round == Round::kPaint || round == Round::kGround;
}

void Pen::contour(Colour colour) const
{
    const Style& style = placement.style;
    if (shape.has("bare")) return;
    canvas.stroke(colour.darker(style.tinted ? 0.55 : 0.45).faded(0.8),
                  style.edge * (style.tinted ? 0.7 : 0.45));
}

void Pen::line(Colour colour, double width) const
{
    const Style& style = placement.style;
    const bool edged = !shape.has("bare");
    if (round == Round::kShadow) return canvas.stroke(kInk.faded(colour.a), width);
    if (round == Round::kInk) {
        if (edged) canvas.stroke(inkFor(style, colour), width + 2 * style.edge);
        return;
    }
    // A tinted line gets a translucent rim, half an edge wide on each side, below its colour.
    if (edged && style.tinted) canvas.stroke(colour.darker(0.55).faded(0.7), width + style.edge);
    canvas.stroke(colour, width);
}

}  // namespace art
