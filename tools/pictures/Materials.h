#pragma once

#include "Paint.h"

// The materials of windows and of the plates around the town: wood, paper, brass and a few leaves. Textures
// have few strokes, which keeps the files small, and are the same on every run.
namespace art {

extern const Colour kTimber;  // the wood of frames

// A darker and more saturated colour, for the edges of bright things. Colour::darker would make them grey.
Colour deep(Colour colour, double by);

void band(Canvas& canvas, Box box, Colour above, Colour below);
// Draws wood grain along the longer side of the box.
void grain(Canvas& canvas, Box box, Colour wood);
void plank(Canvas& canvas, Box box, double radius, Colour wood);
// Draws a frame of four boards, `border` wide. The middle must be covered afterwards.
void woodenFrame(Canvas& canvas, Box box, double radius, double border, Colour wood);
void sheetOfPaper(Canvas& canvas, Box box, double radius, Colour sheet);
// Draws a soft shadow, `depth` wide, along the inner edge of the box, so that the box looks recessed.
void innerShadow(Canvas& canvas, Box box, double radius, double depth, Colour shadow);
void stitches(Canvas& canvas, Box box, double radius, Colour thread);
void stud(Canvas& canvas, Point at, double radius);
void cornerFittings(Canvas& canvas, Box frame, double radius, double border);
// Fills the current path with a meadow and sunbeams. `horizon` is its height as a part of the box's height.
void meadow(Canvas& canvas, Box box, Colour sky, double horizon);
// Draws a twig with leaves from one point to another. If the colour `leaves` is transparent, the twig is a
// watermark.
void sprig(Canvas& canvas, Point from, Point to, Colour leaves);
void blossom(Canvas& canvas, Point at, double radius, Colour petals);

}  // namespace art
