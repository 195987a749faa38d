/*
 * Draws a person or an animal out of parts, which are drawings named "part-NAME". The look, a
 * table of texts merged from several drawings, lists the parts and colours; the pose sets the view
 * and the limbs. draw() runs drawAll() twice, first for the outlines and then for the paint, and
 * `outlining_` tells the methods below which pass it is. Within a pass, the order of the calls
 * decides what covers what. drawPart() shifts the points through a Layer, so that the same flat
 * part fits a turned head or trunk, and solid() remembers its path in `last_` for flat details on
 * top.
 */
#include "Figure.h"

#include <algorithm>
#include <cmath>
#include <sstream>
#include <stdexcept>

#include "Materials.h"

namespace art {

namespace {

// The figure's axis: sides are mirrored around this x, and layers bulge around it.
constexpr double kMiddle = 50;
// Shared by drawArm() and drawHeld(), so that the thing stays in the hand.
const Point kRaisedHand = {83, 82};
const Colour kShade = {0.55, 0.16, 0.22, 0.2};

std::map<std::string, std::string> lookOf(const std::string& name)
{
    const Drawing* found = findDrawing(name);
    if (!found) throw std::runtime_error("no such person: " + name);
    auto look = found->colours;
    // merge() adds just the keys that are still absent, so a look's own entries win over those of
    // the look it is like. The chain has to end at "anybody".
    if (name != "anybody") look.merge(lookOf(look.contains("like") ? look["like"] : "anybody"));
    return look;
}

// The copy outlives the canvas's current path, which the next shape replaces; the deleter frees it
// with its last owner.
std::shared_ptr<cairo_path_t> pathOf(const Canvas& canvas)
{
    return {cairo_copy_path(canvas.cr()), cairo_path_destroy};
}

void setPath(Canvas& canvas, const cairo_path_t& path, Point offset = {})
{
    cairo_new_path(canvas.cr());
    cairo_save(canvas.cr());
    cairo_translate(canvas.cr(), offset.x, offset.y);
    cairo_append_path(canvas.cr(), &path);
    // The path isn't part of the state that cairo saves, so it stays at the offset after the
    // restore.
    cairo_restore(canvas.cr());
}

// The colour of an outline: a darker shade of the colour inside it.
Colour lineColour(Colour c, double strength)
{
    // Callers use 0.9 for the outline around the figure and 0.55 for the lines inside it, which
    // stay closer to the fill.
    return c.mixed(deep(c, 1).mixed({0.33, 0.14, 0.1}, 0.55), strength);
}

Point between(Point a, Point b, double part) { return {a.x + (b.x - a.x) * part, a.y + (b.y - a.y) * part}; }

}  // namespace

// Moves the middle of a part sideways and leaves its edges, like a pattern on a ball that turns.
// With a bulge of 9, a radius of 21 and no shift or narrowing, x = 50 moves by 9, 60.5 by 6.75 and
// 71 not at all. Above y = 34 the effect weakens towards the top, down to 15%.
Point Figure::Layer::map(Point p) const
{
    const double across = (p.x - kMiddle) / radius, crown = std::clamp(p.y / 34, 0.15, 1.0);
    return {kMiddle + (p.x - kMiddle) * narrow + shift + bulge * crown * std::max(0.0, 1 - across * across),
            p.y};
}

// The edge comes in pixels but is used under the scale set in draw(), hence the division: 2 pixels
// at a unit of 4 are 0.5.
Figure::Figure(Canvas& canvas, const std::string& look, Point corner, double unit, double edge)
    : canvas_(canvas), look_(lookOf(look)), corner_(corner), unit_(unit), edge_(edge / unit)
{}

void Figure::draw(const Pose& pose)
{
    pose_ = pose;
    cairo_t* cr = canvas_.cr();
    cairo_push_group(cr);  // grouped, so that shadows fall only on the figure
    cairo_translate(cr, corner_.x, corner_.y - pose.bob * unit_);
    cairo_scale(cr, unit_, unit_);
    // All outlines come first, so that the paint of the second pass hides them wherever parts
    // overlap and they remain around the whole figure.
    for (bool outlining : {true, false}) {
        outlining_ = outlining;
        drawAll();
    }
    // Ending the group also undoes the translation and the scale, since cairo saves its state when
    // a group starts.
    cairo_pop_group_to_source(cr);
    cairo_paint(cr);
    cairo_new_path(cr);
}

// Uses the same layer as drawHead() and the view of the pose last drawn, so it should be called
// after draw().
Point Figure::onFace(Point point) const
{
    const Point p = Layer{0, turn()}.map(point);
    return {corner_.x + p.x * unit_, corner_.y + p.y * unit_};
}

// How far the middle of the visible side is moved to the right.
double Figure::turn() const { return pose_.view == Pose::View::Front ? 2.5 : away() ? 9 : -11; }

// A key that is absent gives an empty text, which callers take as "nothing", as with "holds" and
// "lashes".
std::string Figure::text(const std::string& key) const
{
    const auto found = look_.find(key);
    return found == look_.end() ? "" : found->second;
}

// Resolves a colour name: "$h+" is a lighter shade of the hair colour, "$p" the part's own colour.
Colour Figure::tone(const std::string& name, const std::string& own) const
{
    if (name[0] != '$') return colour(name);
    // The rest of the name is kept and the result is resolved again: with "red" as the own colour,
    // "$p+" becomes "red+". An own colour may itself begin with "$".
    return tone((name[1] == 'p' ? own : text(name.substr(1, 1))) + name.substr(2));
}

void Figure::drawAll()
{
    // What is behind the head moves against the turn, which gives depth: a turn of -11 shifts it
    // by 3.3 to the other side.
    const Layer behindHead = {away() ? 3.5 : -turn() * 0.3, away() ? turn() : 0};
    const Layer behindBody = {away() ? 4 : -turn() * 0.5};
    if (away()) {
        drawParts(text("head"), "-peak", {-14});
    } else {
        drawParts(text("head"), "-behind", behindHead);
        drawParts(text("body"), "-behind", behindBody);
    }
    drawBody();
    // Seen from the back, the "-behind" parts are nearest to the viewer, so they come after the
    // body and the head's after its base. The face isn't drawn at all.
    if (away()) {
        drawParts(text("body"), "-behind", behindBody);
        drawPart(text("kind"), "", {-3});
        drawParts(text("head"), "-behind", behindHead);
        drawParts(text("head"), "-back", {1, turn()});
        drawParts(text("head"), "", {1.5, turn()});
    } else {
        drawHead();
    }
    // Comes after the head, so that the raised arm and the thing in its hand cover it. In the
    // front view, drawBody() leaves this arm out.
    if (pose_.arms == Pose::Arms::Greet) drawArm(1);
}

void Figure::drawBody()
{
    const bool front = pose_.view == Pose::View::Front;
    const double near = away() ? -1 : 1;
    const Layer trunk = {0, turn() * 0.55, 21, front ? 1 : 0.88};
    // From far to near: in the front view the arms go below the clothes, otherwise the near arm
    // follows after the trunk.
    drawLeg(-near);
    drawLeg(near);
    drawArm(-near);
    if (front && pose_.arms != Pose::Arms::Greet) drawArm(near);
    std::istringstream parts(text("body"));
    // Each part is finished with its front layer before the next one starts, so a later part also
    // covers the front of an earlier one.
    for (std::string part; std::getline(parts, part, ',');)
        for (const char* suffix : {"", away() ? "-back" : "-front"}) drawParts(part, suffix, trunk);
    if (!front) drawArm(near);
}

void Figure::drawHead()
{
    const Layer face = {0, turn()};
    const bool animal = text("kind") != "human";
    if (!animal) drawPart(pose_.view == Pose::View::Front ? "ears" : "ear", "", face);
    drawPart(text("kind"), "", face);
    // Unlike drawParts(), drawPart() throws if a drawing is absent. So each kind needs a "-front"
    // drawing, and each pose its eyes and mouth or muzzle.
    drawPart(text("kind") + "-front", "", face);
    drawParts(text("head"), "-skin", face);
    drawPart("eyes-" + pose_.eyes, "", face);
    if (!text("lashes").empty() && pose_.eyes == "open") drawPart("lashes", "", face);
    drawPart((animal ? "muzzle-" : "mouth-") + pose_.mouth, "", face);
    std::istringstream parts(text("head"));
    for (std::string part; std::getline(parts, part, ',');) {
        for (const char* suffix : {"", "-front"}) drawParts(part, suffix, face);
        // A peak is also shifted as a whole, by -8.8 for a turn of -11, so that it sticks out
        // beyond the face.
        drawParts(part, "-peak", {turn() * 0.8, turn() * 0.5});
    }
}

void Figure::drawLeg(double side)
{
    const bool front = pose_.view == Pose::View::Front, dangling = pose_.arms == Pose::Arms::Up;
    const double ahead = side * pose_.step, down = away() ? -1 : 1;
    const Point hip = {kMiddle + side * (front ? 7 : 4), 100};
    // Lift raises one foot, chosen by its sign: 1 puts the foot of side 1 at 117.5 and leaves the
    // other at 122.5. Adding the bob cancels the shift in draw(), so the feet stay on the ground
    // while the body moves.
    Point foot = {hip.x, 122.5 - std::max(0.0, side * pose_.lift) * 5 + pose_.bob};
    if (!front) foot = {foot.x - ahead * 10.5, foot.y - 3 + down * (ahead * 2.4 + side)};
    // Hanging feet leave out the bob, so they move along with the body.
    if (dangling) foot = {foot.x + side * 3 + pose_.step * 4, 121 + ahead * 3};
    const Point toe = front ? Point{foot.x + side * 3, foot.y + 1.2} : Point{foot.x - 5.5, foot.y + down * 2};
    // Compares the entry as written, not the resolved colour; another entry with the same colour
    // would get the thicker leg.
    const bool bare = text("l") == "$s";
    limb({hip, foot}, bare ? 7.5 : 10, tone("$l"));
    if (bare) limb({between(hip, foot, 0.76), foot}, 8, colour("white"));
    limb({{foot.x, foot.y - 1.5}, {foot.x, foot.y + 0.6}, toe}, 9.4, tone("$b"));
}

void Figure::drawArm(double side)
{
    const bool front = pose_.view == Pose::View::Front, near = (side > 0) != away();
    // Opposite to the leg on the same side. Outside the front view, a step of 1 moves the foot of
    // side 1 by 10.5 to the left and its hand by 11 to the right.
    const double swing = -side * pose_.step;
    const Point shoulder = {kMiddle + side * (front ? 12 : near ? 9.5 : 8), 78};
    Point elbow = {shoulder.x + side * 7, 87}, hand = {shoulder.x + side * 10, 97};
    if (!front) {
        elbow = {shoulder.x + side * 4 - swing * 4, 87};
        hand = {shoulder.x + side * 5 - swing * 11, 97 - std::abs(swing) * 2};
    }
    if (pose_.arms == Pose::Arms::Up)
        elbow = {kMiddle + side * 23, 80}, hand = {kMiddle + side * 33, 75 + swing * 6};
    const bool greets = pose_.arms == Pose::Arms::Greet && side > 0;
    if (greets) elbow = {72, 89}, hand = kRaisedHand;
    if (pose_.arms == Pose::Arms::Greet && !greets) elbow = {26, 88}, hand = {33, 97};

    const Colour sleeve = tone(text("sleeve"));
    // The whole arm comes first and the sleeve covers its upper part: 60% of the upper arm if
    // short, otherwise down to 45% of the forearm.
    limb({shoulder, elbow, hand}, 6.6, tone("$s"));
    if (text("sleeves") == "short")
        limb({shoulder, between(shoulder, elbow, 0.6)}, 10.5, sleeve);
    else
        limb({shoulder, elbow, between(elbow, hand, 0.45)}, 9, sleeve);
    // Before the fingers and the hand, so that they close over the thing.
    if (greets) drawHeld();
    limb({hand, {hand.x - side * 3.6, hand.y - 2.4}}, 3.6, tone("$s"));
    canvas_.ellipse(hand, 4.6, 4.6);
    solid(tone("$s"));
}

void Figure::drawHeld()
{
    constexpr double kSize = 29;
    const std::string thing = text("holds");
    // Skipped in the outline pass, because art::draw() draws the thing's outline itself.
    if (thing.empty() || outlining_) return;
    Style style;
    style.edge = edge_ * 0.8;
    const Box box = {kRaisedHand.x - kSize * 0.42, kRaisedHand.y - kSize * 0.95, kSize, kSize};
    art::draw(canvas_, thing, sheetIn(box, thing), style);
}

// Draws one layer of the parts in `list`, "NAME,NAME:COLOUR". Parts without this layer are skipped.
void Figure::drawParts(const std::string& list, const std::string& suffix, const Layer& layer)
{
    std::istringstream parts(list);
    for (std::string part; std::getline(parts, part, ',');) {
        const size_t colon = part.find(':');
        const std::string name = part.substr(0, colon);
        // Looked up without the suffix, so that a misspelt name is an error and not taken for a
        // part without this layer.
        const Drawing* main = findDrawing("part-" + name);
        if (!main) throw std::runtime_error("no such part of a person: " + name);
        const auto preset = main->colours.find("p");
        // The colour in the list wins, then the part's preset "p", then "$c".
        const std::string own = colon != std::string::npos      ? part.substr(colon + 1)
                                : preset != main->colours.end() ? preset->second
                                                                : "$c";
        if (findDrawing("part-" + name + suffix)) drawPart(name + suffix, own, layer);
    }
}

void Figure::drawPart(const std::string& name, const std::string& own, const Layer& layer, Point offset)
{
    const Drawing* part = findDrawing("part-" + name);
    if (!part) throw std::runtime_error("no such part of a person: " + name);
    for (const Shape& shape : part->shapes) {
        for (double side : {1.0, -1.0}) {
            if (side < 0 && !shape.has("mirror")) break;
            std::vector<Knot> knots;
            // A third coordinate is no ground position here but the roundness of the knot: 0 makes
            // a sharp corner, and 1 is the default.
            for (const Shape::At& p : shape.points)
                knots.push_back(
                    {{kMiddle + (p.x - kMiddle) * side + offset.x, p.y + offset.y}, p.ground ? p.z : 1});
            // The nested part moves by the distance of the point from 50,50. The point already
            // contains the outer offset, so offsets add up over several levels.
            if (shape.kind == "use")
                drawPart(shape.text, shape.colour.empty() ? own : shape.colour, layer,
                         {knots[0].at.x - kMiddle, knots[0].at.y - kMiddle});
            else
                drawShape(shape, knots, tone(shape.colour, own), layer);
        }
    }
}

void Figure::drawShape(const Shape& shape, const std::vector<Knot>& flat, Colour c, const Layer& layer)
{
    const bool painted = shape.has("flat") || shape.has("bare"), line = shape.kind == "line";
    if (painted && outlining_) return;
    std::vector<Knot> knots = flat;
    std::vector<Point> points;
    for (Knot& knot : knots) points.push_back(knot.at = layer.map(knot.at));
    const double size = shape.number(0, 1);
    if (line && !painted) return limb(points, size, c);

    const auto paint = [&] {
        // Measures how much the layer squeezes one unit at this place, so that discs get narrower
        // as they turn away. With a bulge of 9 and a radius of 21 it is about 0.55 at x = 60.5,
        // and a radius of 4 becomes 2.2.
        const double slope = layer.map({flat[0].at.x + 1, flat[0].at.y}).x - points[0].x;
        if (shape.kind == "disc")
            canvas_.ellipse(points[0], size * std::min(1.0, slope), shape.number(1, size));
        else if (shape.kind == "star")
            canvas_.star(points[0], size, 5, 0.5);
        else if (shape.kind == "poly")
            canvas_.polygon(points, size);
        else
            trace(knots, !line);
        if (!painted) return solid(c);
        line ? canvas_.stroke(c, size) : canvas_.fill(c);
    };
    // A flat shape is cut off at the edge of the last solid one, so it has to come after the shape
    // it decorates; limbs don't count.
    shape.has("flat") ? paintOnLast(paint) : paint();
}

void Figure::trace(const std::vector<Knot>& knots, bool closed)
{
    const int count = int(knots.size());
    // A closed curve wraps around, so knot -1 is the last one; an open one repeats its end knots.
    const auto at = [&](int i) { return knots[closed ? (i + count) % count : std::clamp(i, 0, count - 1)]; };
    const auto handle = [&](int i, double way) {
        // A sixth of the way between the two neighbours makes a smooth curve through the knots.
        // With neighbours 60 apart, the handles reach 10 to both sides; a roundness of 0 puts them
        // on the knot.
        const double reach = way * at(i).round / 6;
        return Point{at(i).at.x + (at(i + 1).at.x - at(i - 1).at.x) * reach,
                     at(i).at.y + (at(i + 1).at.y - at(i - 1).at.y) * reach};
    };
    cairo_t* cr = canvas_.cr();
    cairo_new_path(cr);
    cairo_move_to(cr, at(0).at.x, at(0).at.y);
    for (int i = 0; i < (closed ? count : count - 1); ++i) {
        const Point from = handle(i, 1), to = handle(i + 1, -1);
        cairo_curve_to(cr, from.x, from.y, to.x, to.y, at(i + 1).at.x, at(i + 1).at.y);
    }
    if (closed) cairo_close_path(cr);
}

void Figure::limb(const std::vector<Point>& points, double width, Colour c)
{
    canvas_.curve(points, false);
    if (outlining_) return canvas_.stroke(lineColour(c, 0.9), width + 2 * edge_);
    canvas_.stroke(lineColour(c, 0.55), width + edge_ * 0.55);
    // Shaded over the full width, then covered by a narrower stroke moved to the upper left. A
    // width of 10 with an edge of 0.5 gives 9.725 and then 7.525, moved by 0.7, so the shade shows
    // mostly at the lower right.
    canvas_.stroke(c.mixed({kShade.r, kShade.g, kShade.b}, kShade.a), width - edge_ * 0.55);
    setPath(canvas_, *pathOf(canvas_), {-width * 0.07, -width * 0.07});
    canvas_.stroke(c, width * 0.78 - edge_ * 0.55);
}

// Fills the path as a solid shape: it is lit from the upper left and casts a shadow on what is below.
void Figure::solid(Colour c)
{
    if (outlining_) return canvas_.stroke(lineColour(c, 0.9), 2 * edge_);
    last_ = pathOf(canvas_);
    double left, top, right, bottom;
    cairo_path_extents(canvas_.cr(), &left, &top, &right, &bottom);
    // Small shapes get a thinner shade: 10 by 30 gives 1.3, and from 20 on the limit of 2.6 holds.
    const double depth = std::min(2.6, std::min(right - left, bottom - top) * 0.13);

    setPath(canvas_, *last_, {depth * 0.2, depth});
    // ATOP paints just where the group already has pixels, so no shadow falls on the background.
    cairo_set_operator(canvas_.cr(), CAIRO_OPERATOR_ATOP);
    canvas_.fill(kShade);
    cairo_set_operator(canvas_.cr(), CAIRO_OPERATOR_OVER);
    setPath(canvas_, *last_);
    canvas_.fill(c);
    canvas_.fill(kShade.faded(0.85));
    // The lit copy is moved to the upper left and clipped to the shape, which leaves a shaded rim
    // at the lower right.
    canvas_.clipped([&] {
        setPath(canvas_, *last_, {-depth, -depth * 0.7});
        canvas_.fillDown(c.lighter(0.14), c);
    });
    setPath(canvas_, *last_);
    canvas_.stroke(lineColour(c, 0.55), edge_ * 0.55);
}

void Figure::paintOnLast(const std::function<void()>& paint)
{
    setPath(canvas_, *last_);
    canvas_.clipped(paint);
}

}  // namespace art
