/*
 * Provides the common frame for panels about one kind of goods: a page with title, picture and
 * close button, rows of captions and values, and side panels that slide out. init starts with an
 * empty panel, so openPage must run before rows or side panels are added, as they are placed on
 * the page.
 */
#include "house/market/GoodsPanel.h"

#include "data/codes/Languages.h"
#include "data/codes/texts/Town.h"
#include "data/store/DataManager.h"
#include "ui/kit/Kit.h"
#include "ui/parts/ItemPictures.h"
#include "ui/parts/NarrowScreen.h"

namespace {

constexpr float kMargin = 28, kBesideIcon = 150, kRowHeight = 30;

}  // namespace

bool GoodsPanel::init()
{
    if (!ModalView::init(Ref<Node>(make<Node>()))) return false;
    shrinkOnNarrowScreen(panel());
    return true;
}

void GoodsPanel::openPage(const std::string& picture, float belowTop, const std::string& title, int goodsId)
{
    // Takes the old page's rows and side panels with it, so labels kept from that page must not be
    // used afterwards.
    discard(page_);
    // With a height of 640 and a belowTop of 60, the page's top edge lies at y = 260 in the panel.
    page_ =
        place(panel(), pictureOrBlank(picture), {0, getContentSize().height / 2 - belowTop}, Anchor::kTop);
    addLabel(page(), localeText(title, dataManager()->getLocaleItemName(goodsId)), {Anchor::kTop, {0, -35}},
             {.width = 340, .align = Align::Centre, .height = 44}, Anchor::kMiddle);
    place(page(), filling(goodsPicture(goodsId), kGoodsBox), fromTop(82, 140), Anchor::kMiddle);
    addCloseButton(page(), this, fromTopRight(14, 12), &GoodsPanel::closePanel, Anchor::kMiddle);
}

Label* GoodsPanel::addShortRow(float down, const std::string& caption, const std::string& value, Color color)
{
    return addRow(page(), fromTop(kBesideIcon, down), caption, value, color);
}

Label* GoodsPanel::addRow(float down, const std::string& caption, const std::string& value, Color color)
{
    return addRow(page(), fromTop(kMargin, down), caption, value, color);
}

Label* GoodsPanel::addRow(Node* parent, Spot left, const std::string& caption, const std::string& value,
                          Color color)
{
    constexpr float kCaptionShare = 0.62f;
    Point at = left.on(parent);
    // In a parent 440 wide the right edge is 412. A row that starts at 28 gives its caption (412 -
    // 28) * 0.62, about 238. The value is anchored at the right edge and grows to the left.
    float right = parent->getContentSize().width - kMargin;
    addLabel(parent, localeText(caption), at,
             {.size = 22, .width = (right - at.x) * kCaptionShare, .height = kRowHeight}, Anchor::kLeft);
    return addLabel(parent, value, {right, at.y}, {.color = color}, Anchor::kRight);
}

Node* GoodsPanel::addSidePanel(const std::string& picture, Side side, const std::string& heading)
{
    constexpr float kDown = 78, kTucked = 8;
    bool left = side == Side::Left;
    // Starts behind the page, at depth -1, and then moves out by its own width. A left panel 200
    // wide goes from 8..208 to -192..8, so 8 units stay tucked under the page's edge.
    Node* narrow =
        place(page(), pictureOrBlank(picture), left ? fromTop(kTucked, kDown) : fromTopRight(kTucked, kDown),
              left ? Anchor::kTopLeft : Anchor::kTopRight, -1);
    float width = narrow->getContentSize().width;
    addLabel(narrow, localeText(heading), {Anchor::kTop, {0, -34}},
             {.width = width - 2 * kMargin, .align = Align::Centre, .height = kRowHeight}, Anchor::kMiddle);
    narrow->runAction(moveBy(kSideSeconds, {left ? -width : width, 0}));
    return narrow;
}

GoodsPanel::PinPanel GoodsPanel::addPinPanel(const std::string& pin)
{
    constexpr Color kPinInk{68, 50, 57};
    Node* side = addSidePanel("selfMarket_sidePass_bg@2x.png", Side::Left, Text::kPin);
    int language = dataManager()->getLanguage();
    // In these two languages the hint is set smaller, at 19 instead of 22, within the same box of
    // 172 by 92.
    bool small = language == Language::kThai || language == Language::kTraditionalChinese;
    addLabel(side, localeText(Text::kPinHint), fromTop(26, 124),
             {.size = small ? 19.f : 22.f, .width = 172, .align = Align::Centre, .height = 92});
    // Returns the panel, so that the caller can add its button, and the label, so that it can
    // change the pin later.
    return {side, addLabel(side, pin, fromTop(26, 66),
                           {.size = 36, .width = 172, .align = Align::Centre, .color = kPinInk})};
}
