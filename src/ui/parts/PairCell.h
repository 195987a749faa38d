#pragma once

#include <array>

#include "ui/lists/ScrollItem.h"

// What a PairCell shows of one record.
class CellHalf : public Node {
public:
    virtual void loadPicture() {}                      // once, when its cell first comes into sight
    virtual Node* tapArea() const { return nullptr; }  // null: only its buttons can be pressed
    virtual void showPressed(bool /*pressed*/) {}
    virtual void tapped() {}
};

// A list cell of two records. The class that shows one of them is used twice; this one forwards the list's
// calls to both.
class PairCell : public ScrollItem {
public:
    enum Side { kFirst, kSecond };
    template <class T = CellHalf>
    T* half(Side side) const  // null without a record
    {
        return as<T>(halves_[side]);
    }

    void SetItemenable(bool inSight) override;
    void SetItemButtonenable(bool inSight) override;  // the menus that are children of the halves
    bool ccTouchBegan(Touch* touch) override;
    void ccTouchMoved(Touch* touch) override;
    void ccTouchEnded(Touch* touch) override;
    void ccTouchCancelled(Touch* touch) override;

protected:
    void setHalf(Side side, Ref<CellHalf> half, Point lowerLeft);

private:
    Ref<CellHalf> endPress();

    std::array<Ref<CellHalf>, 2> halves_;
    Ref<CellHalf> pressedHalf_;
    bool seen_ = false;
};
