#pragma once

#include <map>
#include <string>
#include <vector>

#include "Paint.h"

// Drawings: small shapes put together in a text file. A drawing's name stands at the start of a line, with
// its colours; its shapes follow, indented, from the back to the front.
//
//     flower a=pink b=gold
//       line 50,95 48,70 50,50 6 leaf
//       disc 50,30 12 $a mirror
//       disc 50,45 10 $b
//
// Points are x,y on a sheet of 100 by 100, counted from the top left. Points of three numbers,
// column,row,height, lie on the town's ground: a tile is 44 wide and 22 high, heights are pixels.
//     disc AT RX [RY] COLOUR · box AT SIZE [ROUND] COLOUR · poly POINTS… [ROUND] COLOUR · blob POINTS… COLOUR
//     line POINTS… WIDTH COLOUR · star AT RADIUS [POINTS] COLOUR · text AT SIZE COLOUR "…"
//     use DRAWING AT [SCALE] [turn=DEGREES] [a=COLOUR …]
//     cube AT SIZE COLOUR · roof AT SIZE COLOUR [x|y] · pane x|y AT SIZE COLOUR
//     (a cube, a roof and a pane stand on the ground; a pane is a flat piece that runs along the columns or
//     the rows)
// Words: flat (no shading), bare (no outline), mirror (once more on the other side), under (below the
// outlines of the rest).
namespace art {

struct Shape {
    struct At {
        double x, y, z;
        bool ground;
    };
    std::string kind, text, colour;
    std::vector<At> points;
    std::vector<double> numbers;
    std::vector<std::string> words;
    std::map<std::string, std::string> options;
    std::string place;
    bool has(const char* word) const;
    double number(size_t index, double otherwise) const
    {
        return index < numbers.size() ? numbers[index] : otherwise;
    }
};

struct Drawing {
    std::map<std::string, std::string> colours;
    std::vector<Shape> shapes;
};

std::string readDrawings(const std::string& file);  // its text
const Drawing* findDrawing(const std::string& name);

struct Style {
    double edge = 2;  // the outline around the whole, in pixels
    Colour ink = kInk;
    std::map<std::string, std::string> colours;  // in place of the drawing's own
};
// Where the two kinds of points lie on the canvas.
struct Sheet {
    Point corner;     // of the sheet of 100 by 100
    double unit = 1;  // pixels of one of its hundredths
    Point ground;     // top corner of tile 0, 0
    double zoom = 1;  // of the ground
};
Sheet sheetIn(Box box, const std::string& drawing);  // as large as fits; a drawing may ask for sheet=WxH
void draw(Canvas& canvas, const std::string& name, const Sheet& sheet, const Style& style);

}  // namespace art
