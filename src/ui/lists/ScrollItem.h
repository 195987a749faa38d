#pragma once

#include "data/Prelude.h"
#include "engine/scene/Layer.h"

class FriendItem;
class MapObj;
class MarketItemdata;
class THRandomBox;

enum class E_SCROLL_DIR { Vertical, Horizontal };

// Base class of all list cells. A cell isn't registered for touches; its list passes them on. A cell makes
// its background in initBG and gets its record through one of the setIteminfo functions.
class ScrollItem : public Layer {
public:
    ScrollItem();
    ~ScrollItem() override;
    bool init() override { return true; }

    virtual void initBG();  // sets the cell's size to that of its background

    // Sets the record (or the two records) that the cell shows. False: the cell doesn't take this kind. If a
    // cell refuses a single record, the list offers it two.
    virtual bool setIteminfo(MarketItemdata*) { return true; }
    virtual bool setIteminfo(MapObj*) { return false; }
    virtual bool setIteminfo(MapObj* /*first*/, MapObj* /*second or null*/) { return false; }
    virtual bool setIteminfo(THRandomBox*) { return false; }
    virtual bool setIteminfo(Dictionary*) { return false; }
    virtual bool setIteminfo(Dictionary* /*first*/, Dictionary* /*second or null*/) { return false; }
    virtual bool setIteminfo(FriendItem* /*first*/, FriendItem* /*second or null*/) { return false; }

    virtual void setIsMid(bool middle) { middle_ = middle; }
    // Whether the cell is on the middle line of its list.
    bool getMid() const { return middle_; }
    // The cell's length in the list, including the gap to the next cell.
    virtual int getBGContentSize(E_SCROLL_DIR direction);
    // Called with false when the cell is far outside the visible area.
    virtual void SetItemenable(bool) {}
    // Called with false when the cell isn't completely visible.
    virtual void SetItemButtonenable(bool) {}
    // Closes the cell's detail panel; false if none is open.
    virtual bool foldDetail() { return false; }
    virtual Node* getBGImage() { return background_.get(); }
    virtual int getItemIndex() const { return index_; }
    virtual void setItemIndex(int index) { index_ = index; }

    // `ccTouchMoved` may get null: the list has scrolled, so the touch is no tap any more.
    bool ccTouchBegan(Touch* touch) override;
    void ccTouchMoved(Touch* touch) override;
    void ccTouchEnded(Touch* touch) override;
    void ccTouchCancelled(Touch* touch) override;

protected:
    // Called when a finger touched the cell and was lifted without moving.
    virtual void tapped() {}
    bool isTap() const { return pressed_ && !moved_; }  // valid during ccTouchEnded
    static bool isOn(const Node* picture, const Touch* touch);

    Ref<Node> background_;  // defines the cell's size and the area that can be tapped
    bool pressed_ = false, moved_ = false;

private:
    int index_ = 0;
    bool middle_ = false;
};
