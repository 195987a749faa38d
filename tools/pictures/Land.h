#pragma once

#include <functional>
#include <map>
#include <memory>

#include "Book.h"
#include "Drawing.h"
#include "Nature.h"

// A stretch of country, painted from a plan. Plans stand among the drawings and are written like them; their
// points are column,row of the town's ground.
//
//     river POINTS… · path POINTS…   winding through column,row,width
//     lake POINTS… [BEACH]           water within the points, and the width of the sand around it
//     field AT SIZE CROP             wheat, lavender, greens, pumpkins or ploughed
//     hedge POINTS… · fence POINTS…  from point to point
//     wood AT RADIUS [PINES]         and the share of pines in it
//     flowers AT RADIUS
//     plant POINTS… SIZE KIND        Nature.h tells the kinds
//     put POINTS… [SCALE] PICTURE    a picture of the town, by the middle of its footprint
//     draw POINTS… SIZE DRAWING      a flat drawing; with the word "flat" it lies under all that stands
//     person AT SIZE id=ID
//     light POINTS…                  lamps at column,row,height
//     fall AT WIDTH                  water that comes down the cliff
//     wilds AT RADIUS                woods and fields wherever there is room, further away than that
//     use PLAN 0,0
namespace art::land {

class Land {
public:
    struct View {
        Point origin;  // position of the top corner of tile 0,0 on the canvas
        double zoom = 1;
        bool terraced = false;  // the quarter with the town is lower than the rest and surrounded by cliffs
    };
    Land(Canvas& canvas, const Season& season, View view);

    void follow(const std::string& plan);
    void paintGround();
    // `shows` gets the position of each thing's foot on the canvas and returns whether to draw it.
    void paintThings(const std::function<bool(Point)>& shows = {});
    const std::vector<Point>& lights() const { return lights_; }  // positions of the lamps on the canvas

private:
    using Paint = std::function<void()>;
    using Outline = std::vector<Point>;  // in tiles
    enum class Layer { Fields, Verges, Paths, Water, Over };
    struct Thing {
        Point foot;
        double shadow;  // radius of its shadow
        Paint paint;
    };
    struct Stamp {
        std::unique_ptr<Canvas> picture;
        Point foot;
    };

    void inView(const Paint& paint);
    bool isSeen(Point at, double margin) const;
    bool isLow(Point tile) const { return view_.terraced && tile.x > 0 && tile.y > 0; }
    Point groundAt(Point tile) const { return seen(tile) + Point{0, isLow(tile) ? kCliffDepth : 0}; }
    void take(const Outline& outline, double margin);
    void takeBox(Point from, Point size);
    bool isFree(Point tile) const;

    // --- Defined in LandGround.cpp
    void river(const Shape& shape);
    void lake(const Shape& shape);
    void path(const Shape& shape);
    void field(const Shape& shape);
    void fall(const Shape& shape);
    void addWater(const Outline& outline, double beach);
    void addField(Point corner, Point size, const std::string& crop);
    void trace(const Outline& outline, double down = 0);
    void strokeOnGround(Colour colour, double tiles);
    void paintLevel();
    void paintMeadow();
    void paintTufts();
    void paintWater(const Outline& outline, double beach);
    void paintRipples(const Outline& outline);
    void paintCliffs();

    // --- Defined in LandThings.cpp
    void hedge(const Shape& shape);
    void fence(const Shape& shape);
    void wood(const Shape& shape);
    void flowers(const Shape& shape);
    void plant(const Shape& shape);
    void put(const Shape& shape);
    void drawing(const Shape& shape);
    void person(const Shape& shape);
    void light(const Shape& shape);
    void wilds(const Shape& shape);
    void addPlant(const std::string& kind, Point tile, double size);
    void addHedge(Point from, Point to);
    void addWood(Point middle, double radius, double pines);
    void addPicture(const Line& line, Point tile, Point foot, double scale, double shadow);
    void addParcel(Point corner, double side);
    void stamp(const std::string& name, Point at, Box box, const std::function<void(Canvas&)>& draw);

    Canvas& canvas_;
    const Season& season_;
    View view_;
    std::unique_ptr<Canvas> taken_;  // a map of the ground that is in use, where no wild plants may grow
    std::multimap<Layer, Paint> flat_;
    std::vector<Thing> things_;
    std::vector<Point> lights_;
    std::map<std::string, Stamp> stamps_;
};

inline Point tileOf(const Shape::At& at) { return {at.x, at.y}; }
std::unique_ptr<Canvas> canvasOfDensity(int width, int height, int density);

}  // namespace art::land
