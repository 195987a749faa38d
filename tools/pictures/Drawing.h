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
//
// With either kind of point; AT… draws one at each:
//     disc|ball AT… RX [RY] COLOUR · ring AT RADIUS WIDTH COLOUR · star AT… RADIUS [POINTS] COLOUR [inner=]
//     box AT SIZE [ROUND] COLOUR · poly POINTS… [ROUND] COLOUR · blob POINTS… COLOUR · text AT SIZE COLOUR
//     "…" line POINTS… WIDTH COLOUR · rods FROM TO FROM TO… WIDTH COLOUR crown AT… RX [RY] COLOUR
//     [leaf=LENGTH] [wide=] · leaves BASE TIP… WIDTH COLOUR [bend=] fronds BASE TIP… WIDTH COLOUR [bend=]
//     [from=] [pairs=] [wide=] [stalk=COLOUR] use DRAWING AT… [SCALE] [turn=DEGREES] [a=COLOUR …]
// On the ground, `use` takes a flat drawing's size in pixels, and zoom= for one on ground points. With x or y
// the flat drawing lies on a wall that runs along the columns or the rows.
//
// Only on the ground; all take of=MATERIAL and with=COLOUR (Masonry.h):
//     cube AT SIZE COLOUR [top=COLOUR] · pane x|y AT SIZE COLOUR · slope CORNERS… COLOUR (lower edge first)
//     patch AT SIZE [ROUND] COLOUR: a yard; bare earth without a material
//     round AT… RADIUS,HEIGHT… COLOUR [smooth] [top=COLOUR] [rim=]
//     house AT SIZE RISE COLOUR roof=COLOUR [x|y] [under=MATERIAL] [form=barn|mansard|vault|swept]
//     [over=TILES]
//           [trim=COLOUR] [base=HEIGHT] [join=TILES] [dormer]
//     roof AT SIZE COLOUR [x|y] [wall=COLOUR]
// A roof's ridge runs along x or y between two gables; without either it slopes to all sides. With join= the
// ridge reaches that far back into another roof, and a dormer's walls do too.
//
// Words: flat (no shading), bare (no outline), mirror (once more on the other side), under (below the
// shadows and outlines of the rest).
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

constexpr double kFineEdge = 0.55;  // the outline of things in the town
struct Style {
    double edge = 2;  // the outline around the whole, in pixels
    Colour ink = kInk;
    std::map<std::string, std::string> colours;  // in place of the drawing's own
    bool tinted = false;  // outlines in a deep shade of each shape's colour, in place of the ink
    std::vector<Point> shadowsWithin = {};  // the ground on which shadows fall; empty: none are cast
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
