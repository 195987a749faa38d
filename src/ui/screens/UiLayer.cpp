/*
 * Shows amounts and icons above the town when something is gained or finished. The show methods
 * find a starting point with placeOf, make an effect and add it to the layer. The fly helpers also
 * give the effect its targets, as offsets from that start, while showAmount just places a number.
 * Many targets depend on whether the player is at home: there the HUD panels supply them, and in a
 * friend's town a spot near the right edge takes their place. The layer remembers one effect, the
 * last clock of showQuickEffectAni, so that the next call can replace it.
 */
#include "ui/screens/UiLayer.h"

#include <cmath>
#include <optional>

#include "data/codes/ObjectTypes.h"
#include "data/records/MapObj.h"
#include "data/store/DataManager.h"
#include "engine/core/CallIf.h"
#include "game/rules/HarvestYield.h"
#include "town/effects/FlyingCurrency.h"
#include "town/effects/GoodObjectTakeShowInfo.h"
#include "town/effects/ObjectTakeShowInfo.h"
#include "town/effects/QuickShowCashInfo.h"
#include "town/effects/RisingAmount.h"
#include "town/icons/StatusIcons.h"
#include "town/layers/TownFieldLayer.h"
#include "town/objects/TillhavenObject.h"
#include "town/scenes/TownScene.h"
#include "ui/dialogs/THAlertView.h"
#include "ui/kit/UINode.h"
#include "ui/screens/UIManager.h"
#include "villager/walking/Villager.h"

namespace {

// The quick-finish price shares this z; the clock and the revival icon use much higher ones.
constexpr int kEffects = 57;  // z of the effects

// The middle of a town object or villager, in screen coordinates.
template <class Thing>
Point placeOf(const Thing* thing)
{
    // The field can be scrolled and zoomed, so the thing's middle is multiplied by the field's
    // scale, moved by the field's origin and then converted to this layer's units. The height is
    // subtracted because the rect's origin is its top edge: origin (100, 200) with size 40 × 60
    // has its middle at (120, 170). With a field at (10, 20) and scale 0.5 that becomes (70, 105)
    // before the conversion. Without a field or a thing, the centre of the screen is used.
    Node* field = callIf(uiManager()->getTownScene(), &TownScene::getFdLayer);
    if (!field || !thing) return UINode::getCenterPoint();
    Point origin = field->getBoundingBox().origin;
    Rect rect = thing->getObjectRect();
    Point middle = rect.origin + Point{rect.size.width, -rect.size.height} * 0.5f;
    return (origin + middle * field->getScale()) * UINode::UI_CONTENT_SCALE_FACTOR();
}

template <class Effect>
void showAmount(UiLayer* layer, TillhavenObject* object, int amount)
{
    // Backgrounds and field sceneries are as large as the town, so their amount appears in the middle of the
    // screen.
    int type = object ? object->getMapObj()->getObjType() : otBackground;
    // A null object was given the type otBackground above, so it takes this path too.
    bool everywhere = type == otBackground || type == otFieldScenery;
    auto effect = make<Effect>();
    effect->initWithValue(amount);
    effect->setPosition(everywhere ? UINode::getCenterPoint() : placeOf(object));
    layer->addChild(effect, kEffects, 0);
}

// The places to which gains fly. In a friend's town all gains fly to the same place.
Point inventory() { return {UINode::getRealWinsize().width, 0}; }
Point level() { return {0, UINode::getRealWinsize().height}; }
// A caller can pass its own y to keep one gain apart: hearts from villagers pass 72, while the
// other gains use 36.
Point inFriendsTown(float y = 36) { return {UINode::getRealWinsize().width - 40, y}; }
bool isMyTown() { return dataManager()->isMyTown(); }
// `friendsY` counts only in a friend's town; at home the social panel decides the place.
Point hearts(float friendsY = 36)
{
    return isMyTown() ? uiManager()->getSocialPanelPosition() + Point{100, 40} : inFriendsTown(friendsY);
}
// `besideIt` shifts the target sideways, and only at home. With the panel at (500, 600), gold from
// objects flies to (600, 640) and gold from villagers, which passes −70, to (430, 640).
Point gold(float besideIt = 100)
{
    return isMyTown() ? uiManager()->getGoldPanelPosition() + Point{besideIt, 40} : inFriendsTown();
}
Point cash() { return isMyTown() ? uiManager()->getCashPanelPosition() + Point{100, 40} : inFriendsTown(); }

// Offsets are relative to the start: a flight from (300, 200) to (900, 0) is stored as (600,
// −200). Callers initialise the effect first, and offsets and position are set before it joins the
// layer. If `toInventory` is empty, the effect's inventory offset is left untouched.
template <class Effect>
void fly(UiLayer* layer, const Ref<Effect>& effect, Point from, std::optional<Point> toInventory,
         Point toPanel)
{
    if (toInventory) effect->setSubInvenPos(*toInventory - from);
    effect->setSubPanelPos(toPanel - from);
    effect->setPosition(from);
    layer->addChild(effect, kEffects, 0);
}

// Gains from a villager have one target, so no inventory place is passed on.
template <class Effect>
void flyFrom(UiLayer* layer, Villager* villager, int amount, int icons, Point toPanel)
{
    auto effect = make<Effect>();
    effect->initWithVilObj(villager, amount, icons);
    fly(layer, effect, placeOf(villager), {}, toPanel);
}

// The type of the second argument selects this overload. `toInventory` is empty for hearts, and
// equals the panel's place for gold and cash.
template <class Effect>
void flyFrom(UiLayer* layer, TillhavenObject* object, int amount, std::optional<Point> toInventory,
             Point toPanel)
{
    auto effect = make<Effect>();
    effect->initWithTillhavenObj(object, amount);
    fly(layer, effect, placeOf(object), toInventory, toPanel);
}

}  // namespace

bool UiLayer::init()
{
    if (!Layer::init()) return false;
    setAnchorPoint({0, 0});
    setContentSize(UINode::getUIFullSize());
    // Cancels the factor by which placeOf multiplies: with a factor of 2 the layer has scale 0.5,
    // and a child at (200, 100) appears at (100, 50) in the parent.
    setScale(1 / UINode::UI_CONTENT_SCALE_FACTOR());
    return true;
}

void UiLayer::removeAlertView()
{
    for (auto& child : getChildren()) {
        if (as<THAlertView>(child)) removeChild(child);
    }
}

// ---------------------------------------------------------------- Amounts

void UiLayer::showGoldInfoPanel(TillhavenObject* object, int amount)
{
    showAmount<ShowGoldInfo>(this, object, amount);
}

void UiLayer::showCashInfoPanel(TillhavenObject* object, int amount)
{
    showAmount<ShowCashInfo>(this, object, amount);
}

void UiLayer::showHeartInfoPanel(TillhavenObject* object, int amount)
{
    showAmount<ShowHeartInfo>(this, object, amount);
}

void UiLayer::showQuickEffectAni(TillhavenObject* object, int amount, PRODUCT_TYPE currency)
{
    // At z 1001 the clock lies above the price and above the revival icons, which have z 1000.
    constexpr int kPrice = 100000, kClock = 100001, kClockZ = 1001;
    Point at = placeOf(object);
    // The handle is weak, so a clock that has already gone needs no removal. The price label is
    // not tracked here.
    if (quickFinish_) quickFinish_->removeFromParent();
    auto clock = make<QuickFinishIcon>();
    clock->initWithEnabledActionAnimate(true, object);
    // Whole coordinates for the clock: (120.7, 80.4) becomes (120, 85). The price keeps the
    // fractions.
    clock->setPosition(std::trunc(at.x), std::trunc(at.y) + 5);
    addChild(clock, kClockZ, kClock);
    quickFinish_ = clock;

    auto price = make<QuickShowCashInfo>();
    price->initWithValue(amount, currency);
    price->setPosition(at + Point{0, 60});
    addChild(price, kEffects, kPrice);
}

void UiLayer::showRevivalEffectAni(TillhavenObject* object)
{
    constexpr int kFirst = 100002, kZ = 1000;
    auto icon = make<RevivalIcon>();
    icon->initWithEnabledActionAnimate(true, object);
    icon->setPosition(placeOf(object) + Point{0, 10});
    // The revive count makes the tag differ from one revival to the next: a count of 3 gives
    // 100005. Counting from 100002 keeps clear of the two tags in showQuickEffectAni.
    addChild(icon, kZ, kFirst + dataManager()->getReviveCount());
}

// ---------------------------------------------------------------- Gains

void UiLayer::showTakeItemIcon(TillhavenObject* object)
{
    if (!object) return;
    int amount = harvestAmount(object->getMapObj());
    // Only a harvest of two or more takes the effect that is given an amount; one item or none
    // continues below.
    if (amount > 1) return showTakeGoodItemIcon(object, amount);
    auto effect = make<ObjectTakeShowInfo>();
    effect->initWithTHObj(object);
    fly(this, effect, placeOf(object), inventory(), level());
}

void UiLayer::showTakeItemIcon(Villager* villager, MapObj* item)
{
    auto effect = make<ObjectTakeShowInfo>();
    effect->initWithMapObj(item);
    fly(this, effect, placeOf(villager), inventory(), level());
}

void UiLayer::showTakeGoodItemIcon(TillhavenObject* object, int amount)
{
    auto effect = make<GoodObjectTakeShowInfo>();
    effect->initWithTillhavenObj(object, amount, 0);
    fly(this, effect, placeOf(object), inventory(), level());
}

void UiLayer::showTakeExpIcon(Villager* villager, int amount, int icons)
{
    // Experience from a villager flies to the level only at home, whereas experience from an
    // object goes there in a friend's town too.
    flyFrom<ObjectTakeExpShowInfo>(this, villager, amount, icons, isMyTown() ? level() : inFriendsTown());
}

void UiLayer::showTakeExpObjectIcon(TillhavenObject* object, int amount)
{
    flyFrom<ObjectTakeExpShowInfo>(this, object, amount, inventory(), level());
}

void UiLayer::showTakeHeartIcon(Villager* villager, int amount, int icons)
{
    flyFrom<ObjectTakeHeartShowInfo>(this, villager, amount, icons, hearts(72));
}

void UiLayer::showTakeHeartObjectIcon(TillhavenObject* object, int amount)
{
    flyFrom<ObjectTakeHeartShowInfo>(this, object, amount, {}, hearts());
}

void UiLayer::showTakeGoldIcon(Villager* villager, int amount, int icons)
{
    flyFrom<ObjectTakeGoldShowInfo>(this, villager, amount, icons, gold(-70));
}

void UiLayer::showTakeGoldObjectIcon(TillhavenObject* object, int amount)
{
    flyFrom<ObjectTakeGoldShowInfo>(this, object, amount, gold(), gold());
}

void UiLayer::showTakeCashObjectIcon(TillhavenObject* object, int amount)
{
    flyFrom<ObjectTakeCashShowInfo>(this, object, amount, cash(), cash());
}
