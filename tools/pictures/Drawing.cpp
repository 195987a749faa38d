#include "Drawing.h"

#include <algorithm>
#include <cmath>
#include <cstdio>
#include <cstdlib>
#include <fstream>
#include <stdexcept>

#include "Book.h"

namespace art {

namespace {

std::map<std::string, Drawing>& drawings()
{
    static std::map<std::string, Drawing> all;
    return all;
}

bool parsePoint(const std::string& word, Shape::At& at)
{
    char rest;
    at = {};
    if (std::sscanf(word.c_str(), "%lf,%lf,%lf%c", &at.x, &at.y, &at.z, &rest) == 3) return at.ground = true;
    return std::sscanf(word.c_str(), "%lf,%lf%c", &at.x, &at.y, &rest) == 2;
}

bool isWord(const std::string& word)
{
    static const char* const kWords[] = {"flat", "bare", "mirror", "under", "x", "y"};
    return std::find(std::begin(kWords), std::end(kWords), word) != std::end(kWords);
}

Shape parseShape(const std::vector<std::string>& words, const std::string& place)
{
    Shape shape;
    shape.kind = words[0], shape.place = place;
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
    if (shape.points.empty()) throw std::runtime_error("a shape needs a point");
    return shape;
}

// Draws one drawing into the canvas; nested drawings get painters of their own.
class Painter {
public:
    Painter(Canvas& canvas, const Sheet& sheet, const Style& style, double scale = 1, double turn = 0)
        : canvas_(canvas), sheet_(sheet), style_(style), scale_(scale), turn_(turn)
    {}

    // Two rounds: first the ink around the whole, then the shapes themselves.
    void run(const Drawing& drawing, bool ink)
    {
        ink_ = ink;
        for (const Shape& shape : drawing.shapes) {
            flip_ = false;
            paint(drawing, shape);
            if (!shape.has("mirror")) continue;
            flip_ = true;
            paint(drawing, shape);
        }
    }

private:
    Point at(const Shape::At& p) const
    {
        if (p.ground)
            return {sheet_.ground.x + (p.x - p.y) * 22 * sheet_.zoom,
                    sheet_.ground.y + ((p.x + p.y) * 11 - p.z) * sheet_.zoom};
        double x = (flip_ ? 100 - p.x : p.x) - 50, y = p.y - 50;
        const double c = std::cos(turn_), s = std::sin(turn_);
        return {sheet_.corner.x + 50 * sheet_.unit + (x * c - y * s) * scale_ * sheet_.unit,
                sheet_.corner.y + 50 * sheet_.unit + (x * s + y * c) * scale_ * sheet_.unit};
    }
    double size(double v) const { return v * sheet_.unit * scale_; }

    Colour colourOf(const Drawing& drawing, const std::string& name) const
    {
        return art::colour(resolve(drawing, name)).faded(1);
    }
    std::string resolve(const Drawing& drawing, const std::string& name) const
    {
        if (name.empty() || name[0] != '$') return name.empty() ? "white" : name;
        size_t end = 1;
        while (end < name.size() && std::isalnum(static_cast<unsigned char>(name[end]))) ++end;
        const std::string key = name.substr(1, end - 1);
        auto mine = style_.colours.find(key);
        if (mine != style_.colours.end()) return shaded(mine->second, name.substr(end));
        auto own = drawing.colours.find(key);
        if (own == drawing.colours.end()) throw std::runtime_error("no colour $" + key);
        return shaded(own->second, name.substr(end));
    }
    static std::string shaded(const std::string& colour, const std::string& more)
    {
        const size_t slash = colour.find('/');
        return slash == std::string::npos ? colour + more : colour.substr(0, slash) + more;
    }

    // The path is ready: ink around it, or the thing itself.
    void finish(const Shape& shape, Colour colour, bool flat)
    {
        if (ink_) {
            if (!shape.has("bare") && style_.edge > 0) canvas_.stroke(style_.ink, 2 * style_.edge);
            return;
        }
        if (flat || shape.has("flat"))
            canvas_.fill(colour);
        else
            canvas_.fillToy(colour);
        if (!shape.has("bare") && style_.edge > 0)
            canvas_.stroke(colour.darker(0.45).faded(0.8), style_.edge * 0.45);
    }

    std::vector<Point> points(const Shape& shape) const
    {
        std::vector<Point> out;
        for (const auto& p : shape.points) out.push_back(at(p));
        return out;
    }

    void face(const Shape& shape, const std::vector<Shape::At>& corners, Colour colour, double rounding = 0)
    {
        std::vector<Point> p;
        for (const auto& corner : corners) p.push_back(at(corner));
        canvas_.polygon(p, rounding);
        if (ink_) {
            if (!shape.has("bare")) canvas_.stroke(style_.ink, 2 * style_.edge);
            return;
        }
        canvas_.fillDown(colour.lighter(0.08), colour.darker(0.08));
        if (!shape.has("bare")) canvas_.stroke(colour.darker(0.4).faded(0.55), style_.edge * 0.5);
    }

    void cube(const Shape& shape, Colour colour)
    {
        const auto o = shape.points[0], s = shape.points.at(1);
        const double x = o.x + s.x, y = o.y + s.y, z = o.z + s.z;
        face(shape, {{o.x, y, z, true}, {x, y, z, true}, {x, y, o.z, true}, {o.x, y, o.z, true}}, colour);
        face(shape, {{x, o.y, z, true}, {x, y, z, true}, {x, y, o.z, true}, {x, o.y, o.z, true}},
             colour.darker(0.2));
        face(shape, {{o.x, o.y, z, true}, {x, o.y, z, true}, {x, y, z, true}, {o.x, y, z, true}},
             colour.lighter(0.25));
    }

    // A pointed roof over all four sides, or a ridge along the columns (x) or the rows (y).
    void roof(const Shape& shape, Colour colour)
    {
        const auto o = shape.points[0], s = shape.points.at(1);
        const double x = o.x + s.x, y = o.y + s.y, z = o.z, top = o.z + s.z, mx = o.x + s.x / 2,
                     my = o.y + s.y / 2;
        const Colour dark = colour.darker(0.2);
        if (shape.has("x")) {
            face(shape, {{o.x, my, top, true}, {x, my, top, true}, {x, o.y, z, true}, {o.x, o.y, z, true}},
                 colour.lighter(0.2));
            face(shape, {{x, o.y, z, true}, {x, my, top, true}, {x, y, z, true}}, wall(shape, dark));
            face(shape, {{o.x, my, top, true}, {x, my, top, true}, {x, y, z, true}, {o.x, y, z, true}},
                 colour);
        } else if (shape.has("y")) {
            face(shape, {{mx, o.y, top, true}, {mx, y, top, true}, {o.x, y, z, true}, {o.x, o.y, z, true}},
                 colour.lighter(0.2));
            face(shape, {{o.x, y, z, true}, {mx, y, top, true}, {x, y, z, true}}, wall(shape, colour));
            face(shape, {{mx, o.y, top, true}, {mx, y, top, true}, {x, y, z, true}, {x, o.y, z, true}}, dark);
        } else {
            const double cut = shape.number(0, 0) / 2;  // length of a flat ridge in the middle
            const double ax = std::max(o.x, mx - cut), bx = std::min(x, mx + cut);
            face(shape, {{ax, my, top, true}, {bx, my, top, true}, {x, o.y, z, true}, {o.x, o.y, z, true}},
                 colour.lighter(0.25));
            face(shape, {{ax, my, top, true}, {o.x, o.y, z, true}, {o.x, y, z, true}}, colour.lighter(0.2));
            face(shape, {{ax, my, top, true}, {bx, my, top, true}, {x, y, z, true}, {o.x, y, z, true}},
                 colour);
            face(shape, {{bx, my, top, true}, {x, o.y, z, true}, {x, y, z, true}}, dark);
        }
    }
    static Colour wall(const Shape& shape, Colour otherwise)
    {
        auto found = shape.options.find("wall");
        return found == shape.options.end() ? otherwise : art::colour(found->second);
    }

    void paint(const Drawing& drawing, const Shape& shape)
    {
        try {
            if (shape.kind == "use") return nested(drawing, shape);
            if (shape.has("under")) {
                if (!ink_) return;
                ink_ = false;
                Shape plain = shape;
                std::erase(plain.words, "under");
                paint(drawing, plain);
                ink_ = true;
                return;
            }
            const Colour colour = colourOf(drawing, shape.colour);
            const auto p = points(shape);
            if (shape.kind == "disc") {
                const double rx = size(shape.number(0, 10)), ry = size(shape.number(1, shape.number(0, 10)));
                if (shape.points[0].ground)
                    canvas_.ellipse(p[0], shape.number(0, 10) * sheet_.zoom,
                                    shape.number(1, shape.number(0, 10)) * sheet_.zoom);
                else
                    canvas_.ellipse(p[0], rx, ry);
                finish(shape, colour, false);
            } else if (shape.kind == "box") {
                const double w = size(shape.points.at(1).x), h = size(shape.points[1].y);
                const Point corner = at(shape.points[0]);
                canvas_.roundBox({flip_ ? corner.x - w : corner.x, corner.y, w, h}, size(shape.number(0, 0)));
                finish(shape, colour, false);
            } else if (shape.kind == "poly") {
                canvas_.polygon(
                    p, shape.points[0].ground ? shape.number(0, 0) * sheet_.zoom : size(shape.number(0, 0)));
                finish(shape, colour, shape.points[0].ground);
            } else if (shape.kind == "blob") {
                canvas_.curve(p, true);
                finish(shape, colour, false);
            } else if (shape.kind == "star") {
                const double inner =
                    shape.options.contains("inner") ? std::atof(shape.options.at("inner").c_str()) : 0.5;
                canvas_.star(p[0], size(shape.number(0, 40)), int(shape.number(1, 5)), inner);
                finish(shape, colour, false);
            } else if (shape.kind == "line") {
                canvas_.curve(p, false);
                const double width =
                    shape.points[0].ground ? shape.number(0, 2) * sheet_.zoom : size(shape.number(0, 2));
                if (!ink_)
                    canvas_.stroke(colour, width);
                else if (!shape.has("bare"))
                    canvas_.stroke(style_.ink, width + 2 * style_.edge);
            } else if (shape.kind == "text") {
                const double s = size(shape.number(0, 20));
                if (!ink_) canvas_.text(shape.text, {p[0].x - 500, p[0].y - s, 1000, 2 * s}, s, colour);
            } else if (shape.kind == "cube") {
                cube(shape, colour);
            } else if (shape.kind == "roof") {
                roof(shape, colour);
            } else if (shape.kind == "pane") {
                const auto o = shape.points[0], s = shape.points.at(1);
                const double dx = shape.has("x") ? s.x : 0, dy = shape.has("x") ? 0 : s.x;
                face(shape,
                     {{o.x, o.y, o.z + s.y, true},
                      {o.x + dx, o.y + dy, o.z + s.y, true},
                      {o.x + dx, o.y + dy, o.z, true},
                      {o.x, o.y, o.z, true}},
                     colour, shape.number(0, 0) * sheet_.zoom);
            } else {
                throw std::runtime_error("no such shape: " + shape.kind);
            }
        } catch (const std::exception& error) {
            throw std::runtime_error(shape.place + ": " + error.what());
        }
    }

    void nested(const Drawing& drawing, const Shape& shape)
    {
        const Drawing* other = findDrawing(shape.text);
        if (!other) throw std::runtime_error("no such drawing: " + shape.text);
        Style style = style_;
        style.colours.clear();
        double turn = turn_;
        for (const auto& [key, value] : shape.options) {
            if (key == "turn")
                turn += (flip_ ? -1 : 1) * std::atof(value.c_str()) * M_PI / 180;
            else
                style.colours[key] = resolve(drawing, value);
        }
        const Shape::At& where = shape.points[0];
        Sheet sheet = sheet_;
        double scale = shape.number(0, 1);
        const Point middle = at(where);
        if (where.ground) {
            // A flat drawing that stands on the ground with the middle of its lower edge; its size is in
            // pixels.
            sheet.unit = scale * sheet_.zoom / 100, scale = 1;
            sheet.corner = {middle.x - 50 * sheet.unit, middle.y - 100 * sheet.unit};
            sheet.ground = middle;
        } else {
            scale *= scale_;
            sheet.corner = {middle.x - 50 * sheet.unit, middle.y - 50 * sheet.unit};
        }
        Painter(canvas_, sheet, style, scale, turn).run(*other, ink_);
    }

    Canvas& canvas_;
    Sheet sheet_;
    Style style_;
    double scale_, turn_;
    bool ink_ = false, flip_ = false;
};

}  // namespace

bool Shape::has(const char* word) const { return std::find(words.begin(), words.end(), word) != words.end(); }

std::string readDrawings(const std::string& file)
{
    std::ifstream in(file);
    std::string text, all;
    Drawing* current = nullptr;
    for (int number = 1; std::getline(in, text); ++number) {
        all += text + '\n';
        const auto words = splitWords(text);
        if (words.empty()) continue;
        const std::string place = file + ":" + std::to_string(number);
        if (text[0] != ' ') {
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
    sheet.unit = std::min(box.w / w, box.h / h);
    sheet.corner = {box.x + (box.w - w * sheet.unit) / 2, box.y + (box.h - h * sheet.unit) / 2};
    sheet.ground = {box.x + box.w / 2, box.y};
    return sheet;
}

void draw(Canvas& canvas, const std::string& name, const Sheet& sheet, const Style& style)
{
    const Drawing* drawing = findDrawing(name);
    if (!drawing) throw std::runtime_error("no such drawing: " + name);
    Painter painter(canvas, sheet, style);
    painter.run(*drawing, true);
    painter.run(*drawing, false);
}

}  // namespace art
