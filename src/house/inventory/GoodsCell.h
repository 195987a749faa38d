#pragma once

#include "ui/parts/PairCell.h"

// A column of a list with two kinds of goods, one above the other. Each can be tapped.
class GoodsCell : public PairCell {
public:
    static constexpr const char* kSquare = "storage_itembg_D@2x.png";

    explicit GoodsCell(float indent = 0) : indent_(indent) {}
    using ScrollItem::setIteminfo;
    bool setIteminfo(MapObj* upper, MapObj* lower) override;  // either may be null

protected:
    virtual void fill(Node* square, const MapObj& goods) = 0;
    virtual void goodsTapped(MapObj* goods, bool lower) = 0;

private:
    void addSquare(Side side, MapObj* goods);

    float indent_;
};
