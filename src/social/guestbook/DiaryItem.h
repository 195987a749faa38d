#pragma once

#include "data/util/Field.h"
#include "ui/kit/Spot.h"
#include "ui/lists/ScrollItem.h"

// An entry of a guest book: the owner's face stands at the right of its balloon, a visitor's at the left. It
// knows its height at once, but builds what it shows only when it comes into sight.
class DiaryItem : public ScrollItem {
    FIELD(int, ContentWidth, 0);  // of the whole row

public:
    using ScrollItem::setIteminfo;
    void setIteminfo(Dictionary* entry, const std::string& owner);

    void SetItemenable(bool inSight) override;
    void SetItemButtonenable(bool inSight) override;
    Menu* getDeleteMenu() const { return buttons_.get(); }
    void visit() override;
    bool ccTouchBegan(Touch*) override { return false; }

private:
    void build();
    void Writeme();
    void Writeothers();
    void addFace(Spot at);
    void addText(float x, float down, Color color);
    void addHeading(float x, Color name, float dateX, Color date);
    Spot belowTop(float x, float down) const;
    float balloonWidth() const;

    void modifyMsg();
    void addNotice();
    void deleteItem();
    void selectItem();

    Ref<Dictionary> entry_;
    std::string text_;  // as much of it as is shown
    bool byOwner_ = false, mine_ = false, inOwnBook_ = false, secret_ = false, masked_ = false;
    Weak<Node> inner_;
    Weak<Menu> face_, buttons_;
};

// Stretched from one of the guest book's balloon pictures. Never null.
Ref<Node> diaryBalloon(const std::string& picture, Size size);
std::string diaryDate(const Dictionary* entry);
