#pragma once

#include <string>

#include "Book.h"

// What buttons, panels, tabs and badges have in common.
namespace art {

void drawIcon(Canvas& canvas, const std::string& name, Box box, const Line& line, double edge = 0);
// A raised key with a lip below; answers the room on its face.
Box key(Canvas& canvas, Box box, Colour colour, double radius, const std::string& state);
// Icon and text beside each other, or above each other in a tall box. A line without icon= gets the icon of
// its caption where that fits; an empty icon= keeps it away.
void caption(Canvas& canvas, const Line& line, Box box, Colour text, Colour edge);
// A sheet of paper in a wooden frame, plain for warm colours and else painted; returns the room inside.
Box paper(Canvas& canvas, Box box, Colour frame, Colour sheet, double radius, double border);
// wells="x,y,w,h x,y,w,h": hollows for lists and pictures; with the word "meadow" they show one.
void wells(Canvas& canvas, const Line& line);
void icons(Canvas& canvas, const Line& line);        // icons="name,x,y,size …"
void finishState(Canvas& canvas, const Line& line);  // what a disabled button looks like

}  // namespace art
