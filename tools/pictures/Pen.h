#pragma once

#include "Drawing.h"

namespace art {

// A drawing is drawn in several rounds, so that for example all its shadows are below all its colours.
enum class Round { kGround, kShadow, kInk, kPaint };

// The position of a drawing on the canvas, and its colours.
struct Placement {
    Sheet sheet;
    Style style;
    double scale = 1, turn = 0;  // for flat points
    double shade = 0;            // how dark a flat drawing is on a wall that faces away from the light
};

// What a shape needs for drawing itself in one round.
struct Pen {
    Canvas& canvas;
    const Drawing& drawing;
    const Shape& shape;
    const Placement& placement;
    Round round;
    bool mirrored = false;

    // The point on the canvas; in the shadow round, the place where its shadow falls.
    Point at(const Shape::At& point) const;
    std::vector<Point> at(const std::vector<Shape::At>& points) const;
    double length(double value) const;  // converts a length of the shape to pixels

    std::string resolve(const std::string& word) const;  // replaces the variable in a colour such as "$a+"
    std::string text(const char* option, const std::string& otherwise = {}) const;
    double number(const char* option, double otherwise) const;
    Colour colour() const;
    Colour colour(const char* option, const std::string& otherwise) const;

    // Returns true in the round in which the shape must paint itself. In other rounds it draws the path's
    // shadow or outline, if needed.
    bool paints(Colour colour) const;
    void contour(Colour colour) const;             // draws the thin outline of a shape within the drawing
    void line(Colour colour, double width) const;  // draws the path as a line, in any round
};

// A darker and cooler colour; depth 1 is for a wall that faces away from the light.
Colour inShade(Colour colour, double depth);

// --- Defined in Solids.cpp
void drawCube(const Pen& pen);
void drawPane(const Pen& pen);
void drawSlope(const Pen& pen);
void drawPatch(const Pen& pen);
void drawHouse(const Pen& pen);
void drawRoof(const Pen& pen);
// --- Defined in Turned.cpp
void drawRound(const Pen& pen);
// --- Defined in Foliage.cpp
void drawCrown(const Pen& pen);
void drawLeaves(const Pen& pen);
void drawFronds(const Pen& pen);

}  // namespace art
