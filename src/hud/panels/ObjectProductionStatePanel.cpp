/*
 * Draws the balloon over an object from the state that its record has when init runs; the state is
 * not read again later. init places the balloon, showState picks the content, and the result is
 * kept in product_ for a picture or in icon_ for an icon node. startAnimation then lifts these
 * parts together, and isHit decides which of them takes a tap.
 */
#include "hud/panels/ObjectProductionStatePanel.h"

#include "data/records/MapObj.h"
#include "engine/core/CallIf.h"
#include "hud/panels/ObjectPictures.h"
#include "restaurant/model/CookManager.h"
#include "town/icons/StatusIcons.h"
#include "town/objects/TillhavenObject.h"
#include "ui/kit/Kit.h"
#include "ui/parts/ItemPictures.h"
#include "ui/screens/UIManager.h"

namespace {

enum Tag { kBalloon = 1, kWaterIcon = 2, kContent = 104 };
constexpr Point kIntoBalloon{0, 5};

bool hidesBalloons(int mode)
{
    using namespace MenuMode;
    return mode == kEdit || mode == kSow || mode == kInstall || mode == kPlace;
}

// Rises 60 while fading in, then sinks back 10, so a part ends 50 higher: a balloon placed at y
// -50 comes to rest at 0.
ActionRef rise()
{
    constexpr float kTime = 0.2f, kRate = 0.6f;
    return sequence({together({easeOut(moveBy(kTime, {0, 60}), kRate), easeOut(fadeIn(kTime), kRate)}),
                     moveBy(0.1f, {0, -10})});
}

}  // namespace

ObjectProductionStatePanel::ObjectProductionStatePanel(TillhavenObject* object, bool animate)
    : animate_(animate)
{
    setEObj(object);
}

bool ObjectProductionStatePanel::init()
{
    const MapObj* record = callIf(getEObj(), &TillhavenObject::getMapObj);
    // Without a record the panel stays empty but still counts as created. balloon_ is then null,
    // which is why startAnimation and isHit test it.
    if (!record) return true;
    state_ = record->getState();
    type_ = record->getObjType();
    middle_ = {type_ == otShed ? -20.0f : makesGoods(type_) ? -6.0f : 0, -50};
    balloon_ = place(this, pictureOrBlank("ballon_itemBg@2x.png"), middle_, Anchor::kMiddle);
    balloon_->setTag(kBalloon);

    showState(*record);
    // The badge does not take part in rise(), so it is placed at its final height at once: -50 +
    // 98 = 48.
    if (state_ == osComplete && record->getProductType() == ptItem)
        badge_ = addAmountBadge(this, "State_amount_bg@2x.png", record->getProduct_amount(),
                                middle_ + Point{0, 98}, Anchor::kMiddle, {1, 2}, kAmountBadgeZ);
    setVisible(!hidesBalloons(uiManager()->getMenuMode()));
    return true;
}

void ObjectProductionStatePanel::showState(const MapObj& record)
{
    switch (state_) {
        case osWater:
            showIcon<WaterWaitIcon>({0, 0}, kWaterIcon);
            balloon_->setScale(0.5f);  // its box takes the taps on the drop, which is smaller
            return balloon_->setVisible(false);
        case osComplete:
            return showReady(record);
        case osWither:
            if (type_ == otVault) return showProduct(make<Sprite>("stateVault_IconX@2x.png"));
            // The icon of a crop sits 50 higher: -50 + 5 + 50 puts it at y 5 instead of -45.
            return showIcon<RotIcon>(middle_ + kIntoBalloon + Point{0, type_ == otCrop ? 50.0f : 0},
                                     kContent);
        case osCompleteBuilding:
            if (type_ == otCookRoom) return showKitchen("");
            return showIcon<WaitingIcon>(middle_ + kIntoBalloon, kContent);
        // In these two states the balloon stays visible without any content.
        case osHarvesting:
        case osReadyGenerate:
            return;
        default:
            balloon_->setVisible(false);
    }
}

void ObjectProductionStatePanel::showReady(const MapObj& record)
{
    if (makesGoods(type_)) return showProduct(goodsPicture(record.getProduct_id()));
    if (type_ == otVault) return showProduct(yieldPicture(&record));
    if (type_ == otCookRoom) return showKitchen("stateRest_IconReady@2x.png");
    balloon_->setVisible(false);
    // balloon_ still holds the sprite after its removal. It is hidden as well, because isHit goes
    // by its visibility.
    balloon_->removeFromParent();
}

void ObjectProductionStatePanel::showKitchen(const std::string& idlePicture)
{
    // A finished dish goes before the picture that the caller wants for an idle kitchen.
    std::string name = cookManager()->hasCompleteCook() ? "stateRest_IconFin@2x.png" : idlePicture;
    if (name.empty())
        balloon_->setVisible(false);
    else
        showProduct(fieldIcon(name));
    uiManager()->refreshCookbutton();
}

void ObjectProductionStatePanel::showProduct(Ref<Sprite> picture)
{
    if (!picture) return;
    picture->setScale(0.8f);
    picture->setTag(kContent);
    product_ = place(this, picture, middle_ + kIntoBalloon, Anchor::kMiddle);
}

template <class Icon>
void ObjectProductionStatePanel::showIcon(Point at, int tag)
{
    auto icon = make<Icon>();
    icon->initWithEnabledAnimate(animate_, getEObj());
    icon->setPosition(at);
    // icon_ is only a weak reference; being a child of this panel is what keeps the icon alive.
    addChild(icon, 0, tag);
    icon_ = icon;
}

void ObjectProductionStatePanel::startAnimation()
{
    if (!balloon_) return;
    balloon_->runAction(rise());
    if (product_) product_->runAction(rise());
    // Icons rise only over goods makers and vaults. Elsewhere, such as over a crop, they stay
    // where showIcon put them.
    if (icon_ && (makesGoods(type_) || type_ == otVault)) icon_->runAction(rise());
}

bool ObjectProductionStatePanel::isHit(Point inWorld) const
{
    if (!isVisible()) return false;
    if (balloon_ && balloon_->isVisible()) return covers(balloon_, inWorld) || covers(badge_, inWorld);
    if (!icon_) return false;
    // Reached when the balloon is hidden. For the water drop the hidden balloon still supplies the
    // box for the tap.
    return covers(icon_->getTag() == kWaterIcon ? balloon_.get() : icon_.get(), inWorld);
}

void ObjectProductionStatePanel::generate() { callIf(getEObj(), &TillhavenObject::afterWatering); }
void ObjectProductionStatePanel::completeHarvest() { callIf(getEObj(), &TillhavenObject::harvest); }
void ObjectProductionStatePanel::clean() { callIf(getEObj(), &TillhavenObject::clean); }
