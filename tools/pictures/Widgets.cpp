#include "Widgets.h"

#include <algorithm>
#include <cmath>
#include <cstdio>
#include <sstream>

#include "Drawing.h"

namespace art {

void drawIcon(Canvas& canvas, const std::string& name, Box box, const Line& line, double edge)
{
    Style style;
    style.edge = edge > 0 ? edge : std::clamp(std::min(box.w, box.h) * 0.035, 1.0, 4.0);
    for (const auto& [key, value] : line.options)
        if (key.size() == 1) style.colours[key] = value;
    draw(canvas, name, sheetIn(box.grown(-style.edge), name), style);
}

Box key(Canvas& canvas, Box box, Colour c, double radius, const std::string& state)
{
    const bool pressed = state == "P";
    const double lip = std::clamp(box.h * 0.09, 2.0, 8.0), edge = std::clamp(box.h * 0.04, 1.2, 2.6);
    if (pressed) c = c.darker(0.1);
    Box body = box.grown(-edge / 2 - 0.5);
    body.h -= 1.5;
    canvas.roundBox(body, radius);
    canvas.fill(c.darker(0.36));
    canvas.stroke(c.darker(0.62), edge);
    Box face = {body.x + edge * 0.4, body.y + edge * 0.4 + (pressed ? lip * 0.6 : 0), body.w - edge * 0.8,
                body.h - edge * 0.8 - lip};
    canvas.roundBox(face, radius - 1);
    canvas.fillDown(c.lighter(0.2), c.darker(0.05));
    canvas.clipped([&] {
        canvas.roundBox({face.x + lip * 0.5, face.y + lip * 0.45, face.w - lip, face.h * 0.42}, radius * 0.8);
        canvas.fillDown({1, 1, 1, 0.42}, {1, 1, 1, 0.08});
        canvas.roundBox(face.grown(-0.8), radius - 1.5);
        canvas.stroke(c.lighter(0.5).faded(0.6), 1.6);
    });
    return face.grown(-std::min(face.h * 0.1, 8.0));
}

void caption(Canvas& canvas, const Line& line, Box box, Colour text, Colour edge)
{
    std::sscanf(line.text("label").c_str(), "%lf,%lf,%lf,%lf", &box.x, &box.y, &box.w, &box.h);
    const std::string icon = line.text("icon"), words = line.text("text");
    const double outline = std::clamp(box.h * 0.06, 1.2, 3.2);
    if (icon.empty()) {
        const size_t cut = words.find('|');
        if (cut == std::string::npos) {
            canvas.text(words, {box.x + box.w * 0.03, box.y, box.w * 0.94, box.h},
                        line.number("size", box.h * 0.56), text, edge, outline);
        } else {  // two lines
            const double size = line.number("size", box.h * 0.4);
            canvas.text(words.substr(0, cut), {box.x, box.y, box.w, box.h * 0.5}, size, text, edge, outline);
            canvas.text(words.substr(cut + 1), {box.x, box.y + box.h * 0.5, box.w, box.h * 0.5}, size, text,
                        edge, outline);
        }
        return;
    }
    if (words.empty()) return drawIcon(canvas, icon, box, line);
    if (box.h > box.w * 0.7) {
        const double label = std::min(box.h * 0.28, 24.0);
        drawIcon(canvas, icon, {box.x, box.y, box.w, box.h - label * 0.85}, line);
        canvas.text(words, {box.x - 3, box.y + box.h - label, box.w + 6, label}, label * 0.84, text, edge,
                    outline);
    } else {
        const double side = std::min(box.h, box.w * 0.36);
        drawIcon(canvas, icon, {box.x, box.y + (box.h - side) / 2, side, side}, line);
        canvas.text(words, {box.x + side + 2, box.y, box.w - side - 4, box.h},
                    line.number("size", box.h * 0.5), text, edge, outline);
    }
}

Box paper(Canvas& canvas, Box box, Colour frame, Colour sheet, double radius, double border)
{
    Box body = box.grown(-2);
    body.h -= 2;
    canvas.roundBox({body.x, body.y + 2, body.w, body.h}, radius);
    canvas.fill(frame.darker(0.5));
    canvas.roundBox(body, radius);
    canvas.fillDown(frame.lighter(0.25), frame.darker(0.08));
    canvas.stroke(frame.darker(0.6), 2.4);
    canvas.roundBox(body.grown(-2.4), radius - 2);
    canvas.stroke(frame.lighter(0.55).faded(0.7), 1.6);
    const Box inside = body.grown(-border);
    canvas.roundBox(inside, std::max(4.0, radius - border * 0.7));
    canvas.fillDown(sheet.lighter(0.35), sheet.darker(0.04));
    canvas.stroke(frame.darker(0.4), 2);
    canvas.clipped([&] {
        canvas.roundBox({inside.x, inside.y + 2, inside.w, inside.h + 20},
                        std::max(4.0, radius - border * 0.7));
        canvas.stroke(frame.darker(0.3).faded(0.25), 5);
    });
    return inside;
}

void wells(Canvas& canvas, const Line& line)
{
    std::istringstream all(line.text("wells"));
    std::string one;
    const Colour c = line.colour("well", "sand/55");
    while (all >> one) {
        Box b;
        double radius = 14;
        if (std::sscanf(one.c_str(), "%lf,%lf,%lf,%lf,%lf", &b.x, &b.y, &b.w, &b.h, &radius) < 4)
            throw std::runtime_error("wells are x,y,w,h: " + one);
        canvas.roundBox(b, radius);
        canvas.fill(c);
        canvas.clipped([&] {
            canvas.roundBox({b.x - 4, b.y + 1, b.w + 8, b.h + 30}, radius + 2);
            canvas.stroke(colour("bark/30"), 6);
        });
        canvas.roundBox(b, radius);
        canvas.stroke(colour("bark/35"), 1.6);
    }
}

void icons(Canvas& canvas, const Line& line)
{
    std::istringstream all(line.text("icons"));
    std::string one;
    while (all >> one) {
        char name[32];
        Box b;
        if (std::sscanf(one.c_str(), "%31[^,],%lf,%lf,%lf", name, &b.x, &b.y, &b.w) < 4)
            throw std::runtime_error("icons are name,x,y,size: " + one);
        b.h = b.w;
        drawIcon(canvas, name, b, line);
    }
}

void finishState(Canvas& canvas, const Line& line)
{
    if (line.state == "X")
        canvas.tint([](Colour c) { return c.mixed(c.grey().lighter(0.25), 0.88); });
    else if (line.state == "off")
        canvas.tint([](Colour c) { return c.mixed(c.grey().lighter(0.1), 0.5); });
}

namespace {

double roundness(const Line& line, double otherwise)
{
    return line.has("round") ? std::min(line.width, line.height) / 2.0 : line.number("r", otherwise);
}

// hole=x,y,w,h: an opening through which what lies behind the picture is seen.
void cutHole(Canvas& canvas, const Line& line, Colour frame)
{
    Box hole;
    if (std::sscanf(line.text("hole").c_str(), "%lf,%lf,%lf,%lf", &hole.x, &hole.y, &hole.w, &hole.h) < 4)
        return;
    canvas.roundBox(hole.grown(-1), 12);
    cairo_set_operator(canvas.cr(), CAIRO_OPERATOR_CLEAR);
    canvas.fill(frame);
    cairo_set_operator(canvas.cr(), CAIRO_OPERATOR_OVER);
    canvas.stroke(frame.darker(0.45), 3);
}

Colour mainColour(const Line& line, const char* otherwise) { return colour(line.word(0, otherwise)); }

}  // namespace

// button COLOUR [round] [text=…] [icon=…] [top=HEIGHT] [label=x,y,w,h] [icons=…]: `top` stays free above
// it; `label` keeps the caption away from what the game writes on it.
RECIPE(button)
{
    const Colour c = mainColour(line, "green");
    const double top = line.number("top", 0);
    const Box box = {0, top, double(line.width), line.height - top};
    const Box face = key(canvas, box, c, roundness(line, box.h * 0.3), line.state);
    const double from = line.number("from", 0);
    caption(canvas, line, {face.x + from, face.y, face.w - from, face.h}, colour("white"), c.darker(0.62));
    icons(canvas, line);
    finishState(canvas, line);
}

// tab COLOUR [text=…] [icon=…]: bright when chosen, paper when not. Open at the bottom.
RECIPE(tab)
{
    const bool on = line.state == "on";
    const Colour c = on ? mainColour(line, "orange") : colour("sand");
    const Box all = canvas.box();
    canvas.roundBox({2, on ? 2.0 : 6.0, all.w - 4, all.h + 30}, line.number("r", 16));
    canvas.fillDown(c.lighter(0.3), c.darker(on ? 0.02 : 0.1));
    canvas.stroke(c.darker(0.55), 2.4);
    canvas.roundBox({5, on ? 5.0 : 9.0, all.w - 10, all.h + 30}, line.number("r", 16) - 3);
    canvas.stroke(colour("white/45"), 2);
    caption(canvas, line, Box{8, on ? 8.0 : 12.0, all.w - 16, all.h - 18},
            on ? colour("white") : colour("cream"), c.darker(0.6));
}

// chip COLOUR [text] [icon]: a flat pill for labels, counters and marks.
RECIPE(chip)
{
    const Colour c = mainColour(line, "coral");
    const Box body = canvas.box().grown(-1.6);
    canvas.roundBox(body, roundness(line, line.height * 0.4));
    canvas.fillToy(c);
    canvas.stroke(line.has("dark") ? c.darker(0.7) : c.darker(0.5), 2);
    caption(canvas, line, body.grown(-std::min(line.height * 0.12, 6.0)), line.colour("ink", "white"),
            c.darker(0.6));
    finishState(canvas, line);
}

// panel FRAME SHEET [r=] [border=] [head=HEIGHT] [text=…] [icon=…] [wells=…] [icons=…]: `head` is a coloured
// band above, for a title; an icon stands at the left.
RECIPE(panel)
{
    const Colour frame = mainColour(line, "wood");
    const double border = line.number("border", 10);
    const Box inside =
        paper(canvas, canvas.box(), frame, colour(line.word(1, "cream")),
              line.number("r", std::min(28.0, std::min(line.width, line.height) * 0.25)), border);
    if (const double head = line.number("head", 0); head > 0) {
        const Colour c = line.colour("headColour", "orange");
        canvas.roundBox(inside, 18);
        canvas.clipped([&] {
            cairo_new_path(canvas.cr());
            cairo_rectangle(canvas.cr(), inside.x, inside.y, inside.w, head);
            canvas.fillDown(c.lighter(0.3), c.darker(0.04));
            cairo_new_path(canvas.cr());
            cairo_rectangle(canvas.cr(), inside.x, inside.y + head - 3, inside.w, 3);
            canvas.fill(c.darker(0.3).faded(0.7));
        });
    }
    wells(canvas, line);
    cutHole(canvas, line, frame);
    icons(canvas, line);
    if (!line.text("icon").empty())
        drawIcon(canvas, line.text("icon"),
                 Box{inside.x + 6, inside.y, inside.h, inside.h}.grown(-inside.h * 0.08), line);
    if (!line.text("text").empty())
        canvas.text(line.text("text"), {inside.x, inside.y, inside.w, line.number("head", 44)},
                    line.number("size", 26), colour("white"), frame.darker(0.6), 2.5);
}

// card COLOUR [r=] [hole=x,y,w,h]: a row or cell of a list. Through the hole one sees what lies below it.
RECIPE(card)
{
    const Colour c = mainColour(line, "cream");
    const Box body = {2, 2, line.width - 4.0, line.height - 6.0};
    const double r = line.number("r", 14);
    canvas.roundBox({body.x, body.y + 3, body.w, body.h}, r);
    canvas.fill(c.darker(0.38));
    canvas.roundBox(body, r);
    canvas.fillDown(c.lighter(0.3), c.darker(0.04));
    canvas.stroke(c.darker(0.45), 2);
    canvas.roundBox(body.grown(-2.5), r - 2);
    canvas.stroke(colour("white/70"), 2);
    wells(canvas, line);
    icons(canvas, line);
    caption(canvas, line, body.grown(-6), colour("white"), c.darker(0.6));
    if (Box hole;
        std::sscanf(line.text("hole").c_str(), "%lf,%lf,%lf,%lf", &hole.x, &hole.y, &hole.w, &hole.h) == 4) {
        canvas.roundBox(hole, r * 0.7);
        cairo_set_operator(canvas.cr(), CAIRO_OPERATOR_CLEAR);
        cairo_fill_preserve(canvas.cr());
        cairo_set_operator(canvas.cr(), CAIRO_OPERATOR_OVER);
        canvas.stroke(c.darker(0.45), 2);
    }
    finishState(canvas, line);
}

// icon DRAWING: nothing but the drawing.
RECIPE(icon)
{
    drawIcon(canvas, line.word(0), canvas.box().grown(-line.number("margin", 0)), line,
             line.number("edge", 0));
    finishState(canvas, line);
}

// heading TEXT: a window's title, white letters with a deep edge on a ribbon.
RECIPE(heading)
{
    const Colour c = line.colour("ribbon", "coral");
    const double w = line.width, h = line.height, tail = std::min(h * 0.5, w * 0.08), low = h * 0.2;
    for (int side = 0; side < 2; ++side) {
        auto x = [&](double v) { return side ? w - v : v; };
        canvas.polygon({{x(2), low + 2},
                        {x(tail * 1.8), low + 2},
                        {x(tail * 1.8), h - 2},
                        {x(2), h - 2},
                        {x(tail * 0.6), (h + low) / 2}},
                       2);
        canvas.fill(c.darker(0.3));
        canvas.stroke(c.darker(0.6), 2);
    }
    canvas.roundBox({tail, 2, w - 2 * tail, h - low}, h * 0.16);
    canvas.fillToy(c);
    canvas.stroke(c.darker(0.6), 2.4);
    canvas.roundBox({tail + 4, 6, w - 2 * tail - 8, h - low - 8}, h * 0.12);
    canvas.stroke(colour("white/50"), 1.8);
    Line words = line;
    words.options["text"] = line.text("text", line.word(0));
    caption(canvas, words, {tail + 8, 4, w - 2 * tail - 16, h - low - 4}, colour("white"), c.darker(0.65));
}

// letters [size=] COLOUR text=…: free letters, as wide as they fit.
RECIPE(letters)
{
    const Colour c = mainColour(line, "white");
    const Colour edge = line.colour("edge", "ink");
    const double size = line.number("size", line.height * 0.72);
    canvas.text(line.text("text"), canvas.box(), size, c, edge,
                line.number("width", std::clamp(size * 0.1, 1.5, 8.0)));
}

// plain COLOUR [r=]: a flat area. The dimming sheet and other things that are stretched.
RECIPE(plain)
{
    canvas.roundBox(canvas.box(), line.number("r", 0));
    canvas.fill(mainColour(line, "black"));
}

// bar COLOUR [part=left|middle|right]: a groove's filling, a scroll bar or its caps.
RECIPE(bar)
{
    const std::string part = line.text("part");
    const double w = line.width, h = line.height, r = h / 2, more = h * 2;
    const Box body = {part == "middle" || part == "right" ? -more : 1.0, 1,
                      w +
                          (part == "middle" ? 2 * more
                           : part.empty()   ? -2
                                            : more) -
                          (part.empty() ? 0 : 1),
                      h - 2};
    const Colour c = mainColour(line, "sand");
    canvas.roundBox(body, r);
    canvas.fillToy(c);
    canvas.stroke(c.darker(0.5), line.number("edge", 1.6));
    canvas.roundBox({body.x + r * 0.6, h * 0.2, body.w - r * 1.2, h * 0.22}, h * 0.11);
    canvas.fill(colour("white/55"));
}

// groove COLOUR [r=]: the hollow that a bar fills.
RECIPE(groove)
{
    const Colour c = mainColour(line, "bark");
    const Box body = canvas.box().grown(-1.5);
    const double r = line.number("r", line.height / 2.0);
    canvas.roundBox(body, r);
    canvas.fillDown(c.darker(0.3), c.lighter(0.05));
    canvas.stroke(c.darker(0.55), 2.4);
    canvas.roundBox(body.grown(-2), r - 2);
    canvas.stroke(c.lighter(0.4).faded(0.35), 1.2);
}

// bubble COLOUR tail=down|up|left|right [at=0..1] [window=x,y,w,h]: a speech balloon. A photo behind it shows
// through its window.
RECIPE(bubble)
{
    const Colour c = mainColour(line, "white");
    const std::string side = line.text("tail", "down");
    const double tail = line.number("length", std::min(line.width, line.height) * 0.16),
                 at = line.number("at", 0.5);
    const double w = line.width, h = line.height;
    Box body = canvas.box().grown(-2.5);
    if (side == "down") body.h -= tail;
    if (side == "up") body.y += tail, body.h -= tail;
    if (side == "left") body.x += tail, body.w -= tail;
    if (side == "right") body.w -= tail;
    std::vector<Point> p;
    if (side == "down") p = {{w * at - tail, h - tail - 6}, {w * at + tail, h - tail - 6}, {w * at, h - 3}};
    if (side == "up") p = {{w * at - tail, tail + 6}, {w * at + tail, tail + 6}, {w * at, 3}};
    if (side == "left") p = {{tail + 6, h * at - tail}, {tail + 6, h * at + tail}, {3, h * at}};
    if (side == "right") p = {{w - tail - 6, h * at - tail}, {w - tail - 6, h * at + tail}, {w - 3, h * at}};
    const double r = line.number("r", std::min({body.w * 0.5, body.h * 0.35, 26.0}));
    const Colour edge = line.colour("edge", "ink");
    if (!p.empty()) {
        canvas.polygon(p, tail * 0.25);
        canvas.stroke(edge, 4.5);
    }
    canvas.roundBox(body, r);
    canvas.stroke(edge, 4.5);
    canvas.fillDown(c, c.darker(0.05));
    if (!p.empty()) {
        canvas.polygon(p, tail * 0.25);
        canvas.fill(c.darker(side == "down" ? 0.05 : 0));
    }
    wells(canvas, line);
    caption(canvas, line, body.grown(-6), line.colour("ink", "ink"), c);
    if (Box b; std::sscanf(line.text("window").c_str(), "%lf,%lf,%lf,%lf", &b.x, &b.y, &b.w, &b.h) == 4) {
        canvas.roundBox(b, 8);
        cairo_set_operator(canvas.cr(), CAIRO_OPERATOR_CLEAR);
        cairo_fill_preserve(canvas.cr());
        cairo_set_operator(canvas.cr(), CAIRO_OPERATOR_OVER);
        canvas.stroke(edge, 2);
    }
}

// badge COLOUR icon=… [text=…]: the round buttons around the town, with a caption over their lower edge.
RECIPE(badge)
{
    const Colour c = mainColour(line, "cream");
    const double w = line.width, h = line.height, side = std::min(w, h) - 2;
    const bool named = !line.text("text").empty();
    const double size = named ? std::min(side, h * 0.94) : side;
    const Box disc = {(w - size) / 2, 1, size, size};
    const Box face = key(canvas, disc, c, size / 2, line.state);
    drawIcon(canvas, line.text("icon"), face.grown(-size * (named ? 0.07 : 0.05)), line);
    if (named)
        canvas.text(line.text("text"), {0, h * 0.72, w, h * 0.28}, h * 0.23, colour("white"), colour("ink"),
                    2.4);
    finishState(canvas, line);
}

// counter COLOUR: the dark pill behind an amount, lighter at its upper edge.
RECIPE(counter)
{
    const Colour c = mainColour(line, "bark");
    const Box body = canvas.box().grown(-2);
    const double r = line.number("r", line.height * 0.42);
    canvas.roundBox(body, r);
    canvas.fillDown(c.darker(0.3), c);
    canvas.stroke(colour("cream"), 3.4);
    canvas.roundBox(body.grown(1.2), r + 1);
    canvas.stroke(c.darker(0.6), 1.6);
    icons(canvas, line);
    if (line.text("icon").empty()) return;
    const double side = body.h * 1.02;
    drawIcon(canvas, line.text("icon"), {body.x + 1, body.y + (body.h - side) / 2, side, side}, line);
}

// tabkey COLOUR icon=…: a key that stands on the lower edge of the screen.
RECIPE(tabkey)
{
    const Colour c = mainColour(line, "sky");
    const Box face = key(canvas, {1, 1, line.width - 2.0, line.height + 24.0}, c, 20, line.state);
    drawIcon(canvas, line.text("icon"), {face.x, 6, face.w, line.height - 10.0}, line);
}

// strip COLOUR: a band along the lower edge of the screen.
RECIPE(strip)
{
    const Colour c = mainColour(line, "cream");
    canvas.roundBox({-10, 6, line.width + 20.0, line.height + 40.0}, 26);
    canvas.fillDown(c.lighter(0.2), c.darker(0.1));
    canvas.stroke(colour("bark"), 3);
    canvas.roundBox({-10, 10, line.width + 20.0, line.height + 40.0}, 23);
    canvas.stroke(colour("white/80"), 2.4);
}

// ring COLOUR: a broad translucent ring around a thing that is being moved.
RECIPE(ring)
{
    const double r = std::min(line.width, line.height) / 2.0, wide = r * 0.3;
    canvas.ellipse(canvas.box().middle(), r - wide / 2 - 2, r - wide / 2 - 2);
    canvas.stroke(colour("bark/60"), wide + 3);
    canvas.stroke(mainColour(line, "cream").faded(0.85), wide);
}

// namecard part=top|middle|bottom: a card that grows with its lines.
RECIPE(namecard)
{
    const std::string part = line.text("part");
    const double w = line.width, h = line.height, up = part == "top" ? 2 : -30,
                 tail = part == "bottom" ? 12 : 0;
    const double down = part == "bottom" ? h - tail : h + 30;
    if (tail > 0) {
        canvas.polygon({{w / 2 - 12, down - 6}, {w / 2 + 12, down - 6}, {w / 2, h - 2}}, 3);
        canvas.stroke(colour("bark"), 4);
        canvas.fill(colour("cream"));
    }
    canvas.roundBox({2, up, w - 4, down - up - 2}, 14);
    canvas.fill(colour("cream"));
    canvas.stroke(colour("bark"), 2.4);
    if (tail == 0) return;
    canvas.polygon({{w / 2 - 10, down - 6}, {w / 2 + 10, down - 6}, {w / 2, h - 4}}, 3);
    canvas.fill(colour("cream"));
}

// signpost l|r icon=…: a sign that points to another town.
RECIPE(signpost)
{
    const bool left = line.word(0) == "l";
    const double w = line.width, h = line.height;
    auto x = [&](double v) { return left ? v : w - v; };
    canvas.roundBox({w * 0.48, h * 0.2, w * 0.09, h * 0.78}, 4);
    canvas.fillToy(colour("bark"));
    canvas.stroke(colour("ink"), 2);
    canvas.polygon(
        {{x(4), h * 0.32}, {x(w * 0.24), 5}, {x(w - 8), 5}, {x(w - 8), h * 0.62}, {x(w * 0.24), h * 0.62}},
        8);
    canvas.fillToy(colour("wood+"));
    canvas.stroke(colour("ink"), 2.6);
    drawIcon(canvas, line.text("icon"), {x(w * 0.56) - h * 0.23, h * 0.09, h * 0.46, h * 0.46}, line, 2);
}

// backdrop COLOUR [top=HEIGHT] [shelf=HEIGHT]: a wall behind a full window, the same all along, since it is
// stretched to the window's width. `top`: a coloured band for the title; `shelf`: a board, counted from
// above.
RECIPE(backdrop)
{
    const Colour c = mainColour(line, "orange");
    const double w = line.width, h = line.height, top = line.number("top", 0),
                 shelf = line.number("shelf", 0);
    auto band = [&](double y, double height, Colour above, Colour below) {
        cairo_new_path(canvas.cr());
        cairo_rectangle(canvas.cr(), 0, y, w, height);
        canvas.fillDown(above, below);
    };
    const Colour sheet = line.colour("sheet", "cream");
    band(0, h, sheet.lighter(0.3), sheet.darker(0.07));
    if (top > 0) {
        band(0, top, c.lighter(0.28), c.darker(0.03));
        band(0, 4, colour("white/60"), colour("white/20"));
        band(top - 5, 5, c.darker(0.3), c.darker(0.42));
        band(top, 10, colour("bark/30"), colour("bark/0"));
    }
    if (shelf > 0) {
        band(shelf, 12, colour("wood+"), colour("wood"));
        band(shelf + 12, 4, colour("bark"), colour("bark-"));
        band(shelf + 16, 10, colour("bark/26"), colour("bark/0"));
    }
}

// corner COLOUR icon=…: a mark in the upper left corner of something else.
RECIPE(corner)
{
    const double side = std::min(line.width, line.height) * 0.4;
    canvas.ellipse({side / 2 + 1, side / 2 + 1}, side / 2, side / 2);
    canvas.fillToy(mainColour(line, "gold"));
    canvas.stroke(colour("ink"), 1.8);
    drawIcon(canvas, line.text("icon"), {side * 0.14 + 1, side * 0.14 + 1, side * 0.72, side * 0.72}, line);
}

}  // namespace art
