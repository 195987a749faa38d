/*
 * Builds the layers of a town and passes calls on to them: figures and menu buttons go to hud_,
 * villagers, social panels and the grid to field_. Both are weak references, so each call is
 * guarded against a layer that isn't there. initTownLayers replaces the whole stack, while
 * showBars exchanges only the HUD, after which the same setters reach the new bars. setMoveMode
 * and setSowMode tell the HUD first and then share showEditing for the field and the villagers.
 */
#include "town/scenes/TownScene.h"

#include "engine/core/CallIf.h"
#include "game/flow/GameManager.h"
#include "game/timers/HeartBeat.h"
#include "hud/menus/FTownMenuLayer.h"
#include "town/layers/TownBackgroundLayer.h"
#include "town/layers/TownFieldLayer.h"
#include "town/layers/TownPanelLayer.h"
#include "town/layers/TownTileLayer.h"
#include "ui/screens/UIManager.h"
#include "ui/screens/UiLayer.h"
#include "villager/rules/VillagerManager.h"

namespace {

// A layer's place in the stack is its z and its tag.
enum Place { Background, Tiles, Field, Panels, Hud, Effects };

}  // namespace

// Defined here and not in the header, where the layer classes are only declared: the weak members
// may need the complete types.
TownScene::TownScene() = default;
TownScene::~TownScene() = default;

bool TownScene::init()
{
    if (!Layer::init()) return false;
    setKeypadEnabled(true);
    return true;
}

void TownScene::keyBackClicked() { uiManager()->closeViewBackKey(); }

void TownScene::initTownLayers()
{
    // The beat was started with the HUD that is about to be removed, so it has to stop first. On
    // the first call there is no HUD and nothing to stop.
    if (hud_) HeartBeat::shareManager()->stopBeat();
    // Tags equal places, so this clears the old stack from 0 to 5. It also finds bars that
    // showBars put in, because they carry the Hud tag.
    for (int layer = Background; layer <= Effects; ++layer) removeChildByTag(layer);

    // The panel layer reads the field layer when it is created.
    auto add = [this](auto layer, Place place) {
        // The parent's child list keeps the layer alive; the members below are only weak. Because
        // the place is also the z, the order of creation doesn't affect what is drawn on top:
        // UiLayer is made before the panels and the HUD and still lies above both.
        addChild(layer, place, place);
        return layer;
    };
    background_ = add(make<TownBackgroundLayer>(), Background);
    tiles_ = add(make<TownTileLayer>(), Tiles);
    field_ = add(make<TownFieldLayer>(), Field);
    ui_ = add(make<UiLayer>(), Effects);
    panels_ = add(make<TownPanelLayer>(), Panels);
    hud_ = add(make<TownMenuLayer>(), Hud);

    // These calls come last, when all six layers exist and hud_ points to the new bars.
    HeartBeat::shareManager()->startBeat(hud_);
    gameManager()->setReadyTown();
    uiManager()->setQuietLoginNotice(true);
}

void TownScene::setFriendTown() { showBars(make<FTownMenuLayer>()); }

void TownScene::showBars(Ref<TownMenuLayer> bars)
{
    // Bars can only replace bars. Before initTownLayers has run, the new ones are dropped.
    if (!hud_) return;
    hud_->stopAnimation();
    hud_->removeFromParent();
    addChild(bars, Hud, Hud);
    // The scene already holds the bars as a child, which keeps them alive once the parameter is
    // gone.
    hud_ = bars;
}

void TownScene::setGoldInfo(int gold) { callIf(hud_.get(), &TownMenuLayer::setGoldInfo, gold); }
void TownScene::setCashInfo(int cash) { callIf(hud_.get(), &TownMenuLayer::setCashInfo, cash); }
void TownScene::setSocialPointInfo(int hearts)
{
    callIf(hud_.get(), &TownMenuLayer::setSocialPointInfo, hearts);
}
void TownScene::setEcoInfo(int points, float ratio)
{
    callIf(hud_.get(), &TownMenuLayer::setEcoInfo, points, ratio);
}
void TownScene::setLevelDigit(int level) { callIf(hud_.get(), &TownMenuLayer::setLevelDigit, level); }
void TownScene::setLevelRatio(float ratio) { callIf(hud_.get(), &TownMenuLayer::setLevelRatio, ratio); }
void TownScene::setTodayCount(int visits) { callIf(hud_.get(), &TownMenuLayer::setTodayCount, visits); }
void TownScene::setBuddyName(const std::string& name)
{
    callIf(hud_.get(), &TownMenuLayer::setBuddyName, name);
}
void TownScene::setToday(const std::string& greeting)
{
    callIf(hud_.get(), &TownMenuLayer::setToday, greeting);
}
void TownScene::setAvatarUrl(const std::string& url)
{
    callIf(hud_.get(), &TownMenuLayer::setAvatarUrl, url);
}
// A plain int fits this overload and the bool one equally well and doesn't compile. Pass an
// int64_t for the expiry or a bool for the display.
void TownScene::setUnionMember(int64_t expiry)
{
    if (hud_) hud_->setUnionMember(expiry);
}
void TownScene::setUnionMember(bool shown)
{
    if (hud_) hud_->setUnionMember(shown);
}
void TownScene::tapJoyBtnRefresh() { callIf(hud_.get(), &TownMenuLayer::tapJoyBtnRefresh); }
void TownScene::weeklyQuestMenuShow() { callIf(hud_.get(), &TownMenuLayer::weeklyQuestMenuShow); }
void TownScene::refreshCookbutton() { callIf(hud_.get(), &TownMenuLayer::refreshCooking); }
void TownScene::refreshCoupleTown() { callIf(hud_.get(), &TownMenuLayer::refreshCoupleTown); }
void TownScene::refreshMarketMenu() { callIf(hud_.get(), &TownMenuLayer::refreshMarketMenu); }
void TownScene::stopAnimation() { callIf(hud_.get(), &TownMenuLayer::stopAnimation); }
// Without a HUD the three position getters return a default Point, which a caller can't tell from
// a real position.
Point TownScene::getSocialPanelPosition() const { return hud_ ? hud_->getSocialPanelPosition() : Point{}; }
Point TownScene::getGoldPanelPosition() const { return hud_ ? hud_->getGoldPanelPosition() : Point{}; }
Point TownScene::getCashPanelPosition() const { return hud_ ? hud_->getCashPanelPosition() : Point{}; }

void TownScene::setFlatMode(bool flat) { callIf(field_.get(), &TownFieldLayer::setFlatMode, flat); }
void TownScene::showVillager() { callIf(field_.get(), &TownFieldLayer::showVillager); }
void TownScene::removeVillager()
{
    // The manager removes the villagers even when there is no field layer. The field then gives up
    // its selection, which could otherwise refer to a villager that is gone.
    villagerManager()->removeAllVillager();
    if (field_) field_->unSelectVillager();
}
void TownScene::async_resetSocialPanels() { scheduleOnce(&TownScene::resetSocialPanels, 0); }
void TownScene::resetSocialPanels() { callIf(field_.get(), &TownFieldLayer::resetSocialPanels); }
void TownScene::showMenu()
{
    if (hud_) hud_->showMenu();
    // Showing the menu brings the villagers back too, so this isn't a call for the HUD alone.
    showVillager();
}
void TownScene::showMultiTownMenu() { callIf(field_.get(), &TownFieldLayer::showMultiTownMenu); }
void TownScene::hideMultiTownMenu() { callIf(field_.get(), &TownFieldLayer::hideMultiTownMenu); }
void TownScene::setMultiTownMenu(Point left, Point right, float scale)
{
    callIf(field_.get(), &TownFieldLayer::setMultiTownMenu, left, right, scale);
}

void TownScene::setMoveMode(bool on)
{
    if (hud_) hud_->setMoveMode(on);
    showEditing(on);
}

void TownScene::setSowMode(bool on, MapObj* seed)
{
    if (hud_) hud_->setSowMode(on, seed);
    showEditing(on);
}

// While the player edits the town or sows, the grid is shown and the villagers are removed.
void TownScene::showEditing(bool on)
{
    // The villagers are handled before the check because removing them doesn't depend on the field
    // layer. When editing ends, the selected object is released before the grid is switched off.
    on ? removeVillager() : showVillager();
    if (!field_) return;
    if (!on) field_->doUnSelectObject();
    field_->showGrid(on, true);
}
