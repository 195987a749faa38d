#pragma once

#include "data/util/Field.h"
#include "ui/kit/Spot.h"
#include "ui/lists/ScrollItem.h"

// A row of a guest book. The owner's picture is to the right of the text balloon, a visitor's picture to the
// left. The row's height is known at once, but its content is only built when it becomes visible.
class DiaryItem : public ScrollItem {
    FIELD(int, ContentWidth, 0);  // width of the whole row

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
    std::string text_;  // the text as shown, which may be shortened
    bool byOwner_ = false, mine_ = false, inOwnBook_ = false, secret_ = false, masked_ = false;
    Weak<Node> inner_;
    Weak<Menu> face_, buttons_;
};

// Creates a balloon of the given size from one of the guest book's pictures. Never returns null.
Ref<Node> diaryBalloon(const std::string& picture, Size size);
std::string diaryDate(const Dictionary* entry);
