#pragma once

#include <map>
#include <string>
#include <vector>

#include "Drawing.h"

// A person is a drawing without shapes in drawings/people.txt, whose "colours" describe the look:
//
//     700002 head=ponytail,straw:coral body=dress,apron h=orange c=leaf sleeves=short holds=watering-can
//     700002002 like=700002 body=gown c=gold
//
// `head` and `body` list parts from drawings/people-parts.txt, inner ones first, each with an optional colour
// of its own. h hair, s skin, e eyes, c clothes, d their trimming, l legs, b shoes. `kind` is the part that
// stands for the face. `holds` is any drawing, shown on cards and portraits. `like` takes from another look
// whatever this one doesn't say. All are drawn on a sheet 100 wide, from -8 down to the soles at 129.
namespace art {

struct Pose {
    enum class View { Front, Towards, Away };  // Towards: facing the lower left; Away: facing the upper left
    enum class Arms { Swing, Greet, Up };
    View view = View::Front;
    Arms arms = Arms::Swing;
    // Position of the legs, −1 to 1; the sign says which leg is in front.
    double step = 0;
    double lift = 0;                             // which foot is raised, −1 to 1
    double bob = 0;                              // how far the whole body is raised
    std::string eyes = "open", mouth = "smile";  // eyes: open, half, closed; mouth: smile, open, wide
};

class Figure {
public:
    // `corner` and `unit` set the position and scale on the canvas; `edge` is the width of the outline in
    // pixels.
    Figure(Canvas& canvas, const std::string& look, Point corner, double unit, double edge);
    void draw(const Pose& pose);
    // Converts a point of the face to its position on the canvas, in the front view.
    Point onFace(Point point) const;

private:
    // How a layer moves when the figure turns: as a whole, and curved like the surface of a ball.
    struct Layer {
        double shift = 0, bulge = 0, radius = 33, narrow = 1;
        Point map(Point point) const;
    };
    struct Knot {
        Point at;
        double round = 1;  // 0 gives sharp corners
    };

    bool away() const { return pose_.view == Pose::View::Away; }
    double turn() const;
    std::string text(const std::string& key) const;
    Colour tone(const std::string& name, const std::string& own = {}) const;

    void drawAll();
    void drawBody();
    void drawHead();
    void drawLeg(double side);
    void drawArm(double side);
    void drawHeld();
    void drawParts(const std::string& list, const std::string& suffix, const Layer& layer);
    void drawPart(const std::string& name, const std::string& own, const Layer& layer, Point offset = {});
    void drawShape(const Shape& shape, const std::vector<Knot>& knots, Colour colour, const Layer& layer);

    void trace(const std::vector<Knot>& knots, bool closed);
    void limb(const std::vector<Point>& points, double width, Colour colour);
    void solid(Colour colour);
    void paintOnLast(const std::function<void()>& paint);

    Canvas& canvas_;
    std::map<std::string, std::string> look_;
    Point corner_;
    double unit_, edge_;  // size of one unit; width of the outline in these units
    Pose pose_;
    bool outlining_ = false;
    std::shared_ptr<cairo_path_t> last_;  // path of the last solid shape
};

}  // namespace art
