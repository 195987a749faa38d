/*
 * Supplies the common parts of a window about an object that grows, produces or is being built:
 * picture, name, lock, product, remaining time and price text. buildFor comes first and reports
 * whether there is something in progress to show. After that, updateTimer and updateLimit keep the
 * texts current; the time parts are created on the first call and reused. The values come from
 * record(), so they follow the object's present record.
 */
#include "hud/panels/ProductionWindow.h"

#include "data/codes/TownCodes.h"
#include "data/codes/texts/General.h"
#include "data/records/MapObj.h"
#include "data/store/DataManager.h"
#include "data/util/Bounds.h"
#include "hud/bars/CountLabel.h"
#include "hud/panels/ObjectPictures.h"
#include "quest/tutorial/TutorialArrow.h"
#include "town/objects/ObjectRules.h"
#include "town/objects/TillhavenObject.h"
#include "ui/kit/TimeTexts.h"
#include "ui/parts/ItemPictures.h"
#include "ui/parts/Price.h"

ProductionWindow::~ProductionWindow() { dataManager()->setFarmStayPassword(""); }

bool ProductionWindow::buildFor(TillhavenObject* object)
{
    build(object, "makeNow_item_bg@2x.png");
    addPicture();
    addName();
    addLock();
    addClose(fromTopRight(9, 8), Anchor::kMiddle);

    OBJECT_TYPE type = record()->getObjType();
    int state = record()->getState();
    bool building = makesGoods(type) || type == otVault;
    bool waits = state == osBuilding || state == osCompleteBuilding || isTermOver();
    // Goods makers and vaults go on when running, under construction or past their term; crops and
    // trees only when running; other types stop here. A vault in osWither passes through
    // isTermOver, while an empty one returns false with just picture, name, lock and close button.
    if (building ? !isRunning() && !waits : !isRunning() || (type != otCrop && type != otTree)) return false;
    addProduct();
    if (type == otVault && state != osBuilding) {
        // The band must exist before updateLimit, which returns at once without it.
        termTooltip_ = addBand("makeNow_bank_tootip@2x.png");
        updateLimit();
    }
    return true;
}

void ProductionWindow::addPicture()
{
    OBJECT_TYPE type = record()->getObjType();
    // A crop gets the empty field as its ground, with its own foot 5 higher than the field's: -24
    // against -29.
    if (type == otCrop)
        place(panel(), fitted(assetPicture("%d.png", kEmptyFieldId), kObjectBox, 2), fromMiddle(0, -29),
              Anchor::kBottom, kContentZ);
    picture_ =
        place(panel(), fitted(townPicture(record()->getRes_id()), {130, 114}, 2),
              fromMiddle(0, type == otCrop || type == otVault ? -24 : -44), Anchor::kBottom, kContentZ);
}

Node* ProductionWindow::addBand(const char* background)
{
    constexpr float kRoomAbove = 122;
    if (picture_) {
        // Shrinks the picture to at most 122 high and never enlarges it: one of height 244 gets a
        // scale of 0.5 or less. Its foot then moves to the top edge of the band, so that it stands
        // on it.
        picture_->setScale(std::min(picture_->getScale(), kRoomAbove / picture_->getContentSize().height));
        picture_->setPosition(kTooltip.on(panel()));
    }
    return place(panel(), pictureOrBlank(background), kTooltip, Anchor::kTop, kContentZ);
}

void ProductionWindow::addName()
{
    auto name = make<OutlinedLabel>(dataManager()->getLocaleItemName(record()->getObjID()),
                                    OutlineStyle{.width = 280, .align = Align::Centre, .height = 24});
    place(panel(), name, {Anchor::kTop, {0, -name->getContentSize().height / 2 - 9}}, Anchor::kTop,
          kContentZ);
}

void ProductionWindow::addLock()
{
    // Can be called again at any time after build: a lock that is already there is kept, and no
    // second one is added.
    if (lock_ || !object() || !object()->getSecretFarmStayInfo()) return;
    lock_ = place(panel(), "shop_lock_icon@2x.png", fromTopRight(82, 56), Anchor::kTopLeft, 15);
}

void ProductionWindow::addProduct()
{
    Point at = Spot(Anchor::kLeft, {30, -74}).on(panel());
    int amount = showsAmountOf(record()->getProductType()) ? record()->getProduct_amount() : 0;
    // The badge is placed from the unshifted position. Only when there is one does the product
    // picture move up by 16, from -74 to -58.
    if (addAmountBadge(panel(), "makeNow_amount_bg@2x.png", amount, at + Point{-10, -48}, Anchor::kBottomLeft,
                       {1, 3}, kAmountBadgeZ))
        at.y += 16;
    place(panel(), filling(yieldPicture(record()), kGoodsBox), at, Anchor::kLeft, kContentZ);
}

// ---------------------------------------------------------------- Time

int64_t ProductionWindow::secondsLeft() const { return Timing(record()).secondsLeft(); }

// The building time is in seconds, the clock in milliseconds. With 60 to build and a start 45,500
// ms ago, 45 have passed and 15 are left. The result is negative once the time is over.
int64_t ProductionWindow::constructionLeft() const
{
    return record()->getTime_construct() -
           wideDifference(dataManager()->getServerTimeByMSec(), record()->getStartTime()) / 1000;
}

bool ProductionWindow::isRunning() const
{
    // Depends on the order of the state codes: everything from osSeed to osGrowing counts as
    // running.
    return record()->getState() >= osSeed && record()->getState() <= osGrowing;
}

bool ProductionWindow::isTermOver() const
{
    return record()->getObjType() == otVault && record()->getState() == osWither;
}

void ProductionWindow::updateTimer(int64_t secondsLeft) { showTime(convertSecToGenerateHMS(secondsLeft)); }

void ProductionWindow::showTime(const std::string& text)
{
    constexpr int kIconTag = 3;
    // Later calls only change the text. The icon and caption are made once, and the icon follows
    // the state at the first call.
    if (time_) return time_->setString(text);
    bool building = record()->getState() == osBuilding;
    if (auto* icon =
            place(panel(), building ? "C_StatusIcon_Buildtime@2x.png" : "C_StatusIcon_Producttime@2x.png",
                  fromMiddle(-22, -38), Anchor::kTopLeft, kContentZ))
        icon->setTag(kIconTag);
    addLabel(panel(), localeText(Text::kTimeLeft), fromMiddle(24, -46),
             {.width = 112, .align = Align::Centre, .height = 24}, Anchor::kTopLeft, kTextZ);
    time_ = CountLabel::add(panel(), {fromMiddle(44, -81), 148, Ink::kBrown, Anchor::kTop, 24, kTextZ});
    time_->setString(text);
}

void ProductionWindow::updateLimit()
{
    if (!termTooltip_) return;
    auto [term, urgent] = termText(record()->getExpireTime() / 1000);
    // Stores the new text and compares it with the old one, so that frequent calls rebuild the
    // label only when the wording changes.
    if (std::exchange(term_, term) == term) return;
    // The old label has to go first, or both texts would lie on top of each other.
    termTooltip_->removeAllChildren();
    addOutlinedLabel(termTooltip_, term, {Anchor::kTop, {0, -16}},
                     {.width = 260,
                      .align = Align::Centre,
                      .color = Ink::kCream,
                      .edge = urgent ? Ink::kShort : Ink::kBrown,
                      .height = 24},
                     Anchor::kTop);
}

// ---------------------------------------------------------------- The main button

Label* ProductionWindow::addPriceText(Node* button, const PriceText& text)
{
    return addLabel(
        button, shortPrice(text.amount), {Anchor::kLeft, {text.x, -4}},
        {.size = 30, .width = text.width, .align = Align::Centre, .color = text.color, .height = 30},
        Anchor::kLeft, 1);
}

// Adds an arrow in just two tutorial steps; otherwise the price is left as it is.
void ProductionWindow::addTutorialArrow(Node* price)
{
    if (tutorialAt(TutorialStep::kTapBusyShed)) TutorialArrow::add(price, ArrowPoints::kRight, {-110, 20});
    if (tutorialAt(TutorialStep::kTapHungryFactory))
        TutorialArrow::add(price, ArrowPoints::kRight, {-70, 230});
}
