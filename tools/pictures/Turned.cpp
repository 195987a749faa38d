// Round shapes that stand on the town's ground: towers, cones, domes and barrels.

#include <algorithm>
#include <cmath>
#include <stdexcept>

#include "Masonry.h"
#include "Pen.h"

namespace art {

namespace {

// A cross-section of the solid in the shape's own units, with the height counted from the foot.
// Only the drawing code turns it into pixels, through the pen.
struct Ring {
    double radius, height;
};

// Cuts off each corner twice, which gives a smooth line with the same ends.
std::vector<Ring> smoothed(std::vector<Ring> rings)
{
    // Each pass doubles the number of rings, because every gap gives two new ones and both ends
    // stay: 3 rings become 6, then 12. Keeping the ends leaves the foot and the lid at their given
    // size.
    for (int pass = 0; pass < 2; ++pass) {
        std::vector<Ring> cut = {rings.front()};
        for (size_t i = 0; i + 1 < rings.size(); ++i)
            for (double t : {0.25, 0.75})
                cut.push_back({std::lerp(rings[i].radius, rings[i + 1].radius, t),
                               std::lerp(rings[i].height, rings[i + 1].height, t)});
        cut.push_back(rings.back());
        rings = cut;
    }
    return rings;
}

class Turned {
public:
    Turned(const Pen& pen, const Shape::At& foot) : pen_(pen), foot_(foot)
    {
        // Points marked as ground are places to stand; the others are pairs of radius and height.
        // Their order is kept, and lid() takes the last one as the top.
        for (const auto& point : pen.shape.points)
            if (!point.ground) section_.push_back({point.x, point.y});
        if (section_.size() < 2) throw std::runtime_error("a round needs two pairs of radius and height");
        if (pen.shape.has("smooth")) section_ = smoothed(section_);
        // Measured after smoothing, because cut corners make the outline shorter.
        for (size_t i = 0; i + 1 < section_.size(); ++i) length_ += stretch(i);
    }

    void draw() const
    {
        const Colour colour = pen_.colour().lighter(0.08);
        silhouette();
        if (!pen_.paints(colour)) return;
        // Drawn twice, because the fill covers half of the line's width.
        for (int pass = 0; pass < 2; ++pass) pen_.contour(colour);
        // The fill follows the contour so that it also covers the lines where the pieces of the
        // silhouette meet.
        pen_.canvas.fill(colour);
        pen_.canvas.clipped([&] {
            cover(pen_.canvas, surface(), pen_.text("of"), colour, pen_.colour("with", "white"));
            shade();
        });
        // Outside the clip, since the lid reaches over the edge of the top ring and its contour
        // would be cut off.
        lid(colour);
    }

private:
    double stretch(size_t i) const
    {
        return std::hypot(section_[i + 1].radius - section_[i].radius,
                          section_[i + 1].height - section_[i].height);
    }

    // Walks along the slanted outline from the first ring. With rings (10, 0), (10, 20), (0, 20),
    // a way of 25 uses up the first stretch of 20 and stops halfway along the second: radius 5,
    // height 20. Ways before the start or past the end give the end rings, and the 0.001 prevents
    // a division by zero between equal rings.
    Ring ringAt(double way) const
    {
        size_t i = 0;
        for (; i + 2 < section_.size() && way > stretch(i); ++i) way -= stretch(i);
        const double t = std::clamp(way / std::max(stretch(i), 0.001), 0.0, 1.0);
        return {std::lerp(section_[i].radius, section_[i + 1].radius, t),
                std::lerp(section_[i].height, section_[i + 1].height, t)};
    }

    // Angle 0 is the side that faces the viewer.
    Point at(Ring ring, double angle) const
    {
        // A circle appears as an ellipse half as high as it is wide, like the ground tiles.
        // Positive angles go to the right.
        const Point middle = middleOf(ring);
        const double radius = pen_.length(ring.radius);
        return {middle.x + radius * std::sin(angle), middle.y + radius / 2 * std::cos(angle)};
    }
    Point middleOf(Ring ring) const { return pen_.at({foot_.x, foot_.y, foot_.z + ring.height, true}); }

    // The largest angle to each side at which the surface between two rings is visible.
    static double reach(Ring low, Ring high)
    {
        // A straight wall gives 90 degrees, so its front half is visible. A cone of radius 10 and
        // height 10 gives acos(-0.5), 120 degrees. The clamp covers the extremes: all round for a
        // flat step inwards, nothing for a flat step outwards.
        const double rise = std::max(high.height - low.height, 0.001);
        return std::acos(std::clamp((high.radius - low.radius) / 2 / rise, -1.0, 1.0));
    }

    // Adds the outline of the surface between two rings to the path.
    void addPiece(Ring low, Ring high) const
    {
        constexpr int kSteps = 20;
        cairo_t* cr = pen_.canvas.cr();
        const double side = reach(low, high);
        auto arc = [&](Ring ring, double from, double to) {
            for (int i = 0; i <= kSteps; ++i) {
                const Point p = at(ring, std::lerp(from, to, double(i) / kSteps));
                cairo_line_to(cr, p.x, p.y);
            }
        };
        cairo_new_sub_path(cr);
        // The front of the low ring runs left to right, then the high ring runs back behind it.
        // The second arc ends at the angle where the first began, so closing the path adds the
        // left edge.
        arc(low, -side, side);
        arc(high, side, 2 * M_PI - side);
        cairo_close_path(cr);
    }

    void silhouette() const
    {
        cairo_new_path(pen_.canvas.cr());
        for (size_t i = 0; i + 1 < section_.size(); ++i) addPiece(section_[i], section_[i + 1]);
    }

    Surface surface() const
    {
        // `across` goes once round, with 0.5 facing the viewer. Angles on the hidden side are held
        // at the visible edge. The slope comes from the rings half a unit before and after `way`.
        auto point = [this](double across, double way) {
            const double side = reach(ringAt(way - 0.5), ringAt(way + 0.5));
            return at(ringAt(way), std::clamp((across - 0.5) * 2 * M_PI, -side, side));
        };
        return {length_, [this](double way) { return 2 * M_PI * ringAt(way).radius; }, point,
                pen_.placement.sheet.zoom, true};
    }

    // Shades the painted surface in thin vertical slices, with light from the upper left.
    void shade() const
    {
        constexpr double kSlice = 1.5;
        constexpr Point kDepths[] = {{0, 0.45}, {0.25, 0}, {0.5, 0.25}, {0.85, 1.35}, {1, 1.15}};
        cairo_t* cr = pen_.canvas.cr();
        // Neighbouring slices overlap. In a group of their own the later slice simply replaces the
        // earlier one; multiplied one by one they would darken the overlap twice.
        cairo_push_group(cr);
        for (double way = 0; way < length_; way += kSlice) {
            const Ring low = ringAt(way), high = ringAt(way + kSlice);
            // Positive where the shape narrows towards the top and so faces the sky, which takes
            // away shade. At the stop of 1.35, a slope of 1 leaves 0.745, and a slope of -1 gives
            // 1.955.
            const double upwards = (low.radius - high.radius) / kSlice;
            const double radius = pen_.length(std::max(low.radius, high.radius)), x = middleOf(low).x;
            cairo_pattern_t* light = cairo_pattern_create_linear(x - radius, 0, x + radius, 0);
            for (Point stop : kDepths) {
                const Colour c =
                    inShade(colour("white"), std::max(0.0, stop.y - upwards * (0.2 + stop.y * 0.3)));
                cairo_pattern_add_color_stop_rgb(light, stop.x, c.r, c.g, c.b);
            }
            cairo_new_path(cr);
            addPiece(low, high);
            cairo_set_source(cr, light);
            cairo_fill(cr);
            cairo_pattern_destroy(light);
        }
        cairo_pop_group_to_source(cr);
        // Set after the pop, which restores the state saved by the push. White slices leave the
        // paint as it is.
        cairo_set_operator(cr, CAIRO_OPERATOR_MULTIPLY);
        cairo_paint(cr);
    }

    // Draws the flat top, or the contents of a vessel.
    void lid(Colour colour) const
    {
        const double radius = pen_.length(section_.back().radius),
                     inner = radius - pen_.length(pen_.number("rim", 1.2));
        // A cone or dome that ends in a point has no lid.
        if (radius <= 0) return;
        const Point middle = middleOf(section_.back());
        pen_.canvas.ellipse(middle, radius, radius / 2);
        pen_.canvas.fill(colour.lighter(0.22));
        pen_.contour(colour.faded(0.5));
        if (pen_.text("top").empty()) return;
        const Colour content = pen_.colour("top", "");
        pen_.canvas.ellipse(middle, inner, inner / 2);
        pen_.canvas.fillDown(inShade(content, 0.7), content.lighter(0.2));
        pen_.contour(colour);
    }

    const Pen& pen_;
    Shape::At foot_;
    std::vector<Ring> section_;
    double length_ = 0;
};

}  // namespace

void drawRound(const Pen& pen)
{
    // The same section is drawn at each ground point in the listed order, so later ones cover
    // earlier ones. Without a ground point nothing is drawn.
    for (const auto& point : pen.shape.points)
        if (point.ground) Turned(pen, point).draw();
}

}  // namespace art
