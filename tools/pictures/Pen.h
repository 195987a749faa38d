#pragma once

#include "Drawing.h"

namespace art {

// A drawing is gone through once for each round, so that each lies wholly below the next.
enum class Round { kGround, kShadow, kInk, kPaint };

// Where a drawing lies on the canvas, and how it is coloured.
struct Placement {
    Sheet sheet;
    Style style;
    double scale = 1, turn = 0;  // of flat points
    double shade = 0;            // on a wall that turns away from the light
};

// What one shape is drawn with in one round.
struct Pen {
    Canvas& canvas;
    const Drawing& drawing;
    const Shape& shape;
    const Placement& placement;
    Round round;
    bool mirrored = false;

    Point at(const Shape::At& point) const;  // in the round of shadows: where its shadow falls
    std::vector<Point> at(const std::vector<Shape::At>& points) const;
    double length(double value) const;  // in pixels, of a number that the shape gives

    std::string resolve(const std::string& word) const;  // "$a+" with what stands for $a
    std::string text(const char* option, const std::string& otherwise = {}) const;
    double number(const char* option, double otherwise) const;
    Colour colour() const;
    Colour colour(const char* option, const std::string& otherwise) const;

    // Gives the path its shadow or its ink. True when it is time to paint it instead.
    bool paints(Colour colour) const;
    void contour(Colour colour) const;             // the fine line around one shape, inside the drawing
    void line(Colour colour, double width) const;  // the path as a line, in any round
};

Colour inShade(Colour colour, double depth);  // cooler and deeper; at 1 a wall that turns from the light

// Solids.cpp
void drawCube(const Pen& pen);
void drawPane(const Pen& pen);
void drawSlope(const Pen& pen);
void drawPatch(const Pen& pen);
void drawHouse(const Pen& pen);
void drawRoof(const Pen& pen);
// Turned.cpp
void drawRound(const Pen& pen);
// Foliage.cpp
void drawCrown(const Pen& pen);
void drawLeaves(const Pen& pen);
void drawFronds(const Pen& pen);

}  // namespace art
