#include "Widgets.h"

#include <algorithm>
#include <cmath>
#include <cstdio>
#include <sstream>

#include "Drawing.h"
#include "Materials.h"

namespace art {

void drawIcon(Canvas& canvas, const std::string& name, Box box, const Line& line, double edge)
{
    Style style;
    style.edge = edge > 0 ? edge : std::clamp(std::min(box.w, box.h) * 0.035, 1.0, 4.0);
    style.tinted = line.has("tinted");
    // The same thin, coloured outlines as town objects.
    if (line.has("fine")) style.edge = kFineEdge, style.tinted = true;
    for (const auto& [key, value] : line.options)
        if (key.size() == 1) style.colours[key] = value;
    draw(canvas, name, sheetIn(box.grown(-style.edge), name), style);
}

Box key(Canvas& canvas, Box box, Colour c, double radius, const std::string& state)
{
    const bool pressed = state == "P";
    const double lip = std::clamp(box.h * 0.09, 2.0, 7.0), edge = std::clamp(box.h * 0.035, 1.2, 2.2);
    if (pressed) c = deep(c, 0.14);
    Box body = box.grown(-edge / 2 - 0.5);
    body.h -= 1.5;
    canvas.roundBox({body.x, body.y + 3, body.w, body.h}, radius);
    canvas.fill(colour("bark-/30"));
    canvas.roundBox(body, radius);
    canvas.fill(deep(c, 0.42));
    canvas.stroke(deep(c, 0.88), edge);
    Box face = {body.x + edge * 0.5, body.y + edge * 0.5 + (pressed ? lip * 0.6 : 0), body.w - edge,
                body.h - edge - lip};
    canvas.roundBox(face, radius - 1);
    canvas.fillDown(c.lighter(0.22), deep(c, 0.1));
    canvas.clipped([&] {
        canvas.roundBox({face.x + lip * 0.5, face.y + lip * 0.45, face.w - lip, face.h * 0.44}, radius * 0.8);
        canvas.fillDown({1, 1, 1, 0.36}, {1, 1, 1, 0.05});
        canvas.roundBox(face.grown(-0.8), radius - 1.5);
        canvas.stroke(c.lighter(0.6).faded(0.7), 1.6);
        const double in = std::min({radius, face.h / 2, face.w / 2}) * 0.3 + 4;
        canvas.curve({{face.x + in, face.y + in + 2},
                      {face.x + in + 2, face.y + in - 0.6},
                      {face.x + in + 6, face.y + in - 2}},
                     false);
        canvas.stroke(colour("white/80"), lip * 0.45);
    });
    return face.grown(-std::min(face.h * 0.1, 8.0));
}

namespace {

struct Lettering {
    Colour text, edge;
    double outline;
};

// Writes letters. Light ones get a shadow in the colour of their edge.
void letter(Canvas& canvas, const std::string& words, Box box, double size, const Lettering& style)
{
    if (style.text.grey().r > style.edge.grey().r)
        canvas.text(words, {box.x, box.y + style.outline * 0.6, box.w, box.h}, size, style.edge, style.edge,
                    style.outline);
    canvas.text(words, box, size, style.text, style.edge, style.outline);
}

// Writes one line, or two lines separated by "|".
void wordsAlone(Canvas& canvas, const Line& line, Box box, const Lettering& style)
{
    const std::string words = line.text("text");
    const size_t cut = words.find('|');
    if (cut == std::string::npos)
        return letter(canvas, words, {box.x + box.w * 0.03, box.y, box.w * 0.94, box.h},
                      line.number("size", box.h * 0.56), style);
    const double size = line.number("size", box.h * 0.4);
    letter(canvas, words.substr(0, cut), {box.x, box.y, box.w, box.h / 2}, size, style);
    letter(canvas, words.substr(cut + 1), {box.x, box.y + box.h / 2, box.w, box.h / 2}, size, style);
}

void iconAboveWords(Canvas& canvas, const Line& line, const std::string& icon, Box box,
                    const Lettering& style)
{
    const double label = std::min(box.h * 0.28, 24.0);
    drawIcon(canvas, icon, {box.x, box.y, box.w, box.h - label * 0.85}, line);
    letter(canvas, line.text("text"), {box.x - 3, box.y + box.h - label, box.w + 6, label}, label * 0.84,
           style);
}

double iconSide(Box box) { return std::min(box.h, box.w * 0.34); }
double sizeBesideIcon(const Line& line, Box box) { return line.number("size", box.h * 0.54); }

void iconBesideWords(Canvas& canvas, const Line& line, const std::string& icon, Box box,
                     const Lettering& style)
{
    const std::string words = line.text("text");
    const double side = iconSide(box), size = sizeBesideIcon(line, box), gap = side * 0.1;
    const double wide = std::min(canvas.textWidth(words, size) + 2 * style.outline, box.w - side - gap - 2);
    const double left = box.x + (box.w - side - gap - wide - 2) / 2;
    drawIcon(canvas, icon, {left, box.y + (box.h - side) / 2, side, side}, line);
    letter(canvas, words, {left + side + gap, box.y, wide, box.h}, size, style);
}

// Returns the line's own icon. If it has none, returns the icon of its caption, provided that the text stays
// readable beside it.
std::string iconOf(Canvas& canvas, const Line& line, Box box)
{
    constexpr double kLeastSize = 15, kLeastSide = 19;
    if (line.options.contains("icon")) return line.text("icon");
    const bool taken = line.options.contains("icons") || line.options.contains("label");
    const bool fits = iconSide(box) >= kLeastSide &&
                      canvas.textWidth(line.text("text"), kLeastSize) + 8 < box.w - iconSide(box) * 1.1;
    return fits && !taken && line.text("text").find('|') == std::string::npos ? line.text("hint") : "";
}

}  // namespace

void caption(Canvas& canvas, const Line& line, Box box, Colour text, Colour edge)
{
    std::sscanf(line.text("label").c_str(), "%lf,%lf,%lf,%lf", &box.x, &box.y, &box.w, &box.h);
    const Lettering style = {text, edge, std::clamp(box.h * 0.055, 1.2, 2.8)};
    const std::string icon = iconOf(canvas, line, box);
    if (icon.empty()) return wordsAlone(canvas, line, box, style);
    if (line.text("text").empty()) return drawIcon(canvas, icon, box, line);
    (box.h > box.w * 0.7 ? iconAboveWords : iconBesideWords)(canvas, line, icon, box, style);
}

Box paper(Canvas& canvas, Box box, Colour frame, Colour sheet, double radius, double border)
{
    Box body = box.grown(-2);
    body.h -= 2;
    const Colour wood = frame.mixed(kTimber, frame.r > frame.g && frame.g > frame.b + 0.2 ? 0.75 : 0.12);
    const Box inside = body.grown(-border);
    const double inner = std::max(4.0, radius - border * 0.85), least = std::min(body.w, body.h);
    canvas.roundBox({body.x, body.y + 3, body.w, body.h}, radius);
    canvas.fill(deep(wood, 0.9));
    woodenFrame(canvas, body, radius, border, wood);
    sheetOfPaper(canvas, inside, inner, sheet);
    if (least >= 240) {
        const double low = inside.y + inside.h - 12;
        sprig(canvas, {inside.x + 12, low}, {inside.x + 92, low - 70}, kTimber.faded(0.1));
        sprig(canvas, {inside.x + inside.w - 12, low}, {inside.x + inside.w - 92, low - 70},
              kTimber.faded(0.1));
    }
    innerShadow(canvas, inside, inner, std::min(7.0, border), colour("bark/50"));
    canvas.stroke(deep(wood, 0.75), 1.6);
    if (border >= 7 && least >= 100) cornerFittings(canvas, body, radius, border);
    return inside;
}

void wells(Canvas& canvas, const Line& line)
{
    std::istringstream all(line.text("wells"));
    std::string one;
    const Colour c = line.colour("well", line.has("meadow") ? "clear" : "sand/55");
    while (all >> one) {
        Box b;
        double radius = 14;
        if (std::sscanf(one.c_str(), "%lf,%lf,%lf,%lf,%lf", &b.x, &b.y, &b.w, &b.h, &radius) < 4)
            throw std::runtime_error("wells are x,y,w,h: " + one);
        canvas.roundBox(b, radius);
        if (line.has("meadow")) meadow(canvas, b, colour("sky"), 0.56);
        canvas.roundBox(b, radius);
        canvas.fill(c);
        innerShadow(canvas, b, radius, 8, colour("bark/32"));
        canvas.stroke(colour("bark/40"), 1.3);
        canvas.curve({{b.x + radius, b.y + b.h + 1.4}, {b.x + b.w - radius, b.y + b.h + 1.4}}, false);
        canvas.stroke(colour("white/65"), 1.3);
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

// Cuts the opening "x,y,w,h" into the picture, through which the layers behind it are visible.
void cutHole(Canvas& canvas, const std::string& where, double radius, Colour edge)
{
    Box hole;
    if (std::sscanf(where.c_str(), "%lf,%lf,%lf,%lf", &hole.x, &hole.y, &hole.w, &hole.h) < 4) return;
    canvas.roundBox(hole, radius);
    cairo_set_operator(canvas.cr(), CAIRO_OPERATOR_CLEAR);
    canvas.fill(edge);
    cairo_set_operator(canvas.cr(), CAIRO_OPERATOR_OVER);
    canvas.stroke(edge, 2.4);
}

// Draws striped cloth with a scalloped edge along the top of a panel.
void valance(Canvas& canvas, Box box, Colour c)
{
    const int scallops = int(box.w / 26);
    const double wide = box.w / scallops, hem = 6;
    band(canvas, {box.x, box.y + box.h - hem, box.w, hem + 8}, colour("bark/40"), colour("bark/0"));
    for (int i = 0; i < scallops; ++i) {
        canvas.ellipse({box.x + (i + 0.5) * wide, box.y + box.h - hem}, wide / 2, hem + 1);
        canvas.fill(i % 2 ? colour("cream") : c);
        canvas.stroke(deep(c, 0.6), 1.2);
    }
    // Dark enough for light titles.
    band(canvas, {box.x, box.y, box.w, box.h - hem}, deep(c, 0.1), deep(c, 0.4));
    for (int i = 1; i < scallops; i += 2)
        band(canvas, {box.x + i * wide, box.y, wide, box.h - hem}, colour("white/8"), colour("white/12"));
    band(canvas, {box.x, box.y + box.h - hem - 1.5, box.w, 1.5}, deep(c, 0.45), deep(c, 0.45));
    band(canvas, {box.x, box.y, box.w, 7}, colour("bark/45"), colour("bark/0"));
}

// host=ID,x,y,height: a villager who greets from the panel.
void host(Canvas& canvas, const Line& line)
{
    char who[16];
    Point at;
    Line card;
    if (std::sscanf(line.text("host").c_str(), "%15[^,],%lf,%lf,%d", who, &at.x, &at.y, &card.height) < 4)
        return;
    card.width = card.height * 4 / 5, card.words = {who}, card.options = {{"mouth", "open"}};
    Canvas picture(card.width, card.height);
    findRecipe("villagercard")(picture, card);
    canvas.place(picture, at.x, at.y);
}

// views="PLAN,x,y,w,h …": views of a town on the panel.
void views(Canvas& canvas, const Line& line)
{
    std::istringstream all(line.text("views"));
    for (std::string one; all >> one;) {
        char plan[32];
        Point at;
        Line view;
        if (std::sscanf(one.c_str(), "%31[^,],%lf,%lf,%d,%d", plan, &at.x, &at.y, &view.width, &view.height) <
            5)
            throw std::runtime_error("views are plan,x,y,w,h: " + one);
        view.words = {plan};
        Canvas picture(view.width, view.height);
        findRecipe("townview")(picture, view);
        canvas.place(picture, at.x, at.y);
    }
}

// Draws one end of a heading's ribbon, which is folded behind the board, with a twig on it. `x` converts x
// coordinates, mirrored for the right end.
void ribbonEnd(Canvas& canvas, const std::function<double(double)>& x, double tail, Colour c)
{
    const double h = canvas.height(), top = h * 0.3;
    canvas.polygon({{x(2), top},
                    {x(tail * 1.7), top},
                    {x(tail * 1.7), h - 2},
                    {x(2), h - 2},
                    {x(tail * 0.5), (h + top) / 2}},
                   2);
    canvas.fillDown(c, deep(c, 0.3));
    canvas.stroke(deep(c, 0.85), 1.8);
    canvas.polygon({{x(tail), h * 0.86}, {x(tail * 1.7), h * 0.86}, {x(tail * 1.7), h - 2}});
    canvas.fill(deep(c, 0.75));
}

Colour mainColour(const Line& line, const char* otherwise) { return colour(line.word(0, otherwise)); }

}  // namespace

// button COLOUR [round] [text=…] [icon=…] [top=HEIGHT] [label=x,y,w,h] [icons=…] [wells=…]: `top` is a height
// at the top that stays empty. `label` is an area where the game writes, which the caption avoids.
RECIPE(button)
{
    const Colour c = mainColour(line, "green");
    const double top = line.number("top", 0);
    const Box box = {0, top, double(line.width), line.height - top};
    const Box face = key(canvas, box, c, roundness(line, box.h * 0.3), line.state);
    const double from = line.number("from", 0);
    wells(canvas, line);
    caption(canvas, line, {face.x + from, face.y, face.w - from, face.h}, colour("white"), deep(c, 0.85));
    icons(canvas, line);
    finishState(canvas, line);
}

// tab COLOUR [text=…] [icon=…]: a tab without a lower edge. It is bright cloth when chosen, otherwise wood.
RECIPE(tab)
{
    const bool on = line.state == "on";
    const Colour c = on ? mainColour(line, "orange") : kTimber.lighter(0.12);
    const double top = on ? 2 : 6, r = line.number("r", 16);
    const Box body = {2, top, line.width - 4.0, line.height + 30.0};
    if (on) {
        canvas.roundBox(body, r);
        canvas.fillDown(c.lighter(0.35), deep(c, 0.15));
        canvas.stroke(deep(c, 0.85), 2.2);
        stitches(canvas, body.grown(-4.5), r - 4, colour("white/75"));
    } else {
        plank(canvas, body, r, c);
        band(canvas, {2, line.height - 12.0, body.w, 12}, colour("bark-/0"), colour("bark-/45"));
    }
    caption(canvas, line, Box{8, top + 6, line.width - 16.0, line.height - 18.0},
            colour(on ? "white" : "cream"), deep(c, 0.85));
}

// chip COLOUR [text] [icon]: a flat rounded plate for labels, counters and marks.
RECIPE(chip)
{
    const Colour c = mainColour(line, "coral");
    const Box body = canvas.box().grown(-1.6);
    canvas.roundBox(body, roundness(line, line.height * 0.4));
    canvas.fillToy(c);
    canvas.stroke(deep(c, line.has("dark") ? 1 : 0.75), 1.8);
    canvas.roundBox(body.grown(-1.7), roundness(line, line.height * 0.4) - 1.7);
    canvas.stroke(colour("white/40"), 1.2);
    caption(canvas, line, body.grown(-std::min(line.height * 0.12, 6.0)), line.colour("ink", "white"),
            deep(c, 0.8));
    finishState(canvas, line);
}

// panel FRAME SHEET [r=] [border=] [head=HEIGHT] [text=…] [icon=…] [wells=…] [icons=…]: `head` is the height
// of a coloured band at the top for the title. An icon is on its left.
RECIPE(panel)
{
    const Colour frame = mainColour(line, "wood");
    const double border = line.number("border", 10);
    const Box inside =
        paper(canvas, canvas.box(), frame, colour(line.word(1, "cream")),
              line.number("r", std::min(28.0, std::min(line.width, line.height) * 0.25)), border);
    if (const double head = line.number("head", 0); head > 0) {
        canvas.roundBox(inside, 18);
        canvas.clipped([&] {
            valance(canvas, {inside.x, inside.y, inside.w, head}, line.colour("headColour", "coral"));
        });
    }
    wells(canvas, line);
    cutHole(canvas, line.text("hole"), 12, deep(kTimber, 0.7));
    host(canvas, line);
    views(canvas, line);
    icons(canvas, line);
    if (!line.text("icon").empty())
        drawIcon(canvas, line.text("icon"),
                 Box{inside.x + 6, inside.y, inside.h, inside.h}.grown(-inside.h * 0.08), line);
    if (!line.text("text").empty())
        canvas.text(line.text("text"), {inside.x, inside.y, inside.w, line.number("head", 44)},
                    line.number("size", 26), colour("white"), deep(kTimber, 0.95), 2.8);
}

// card COLOUR [r=] [head=HEIGHT] [hole=x,y,w,h]: a row or cell of a list. `head` is the height of a board for
// its name. `hole` is an opening that shows the layers behind the card.
RECIPE(card)
{
    const Colour c = mainColour(line, "cream"), edge = deep(c, 0.6).mixed(deep(kTimber, 0.5), 0.55);
    const Box body = {2, 2, line.width - 4.0, line.height - 6.0};
    const double r = line.number("r", 14);
    canvas.roundBox({body.x, body.y + 3, body.w, body.h}, r);
    canvas.fill(edge);
    sheetOfPaper(canvas, body, r, c);
    canvas.stroke(edge, 1.8);
    canvas.roundBox(body.grown(-2), r - 2);
    canvas.stroke(colour("white/70"), 1.6);
    if (std::min(body.w, body.h) >= 76) stitches(canvas, body.grown(-5.5), r - 5, edge.faded(0.38));
    if (const double head = line.number("head", 0); head > 0)
        plank(canvas, {body.x, body.y, body.w, head - 2}, r * 0.8, line.colour("headColour", "#cc8747"));
    wells(canvas, line);
    icons(canvas, line);
    caption(canvas, line, body.grown(body.h >= 76 ? -14 : -6), colour("white"), deep(edge, 0.5));
    cutHole(canvas, line.text("hole"), r * 0.7, edge);
    finishState(canvas, line);
}

// icon DRAWING [margin=] [edge=] [tinted|fine]: only the drawing. With "tinted" its outlines have the colours
// of their shapes; with "fine" they are also as thin as those of town objects.
RECIPE(icon)
{
    drawIcon(canvas, line.word(0), canvas.box().grown(-line.number("margin", 0)), line,
             line.number("edge", 0));
    finishState(canvas, line);
}

// heading TEXT: a window's title, on a painted board with ribbons and twigs.
RECIPE(heading)
{
    const Colour c = line.colour("ribbon", "coral");
    const double w = line.width, h = line.height, tail = std::min(h * 0.45, w * 0.08);
    const Box board = {tail, 3, w - 2 * tail, h * 0.84}, face = board.grown(-h * 0.085);
    const std::function<double(double)> sides[] = {[](double x) { return x; },
                                                   [&](double x) { return w - x; }};
    for (const auto& x : sides) ribbonEnd(canvas, x, tail, c);
    plank(canvas, board, h * 0.2, kTimber);
    canvas.roundBox(face, h * 0.13);
    canvas.fillDown(c.lighter(0.15), deep(c, 0.14));
    canvas.clipped([&] { grain(canvas, face, c.lighter(0.2)); });
    innerShadow(canvas, face, h * 0.13, 4, deep(c, 0.8).faded(0.5));
    canvas.stroke(deep(kTimber, 0.8), 1.4);
    for (const auto& x : sides) {
        const Point knot = {x(tail + h * 0.05), h * 0.2};
        sprig(canvas, knot, {x(tail - h * 0.2), h * 0.62}, colour("leaf"));
        sprig(canvas, knot, {x(tail + h * 0.48), h * 0.15}, colour("green"));
        blossom(canvas, knot, h * 0.12, colour("white"));
    }
    Line words = line;
    words.options["text"] = line.text("text", line.word(0));
    words.options.emplace("size", std::to_string(h * 0.42));
    caption(canvas, words, {face.x + h * 0.14, face.y + 2, face.w - h * 0.28, face.h - 4}, colour("white"),
            deep(c, 0.9));
}

// letters [size=] COLOUR text=… [from=LEFT] [icons=…]: a text without a background, as large as fits.
RECIPE(letters)
{
    const Colour c = mainColour(line, "white");
    const Colour edge = line.colour("edge", "ink");
    const double size = line.number("size", line.height * 0.72);
    const double from = line.number("from", 0);
    icons(canvas, line);
    canvas.text(line.text("text"), {from, 0, line.width - from, double(line.height)}, size, c, edge,
                line.number("width", std::clamp(size * 0.1, 1.5, 8.0)));
}

// watermark: two faint twigs, placed behind a text.
RECIPE(watermark)
{
    const double w = line.width, h = line.height;
    for (double side : {-1.0, 1.0})
        sprig(canvas, {w / 2 + side * 4, h * 0.95}, {w / 2 + side * w * 0.42, h * 0.3}, kTimber.faded(0.12));
}

// plain COLOUR [r=]: an area of one colour, for pictures that the game stretches, such as the one that dims
// the screen.
RECIPE(plain)
{
    canvas.roundBox(canvas.box(), line.number("r", 0));
    canvas.fill(mainColour(line, "black"));
}

// bar COLOUR [part=left|middle|right]: the filled part of a progress bar, or a scroll bar or its ends.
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

// groove COLOUR [r=]: the empty track of a progress bar.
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

// bubble COLOUR tail=down|up|left|right [at=0..1] [icons=…] [window=x,y,w,h]: a speech bubble. `window` is an
// opening that shows a photo behind it.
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
    const Colour edge = line.colour("edge", "#6b3f24");
    if (!p.empty()) {
        canvas.polygon(p, tail * 0.25);
        canvas.stroke(edge, 4.5);
    }
    canvas.roundBox(body, r);
    canvas.stroke(edge, 4.5);
    canvas.fillDown(c, c.darker(0.05));
    innerShadow(canvas, body, r, 7, kTimber.faded(0.28));
    if (body.w >= 260 && body.h >= 100) stitches(canvas, body.grown(-6), r - 5, kTimber.faded(0.5));
    if (!p.empty()) {
        canvas.polygon(p, tail * 0.25);
        canvas.fill(c.darker(side == "down" ? 0.05 : 0));
    }
    wells(canvas, line);
    icons(canvas, line);
    caption(canvas, line, body.grown(-6), line.colour("ink", "ink"), c);
    cutHole(canvas, line.text("window"), 8, edge);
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

// ring COLOUR: a wide translucent ring around an object that is being moved.
RECIPE(ring)
{
    const double r = std::min(line.width, line.height) / 2.0, wide = r * 0.3;
    canvas.ellipse(canvas.box().middle(), r - wide / 2 - 2, r - wide / 2 - 2);
    canvas.stroke(colour("bark/60"), wide + 3);
    canvas.stroke(mainColour(line, "cream").faded(0.85), wide);
}

// namecard part=top|middle|bottom: the parts of a card whose height depends on its text.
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
    canvas.stroke(deep(kTimber, 0.85), 2.6);
    canvas.clipped([&] { grain(canvas, {0, 5, w, h * 0.57}, kTimber); });
    drawIcon(canvas, line.text("icon"), {x(w * 0.56) - h * 0.23, h * 0.09, h * 0.46, h * 0.46}, line, 2);
}

// backdrop COLOUR [top=HEIGHT] [shelf=HEIGHT]: the wall behind a window that fills the screen. It has no
// horizontal detail, because the game stretches it to the window's width. `top` is the height of a coloured
// band for the title, `shelf` the distance of a board from the top.
RECIPE(backdrop)
{
    const Colour c = mainColour(line, "orange");
    const double w = line.width, h = line.height, top = line.number("top", 0),
                 shelf = line.number("shelf", 0);
    const Colour sheet = line.colour("sheet", "cream");
    band(canvas, canvas.box(), sheet.lighter(0.3), sheet.mixed(kTimber, 0.16));
    for (double y = top + 46; y < h; y += 46) {
        band(canvas, {0, y, w, 1.2}, kTimber.faded(0.16), kTimber.faded(0.16));
        band(canvas, {0, y + 1.2, w, 1.2}, colour("white/40"), colour("white/40"));
    }
    const auto board = [&](double y, double height, Colour wood) {
        band(canvas, {0, y + height, w, 12}, colour("bark/35"), colour("bark/0"));
        plank(canvas, {-w, y, 3 * w + height, height}, 0, wood);
    };
    if (top > 0) {
        board(1, top - 2, c.mixed(kTimber, 0.1));
        for (double y : {1.0, top - 7}) board(y, 6, kTimber);
    }
    if (shelf > 0) board(shelf, 16, kTimber);
}

// corner COLOUR icon=…: a mark for the upper left corner of another picture.
RECIPE(corner)
{
    const double side = std::min(line.width, line.height) * 0.4;
    canvas.ellipse({side / 2 + 1, side / 2 + 1}, side / 2, side / 2);
    canvas.fillToy(mainColour(line, "gold"));
    canvas.stroke(colour("ink"), 1.8);
    drawIcon(canvas, line.text("icon"), {side * 0.14 + 1, side * 0.14 + 1, side * 0.72, side * 0.72}, line);
}

}  // namespace art
