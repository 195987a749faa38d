/*
 * Parses drawings from text into a table that lasts for the whole run, and paints them by name.
 * readDrawings() has to run first, because draw() looks names up in that table. draw() goes
 * through the shapes in several rounds (ground, shadows, ink, paint); for each shape that takes
 * part, drawShapes() picks the function for its kind and hands it a Pen with the canvas, the
 * placement and the round. A `use` shape calls drawShapes() again with a changed placement, so
 * drawings nest and the inner one is in the same round as the outer.
 */
#include "Drawing.h"

#include <algorithm>
#include <cmath>
#include <cstdio>
#include <cstdlib>
#include <fstream>
#include <stdexcept>

#include "Book.h"
#include "Pen.h"

namespace art {

namespace {

// Elements of a std::map stay in place when others are added, so pointers from findDrawing()
// remain good while more files are read.
std::map<std::string, Drawing>& drawings()
{
    static std::map<std::string, Drawing> all;
    return all;
}

// The %c at the end catches leftovers: "3,4,5" yields three values and is a ground point, "3,4"
// yields two and is a flat one, but "3,4x" fills `rest` as well and fails.
bool parsePoint(const std::string& word, Shape::At& at)
{
    char rest;
    at = {};
    if (std::sscanf(word.c_str(), "%lf,%lf,%lf%c", &at.x, &at.y, &at.z, &rest) == 3) return at.ground = true;
    return std::sscanf(word.c_str(), "%lf,%lf%c", &at.x, &at.y, &rest) == 2;
}

// A new flag word has to be listed here, or parseShape() takes it for a colour or a text.
bool isWord(const std::string& word)
{
    static const char* const kWords[] = {"flat", "bare", "mirror", "under", "smooth", "dormer", "x", "y"};
    return std::find(std::begin(kWords), std::end(kWords), word) != std::end(kWords);
}

Shape parseShape(const std::vector<std::string>& words, const std::string& place)
{
    Shape shape;
    shape.kind = words[0], shape.place = place;
    // The order of the tests decides what a word is. Words that are no point, number, option or
    // flag fill the name (for `use`), then the colour, then the text: "text 50,50 20 red Hello"
    // gets the number 20, the colour red and the text Hello.
    for (size_t i = 1; i < words.size(); ++i) {
        const std::string& word = words[i];
        Shape::At at;
        char* end = nullptr;
        const double number = std::strtod(word.c_str(), &end);
        const size_t equals = word.find('=');
        if (parsePoint(word, at))
            shape.points.push_back(at);
        else if (end && !*end && end != word.c_str())
            shape.numbers.push_back(number);
        else if (equals != std::string::npos && equals > 0)
            shape.options[word.substr(0, equals)] = word.substr(equals + 1);
        else if (isWord(word))
            shape.words.push_back(word);
        else if (shape.kind == "use" && shape.text.empty())
            shape.text = word;
        else if (shape.colour.empty())
            shape.colour = word;
        else
            shape.text = word;
    }
    // takesPart() and several drawing functions read points[0] without checking.
    if (shape.points.empty()) throw std::runtime_error("a shape needs a point");
    return shape;
}

void paintFlat(const Pen& pen, bool even = false)
{
    const Colour colour = pen.colour();
    if (!pen.paints(colour)) return;
    if (even || pen.shape.has("flat"))
        pen.canvas.fill(colour);
    else
        pen.canvas.fillToy(colour);
    pen.contour(colour);
}

void drawDiscs(const Pen& pen)
{
    // One number makes a circle; a second one sets the vertical radius.
    const double radius = pen.shape.number(0, 10);
    for (Point middle : pen.at(pen.shape.points)) {
        pen.canvas.ellipse(middle, pen.length(radius), pen.length(pen.shape.number(1, radius)));
        paintFlat(pen);
    }
}

// Draws discs with a shaded side and a highlight.
void drawBalls(const Pen& pen)
{
    const Colour colour = pen.colour();
    const double radius = pen.shape.number(0, 10), rx = pen.length(radius),
                 ry = pen.length(pen.shape.number(1, radius));
    for (Point m : pen.at(pen.shape.points)) {
        pen.canvas.ellipse(m, rx, ry);
        if (!pen.paints(colour)) continue;
        // The whole disc gets the shaded colour, then a smaller one moved to the upper left covers
        // most of it. With rx = 10 the smaller one reaches from -9.3 to 7.1, which leaves a rim of
        // 0.7 on the left and 2.9 on the right.
        pen.canvas.fill(inShade(colour, 0.9));
        pen.contour(colour);
        pen.canvas.ellipse({m.x - rx * 0.11, m.y - ry * 0.12}, rx * 0.82, ry * 0.81);
        pen.canvas.fillDown(colour.lighter(0.2), colour);
        pen.canvas.ellipse({m.x - rx * 0.36, m.y - ry * 0.42}, rx * 0.22, ry * 0.17);
        pen.canvas.fill(colour.lighter(0.75));
    }
}

void drawBox(const Pen& pen)
{
    // The second point is the width and height, not a position. If it is absent, at() throws, and
    // drawShapes() adds the place to the error.
    const double w = pen.length(pen.shape.points.at(1).x), h = pen.length(pen.shape.points[1].y);
    const Point corner = pen.at(pen.shape.points[0]);
    // In a mirrored copy the corner becomes the right one, so the width is subtracted to get the
    // left edge.
    pen.canvas.roundBox({pen.mirrored ? corner.x - w : corner.x, corner.y, w, h},
                        pen.length(pen.shape.number(0, 0)));
    paintFlat(pen);
}

void drawPolygon(const Pen& pen)
{
    pen.canvas.polygon(pen.at(pen.shape.points), pen.length(pen.shape.number(0, 0)));
    paintFlat(pen, pen.shape.points[0].ground);
}

void drawBlob(const Pen& pen)
{
    pen.canvas.curve(pen.at(pen.shape.points), true);
    paintFlat(pen);
}

void drawStars(const Pen& pen)
{
    for (Point middle : pen.at(pen.shape.points)) {
        pen.canvas.star(middle, pen.length(pen.shape.number(0, 40)), int(pen.shape.number(1, 5)),
                        pen.number("inner", 0.5));
        paintFlat(pen);
    }
}

void drawLine(const Pen& pen)
{
    pen.canvas.curve(pen.at(pen.shape.points), false);
    pen.line(pen.colour(), pen.length(pen.shape.number(0, 2)));
}

void drawRods(const Pen& pen)
{
    const auto ends = pen.at(pen.shape.points);
    // Points go in pairs, and a last one without a partner is ignored: five points make two rods.
    for (size_t i = 0; i + 1 < ends.size(); i += 2) {
        pen.canvas.curve({ends[i], ends[i + 1]}, false);
        pen.line(pen.colour(), pen.length(pen.shape.number(0, 2)));
    }
}

void drawRing(const Pen& pen)
{
    const double radius = pen.length(pen.shape.number(0, 10));
    pen.canvas.ellipse(pen.at(pen.shape.points[0]), radius, radius);
    pen.line(pen.colour(), pen.length(pen.shape.number(1, 2)));
}

void drawText(const Pen& pen)
{
    if (pen.round != Round::kPaint) return;
    const Point middle = pen.at(pen.shape.points[0]);
    const double size = pen.length(pen.shape.number(0, 20));
    pen.canvas.text(pen.shape.text, {middle.x - 500, middle.y - size, 1000, 2 * size}, size, pen.colour());
}

void drawShapes(Canvas& canvas, const std::string& name, const Placement& placement, Round round);

// The colours and the rotation that `use` passes on to the drawing that it draws.
Placement handedOn(const Pen& pen)
{
    Placement inner = pen.placement;
    // The inner drawing gets just the options of this `use`, not the colours handed to the outer
    // one. Their values are resolved here, while the pen still knows the outer drawing's names.
    inner.style.colours.clear();
    for (const auto& [key, value] : pen.shape.options) inner.style.colours[key] = pen.resolve(value);
    // Degrees become radians, and a mirrored copy turns the other way: turn=90 adds -pi/2 there.
    inner.turn += (pen.mirrored ? -1 : 1) * pen.number("turn", 0) * M_PI / 180;
    return inner;
}

void useOnSheet(const Pen& pen, const std::string& name, Point middle)
{
    Placement inner = handedOn(pen);
    inner.scale *= pen.shape.number(0, 1);
    // Puts the point 50,50 of the inner sheet on `middle`: with a unit of 2 and a middle at 200,
    // the corner is at 100. The scale isn't part of this, as it is handed on separately.
    inner.sheet.corner = {middle.x - 50 * inner.sheet.unit, middle.y - 50 * inner.sheet.unit};
    drawShapes(pen.canvas, name, inner, pen.round);
}

// Draws a flat drawing on the town's ground, with the middle of its lower edge at `foot`. It stands upright
// or is slanted to lie on a wall.
void useOnGround(const Pen& pen, const std::string& name, Point foot)
{
    Placement inner = handedOn(pen);
    const double size = pen.length(pen.shape.number(0, 1));
    const double slant = pen.shape.has("x") ? 0.5 : pen.shape.has("y") ? -0.5 : 0;
    // The size in pixels now sits in the sheet's unit (80 pixels give 0.8), so the scale starts
    // again at 1.
    inner.scale = 1;
    inner.shade += slant < 0 ? 0.6 : 0;
    inner.sheet = {
        {foot.x - size / 2, foot.y - size}, size / 100, foot, inner.sheet.zoom * pen.number("zoom", 1)};
    // Flat shapes take no part in the shadow round, so an upright object with a given size gets an
    // ellipse at its foot instead. Its colour doesn't matter, because castShadows() tints the
    // result.
    if (pen.round == Round::kShadow && slant == 0 && !pen.shape.numbers.empty()) {
        pen.canvas.ellipse({foot.x + size * 0.1, foot.y - size * 0.03}, size * 0.36, size * 0.15);
        pen.canvas.fill(kInk);
    }
    // Moves points down by slant times their distance from the foot: at 0.5, a point 20 pixels to
    // the right sinks by 10. Vertical lines stay vertical and the foot stays in place.
    const cairo_matrix_t shear = {1, slant, 0, 1, 0, -slant * foot.x};
    cairo_save(pen.canvas.cr());
    cairo_transform(pen.canvas.cr(), &shear);
    drawShapes(pen.canvas, name, inner, pen.round);
    cairo_restore(pen.canvas.cr());
}

void drawUses(const Pen& pen)
{
    // The choice is made for each point, so one `use` may have both kinds.
    for (const auto& point : pen.shape.points)
        (point.ground ? useOnGround : useOnSheet)(pen, pen.resolve(pen.shape.text), pen.at(point));
}

bool takesPart(const Shape& shape, Round round)
{
    // A `use` goes into every round, since the shapes inside it decide for themselves.
    if (shape.kind == "use") return true;
    if (shape.has("under") || shape.kind == "patch") return round == Round::kGround;
    return round == Round::kShadow ? shape.points[0].ground : round != Round::kGround;
}

void drawShapes(Canvas& canvas, const std::string& name, const Placement& placement, Round round)
{
    static const std::map<std::string, void (*)(const Pen&)> kShapes = {
        {"disc", drawDiscs},    {"ball", drawBalls},  {"box", drawBox},     {"poly", drawPolygon},
        {"blob", drawBlob},     {"star", drawStars},  {"line", drawLine},   {"rods", drawRods},
        {"ring", drawRing},     {"text", drawText},   {"use", drawUses},    {"cube", drawCube},
        {"pane", drawPane},     {"slope", drawSlope}, {"patch", drawPatch}, {"house", drawHouse},
        {"roof", drawRoof},     {"round", drawRound}, {"crown", drawCrown}, {"leaves", drawLeaves},
        {"fronds", drawFronds},
    };
    const Drawing* drawing = findDrawing(name);
    if (!drawing) throw std::runtime_error("no such drawing: " + name);
    for (const Shape& shape : drawing->shapes) try {
            const auto found = kShapes.find(shape.kind);
            // Checked before the round, so that an unknown kind is reported even if its shape
            // would be skipped.
            if (found == kShapes.end()) throw std::runtime_error("no such shape: " + shape.kind);
            if (!takesPart(shape, round)) continue;
            found->second({canvas, *drawing, shape, placement, round});
            if (shape.has("mirror")) found->second({canvas, *drawing, shape, placement, round, true});
        } catch (const std::exception& error) {
            // Each level of `use` puts its own place in front, so the message leads from the
            // outermost drawing to the shape that failed.
            throw std::runtime_error(shape.place + ": " + error.what());
        }
}

// Draws all shadows as one shape, so that overlapping shadows aren't darker.
void castShadows(Canvas& canvas, const std::string& name, const Placement& placement)
{
    Canvas shadows(canvas.width(), canvas.height());
    shadows.polygon(placement.style.shadowsWithin, 12 * placement.sheet.zoom);
    shadows.clipped([&] { drawShapes(shadows, name, placement, Round::kShadow); });
    // Keeps just the opacity of what was drawn, so the shapes' own colours have no effect on the
    // shadow.
    shadows.tint([](Colour c) { return colour("#1c3a40").faded(c.a); });
    shadows.blur(1.5 * placement.sheet.zoom);
    // The opacity of 0.32 is applied once to the joined shadow, after the blur.
    canvas.place(shadows, 0, 0, 1, 0.32);
}

}  // namespace

bool Shape::has(const char* word) const { return std::find(words.begin(), words.end(), word) != words.end(); }

std::string readDrawings(const std::string& file)
{
    std::ifstream in(file);
    std::string text, all;
    Drawing* current = nullptr;
    for (int number = 1; std::getline(in, text); ++number) {
        // Added before blank lines are skipped, so that the returned text is complete.
        all += text + '\n';
        const auto words = splitWords(text);
        if (words.empty()) continue;
        const std::string place = file + ":" + std::to_string(number);
        // A line that doesn't start with a space begins a new drawing: its name, then its colours
        // as NAME=VALUE. Indented lines add shapes to the current drawing; those before the first
        // drawing are ignored.
        if (text[0] != ' ') {
            // The table is shared by all files, so a name must be unique across them, not just
            // within one.
            if (drawings().contains(words[0])) throw std::runtime_error(place + ": drawn twice: " + words[0]);
            current = &drawings()[words[0]];
            for (size_t i = 1; i < words.size(); ++i) {
                const size_t equals = words[i].find('=');
                if (equals == std::string::npos)
                    throw std::runtime_error(place + ": a colour needs a name: " + words[i]);
                current->colours[words[i].substr(0, equals)] = words[i].substr(equals + 1);
            }
        } else if (current) {
            try {
                current->shapes.push_back(parseShape(words, place));
            } catch (const std::exception& error) {
                throw std::runtime_error(place + ": " + error.what());
            }
        }
    }
    return all;
}

// Returns null for an unknown name; Figure.cpp relies on this to test whether a part has a certain
// layer.
const Drawing* findDrawing(const std::string& name)
{
    auto found = drawings().find(name);
    return found == drawings().end() ? nullptr : &found->second;
}

Sheet sheetIn(Box box, const std::string& name)
{
    double w = 100, h = 100;
    if (const Drawing* drawing = findDrawing(name); drawing && drawing->colours.contains("sheet"))
        std::sscanf(drawing->colours.at("sheet").c_str(), "%lfx%lf", &w, &h);
    Sheet sheet;
    // The tighter side sets the unit and the rest is split evenly: a sheet of 200 by 100 in a box
    // of 300 by 300 gets the unit 1.5 and a margin of 75 above and below.
    sheet.unit = std::min(box.w / w, box.h / h);
    sheet.corner = {box.x + (box.w - w * sheet.unit) / 2, box.y + (box.h - h * sheet.unit) / 2};
    sheet.ground = {box.x + box.w / 2, box.y};
    return sheet;
}

void draw(Canvas& canvas, const std::string& name, const Sheet& sheet, const Style& style)
{
    const Placement placement = {sheet, style};
    drawShapes(canvas, name, placement, Round::kGround);
    if (!style.shadowsWithin.empty()) castShadows(canvas, name, placement);
    // The ink of the whole drawing comes before the paint of its first shape, so the paint covers
    // outlines that run inside the drawing. An edge of 0 skips this round.
    if (style.edge > 0) drawShapes(canvas, name, placement, Round::kInk);
    drawShapes(canvas, name, placement, Round::kPaint);
}

}  // namespace art
