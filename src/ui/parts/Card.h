#pragma once

#include <functional>

#include "data/codes/ShopCodes.h"
#include "ui/lists/ScrollItem.h"
#include "ui/parts/Price.h"

class UIKitImageButton;

// Base of the upright cards of shops, storage and restaurant, in a CardList or any other list. It knows no
// record: a card lays its background, then adds the parts that it needs, which all have their usual places.
//
//     setBackground(lacking ? CardBack::kLacking : CardBack::kDefault);
//     addName(dataManager()->getLocaleItemName(id));
//     addPicture(objectPicture(resourceId), 155);
//     addPriceBullet(price, 1);
class Card : public ScrollItem {
public:
    bool foldDetail() override;
    bool ccTouchBegan(Touch* touch) override;

protected:
    static constexpr Size kBulletBox{124, 36};
    static constexpr int kMarkZ = 10, kLockZ = 11;

    bool tapFoldedDetail() const
    {
        return foldedDetail_;
    }  // the last touch closed a detail panel of the list

    // --- Places. They count from the middle of the background's lower edge, or of its upper edge.
    void setBackground(const std::string& picture, Point lowerLeft = {5, 30});
    Size cardSize() const { return getContentSize(); }
    Point aboveBottom(float x, float up) const { return bullets_ + Point{x, up}; }
    Point belowTop(float x, float down) const { return aboveBottom(x, cardSize().height - down); }

    // --- Parts; a null picture is left out
    void addName(const std::string& name, float width = 260);
    void addPicture(Ref<Sprite> picture, float up, Size box = {135, 99});  // fitted, doubled, standing there
    void addHangingPicture(Ref<Sprite> picture, int z = 0);                // the same, below the name
    void addSizeLabel(const std::string& text, float width = 80);          // at the picture's lower left
    void addSizeLabel(const MapObj* item);                                 // nothing when it has no size
    // At the picture's lower right, edged green when met and red when not; `lift` moves it up.
    Node* addRequirement(const std::string& text, bool met, float lift = 0, float width = 100);
    Node* addLock(bool townOwned = true);
    void addCornerBadge(int flag);  // an ItemFlag, on the background's upper left corner
    void addAmountBadge(const MapObj* item, Point topRight);  // of goods that come more than one at a time
    void addAmountBadge(const MapObj* item);
    void addPriceBullet(Price price, int slot);  // red when the player is short

    // --- Details. The button unfolds a panel over the card; a list shows one such panel at a time.
    using MakePanel = std::function<Ref<Node>()>;  // with its position on the card
    Node* addDetailButton(const std::string& name, Point topLeft, MakePanel makePanel);
    void addInfoButton(const std::string& name, MapObj* item, Point topLeft, Point panelAt,
                       bool fromStorage = false);  // its panel is an ItemInfoPanel
    void addProductButton(const std::string& name, MapObj* item,
                          float down = 250);  // one that shows what the item yields
    UIKitImageButton* detailButton() const;

private:
    void DoShowInfoButton();
    void DoHideInfoButton();

    Weak<UIKitImageButton> detailButton_;
    Weak<Node> detailPanel_;
    MakePanel makePanel_;
    bool foldedDetail_ = false;
};

bool hasSize(const MapObj* item);
std::string sizeText(const MapObj* item);  // in tiles

// The backgrounds. The plain ones are taller, for lists without sub-tabs above them.
namespace CardBack {
inline constexpr const char* kDefault = "clover_item_bg_default@2x.png";
inline constexpr const char* kLacking = "clover_item_bg_notenogh@2x.png";
inline constexpr const char* kPlain = "C_itemDefault_bg@2x.png";
inline constexpr const char* kPlainLacking = "C_itemDefault_bg_notEnogh@2x.png";
inline constexpr const char* kTheme = "cloverTheme_item_bg@2x.png";  // wider
}  // namespace CardBack

// Where a bullet stands on a card: four lines from the top, and places for special ones.
namespace Slot {
inline constexpr int kLine1 = 0, kLine2 = 1, kLine3 = 2,
                     kLine4 = 3;  // only a plain card has room for the first
inline constexpr int kUpperText = 4, kLowerText = 5, kLowerRight = 6, kNote = 7, kOnPicture = 8;
}  // namespace Slot
