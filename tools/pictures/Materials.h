#pragma once

#include "Paint.h"

// What windows and the plates around the town are made of: wood, paper, brass and a few leaves. Textures are
// sparse strokes, which keep the files small, and are the same on every run.
namespace art {

extern const Colour kTimber;  // of frames and rims

// Darker and richer, where Colour::darker would turn grey: for the edges of bright things.
Colour deep(Colour colour, double by);

void band(Canvas& canvas, Box box, Colour above, Colour below);
// Grain along the longer side of the box.
void grain(Canvas& canvas, Box box, Colour wood);
void plank(Canvas& canvas, Box box, double radius, Colour wood);
// Four mitred boards `border` wide, with the middle left to be covered.
void woodenFrame(Canvas& canvas, Box box, double radius, double border, Colour wood);
void sheetOfPaper(Canvas& canvas, Box box, double radius, Colour sheet);
// Makes the box look sunk in, by a soft shadow `depth` wide along its inner edge.
void innerShadow(Canvas& canvas, Box box, double radius, double depth, Colour shadow);
void stitches(Canvas& canvas, Box box, double radius, Colour thread);
void stud(Canvas& canvas, Point at, double radius);
void cornerFittings(Canvas& canvas, Box frame, double radius, double border);
// Fills the current path with sunbeams over a meadow; `horizon` is a part of the height of the box.
void meadow(Canvas& canvas, Box box, Colour sky, double horizon);
// A twig of leaves from one point to the other. Without opaque `leaves` it is a watermark.
void sprig(Canvas& canvas, Point from, Point to, Colour leaves);
void blossom(Canvas& canvas, Point at, double radius, Colour petals);

}  // namespace art
