// Shapes with flat faces that stand on the town's ground.

#include <algorithm>
#include <cmath>
#include <random>
#include <stdexcept>
#include <string_view>

#include "Masonry.h"
#include "Pen.h"

namespace art {

namespace {

using At = Shape::At;
using Corners = std::vector<At>;

// Shade of a face by its direction; a negative value is lighter.
constexpr double kLeft = 0, kRight = 1, kTop = -1;

At ground(double column, double row, double height) { return {column, row, height, true}; }
// Columns and rows are multiplied by the tile length to give them the same unit as heights, so
// that dot() can measure lengths and angles.
At scaled(At a, At b) { return ground((b.x - a.x) * kTileLength, (b.y - a.y) * kTileLength, b.z - a.z); }
double dot(At a, At b) { return a.x * b.x + a.y * b.y + a.z * b.z; }

Colour lit(Colour colour, double shade)
{
    return shade < 0 ? colour.lighter(-0.2 * shade) : inShade(colour, shade);
}

// Makes a surface from a face, whose first two corners are its lower edge.
Surface surfaceOf(const Pen& pen, const Corners& corners)
{
    // Needs at least two corners. The lower edge becomes the direction "across" of the surface.
    const At origin = corners[0], along = scaled(origin, corners[1]);
    // The minimum keeps the divisions below finite when the two corners coincide.
    const double edge = std::max(0.01, std::sqrt(dot(along, along)));
    double first = 0, last = 1;  // as parts of the lower edge's length
    At up = ground(0, 0, 0);
    // Splits the way to each corner into a part along the lower edge and a rest at right angles to
    // it. The longest rest gives the upward direction and the height. Corners beyond the ends of
    // the edge widen the range: with an edge of 10 and a corner 12 along it, last becomes 1.2 and
    // the width 12.
    for (const At& corner : corners) {
        const At way = scaled(origin, corner);
        const double part = dot(way, along) / (edge * edge);
        const At square = ground(way.x - along.x * part, way.y - along.y * part, way.z - along.z * part);
        if (dot(square, square) > dot(up, up)) up = square;
        first = std::min(first, part), last = std::max(last, part);
    }
    const double height = std::max(0.01, std::sqrt(dot(up, up)));
    // Takes across from 0 to 1 but rise in units of length, up to the height. It refers to the
    // pen, which must therefore outlive the surface; the rest is copied.
    auto at = [=, &pen](double across, double rise) {
        const double u = std::lerp(first, last, across), v = rise / height;
        return pen.at(ground(origin.x + (along.x * u + up.x * v) / kTileLength,
                             origin.y + (along.y * u + up.y * v) / kTileLength,
                             origin.z + along.z * u + up.z * v));
    };
    return {height, [=](double) { return edge * (last - first); }, at, pen.placement.sheet.zoom};
}

struct Finish {
    Colour colour;
    std::string material;
    Colour second;
};

Finish finishOf(const Pen& pen)
{
    const std::string material = pen.text("of");
    // The second colour is bark for timber and white for other materials, unless "with" names one.
    return {pen.colour(), material, pen.colour("with", material == "timber" ? "bark" : "white")};
}

// Draws one flat face with its covering. The first two corners must be the lower edge, because
// surfaceOf lays the material out from them. The shade changes both colours of the finish.
void face(const Pen& pen, const Corners& corners, const Finish& finish, double shade, double rounding = 0)
{
    const Colour colour = lit(finish.colour, shade);
    pen.canvas.polygon(pen.at(corners), rounding);
    if (!pen.paints(finish.colour)) return;
    pen.canvas.fillDown(colour.lighter(0.06), inShade(colour, 0.2));
    pen.canvas.clipped([&] {
        cover(pen.canvas, surfaceOf(pen, corners), finish.material, colour, lit(finish.second, shade));
    });
    // The outline is set again for the contour, since drawing the covering can leave another path
    // behind.
    pen.canvas.polygon(pen.at(corners), rounding);
    pen.contour(colour.faded(0.7));
}

// Draws an open line through the points; the last one is not joined to the first.
void beam(const Pen& pen, const Corners& points, Colour colour, double width)
{
    cairo_new_path(pen.canvas.cr());
    for (Point p : pen.at(points)) cairo_line_to(pen.canvas.cr(), p.x, p.y);
    pen.line(colour, pen.length(width));
}

// Adds up twice the signed area on the canvas, where y points down. Corners that run left to right
// along the bottom and then back along the top give a negative sum: (0, 0), (10, 0), (10, -10)
// give -100, so that face is seen. A face seen exactly edge-on gives 0 and counts as hidden.
bool facesViewer(const Pen& pen, const Corners& corners)
{
    const auto p = pen.at(corners);
    double area = 0;
    for (size_t i = 0; i < p.size(); ++i)
        area += p[i].x * p[(i + 1) % p.size()].y - p[i].y * p[(i + 1) % p.size()].x;
    return area < 0;
}

// The cross-section of a roof from the eaves to the ridge. x points inwards and y upwards, both from 0 to 1.
const std::vector<Point>& sectionOf(std::string_view form)
{
    // Each form has to start at {0, 0} and end at {1, 1}: gable() moves the first point out to the
    // overhang and mirrors the others about the last one. The empty name is a plain straight
    // slope.
    static const std::map<std::string_view, std::vector<Point>> kForms = {
        {"", {{0, 0}, {1, 1}}},
        {"barn", {{0, 0}, {0.36, 0.66}, {1, 1}}},
        {"mansard", {{0, 0}, {0.3, 0.8}, {1, 1}}},
        {"vault", {{0, 0}, {0.12, 0.45}, {0.4, 0.8}, {0.7, 0.95}, {1, 1}}},
        {"swept", {{0, 0}, {0.32, 0.14}, {0.64, 0.44}, {1, 1}}},
    };
    const auto found = kForms.find(form);
    if (found == kForms.end()) throw std::runtime_error("no such form of roof: " + std::string(form));
    return found->second;
}

// Walls with a roof. They are calculated with the ridge along the columns, and rotated afterwards if needed.
class House {
public:
    House(const Pen& pen, At size, double rise, Finish walls, Finish roof, double overhang)
        : pen_(pen), turned_(pen.shape.has("y")), walls_(walls), roof_(roof), rise_(rise), overhang_(overhang)
    {
        // Swapping column and row here lets all later calculations assume a ridge along the
        // columns. at() applies the same swap again, which restores the real position.
        from_ = turned(pen.shape.points[0]), size = turned(size);
        to_ = ground(from_.x + size.x, from_.y + size.y, from_.z + size.z);
    }

    // "x" and "y" give the direction of the ridge between two gables. Without either, the roof
    // slopes on all four sides.
    void draw() const { turned_ || pen_.shape.has("x") ? drawGabled() : drawHipped(); }

private:
    At turned(At p) const { return turned_ ? ground(p.y, p.x, p.z) : p; }
    At at(double along, double across, double height) const { return turned(ground(along, across, height)); }
    // The swap also exchanges the two visible sides, so the shades of side and end must change
    // places with it.
    double sideShade() const { return turned_ ? kRight : kLeft; }
    double endShade() const { return turned_ ? kLeft : kRight; }
    Colour trim() const { return pen_.colour("trim", "cream"); }

    // The far end of the ridge or eaves. If the roof joins another one, this end leans back to the other
    // roof's slope.
    At farEnd(double across, double height, double overhang) const
    {
        // The lean starts at the eaves, or at the foot of the walls for a dormer, and reaches the
        // full join at the ridge. With join 2, start 10 and a ridge at 30, a point at height 20
        // moves back by 2 * 10 / 20 = 1. A joined end has no overhang.
        const double join = pen_.number("join", 0), start = pen_.shape.has("dormer") ? from_.z : to_.z;
        if (join == 0) return at(from_.x - overhang, across, height);
        return at(from_.x - join * std::max(0.0, height - start) / (to_.z + rise_ - start), across, height);
    }

    // The outline of a gable, from the near eaves over the ridge to the far eaves. x runs across the house, y
    // is the height.
    std::vector<Point> gable(double overhang) const
    {
        const double half = (to_.y - from_.y) / 2;
        std::vector<Point> points;
        for (Point p : sectionOf(pen_.text("form")))
            points.push_back({to_.y - p.x * half, to_.z + p.y * rise_});
        // The eaves move outwards and also down, to continue the slope: an overhang of 0.14 with
        // rise 20 and half 1 drops by 2.8. The limit of 22 keeps steep roofs from hanging too low.
        points[0] = {to_.y + overhang, to_.z - overhang * std::min(22.0, rise_ / half)};
        // Starts below the ridge so that the ridge occurs only once. Three points become five,
        // with the ridge at index 2, which is where drawGabled looks for it.
        for (size_t i = points.size() - 1; i-- > 0;)
            points.push_back({from_.y + to_.y - points[i].x, points[i].y});
        return points;
    }

    // Draws a wall with its stone base and the shadow of the roof's edge.
    void wall(const Corners& corners, double shade, const Corners& roofEdge) const
    {
        face(pen_, corners, walls_, shade);
        if (pen_.round != Round::kPaint) return;
        pen_.canvas.clipped([&] {
            // The strokes overlap, so the shadow is strongest within 3 units of the roof's edge
            // and weakest between 4.5 and 6, where only the widest one reaches.
            for (double width : {6, 9, 12}) {
                cairo_new_path(pen_.canvas.cr());
                for (Point p : pen_.at(roofEdge)) cairo_line_to(pen_.canvas.cr(), p.x, p.y);
                pen_.canvas.stroke(colour("#4a2850/10"), pen_.length(width));
            }
        });
        const At a = corners[0], b = corners[1];
        // Only a wall that starts at height 0 gets a base by default; a raised one needs the
        // option "base". The base comes after the shadow and covers it.
        if (const double high = pen_.number("base", from_.z == 0 ? 4.4 : 0); high > 0)
            face(pen_, {a, b, ground(b.x, b.y, b.z + high), ground(a.x, a.y, a.z + high)},
                 {colour("stone"), "stones", {}}, shade);
    }

    // endTop must run from the to_.y side to the from_.y side, because it continues the end wall's
    // outline from its second lower corner. The reverse order would make the outline cross itself.
    void drawWalls(const std::vector<Point>& endTop, const Corners& sideEdge, const Corners& endEdge) const
    {
        // A roof without walls has no side wall, but its end still has the triangle of the gable.
        if (to_.z > from_.z)
            wall({farEnd(to_.y, from_.z, 0), at(to_.x, to_.y, from_.z), at(to_.x, to_.y, to_.z),
                  farEnd(to_.y, to_.z, 0)},
                 sideShade(), sideEdge);
        Corners end = {at(to_.x, from_.y, from_.z), at(to_.x, to_.y, from_.z)};
        for (Point p : endTop) end.push_back(at(to_.x, p.x, p.y));
        wall(end, endShade(), endEdge);
    }

    // Paints from back to front, as nothing else hides covered parts. In the section, indices
    // below the ridge belong to the near slope and those above it to the far slope.
    void drawGabled() const
    {
        const auto section = gable(overhang_);
        const size_t ridge = section.size() / 2;
        Corners verge;
        for (Point p : section) verge.push_back(at(to_.x + overhang_, p.x, p.y));
        auto far = [&](size_t i) { return farEnd(section[i].x, section[i].y, overhang_); };
        auto slope = [&](size_t low, size_t high) {
            return Corners{far(low), verge[low], verge[high], far(high)};
        };
        // Swapping columns and rows mirrors the corners and so reverses their direction, which is
        // why the result is inverted for a turned house.
        auto seen = [&](size_t i) { return facesViewer(pen_, slope(i - 1, i)) != turned_; };

        // Where the far slope shows its underside, it is painted dark and plain before the walls,
        // which then cover all but the part that sticks out.
        for (size_t i = section.size() - 1; i > ridge; --i)
            if (!seen(i)) face(pen_, slope(i, i - 1), {roof_.colour, "", {}}, 2.5);
        drawWalls(gable(0), {far(0), verge[0]}, verge);
        for (size_t i = section.size() - 1; i > ridge; --i)
            if (seen(i)) face(pen_, slope(i, i - 1), roof_, turned_ ? kTop : 0.3);
        beam(pen_, {far(0), verge[0]}, inShade(roof_.colour, 2), 1.6);
        // Each step towards the ridge is lighter by 0.35. An unturned mansard roof gets -0.25 for
        // its lower part and -0.6 for the upper one.
        for (size_t i = 0; i < ridge; ++i)
            face(pen_, slope(i, i + 1), roof_, sideShade() * 0.45 - 0.25 - 0.35 * double(i));
        beam(pen_, {far(ridge), verge[ridge]}, roof_.colour.lighter(0.25), 1.8);
        beam(pen_, verge, lit(trim(), endShade() * 0.4), 1.8);
    }

    // The four corners of the roof at one point of its cross-section, from the left corner to the rear one.
    Corners ring(Point section) const
    {
        // The distance inwards from the walls, from -overhang_ at the eaves to half the shorter
        // side at the top. For a house of 4 by 2 tiles the last ring is 1 tile in, so its corners
        // meet in pairs and form a ridge 2 tiles long.
        const double in =
            section.x * (std::min(to_.x - from_.x, to_.y - from_.y) / 2 + overhang_) - overhang_;
        const double height = to_.z + section.y * rise_;
        return {at(from_.x + in, to_.y - in, height), at(to_.x - in, to_.y - in, height),
                at(to_.x - in, from_.y + in, height), at(from_.x + in, from_.y + in, height)};
    }

    void drawHipped() const
    {
        std::vector<Corners> rings;
        for (Point p : sectionOf(pen_.text("form"))) rings.push_back(ring(p));
        const Corners eaves = rings[0];
        drawWalls({{to_.y, to_.z}, {from_.y, to_.z}}, {eaves[0], eaves[1]}, {eaves[1], eaves[2]});
        constexpr double kShades[] = {-0.4, 0.7, 0.3, kTop};
        // Sides 3 and 2 are at the rear and come first, so that the front ones cover them. Side n
        // lies between corners n and n + 1, and side 3 closes the ring at corner 0.
        for (int side : {3, 2, 1, 0})
            for (size_t i = 0; i + 1 < rings.size(); ++i) {
                const int next = (side + 1) % 4;
                const Corners slope = {rings[i][side], rings[i][next], rings[i + 1][next],
                                       rings[i + 1][side]};
                if (facesViewer(pen_, slope)) face(pen_, slope, roof_, kShades[side] - 0.2 * double(i));
            }
        beam(pen_, {eaves[0], eaves[1], eaves[2]}, trim(), 1.6);
        // The rear corner, 3, gets no line. The front corner, 1, comes last and lies over the
        // other two.
        for (int corner : {0, 2, 1}) {
            // For a swept roof the line starts outside the eaves and 4 units above them, since 4 /
            // rise_ is multiplied by rise_ again in ring().
            Corners hip;
            // The edge of a swept roof curves up.
            if (pen_.text("form") == "swept") hip.push_back(ring({-0.09, 4 / rise_})[corner]);
            for (const Corners& each : rings) hip.push_back(each[corner]);
            beam(pen_, hip, roof_.colour.lighter(0.25), 1.3);
        }
        // Opposite corners of the last ring are the two ends of the ridge, whichever side of the
        // house is longer. On a square house they coincide.
        beam(pen_, {rings.back()[0], rings.back()[2]}, roof_.colour.lighter(0.25), 1.8);
    }

    // Only a reference, so a House must not outlive its pen.
    const Pen& pen_;
    bool turned_;
    Finish walls_, roof_;
    double rise_, overhang_;
    // Opposite corners of the walls after the swap. to_.z is the top of the walls, and the roof
    // rises from there by rise_.
    At from_, to_;
};

// Draws bare earth that fades into the grass, with a few pebbles.
void bareEarth(const Pen& pen, const Corners& corners, double rounding)
{
    const Colour earth = pen.colour();
    pen.canvas.polygon(pen.at(corners), rounding);
    pen.canvas.shadow(pen.length(1.5), 0, earth);
    const Surface surface = surfaceOf(pen, corners);
    // The fixed seed gives a patch the same pebbles each time it is drawn, provided the order of
    // the calls to inside() stays the same.
    std::minstd_rand chance(7);
    // Yields 0.12 to about 0.87, which keeps the pebbles away from the faded edge.
    auto inside = [&] { return 0.12 + 0.76 * double(chance() % 100) / 100; };
    // One pebble for every 70 square units: a surface of 40 by 35 gets 20.
    for (int i = 0; i < surface.height * surface.width(0) / 70; ++i) {
        const double across = inside(), size = pen.length(0.5 + inside());
        pen.canvas.ellipse(surface.at(across, inside() * surface.height), size, size / 2);
        pen.canvas.fill(i % 2 ? earth.lighter(0.35) : inShade(earth, 0.6));
    }
}

}  // namespace

void drawCube(const Pen& pen)
{
    // The second point is a size, not a position; at() throws if it is absent. Only the two front
    // sides and the top are drawn.
    const At o = pen.shape.points[0], size = pen.shape.points.at(1);
    const double x = o.x + size.x, y = o.y + size.y, z = o.z + size.z;
    const Finish sides = finishOf(pen);
    const Finish top = pen.shape.options.contains("top") ? Finish{pen.colour("top", ""), "", {}} : sides;
    face(pen, {ground(o.x, y, o.z), ground(x, y, o.z), ground(x, y, z), ground(o.x, y, z)}, sides, kLeft);
    face(pen, {ground(x, y, o.z), ground(x, o.y, o.z), ground(x, o.y, z), ground(x, y, z)}, sides, kRight);
    face(pen, {ground(o.x, y, z), ground(x, y, z), ground(x, o.y, z), ground(o.x, o.y, z)}, top, kTop);
}

void drawPane(const Pen& pen)
{
    // The second point holds the length and the height. With "x" the pane runs along the columns,
    // otherwise along the rows.
    const At o = pen.shape.points[0], size = pen.shape.points.at(1);
    const double x = o.x + (pen.shape.has("x") ? size.x : 0), y = o.y + (pen.shape.has("x") ? 0 : size.x);
    face(pen, {o, ground(x, y, o.z), ground(x, y, o.z + size.y), ground(o.x, o.y, o.z + size.y)},
         finishOf(pen), kLeft, pen.length(pen.shape.number(0, 0)));
}

// The covering extends past the lower edge, so that an awning ends in scallops.
void drawSlope(const Pen& pen)
{
    const Corners& corners = pen.shape.points;
    const Finish finish = finishOf(pen);
    // A lower edge that stays in one column belongs to a slope facing right, which is darker.
    const double shade = corners[0].x == corners.at(1).x ? kRight * 0.6 : kLeft;
    // The face is drawn without its material, because cover() is called below outside the face's
    // clip and can draw past the edge.
    face(pen, corners, {finish.colour, "", {}}, shade);
    if (pen.round != Round::kPaint) return;
    cover(pen.canvas, surfaceOf(pen, corners), finish.material, lit(finish.colour, shade),
          lit(finish.second, shade));
}

void drawPatch(const Pen& pen)
{
    const At o = pen.shape.points[0], size = pen.shape.points.at(1);
    const Corners corners = {ground(o.x, o.y + size.y, o.z), ground(o.x + size.x, o.y + size.y, o.z),
                             ground(o.x + size.x, o.y, o.z), o};
    // A patch without a material is bare earth, with a larger default rounding than a covered one.
    if (pen.text("of").empty()) return bareEarth(pen, corners, pen.length(pen.shape.number(0, 18)));
    face(pen, corners, finishOf(pen), kLeft, pen.length(pen.shape.number(0, 8)));
}

void drawHouse(const Pen& pen)
{
    const Finish roof = {pen.colour("roof", "brick"), pen.text("under", "tiles"),
                         pen.colour("trim", "cream")};
    House(pen, pen.shape.points.at(1), pen.shape.number(0, 20), finishOf(pen), roof, pen.number("over", 0.14))
        .draw();
}

void drawRoof(const Pen& pen)
{
    const At size = pen.shape.points.at(1);
    const Finish gable = {pen.colour("wall", pen.shape.colour), "", {}};
    const Finish roof = {pen.colour(), pen.text("of", "tiles"), pen.colour("with", "white")};
    // The walls have height 0 and size.z becomes the rise, so House draws just the roof and its
    // gable, by default in the roof's own colour.
    House(pen, ground(size.x, size.y, 0), size.z, gable, roof, 0).draw();
}

}  // namespace art
