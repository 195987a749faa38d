#pragma once

#include <string>

#include "Book.h"

// Parts that buttons, panels, tabs and badges share.
namespace art {

void drawIcon(Canvas& canvas, const std::string& name, Box box, const Line& line, double edge = 0);
// Draws a raised key with a thick lower edge. Returns the free area on its face.
Box key(Canvas& canvas, Box box, Colour colour, double radius, const std::string& state);
// Draws an icon and a text side by side, or one above the other in a tall box. A line without icon= gets the
// icon of its caption if there is room; an empty icon= prevents this.
void caption(Canvas& canvas, const Line& line, Box box, Colour text, Colour edge);
// Draws a sheet of paper in a frame. The frame is plain wood for warm colours, otherwise painted. Returns the
// free area inside.
Box paper(Canvas& canvas, Box box, Colour frame, Colour sheet, double radius, double border);
// Draws recesses for lists and pictures at wells="x,y,w,h x,y,w,h". With the word "meadow" they show a
// meadow.
void wells(Canvas& canvas, const Line& line);
void icons(Canvas& canvas, const Line& line);        // draws the icons in icons="name,x,y,size …"
void finishState(Canvas& canvas, const Line& line);  // greys out a disabled button

}  // namespace art
