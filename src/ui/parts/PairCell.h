#pragma once

#include <array>

#include "ui/lists/ScrollItem.h"

// The part of a PairCell that shows one of its two records.
class CellHalf : public Node {
public:
    virtual void loadPicture() {}                      // called once, when the cell first becomes visible
    virtual Node* tapArea() const { return nullptr; }  // null if only the buttons can be tapped
    virtual void showPressed(bool /*pressed*/) {}
    virtual void tapped() {}
};

// A list cell that shows two records, each with a CellHalf. It forwards the list's calls to both halves.
class PairCell : public ScrollItem {
public:
    enum Side { kFirst, kSecond };
    template <class T = CellHalf>
    T* half(Side side) const  // null if this half has no record
    {
        return as<T>(halves_[side]);
    }

    void SetItemenable(bool inSight) override;
    // Enables or disables the menus that are children of the halves.
    void SetItemButtonenable(bool inSight) override;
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
