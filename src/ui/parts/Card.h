#pragma once

#include <functional>

#include "data/codes/ShopCodes.h"
#include "data/records/MapObj.h"
#include "ui/lists/ScrollItem.h"
#include "ui/parts/Price.h"

class UIKitImageButton;

// Base class of the upright cards in the shops, the storage and the restaurant. It doesn't depend on a type
// of record: a card sets its background, then adds the parts that it needs. Each part has a default position.
//
//     setBackground(lacking ? CardBack::kLacking : CardBack::kDefault);
//     initName(id);
//     addPicture(objectPicture(resourceId), 155);
//     addPriceBullet(price, 1);
class Card : public ScrollItem {
public:
    bool foldDetail() override;
    bool ccTouchBegan(Touch* touch) override;

    // --- Bullets: an icon, and what there is of it. `slot` is one of those at the end of this file.
    void DoCreateBulletIconText(UI_ICON_TYPE icon, int amount, Size size, int slot, bool dark,
                                bool outlined = false);
    void DoCreateBulletIconText(UI_ICON_TYPE icon, const std::string& text, Size size, int slot, bool dark);
    void DoCreateBulletIconText(UI_ICON_TYPE icon, const std::string& text, Size size, int slot, Color color);
    void DoCreateBulletText(const std::string& text, Size size, int slot, Color color);

protected:
    static constexpr Size kBulletBox{124, 36};
    static constexpr int kMarkZ = 10, kLockZ = 11;

    // Whether the last touch closed a detail panel of the list.
    bool tapFoldedDetail() const { return foldedDetail_; }

    // --- Positions, relative to the middle of the background's lower or upper edge
    void setBackground(const std::string& picture, Point lowerLeft = {5, 30});
    Size cardSize() const { return getContentSize(); }
    Point aboveBottom(float x, float up) const { return bullets_ + Point{x, up}; }
    Point belowTop(float x, float down) const { return aboveBottom(x, cardSize().height - down); }

    // --- Parts. A null picture adds nothing.
    void addName(const std::string& name, float width = 260);
    void initName(int itemID);
    void initThumb(int resourceID);  // fills the upper part of the card
    // Fits the picture into `box`, doubles its size and places its lower edge at `up`.
    void addPicture(Ref<Sprite> picture, float up, Size box = {135, 99});
    // Like addPicture, but aligned below the name.
    void addHangingPicture(Ref<Sprite> picture, int z = 0);
    void addSizeLabel(const std::string& text, float width = 80);  // at the lower left of the picture
    void addSizeLabel(const MapObj* item);                         // adds nothing if the item has no size
    void initSize(int width, int height, Point topLeft);           // likewise
    // At the lower right of the picture. Has a green outline if the requirement is met, else a red one.
    // `lift` moves it up.
    Node* addRequirement(const std::string& text, bool met, float lift = 0, float width = 100);
    Node* addLock(bool townOwned = true);
    virtual void DoShowNewIcon();           // the badge for the item's flag, such as "new"
    virtual int badgeOf(int itemID) const;  // returns an ItemFlag
    void addCornerBadge(int flag);
    // Shown only for goods that are sold in larger amounts.
    void addAmountBadge(const MapObj* item, Point topRight);
    void addAmountBadge(const MapObj* item);
    void addPriceBullet(Price price, int slot);  // red if the player can't pay

    // --- Details. The button opens a panel over the card. A list shows only one such panel at a time.
    using MakePanel = std::function<Ref<Node>()>;  // returns the panel with its position on the card set
    Node* addDetailButton(const std::string& name, Point topLeft, MakePanel makePanel);
    // The panel is an ItemInfoPanel.
    void addInfoButton(const std::string& name, MapObj* item, Point topLeft, Point panelAt,
                       bool fromStorage = false);
    // The panel shows the item's product.
    void addProductButton(const std::string& name, MapObj* item, float down = 250);
    UIKitImageButton* detailButton() const;
    // An empty node for an open panel. The back key folds the panel before it closes the window.
    Ref<Node> makeDetails();

    Ref<MapObj> item_;  // the item whose badge is shown
    Point bullets_;     // offset of all bullets: the middle of the background's lower edge

private:
    void addBullet(UI_ICON_TYPE icon, Ref<Node> text, int slot);
    void addBadge(Node* parent, int flag, Spot at, Point anchor);
    void DoShowInfoButton();
    void DoHideInfoButton();

    Weak<UIKitImageButton> detailButton_;
    Weak<Node> detailPanel_;
    MakePanel makePanel_;
    bool foldedDetail_ = false;
};

bool hasSize(const MapObj* item);
std::string sizeText(const MapObj* item);  // such as "2 x 3", in tiles

// Card backgrounds. The plain ones are taller, for lists without sub-tabs above them.
namespace CardBack {
inline constexpr const char* kDefault = "clover_item_bg_default@2x.png";
inline constexpr const char* kLacking = "clover_item_bg_notenogh@2x.png";
inline constexpr const char* kPlain = "C_itemDefault_bg@2x.png";
inline constexpr const char* kPlainLacking = "C_itemDefault_bg_notEnogh@2x.png";
inline constexpr const char* kTheme = "cloverTheme_item_bg@2x.png";  // wider than the others
}  // namespace CardBack

// Positions of bullets on a card: four lines counted from the top, and some special positions.
// Only the plain backgrounds have room for kLine1.
namespace Slot {
inline constexpr int kLine1 = 0, kLine2 = 1, kLine3 = 2, kLine4 = 3;
inline constexpr int kUpperText = 4, kLowerText = 5, kLowerRight = 6, kNote = 7, kOnPicture = 8;
}  // namespace Slot
