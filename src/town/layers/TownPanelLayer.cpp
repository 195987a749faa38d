/*
 * Keeps panels, the round menu and the eco tag over their owners while the field is panned and
 * zoomed, and moves cards apart when they would cover each other. `FieldView` turns field
 * positions into window positions, which are then converted to the design units of this layer. Two
 * timers share the work of keeping apart: `findRoom` sets a goal for each panel's offset, and
 * `glideAside` moves the panel towards it. Code that follows the field adds the current offset to
 * the owner's position, so the two movements do not undo each other. The menu, the arrow and the
 * tag's owner are weak references and can become empty.
 */
#include "town/layers/TownPanelLayer.h"

#include <algorithm>
#include <cmath>

#include "data/codes/TownCodes.h"
#include "data/records/MapObj.h"
#include "engine/core/CallIf.h"
#include "game/flow/GameManager.h"
#include "hud/menus/TownMenuLayer.h"
#include "hud/panels/RevivalPanels.h"
#include "hud/panels/THStatePanel.h"
#include "hud/ring/ObjectEditPanel.h"
#include "hud/ring/ObjectMenuPanel.h"
#include "quest/tutorial/TutorialArrow.h"
#include "town/buildings/THHouse.h"
#include "town/layers/CardSpacing.h"
#include "town/layers/TownFieldLayer.h"
#include "town/scenes/TownScene.h"
#include "ui/kit/Kit.h"
#include "ui/kit/UINode.h"
#include "ui/screens/UIManager.h"
#include "villager/rules/VillagerManager.h"
#include "villager/walking/Villager.h"
#include "villager/walking/VillagerActPanels.h"
#include "villager/walking/VillagerSocialPanel.h"

namespace {

constexpr int kMenuZ = 1, kEcoTagZ = 20;
constexpr float kEcoTagInSky = 286 - 50;  // above the map's top corner
constexpr float kBarsAndRise = 78;        // what the HUD takes at the upper edge, and how far a tag rises
constexpr float kBelowVillagerTop = 30, kBelowLowVillagerTop = 14;

// Converts positions on the zoomed and panned field to positions in the window.
struct FieldView {
    // Without a town scene or field layer the defaults remain, and `at` returns its argument
    // unchanged.
    FieldView()
    {
        auto* field = callIf(uiManager()->getTownScene(), &TownScene::getFdLayer);
        if (!field) return;
        origin = field->getBoundingBox().origin;
        scale = field->getScale();
    }
    Point at(Point onField) const { return origin + onField * scale; }

    // The origin of an object's rectangle is its top left corner.
    Point topOf(const Rect& rect) const { return at(rect.origin + Point{rect.size.width / 2, 0}); }
    // Half the height is subtracted because the origin is at the top and y grows upwards. With the
    // field at (0, 0) and a scale of 2, a rectangle at (100, 200) of 40 by 60 has its top at (240,
    // 400) and its middle at (240, 340).
    Point middleOf(const Rect& rect) const { return topOf(rect) - Point{0, rect.size.height * scale / 2}; }

    Point origin;
    float scale = 1;
};

// `init` scales the layer by the inverse of this factor, so a child at the result appears at the
// given window point.
Point inDesignUnits(Point inWindow) { return inWindow * UINode::UI_CONTENT_SCALE_FACTOR(); }

// The shift is added after the conversion to window positions, so it is the same at every zoom.
// Only the shift for water is multiplied by the zoom: a tree at zoom 0.5 gets -0.5 * 50 = -25.
Point panelShift(const MapObj* record, float zoom)
{
    if (record->getObjID() == kEmptyFieldId) return {0, 15};
    int type = record->getObjType();
    if (record->getState() == osWater) return {0, -zoom * (type == otTree ? 50 : 10)};
    return type == otCrop   ? Point{0, 50}
           : type == otShed ? Point{28, 0}
                            : Point{type == otFactory ? 6.f : 0, 0};
}

Point overObject(TillhavenObject* object, const FieldView& view)
{
    return inDesignUnits(view.topOf(object->getObjectRect()) + panelShift(object->getMapObj(), view.scale));
}

Point overVillager(THStatePanel* panel, const FieldView& view, float lower = 0)
{
    // The distance is subtracted before the conversion, so it shrinks with the field. For a
    // catchable villager it is 30 + 14 = 44 on the field, which is 22 in the window at a scale of
    // 0.5.
    return inDesignUnits(view.at(panel->getObjectRect().origin - Point{0, kBelowVillagerTop + lower}));
}

Point overMovedVillager(THStatePanel* panel, const FieldView& view)
{
    bool low = callIf(panel->getVilObj(), &Villager::getVillagerType) == VillagerType::kCatchable;
    return overVillager(panel, view, low ? kBelowLowVillagerTop : 0);
}

// The panel of an object that is lower on the screen is drawn above the others.
int zAt(Point onField) { return cutToInt(onField.x - onField.y * 1000); }

int zOverVillager(THStatePanel* panel)
{
    // A question has a fixed z of 30. Other panels are sorted by their villager: (300, 200) gives
    // 300 - 200000 = -199700 and (300, 199) gives -198700, so the second is drawn on top. x only
    // decides between nearly equal heights.
    return as<VillagerActQuestionPanel>(panel) ? TownPanelLayer::kAskingZ
                                               : zAt(panel->getVilObj()->getPosition());
}

Rect around(const Rect& a, const Rect& b)
{
    const Point low{std::min(a.minX(), b.minX()), std::min(a.minY(), b.minY())};
    return {low, {std::max(a.maxX(), b.maxX()) - low.x, std::max(a.maxY(), b.maxY()) - low.y}};
}

bool meet(const Rect& a, const Rect& b)
{
    // The comparisons are strict, so boxes that only share an edge do not meet: 0 to 10 and 10 to
    // 20 are apart.
    return a.minX() < b.maxX() && b.minX() < a.maxX() && a.minY() < b.maxY() && b.minY() < a.maxY();
}

// Calls `take` for each visible picture.
template <class Take>
void forEachPicture(const Node* node, const Take& take)
{
    // A hidden node ends the search for its whole branch. A sprite with zero opacity is only left
    // out itself, and its children are still visited.
    if (!node || !node->isVisible()) return;
    if (as<const Sprite>(node) && node->getOpacity() > 0) take(node);
    for (auto& child : node->getChildren()) forEachPicture(child, take);
}

bool isSocial(const Ref<THStatePanel>& panel) { return as<VillagerSocialPanel>(panel) != nullptr; }

}  // namespace

TownPanelLayer::TownPanelLayer() = default;
TownPanelLayer::~TownPanelLayer() = default;

bool TownPanelLayer::init()
{
    if (!Layer::init()) return false;
    setContentSize(UINode::getUIFullSize());
    setScale(1 / UINode::UI_CONTENT_SCALE_FACTOR());
    setAnchorPoint(Anchor::kBottomLeft);
    setTouchEnabled(true);
    // The costly search for room runs five times a second; the movement has no interval, so that
    // it looks smooth.
    schedule(&TownPanelLayer::findRoom, 0.2f);
    schedule(&TownPanelLayer::glideAside);
    return true;
}

// ---------------------------------------------------------------- State panels

void TownPanelLayer::addStatePanel(THStatePanel* panel)
{
    TillhavenObject* object = panel ? panel->getEObj() : nullptr;
    if (!object) return;
    panels_.push_back(panel);
    // A panel added while the panels are switched off must start hidden, as `showStatePanel` only
    // reaches panels already in the list.
    panel->setVisible(panelsShown_);
    Point at = overObject(object, FieldView()) + Point{0, panel->getContentSize().height / 2};
    place(this, panels_.back(), at, Anchor::kMiddle,
          zAt(object->getPosition() - Point{0, object->getContentSize().height}));
}

void TownPanelLayer::addVillagerStatePanel(THStatePanel* panel)
{
    if (!panel || !panel->getVilObj()) return;
    panels_.push_back(panel);
    place(this, panels_.back(), overVillager(panel, FieldView()), Anchor::kBottom, zOverVillager(panel));
}

void TownPanelLayer::removeStatePanel(THStatePanel* panel)
{
    // The list may hold the last reference, so this one keeps the panel alive until it has been
    // discarded.
    Ref<THStatePanel> leaving = panel;
    std::erase(panels_, leaving);
    discard(leaving);
}

void TownPanelLayer::takeOff(Ref<Node> node)
{
    if (!node) return;
    auto* panel = as<THStatePanel>(node);
    // A state panel has to leave through its layer. If it only left its parent, `panels_` would
    // still hold it and go on moving it.
    if (auto* layer = panel ? as<TownPanelLayer>(panel->getParent()) : nullptr)
        layer->removeStatePanel(panel);
    else
        node->removeFromParent();
}

void TownPanelLayer::removeAllStatePanel()
{
    // The list is emptied before the first panel is detached, so code that runs during the removal
    // finds no panels here.
    for (auto& panel : std::exchange(panels_, {})) panel->removeFromParent();
}

void TownPanelLayer::removeSelectedStatePanel()
{
    // The loop runs over a copy because `removeStatePanel` erases from `panels_`, which would
    // invalidate the iteration.
    for (auto& panel : std::vector(panels_)) {
        if (!isSocial(panel)) removeStatePanel(panel);
    }
}

void TownPanelLayer::showStatePanel(bool show)
{
    // The flag outlives this call: new object panels start with it, and `hideIconsOverSpeech` uses
    // it so that it does not bring back panels that were switched off.
    panelsShown_ = show;
    moveObjectMenu();
    for (auto& panel : panels_) panel->setVisible(show);
}

void TownPanelLayer::showSelectedStatePanel(bool show)
{
    panelsShown_ = show;
    moveObjectMenu();
    for (auto& panel : panels_) {
        if (!isSocial(panel) && !as<RevivalPicket>(panel)) panel->setVisible(show);
    }
}

// The idle town hides the layer. A click that brings it back was aimed at what lies below.
void TownPanelLayer::setVisible(bool visible)
{
    constexpr float kSeen = 0.3f;
    if (visible == isVisible()) return;
    Layer::setVisible(visible);
    // Touches are off from the moment the visibility changes, in both directions. Only showing the
    // layer starts the timer that turns them on again.
    takesTouches_ = false;
    if (visible) scheduleOnce(&TownPanelLayer::takeTouches, kSeen);
}

Node* TownPanelLayer::getTouchedObject(Point inWorld)
{
    int mode = uiManager()->getMenuMode();
    if (mode == MenuMode::kEdit || mode == MenuMode::kSow) return nullptr;
    Ref<THStatePanel> top;
    for (auto& panel : panels_) {
        // With equal z the later panel wins, because `panels_` is in the order of adding and the
        // comparison includes equality.
        if ((!top || panel->getZOrder() >= top->getZOrder()) && panel->isHit(inWorld)) top = panel;
    }
    if (!top) return nullptr;
    // A hit has a side effect: a villager that is being held is dropped before the owner is
    // returned.
    uiManager()->forceDropVillager();
    return top->getEObj() ? static_cast<Node*>(top->getEObj()) : top->getVilObj();
}

// ---------------------------------------------------------------- Following the field

void TownPanelLayer::moveObjectMenu()
{
    using namespace MenuMode;
    // In these modes only the round menu follows the field. A busy menu is left alone, so that its
    // position is not changed meanwhile.
    if (int mode = uiManager()->getMenuMode();
        mode == kEdit || mode == kShop || mode == kInstall || mode == kPlace) {
        if (menu_ && !menu_->isBusy()) placeMenu();
        return;
    }
    // One view serves all panels, as the field does not move during the loop. Without the added
    // offset, a card that stands aside would jump back to its owner whenever the field moves.
    FieldView view;
    for (auto& panel : panels_) {
        if (auto* object = panel->getEObj())
            panel->setPosition(overObject(object, view) + panel->getAside());
        else if (panel->getVilObj())
            panel->setPosition(overMovedVillager(panel, view) + panel->getAside());
    }
    if (arrow_) arrow_->setMove();
}

void TownPanelLayer::vilOnlyMoveObjectMenu()
{
    for (auto& panel : panels_) moveSocialPanel(panel);
}

void TownPanelLayer::moveSocialPanel(THStatePanel* panel)
{
    if (!panel || !panel->getVilObj()) return;
    panel->setPosition(overMovedVillager(panel, FieldView()) + panel->getAside());
    // A walking villager changes its height on the screen, so the z has to be renewed along with
    // the position.
    reorderChild(panel, zOverVillager(panel));
}

// ---------------------------------------------------------------- Keeping apart

Rect TownPanelLayer::boxOf(const Node* node) const
{
    // Two opposite corners are converted to this layer's space. `around` then sorts them, so the
    // box is valid even if a flipped node swaps its sides.
    const Size size = node->getContentSize();
    const Point a = convertToNodeSpace(node->convertToWorldSpace({0, 0})),
                b = convertToNodeSpace(node->convertToWorldSpace({size.width, size.height}));
    return around({a, {}}, {b, {}});
}

// The icon of a building would cover what a villager beside it says.
void TownPanelLayer::hideIconsOverSpeech()
{
    std::vector<Rect> speech;
    for (auto& villager : villagerManager()->getVillagers())
        forEachPicture(villager->speechBubble(), [&](const Node* part) { speech.push_back(boxOf(part)); });
    for (auto& panel : panels_) {
        if (!panel->getEObj() || panel->mayStandAside() || as<RevivalPicket>(panel)) continue;
        bool covers = false;
        // The children are searched instead of the panel itself. A panel hidden by an earlier pass
        // would yield no pictures, seem to cover nothing, and flicker on and off.
        for (auto& child : panel->getChildren()) {
            forEachPicture(child.get(), [&](const Node* part) {
                const Rect box = speech.empty() ? Rect() : boxOf(part);
                covers = covers || std::ranges::any_of(speech, [&](auto& one) { return meet(one, box); });
            });
        }
        panel->setVisible(panelsShown_ && !covers);
    }
}

void TownPanelLayer::findRoom()
{
    // This comes first because panels hidden here are skipped below and take no room.
    hideIconsOverSpeech();
    const Size screen = UINode::getRealWinsize();
    const Rect window{{0, 0}, screen};
    std::vector<Rect> taken;
    auto take = [&](const Node* picture) {
        const Rect box = boxOf(picture);
        // Pictures at least half as wide as the screen do not count as obstacles, or a wide
        // backdrop would leave no room. On a screen 1000 wide, a box of 499 counts and one of 500
        // does not.
        if (box.size.width < screen.width / 2) taken.push_back(box);
    };
    if (auto* scene = as<TownScene>(getParent())) forEachPicture(scene->getMnLayer(), take);
    // This copy is made before any panel is added to `taken`. Cards that ask something keep clear
    // of the HUD only, while the other cards also avoid panels, speech and the cards placed before
    // them.
    const std::vector<Rect> hud = taken;
    std::vector<THStatePanel*> cards;
    for (auto& panel : panels_) {
        if (!panel->isVisible()) continue;
        // The card of a building would seem to belong to another one.
        if (panel->mayStandAside() && (panel->getVilObj() || panel->isAsking())) {
            cards.push_back(panel);
        } else {
            // A panel that does not stand aside goes back to its owner and becomes an obstacle for
            // the cards.
            panel->setAsideGoal({});
            forEachPicture(panel, take);
        }
    }
    if (cards.empty()) return;
    for (auto& villager : villagerManager()->getVillagers()) forEachPicture(villager->speechBubble(), take);

    for (THStatePanel* card : cards) {
        std::optional<Rect> box;
        forEachPicture(card, [&](const Node* part) { box = box ? around(*box, boxOf(part)) : boxOf(part); });
        if (!box) continue;
        // The goal is measured from the card's home, so the current offset is taken out first. A
        // card drawn at x 130 with an offset of 30 has its home at 100; without this step the
        // offsets would add up from pass to pass.
        box->origin = box->origin - card->getAside();
        // A card leaves the screen together with its owner.
        const bool isSeen = window.contains(card->getPosition() - card->getAside());
        const auto& others = card->isAsking() ? hud : taken;
        card->setAsideGoal(isSeen ? standAside(*box, card->getAsideGoal(), others, screen, card->isAsking())
                                  : Point{});
        // The box is entered where the card will stand, not where it is now, so later cards do not
        // choose a place towards which this one is still gliding.
        taken.push_back({box->origin + card->getAsideGoal(), box->size});
    }
}

void TownPanelLayer::glideAside(float seconds)
{
    constexpr float kQuickness = 8;
    for (auto& panel : panels_) {
        const Point way = panel->getAsideGoal() - panel->getAside();
        if (way == Point{}) continue;
        // The last half unit is taken in one step. Shrinking steps alone would approach the goal
        // without a clear end.
        const bool isThere = std::hypot(way.x, way.y) < 0.5f;
        // The step is a share of the remaining way: a frame of 0.025 s covers 0.2 of it, so 100
        // units shrink to 80 and then to 64. The limit of 1 prevents overshooting after a frame
        // longer than 0.125 s.
        const Point step = isThere ? way : way * std::min(1.0f, seconds * kQuickness);
        // Offset and position must change by the same step, because `findRoom` subtracts one from
        // the other to find the home position.
        panel->setAside(panel->getAside() + step);
        panel->setPosition(panel->getPosition() + step);
    }
}

// ---------------------------------------------------------------- The round menu

void TownPanelLayer::DoOpenObjectMenu(OBJECT_MENU_TYPE type, TillhavenObject* object)
{
    // The old menu goes even if no new one can be created, so there is at most one at a time.
    DoRemoveObjectMenu();
    Ref<ObjectMenuPanel> menu = ObjectMenuPanel::createObjectMenu(type, object);
    if (!menu) return;
    menu_ = menu;
    addChild(menu, kMenuZ);
    placeMenu();
    if (!gameManager()->isTutorial()) hideArrow();  // the player has found the object
    if (uiManager()->getUpgradeMode() == UpgradeMode::kPreview)
        return;  // the edit bar would cover the menu of the house
    callIf(callIf(as<TownScene>(getParent()), &TownScene::getMnLayer), &TownMenuLayer::reorderMode,
           menu.get());
}

void TownPanelLayer::placeMenu()
{
    // `menu_` must not be empty here; both callers make sure of that.
    if (auto* object = menu_->getTHObj())
        menu_->setPosition(inDesignUnits(FieldView().middleOf(object->getObjectRect())));
}

void TownPanelLayer::DoCloseObjectMenu()
{
    // The reference keeps the menu alive through the calls below. `menu_` is not cleared, so
    // `isObjectMenu` stays true for as long as the closing menu exists.
    Ref<ObjectMenuPanel> menu = menu_.get();
    if (!menu) return;
    if (auto* house = as<THHouse>(menu->getTHObj()); house && as<ObjectEditPanel>(menu)) {
        house->getMapObj()->setUserAction(UserAction::kNone);
        house->recoverSkin();
    }
    // The buttons are switched off before the closing starts, so the menu takes no further choice
    // meanwhile.
    menu->setMenuIsEnabled(false);
    menu->closeMenuPanel();
}

void TownPanelLayer::DoRemoveObjectMenu() { removeChild(std::exchange(menu_, nullptr)); }

void TownPanelLayer::disableObjectMenu(OBJECT_MENU_BUTTONS button, bool on)
{
    if (menu_) menu_->enabledMenu(button, on);
}

bool TownPanelLayer::circleBoxTouch(Point inWorld) const { return menu_ && menu_->circleBoxTouch(inWorld); }

// ---------------------------------------------------------------- The eco tag and the arrow over an object

void TownPanelLayer::DoOpenObjectEcoInfoPanel(TillhavenObject* object, Ref<Sprite> panel, int tag)
{
    if (!object || !panel) return;
    FieldView view;
    Point at = view.middleOf(object->getObjectRect());
    // Over a sky object, the tag takes only x from the object. Its y is 286 - 50 = 236 field units
    // above the position of tile (0, 0).
    if (object->getMapObj()->getObjType() == otSky)
        at.y = view.at(uiManager()->getLocWithFieldLocInfo({0, 0}) + Point{0, kEcoTagInSky}).y;
    panel->setPosition(inDesignUnits({std::trunc(at.x), std::trunc(at.y)}));
    addChild(panel, kEcoTagZ, tag);
    ecoOwner_ = object;
    // Over an object near the upper edge, the bars there would cover it.
    float top = 0;
    // The tag must already be a child of this layer, since its pictures are measured through their
    // place in the scene. In a window 640 high the limit is 640 - 78 = 562, so a tag that reaches
    // 600 is lowered by 38.
    forEachPicture(panel, [&](const Node* part) { top = std::max(top, boxOf(part).maxY()); });
    const float tooHigh = top - (UINode::getRealWinsize().height - kBarsAndRise);
    if (tooHigh > 0) panel->setPosition(panel->getPosition() - Point{0, tooHigh});
}

void TownPanelLayer::removeObjectEcoInfoPanel()
{
    // The owner is forgotten before it is told, so a call back into this method does nothing. An
    // owner that no longer exists is skipped.
    if (auto owner = std::exchange(ecoOwner_, nullptr).hold()) owner->closeObjectEcoInfoPanel();
}

void TownPanelLayer::addArrow(TillhavenObject* object)
{
    // The previous arrow is removed first, so the layer shows one arrow at a time. No timer is
    // started here; `pointOut` adds that.
    hideArrow();
    arrow_ = TutorialArrow::addOver(this, object);
}

void TownPanelLayer::pointOut(TillhavenObject* object)
{
    constexpr float kLongEnoughToSee = 5;
    addArrow(object);
    unschedule(&TownPanelLayer::hideArrow);  // a running timer would keep the time that has passed
    scheduleOnce(&TownPanelLayer::hideArrow, kLongEnoughToSee);
}

void TownPanelLayer::hideArrow() { TutorialArrow::remove(arrow_); }
