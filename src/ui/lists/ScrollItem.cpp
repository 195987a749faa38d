#include "ui/lists/ScrollItem.h"

#include "data/codes/Languages.h"
#include "data/codes/ShopCodes.h"
#include "data/codes/texts/Players.h"
#include "data/codes/texts/Town.h"
#include "data/records/MapObj.h"
#include "data/store/DataManager.h"
#include "data/tables/UIPositions.h"
#include "ui/kit/Kit.h"

namespace {

constexpr int kGap = 8;  // gap between two cells
constexpr float kLetters = 24;
constexpr Size kThumb{260, 216};
const char* const kFont = "SourceHanSansK-Bold.otf";

Color bulletColor(bool dark) { return dark ? Ink::kBrown : Ink::kShort; }

// Returns a text for icons whose value is shown in words, else only the number.
std::string amountText(UI_ICON_TYPE icon, int amount)
{
    if (icon == UIIcon::kHouseLevel) return localeText(Text::kLevel, amount);
    if (icon == UIIcon::kFriends) return localeText(Text::kFriendsNeeded, getCurrencyFormat(amount));
    return getCurrencyFormat(amount);
}

}  // namespace

ScrollItem::ScrollItem() { setAnchorPoint({0, 0}); }
ScrollItem::~ScrollItem() = default;

void ScrollItem::initBG()
{
    if (background_) setContentSize(background_->getContentSize());
}

int ScrollItem::getBGContentSize(E_SCROLL_DIR direction)
{
    if (!background_) return 0;
    Size size = background_->getContentSize();
    return int(direction == E_SCROLL_DIR::Vertical ? size.height : size.width) + kGap;
}

// ---------------------------------------------------------------- Parts of a shop cell

void ScrollItem::addBullet(UI_ICON_TYPE icon, Ref<Node> text, int slot)
{
    float iconHeight = 0;
    if (icon != UIIcon::kNone) {
        if (auto* picture = place(this, _createIcon(icon, {}), SHOP_ICON_LOC_LIST[size_t(slot)] + bullets_))
            iconHeight = picture->getContentSize().height;
    }
    float lower = text ? (iconHeight - text->getContentSize().height * text->getScale()) / 2 : 0;
    place(this, text, SHOP_ICON_VALUE_LOC_LIST[size_t(slot)] + bullets_ - Point{0, lower});
}

void ScrollItem::DoCreateBulletIconText(UI_ICON_TYPE icon, int amount, Size size, int slot, bool dark,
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
    auto label = createLabel(Rect({}, {size.width, 0}), bulletColor(dark), Align::Left, text, 22);
    addBullet(icon, label, slot);
    label->setPositionX(label->getPosition().x - 4);
}

void ScrollItem::DoCreateBulletIconText(UI_ICON_TYPE icon, const std::string& text, Size size, int slot,
                                        bool dark)
{
    DoCreateBulletIconText(icon, text, size, slot, bulletColor(dark));
}

void ScrollItem::DoCreateBulletIconText(UI_ICON_TYPE icon, const std::string& text, Size size, int slot,
                                        Color color)
{
    // Always a single line, because the next bullet follows directly below.
    auto label = createLabel({}, color, Align::Left, text, kLetters);
    if (size.width > 0) shrinkInto(label, {size.width, label->getContentSize().height});
    addBullet(icon, label, slot);
}

void ScrollItem::DoCreateBulletText(const std::string& text, Size size, int slot, Color color)
{
    Rect box(SHOP_ICON_VALUE_LOC_LIST[size_t(slot)] + bullets_, {size.width, size.height * 2});
    addChild(_createLabel(box, color, Align::Left, text, kLetters));
}

int ScrollItem::badgeOf(int itemID) const { return dataManager()->getItemFlagType(itemID); }

void ScrollItem::DoShowNewIcon()
{
    static const struct {
        int flag;
        const char* picture;
        Point fromTop;
    } kBadges[] = {
        {ItemFlag::kNew, "shop_label_New@2x.png", {-106, -75}},
        {ItemFlag::kEvent, "shop_label_Event@2x.png", {-106, -75}},
        {ItemFlag::kLicensed, "shop_licence_7613quillon@2x.png", {0, -228}},
    };
    if (!item_ || !background_) return;
    int flag = badgeOf(item_->getObjID());
    Point top = bullets_ + Point{0, background_->getContentSize().height};
    for (auto& badge : kBadges) {
        if (badge.flag == flag) place(this, badge.picture, top + badge.fromTop, Anchor::kMiddle, 10);
    }
}

void ScrollItem::initName(int itemID)
{
    if (!background_) return;
    auto name = Util::createOutLineLabel(dataManager()->getLocaleItemName(itemID), kFont, kLetters, kWhite, 2,
                                         Ink::kBrown, Align::Centre, Size{kThumb.width, 0});
    place(background_.get(), name, {Anchor::kTop, {0, -10}}, Anchor::kTop, 5);
}

void ScrollItem::initThumb(int itemID)
{
    if (!background_) return;
    auto* data = dataManager();
    std::string file = data->getAssetFilePath(formatText("%d_Shop.png", itemID));
    if (!data->isExistAssetFile(file)) file = data->getAssetFilePath(formatText("%d.png", itemID));
    auto thumb = make<Sprite>(file);
    if (!thumb || thumb->getContentSize().height <= 0) return;
    thumb->setScale(kThumb.height / thumb->getContentSize().height);
    place(background_.get(), thumb, {Anchor::kTop, {0, -24}}, Anchor::kTop);
}

void ScrollItem::initSize(int width, int height, Point at)
{
    if (width < 1 || height < 1 || !background_) return;
    place(background_.get(),
          Util::createOutLineLabel(localeText(Text::kSizeInTiles, width, height), kFont, kLetters,
                                   Ink::kPaleGreen, 2, Ink::kMetEdge, Align::Left, Size{80, 0}, true),
          at);
}

// ---------------------------------------------------------------- Touches

bool ScrollItem::isOn(const Node* picture, const Touch* touch)
{
    return Rect({}, picture->getContentSize()).contains(picture->convertToNodeSpace(touch->getLocation()));
}

bool ScrollItem::ccTouchBegan(Touch* touch)
{
    if (!background_) return false;
    if (touch->getID() != 0) {
        moved_ = true;
        return false;
    }
    moved_ = false;
    pressed_ = isOn(background_.get(), touch);
    return pressed_;
}

void ScrollItem::ccTouchMoved(Touch*)
{
    if (!moved_) pressed_ = pressedSecond_ = false;
    moved_ = true;
}

void ScrollItem::ccTouchEnded(Touch* touch)
{
    if (touch->getID() != 0) moved_ = false;
    bool wasTap = isTap() && touch->getID() == 0;
    pressed_ = false;
    if (wasTap) tapped();
}

void ScrollItem::ccTouchCancelled(Touch*) { pressed_ = moved_ = false; }
