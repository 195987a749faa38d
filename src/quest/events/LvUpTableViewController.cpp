/*
 * Lays out a card for each unlocked object in a row and scrolls the row sideways. init() places
 * the cards and derives contentWidth_, from which lowestX() gives the position that shows the
 * row's right end; 0 shows its left end. A drag moves the row directly, and its last step starts a
 * fling that glide() plays step by step. springBack() returns the row when it passes an end, and
 * draw() keeps the scroll bar in step with the position.
 */
#include "quest/events/LvUpTableViewController.h"

#include <cmath>

#include "data/codes/TownCodes.h"
#include "data/codes/texts/General.h"
#include "data/records/MapObj.h"
#include "data/store/DataManager.h"
#include "ui/kit/Kit.h"
#include "ui/kit/TouchPriority.h"
#include "ui/kit/UIKitScrollBar.h"
#include "ui/kit/UINode.h"
#include "ui/lists/Throw.h"
#include "ui/parts/Card.h"
#include "ui/parts/ItemPictures.h"

namespace {

constexpr int kBarZ = 200;
constexpr int kCashBonus = 30000, kExtraField = 0;  // special ids in the list of unlocked objects
// Heights are negative because the content lies below the node. The second line is at -85 - 204 =
// -289.
constexpr float kGap = 8, kCardWidth = 294, kTop = -85, kSecondLine = kTop - 204;
constexpr const char* kCard = "lvUp_item_bg@2x.png";

}  // namespace

// ---------------------------------------------------------------- A cell

bool LvUpItem::init(const MapObj& object)
{
    std::string name = dataManager()->getLocaleItemName(object.getObjID());
    if (object.getObjID() == kCashBonus) {
        addCard("lvUp_itemCash@2x.png", localeText(Text::kLevelUpCash));
        addOutlinedLabel(
            this, localeText(Text::kLevelUpCashGift, object.getAmount()), {22, kSecondLine},
            {.size = 26, .width = 260, .align = Align::Centre, .edge = Ink::kGreen, .height = 26});
    } else if (object.getObjID() == kExtraField) {
        addCard("lvUp_itemFarm@2x.png", formatText("%s +%d", name, object.getAmount()));
        addOutlinedLabel(this, sizeText(&object), {24, kSecondLine},
                         {.size = 26, .width = 120, .color = {255, 246, 170}, .edge = {110, 49, 0}});
    } else {
        addCard(kCard, name);
        showObject(object);
    }
    return true;
}

void LvUpItem::addCard(const char* background, const std::string& title)
{
    place(this, background, {kGap, kTop});
    addOutlinedLabel(this, title, {22, kTop - 12},
                     {.size = 26, .width = 260, .align = Align::Centre, .height = 30}, Anchor::kTopLeft, 1);
}

void LvUpItem::showObject(const MapObj& object)
{
    constexpr Size kBox{127, 99};
    // A crop stands on a picture of an empty field, which must be placed first to lie behind it.
    if (object.getObjType() == otCrop)
        place(this, fitted(assetPicture("%d.png", kEmptyFieldId), kBox, 2), {kCardWidth / 2, -335},
              Anchor::kBottom);
    place(this, fitted(objectPicture(object.getRes_id()), kBox, 2), {kCardWidth / 2, -330}, Anchor::kBottom);
    addOutlinedLabel(this, sizeText(&object), {30, kSecondLine},
                     {.size = 26, .width = 260, .color = Ink::kPaleGreen, .edge = Ink::kGreen});
    addOutlinedLabel(this, formatText("Lv.%d", object.getReq_level()), {212, kSecondLine},
                     {.size = 26, .edge = Ink::kGreen});
}

// ---------------------------------------------------------------- The row

bool LvUpTableViewController::init()
{
    Ref<Sprite> card = picture(kCard);
    // Without the card's picture, the stride is 294 + 8 = 302.
    float stride = (card ? card->getContentSize().width : kCardWidth) + kGap;
    Ref<Array> objects = dataManager()->upgradeItemListByUserLevel();
    int cells = 0;
    for (int i = 0; objects && i < objects->count(); ++i) {
        // An entry that isn't a MapObj is skipped and leaves no hole, as only placed cards advance
        // the count.
        if (auto* object = objects->at<MapObj>(i))
            place(this, make<LvUpItem>(*object), {stride * static_cast<float>(cells++), 0});
    }
    // The extra gap gives the last card the same margin as the first. Five cards with a stride of
    // 302 make 1518.
    contentWidth_ = stride * static_cast<float>(cells) + kGap;
    if (cells > 0) addScrollBar(cells);
    setTouchEnabled(true);
    return true;
}

void LvUpTableViewController::addScrollBar(int cells)
{
    Size window = UINode::getRealWinsize();
    bool scrolls = lowestX() <= 0;
    // The thumb covers three cells' share of the window. With five cells and a window 1000 wide,
    // it is 600 long and has a track of 400.
    float thumb = scrolls ? window.width / static_cast<float>(cells) * 3 : 0;
    float track = scrolls ? window.width - thumb : 0;
    auto bar = make<UIKitScrollBar>();
    bar->initWithRect({0, 15, track, window.height}, {thumb, 0}, E_SCROLLBAR_DIR::Horizontal);
    bar->show();
    // The bar belongs to the window and not to the row, so it stays in place while the row
    // scrolls.
    window_->addChild(bar, kBarZ);
    bar_ = bar;
}

// A window 1000 wide and a row of 1518 give -518.
float LvUpTableViewController::lowestX() const { return UINode::getRealWinsize().width - contentWidth_; }

void LvUpTableViewController::draw()
{
    // The bar gets a fraction from 0 to -1 between the ends: with a lowest x of -518, a row at
    // -259 gives -0.5. The check for 0 avoids a division by zero.
    if (bar_) bar_->update(lowestX() == 0 ? 0 : getPosition().x / std::abs(lowestX()));
}

void LvUpTableViewController::registerWithTouchDispatcher()
{
    TouchDispatcher::shared().addTargeted(this, TouchPriority::kWindow, false);
}

void LvUpTableViewController::scrollOn(float way)
{
    // A row that fits doesn't scroll. The check also keeps the lower bound of std::clamp below the
    // upper one, as it requires.
    if (lowestX() >= 0) return;
    stopAllActions();
    // A running fling would otherwise keep moving the row after the wheel has set its position.
    unschedule(&LvUpTableViewController::glide);
    setPositionX(std::clamp(getPosition().x - way, lowestX(), 0.0f));
}

bool LvUpTableViewController::ccTouchBegan(Touch*)
{
    // Otherwise a tap without a move would fling the row with the last step of the previous drag.
    lastStep_ = 0;
    stopAllActions();
    unschedule(&LvUpTableViewController::glide);
    return true;
}

void LvUpTableViewController::ccTouchMoved(Touch* touch)
{
    float x = getPosition().x;
    lastStep_ = (touch->getLocation().x - touch->getPreviousLocation().x) * UINode::UI_CONTENT_SCALE_FACTOR();
    // At the right end or beyond either end, the row follows at half speed: a step of 20 moves it
    // by 10.
    setPositionX(x + (x > 0 || x <= lowestX() ? lastStep_ / 2 : lastStep_));
}

void LvUpTableViewController::ccTouchEnded(Touch*)
{
    // A row beyond its end springs back instead of gliding, and a last step below 1 counts as
    // standing still.
    if (springBack() || std::abs(lastStep_) < 1) return;
    fling_ = glideSteps(lastStep_);
    schedule(&LvUpTableViewController::glide);
}

bool LvUpTableViewController::springBack()
{
    float x = getPosition().x;
    // A row that fits has a lowest x above 0, so at 0 it already counts as beyond its end. The
    // target below is then min(lowestX(), 0) = 0, which brings it back to the left.
    if (x <= 0 && x > lowestX()) return false;
    // The leading :: selects the free function; without it, the name would mean this method.
    runAction(::springBack({x > 0 ? 0 : std::min(lowestX(), 0.0f), 0}));
    return true;
}

void LvUpTableViewController::glide()
{
    // The check runs before each step, so a fling that passes an end stops there and the row
    // springs back, whatever steps remain.
    if (fling_.empty() || springBack()) return unschedule(&LvUpTableViewController::glide);
    setPositionX(getPosition().x + fling_.back());
    fling_.pop_back();
}
