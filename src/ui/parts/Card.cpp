/*
 * Builds upright cards from parts placed around a background picture. setBackground has to come
 * first, because it sets the content size and the offset bullets_, from which belowTop,
 * aboveBottom and the bullet slots get their positions. The bullet methods differ in how they make
 * the text, and most of them meet in addBullet, which pairs it with an icon. A detail button keeps
 * a function that makes its panel on demand, and the card works with its ScrollingList to fold
 * open panels when another opens or a touch begins.
 */
#include "ui/parts/Card.h"

#include "data/codes/Languages.h"
#include "data/codes/texts/Players.h"
#include "data/codes/texts/Town.h"
#include "data/records/MapObj.h"
#include "data/store/DataManager.h"
#include "data/tables/UIPositions.h"
#include "engine/core/CallIf.h"
#include "ui/kit/BackKeyPanel.h"
#include "ui/kit/Kit.h"
#include "ui/kit/UIKitSimpleImageButton.h"
#include "ui/lists/ScrollingList.h"
#include "ui/parts/ItemInfoPanel.h"
#include "ui/parts/ItemPictures.h"

namespace {
// Lower edge of the size and the requirement, measured from the card's top.
constexpr float kLabelsBottom = 240;
constexpr float kLabelsMargin = 20;
constexpr int kDetailTag = 1212, kDetailPanelTag = 283;
constexpr float kBulletLetters = 24;

// The `dark` of the bullet methods ends here: true gives the normal brown, false the colour that
// also marks an unmet requirement.
Color bulletColor(bool dark) { return dark ? Ink::kBrown : Ink::kShort; }

// Returns a text for icons whose value is shown in words, else only the number.
std::string amountText(UI_ICON_TYPE icon, int amount)
{
    if (icon == UIIcon::kHouseLevel) return localeText(Text::kLevel, amount);
    if (icon == UIIcon::kFriends) return localeText(Text::kFriendsNeeded, getCurrencyFormat(amount));
    return getCurrencyFormat(amount);
}

// Wraps an open detail panel, so that the back key reaches the card while the panel exists. The
// card owns this node as a child, hence the weak reference back; a strong one would form a cycle.
class Details : public Node, public BackKeyPanel {
public:
    explicit Details(Card* card) : card_(card) {}
    void backKey() override { callIf(card_.get(), &Card::foldDetail); }

private:
    Weak<Card> card_;
};
}  // namespace

// Both sides must be at least 1, so an item of 2 x 0 counts as having no size.
bool hasSize(const MapObj* item) { return item->getObjWidth() >= 1 && item->getObjHeight() >= 1; }

std::string sizeText(const MapObj* item)
{
    return localeText(Text::kSizeInTiles, item->getObjWidth(), item->getObjHeight());
}

// ---------------------------------------------------------------- Parts

void Card::setBackground(const std::string& name, Point lowerLeft)
{
    background_ = pictureOrBlank(name);
    setContentSize(background_->getContentSize());
    // cardSize() needs the content size set just above. With the default {5, 30} and a picture 250
    // wide, bullets_ becomes {130, 30}, which puts the picture's left edge at x = 5.
    bullets_ = lowerLeft + Point{cardSize().width / 2, 0};
    place(this, background_, bullets_, Anchor::kBottom);
}

void Card::addName(const std::string& name, float width)
{
    addOutlinedLabel(this, name, belowTop(0, 10), {.width = width, .align = Align::Centre}, Anchor::kTop);
}

void Card::initName(int itemID) { addName(dataManager()->getLocaleItemName(itemID)); }

void Card::initThumb(int resourceID)
{
    constexpr float kHeight = 216;
    Ref<Sprite> thumb = shopPicture(resourceID);
    // The height is the divisor below, so a picture without one is skipped. A picture 108 high is
    // scaled by 216 / 108 = 2.
    if (!thumb || thumb->getContentSize().height <= 0) return;
    thumb->setScale(kHeight / thumb->getContentSize().height);
    place(this, thumb, belowTop(0, 24), Anchor::kTop);
}

void Card::addPicture(Ref<Sprite> picture, float up, Size box)
{
    place(this, fitted(std::move(picture), box, 2), aboveBottom(0, up), Anchor::kBottom);
}

void Card::addHangingPicture(Ref<Sprite> picture, int z)
{
    place(this, fitted(std::move(picture), kObjectBox, 2), belowTop(0, 48), Anchor::kTop, z);
}

void Card::addSizeLabel(const std::string& text, float width)
{
    // belowTop counts x from the middle of the card. On a card 250 wide, 20 - 125 = -105 starts
    // the label 20 to the right of the left edge.
    addOutlinedLabel(this, text, belowTop(kLabelsMargin - cardSize().width / 2, kLabelsBottom),
                     {.width = width, .color = Ink::kPaleGreen, .edge = Ink::kMetEdge}, Anchor::kBottomLeft);
}

void Card::addSizeLabel(const MapObj* item)
{
    if (hasSize(item)) addSizeLabel(sizeText(item));
}

void Card::initSize(int width, int height, Point topLeft)
{
    if (width < 1 || height < 1) return;
    addOutlinedLabel(this, localeText(Text::kSizeInTiles, width, height), topLeft,
                     {.width = 80, .color = Ink::kPaleGreen, .edge = Ink::kMetEdge}, Anchor::kTopLeft);
}

// Mirrors the size label on the other side: with a lift of 0, both labels stand on the same line.
// A lift of 30 shortens the distance from the top from 240 to 210.
Node* Card::addRequirement(const std::string& text, bool met, float lift, float width)
{
    return addOutlinedLabel(
        this, text, belowTop(cardSize().width / 2 - kLabelsMargin, kLabelsBottom - lift),
        {.width = width, .align = Align::Right, .edge = met ? Ink::kMetEdge : Ink::kShort},
        Anchor::kBottomRight, kMarkZ);
}

Node* Card::addLock(bool townOwned)
{
    // kLockZ is one above kMarkZ, so the lock is drawn over badges and the detail button.
    return place(this, townOwned ? "shop_lock_icon@2x.png" : "shop_lockMulti_icon@2x.png", belowTop(73, 100),
                 Anchor::kBottomLeft, kLockZ);
}

// The flag is compared as a whole value, not as a set of bits, so at most one of the pictures
// matches. A flag that isn't in the table adds nothing.
void Card::addBadge(Node* parent, int flag, Spot at, Point anchor)
{
    static constexpr std::pair<int, const char*> kBadges[] = {
        {ItemFlag::kNew, "shop_label_New@2x.png"},
        {ItemFlag::kEvent, "shop_label_Event@2x.png"},
        {ItemFlag::kLicensed, "shop_licence_7613quillon@2x.png"}};
    for (auto& [marked, name] : kBadges) {
        if (marked == flag) place(parent, name, at, anchor, kMarkZ);
    }
}

void Card::addCornerBadge(int flag) { addBadge(background_.get(), flag, fromTop(6, 40), Anchor::kTopLeft); }

// DoShowNewIcon asks this virtual method for the flag, so a derived card can choose another badge
// and keep the placement.
int Card::badgeOf(int itemID) const { return dataManager()->getItemFlagType(itemID); }

void Card::DoShowNewIcon()
{
    if (!item_) return;
    const int flag = badgeOf(item_->getObjID());
    // The licence badge sits in the middle of the card, 228 below its top, the others near the
    // upper left corner.
    addBadge(this, flag, flag == ItemFlag::kLicensed ? belowTop(0, 228) : belowTop(-106, 75),
             Anchor::kMiddle);
}

void Card::addAmountBadge(const MapObj* item)
{
    addAmountBadge(item, {cardSize().width, cardSize().height / 2 - 46});
}

void Card::addAmountBadge(const MapObj* item, Point topRight)
{
    // decode yields a value if the product is a currency, and such items get no badge. The call
    // below needs the leading `::`, because the member functions of the same name hide the free
    // one.
    if (Coding::kProduct.decode(item->getProductType())) return;
    ::addAmountBadge(this, "shop_amount_bg@2x.png", item->getProduct_amount(), topRight, Anchor::kTopRight,
                     {4, 2}, kLockZ);
}

void Card::addPriceBullet(Price price, int slot)
{
    // canPay becomes the `dark` flag, so an affordable price is brown.
    DoCreateBulletIconText(Coding::kPriceIcon.encode(price.currency), getCurrencyFormat(price.amount),
                           kBulletBox, slot, canPay(price));
}

// ---------------------------------------------------------------- Bullets

void Card::addBullet(UI_ICON_TYPE icon, Ref<Node> text, int slot)
{
    // Stays 0 if there is no icon or its picture is missing; the text is then centred on the
    // slot's own position.
    float iconHeight = 0;
    if (icon != UIIcon::kNone) {
        if (auto* picture = place(this, _createIcon(icon, {}), SHOP_ICON_LOC_LIST[size_t(slot)] + bullets_))
            iconHeight = picture->getContentSize().height;
    }
    // Half the difference in height centres the text on the icon: an icon of 40 and a text of 24
    // move the text down by 8. The scale counts, because shrinkInto may have reduced the label.
    float lower = text ? (iconHeight - text->getContentSize().height * text->getScale()) / 2 : 0;
    place(this, text, SHOP_ICON_VALUE_LOC_LIST[size_t(slot)] + bullets_ - Point{0, lower});
}

void Card::DoCreateBulletIconText(UI_ICON_TYPE icon, int amount, Size size, int slot, bool dark,
                                  bool outlined)
{
    std::string text = amountText(icon, amount);
    if (outlined)
        return addBullet(icon,
                         make<OutlinedLabel>(
                             text, OutlineStyle{.size = 22, .width = size.width, .edge = bulletColor(dark)}),
                         slot);
    // In Spanish this text is too long for a single line on the card.
    bool isLong = icon == UIIcon::kFriends && dataManager()->getLanguage() == Language::kSpanish;
    if (!isLong) return DoCreateBulletIconText(icon, text, size, slot, dark);
    // This label keeps the size 22 and the full width, as it doesn't go through shrinkInto like
    // the single-line bullets.
    auto label = createLabel(Rect({}, {size.width, 0}), bulletColor(dark), Align::Left, text, 22);
    addBullet(icon, label, slot);
    // Must follow addBullet, which sets the position that is corrected here.
    label->setPositionX(label->getPosition().x - 4);
}

void Card::DoCreateBulletIconText(UI_ICON_TYPE icon, const std::string& text, Size size, int slot, bool dark)
{
    DoCreateBulletIconText(icon, text, size, slot, bulletColor(dark));
}

void Card::DoCreateBulletIconText(UI_ICON_TYPE icon, const std::string& text, Size size, int slot,
                                  Color color)
{
    // Always a single line, because the next bullet follows directly below.
    auto label = createLabel({}, color, Align::Left, text, kBulletLetters);
    // Only the width can force a reduction, since the box takes the label's own height. A width of
    // 0 means no limit.
    if (size.width > 0) shrinkInto(label, {size.width, label->getContentSize().height});
    addBullet(icon, label, slot);
}

void Card::DoCreateBulletText(const std::string& text, Size size, int slot, Color color)
{
    // Twice the given height leaves room for a second line: {124, 36} becomes a box of 124 x 72.
    Rect box(SHOP_ICON_VALUE_LOC_LIST[size_t(slot)] + bullets_, {size.width, size.height * 2});
    addChild(_createLabel(box, color, Align::Left, text, kBulletLetters));
}

// ---------------------------------------------------------------- Details

Node* Card::addDetailButton(const std::string& name, Point topLeft, MakePanel makePanel)
{
    auto button = make<UIKitImageButton>();
    if (!button->initWithImage(formatText("%s_D@2x.png", name), formatText("%s_P@2x.png", name), {},
                               {this, &Card::DoHideInfoButton}, UIKitImageButton::kToggle))
        return nullptr;
    // The button has two actions: the one given to initWithImage removes the panel, this one
    // creates it.
    button->touchOutAction({this, &Card::DoShowInfoButton});
    button->setTag(kDetailTag);
    // There is one such function per card, so a second detail button would make both buttons open
    // the newer panel.
    makePanel_ = std::move(makePanel);
    detailButton_ = place(this, button, topLeft, Anchor::kTopLeft, kMarkZ);
    return button;
}

void Card::addInfoButton(const std::string& name, MapObj* item, Point topLeft, Point panelAt,
                         bool fromStorage)
{
    const float belowName = belowTop(0, 36).y;
    // The panel is made anew each time it opens. The captured Ref keeps the item alive for as long
    // as the card holds this function.
    addDetailButton(name, topLeft, [item = Ref<MapObj>(item), panelAt, fromStorage, belowName] {
        auto panel = make<ItemInfoPanel>(item.get(), fromStorage);
        panel->setPosition(panelAt);
        // Must come after setPosition, because keepBelow corrects the position it finds.
        panel->keepBelow(belowName);
        return panel;
    });
}

void Card::addProductButton(const std::string& name, MapObj* item, float down)
{
    Point at = belowTop(32, down);
    addInfoButton(name, item, at, {0, belowTop(0, 130).y});
    // The goods picture is centred on the button's width, so nothing is added if the button
    // couldn't be made.
    if (!detailButton_) return;
    place(this, filling(yieldPicture(item), kGoodsBox),
          at + Point{detailButton_->getContentSize().width / 2, -8}, Anchor::kTop, kMarkZ);
    place(this, "shop_btnDetail_icon@2x.png", at + Point{56, -34}, Anchor::kTopLeft, kMarkZ);
}

UIKitImageButton* Card::detailButton() const { return detailButton_.get(); }

Ref<Node> Card::makeDetails() { return make<Details>(this); }

void Card::DoShowInfoButton()
{
    if (auto* list = as<ScrollingList>(getParent())) list->ClearDetailBtn(this);
    click();
    // Drops a panel that is still there. Otherwise detailPanel_ would be overwritten below, and
    // the older panel could no longer be discarded.
    DoHideInfoButton();
    Ref<Node> panel = makePanel_();
    if (!panel) return;
    Ref<Node> details = makeDetails();
    details->addChild(panel);
    detailPanel_ = details;
    addChild(details, kLockZ, kDetailPanelTag);
}

void Card::DoHideInfoButton() { discard(detailPanel_); }

bool Card::foldDetail()
{
    // The result tells the caller whether a panel was open. Details forwards the back key to this
    // method.
    if (!detailButton_ || !detailButton_->isOn()) return false;
    detailButton_->ToggleButton();
    return true;
}

// ---------------------------------------------------------------- Touches

bool Card::ccTouchBegan(Touch* touch)
{
    if (!ScrollItem::ccTouchBegan(touch)) return false;
    auto* list = as<ScrollingList>(getParent());
    // Remembered for tapFoldedDetail, so that a derived card can tell a tap that closed a panel
    // from an ordinary one. It is false if the card isn't in a ScrollingList.
    foldedDetail_ = list && list->ClearDetailBtn();
    return true;
}
