/*
 * Builds a list column from two tappable squares, one above the other. setIteminfo adds a square
 * for each record that isn't null, and the subclass draws its content in fill and handles its tap
 * in goodsTapped.
 */
#include "house/inventory/GoodsCell.h"

#include "data/records/MapObj.h"
#include "data/util/Items.h"
#include "ui/kit/Kit.h"

namespace {

class Square : public CellHalf {
public:
    explicit Square(Call<> onTap) : onTap_(std::move(onTap)) {}
    bool init() override
    {
        back_ = place(this, GoodsCell::kSquare, {0, 0}, Anchor::kBottomLeft);
        if (back_) setContentSize(back_->getContentSize());
        // Without its background picture the square fails to initialise, and addSquare then leaves
        // that place empty.
        return bool(back_);
    }
    Node* tapArea() const override { return back_.get(); }
    void tapped() override { onTap_(); }
    void showPressed(bool pressed) override
    {
        if (pressed) click();
        if (auto look = picture(pressed ? "storage_itembg_P@2x.png" : GoodsCell::kSquare))
            back_->setTexture(look->getTexture());
    }

private:
    Call<> onTap_;
    Ref<Sprite> back_;
};

}  // namespace

bool GoodsCell::setIteminfo(MapObj* upper, MapObj* lower)
{
    if (upper) addSquare(kFirst, upper);
    if (lower) addSquare(kSecond, lower);
    initBG();
    return true;
}

void GoodsCell::addSquare(Side side, MapObj* goods)
{
    constexpr float kLowerY = 40, kBelowUpper = 46;
    bool lower = side == kSecond;
    // The callback holds its own reference to the goods, so the record outlives the caller's.
    auto square = make<Square>(
        Call<>(this, [this, goods = Ref<MapObj>(goods), lower] { goodsTapped(goods.get(), lower); }));
    if (!square) return;
    // With squares 150 wide, the upper one is placed at 150 + 46 = 196 and the lower at 40. They
    // are 156 apart, which leaves a gap of 6.
    setHalf(side, square, {indent_, lower ? kLowerY : square->getContentSize().width + kBelowUpper});
    fill(square, *goods);
    background_ = square;
}
