#pragma once

#include <map>
#include <string>
#include <vector>

#include "Paint.h"

// Drawings: small shapes put together in text files. assets/pictures/README.md describes their language.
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
