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

std::string readDrawings(const std::string& file);  // returns the text of the file
const Drawing* findDrawing(const std::string& name);

constexpr double kFineEdge = 0.55;  // width of the outlines of town objects
struct Style {
    double edge = 2;  // width of the outline around the whole drawing, in pixels
    Colour ink = kInk;
    std::map<std::string, std::string> colours;  // replace the drawing's own colours
    bool tinted = false;  // each outline has a darker shade of its shape's colour instead of the ink colour
    // Corners of the ground on which shadows fall; if empty, no shadows are drawn.
    std::vector<Point> shadowsWithin = {};
};
// Positions on the canvas of both kinds of points: flat ones and those on the town's ground.
struct Sheet {
    Point corner;     // upper left corner of the sheet of 100 by 100
    double unit = 1;  // pixels per unit of that sheet
    Point ground;     // top corner of tile 0, 0
    double zoom = 1;  // scale of the ground
};
// The largest sheet that fits into the box; a drawing can set other proportions with sheet=WxH.
Sheet sheetIn(Box box, const std::string& drawing);
void draw(Canvas& canvas, const std::string& name, const Sheet& sheet, const Style& style);

}  // namespace art
