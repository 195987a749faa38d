#pragma once

#include "data/Prelude.h"
#include "engine/scene/Node.h"

// The tile lines on the ground, shown while something is being placed.
class TownFieldGrid : public Node {
public:
    using Node::init;
    bool init(Size cell);
    using Node::update;
    void update(Size cells);
    using Node::setVisible;
    // `everyTile` false: only every second line, for ground tiles
    void setVisible(bool shown, bool everyTile);
    virtual bool getIsField() const { return everyTile_; }
    virtual void setIsField(bool everyTile) { everyTile_ = everyTile; }
    void stopDrawGrid(bool drawn) { drawn_ = drawn; }
    void draw() override;

private:
    void line(Point from, Point to);

    Size cell_;
    int count_ = 0;
    bool drawn_ = false, everyTile_ = true;
};
