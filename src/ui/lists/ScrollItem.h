#pragma once

#include "data/Prelude.h"
#include "engine/scene/Layer.h"

class FriendItem;
class MapObj;
class MarketItemdata;
class THRandomBox;

enum class E_SCROLL_DIR { Vertical, Horizontal };

// Base of every list cell. Its list passes touches to it; it never listens by itself. A cell makes its
// background (and from it the rest) in initBG and gets its record through the setIteminfo that suits it.
class ScrollItem : public Layer {
public:
    ScrollItem();
    ~ScrollItem() override;
    bool init() override { return true; }

    virtual void initBG();  // takes the background's size

    // False: the cell doesn't take this. A cell that refuses one record is given two.
    virtual bool setIteminfo(MarketItemdata*) { return true; }
    virtual bool setIteminfo(MapObj*) { return false; }
    virtual bool setIteminfo(MapObj* /*first*/, MapObj* /*second or null*/) { return false; }
    virtual bool setIteminfo(THRandomBox*) { return false; }
    virtual bool setIteminfo(Dictionary*) { return false; }
    virtual bool setIteminfo(Dictionary* /*first*/, Dictionary* /*second or null*/) { return false; }
    virtual bool setIteminfo(FriendItem* /*first*/, FriendItem* /*second or null*/) { return false; }

    virtual void setIsMid(bool middle) { middle_ = middle; }
    bool getMid() const { return middle_; }                // lies on the middle line of its list
    virtual int getBGContentSize(E_SCROLL_DIR direction);  // what it takes up in its list, the gap included
    virtual void SetItemenable(bool) {}                    // false: far out of sight
    virtual void SetItemButtonenable(bool) {}              // false: not wholly in sight
    virtual bool foldDetail() { return false; }            // closes its detail panel; false: it shows none
    virtual Node* getBGImage() { return background_.get(); }
    virtual int getItemIndex() const { return index_; }
    virtual void setItemIndex(int index) { index_ = index; }

    // --- Parts of a shop cell. A bullet is an icon and what there is of it; the slot counts in
    // SHOP_ICON_LOC_LIST.
    void DoCreateBulletIconText(UI_ICON_TYPE icon, int amount, Size size, int slot, bool dark,
                                bool outlined = false);
    void DoCreateBulletIconText(UI_ICON_TYPE icon, const std::string& text, Size size, int slot, bool dark);
    void DoCreateBulletIconText(UI_ICON_TYPE icon, const std::string& text, Size size, int slot, Color color);
    void DoCreateBulletText(const std::string& text, Size size, int slot, Color color);
    virtual void DoShowNewIcon();  // the badge that the item's flag asks for
    virtual void initSize(int width, int height, Point at);
    virtual void initName(int itemID);
    virtual void initThumb(int itemID);

    // The touch may be null in ccTouchMoved: whatever was pressed is no tap any more.
    bool ccTouchBegan(Touch* touch) override;
    void ccTouchMoved(Touch* touch) override;
    void ccTouchEnded(Touch* touch) override;
    void ccTouchCancelled(Touch* touch) override;

protected:
    virtual void tapped() {}                            // a finger landed on it and left without moving
    bool isTap() const { return pressed_ && !moved_; }  // asked in ccTouchEnded
    virtual int badgeOf(int itemID) const;              // an ItemFlag
    static bool isOn(const Node* picture, const Touch* touch);

    Ref<Node> background_;  // what can be tapped, and the cell's size
    Ref<MapObj> item_;      // whose badge is shown
    Point bullets_;         // where the bullets' places count from
    bool pressed_ = false, moved_ = false;
    bool pressedSecond_ = false;  // the lower half of a cell with two records

private:
    void addBullet(UI_ICON_TYPE icon, Ref<Node> text, int slot);

    int index_ = 0;
    bool middle_ = false;
};
