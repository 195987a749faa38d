/*
 * Runs the bottom bars that steer sowing, moving and placing. showMenu enables a bar and slides it
 * in. A press on back goes through pressBack and one on finish through pressFinish, and these call
 * the hooks that the bars override. The hooks end the mode through uiManager and, on the way back,
 * open the shop or a tab of the house. hideMenu reads enabled_ and finishPressed_ to tell whether
 * a button ended the mode, so both must be set before a hook runs.
 */
#include "town/modes/ModeMenus.h"

#include "data/codes/BoxCodes.h"
#include "data/codes/HouseCodes.h"
#include "data/codes/ShopCodes.h"
#include "data/codes/TownCodes.h"
#include "data/codes/texts/Town.h"
#include "data/records/MapObj.h"
#include "data/store/DataManager.h"
#include "data/store/UpdateConfig.h"
#include "engine/core/CallIf.h"
#include "game/flow/GameManager.h"
#include "game/rules/UserStateManager.h"
#include "hud/ring/ObjectMenuPanel.h"
#include "quest/tutorial/TutorialArrow.h"
#include "town/layers/TownFieldLayer.h"
#include "town/layers/TownPanelLayer.h"
#include "town/scenes/TownScene.h"
#include "ui/kit/Kit.h"
#include "ui/parts/ItemPictures.h"
#include "ui/parts/Purchase.h"
#include "ui/screens/Shortcuts.h"
#include "ui/screens/UIManager.h"

namespace {

// The left button is anchored at its right edge and the right one at its left edge, so the gap
// between them stays 140 wide whatever the size of their pictures, with the switch in its middle.
constexpr Spot kLeftPlace{Anchor::kBottom, {-70, 0}}, kMiddlePlace{Anchor::kBottom, {0, 0}},
    kRightPlace{Anchor::kBottom, {70, 0}};
constexpr int kBuySceneryAlert = 100089;
constexpr float kSowSlide = 0.5f, kStoreMenuHeight = 64;

void reopenShop()
{
    uiManager()->setScrollingShopItemID(kNoItem);
    dataManager()->getLastOpenshop() == LastShop::kVip ? uiManager()->openVipShop(VipTab::kBuildings)
                                                       : uiManager()->openShop();
}

void keepScenery()
{
    // The Ref keeps the item alive during the change below, even if the selection is dropped
    // meanwhile.
    Ref<MapObj> item = uiManager()->getSelectedShopInfo();
    if (!item || !uiManager()->isBgMode()) return;  // ignores a second tap while the bar leaves
    int mode = uiManager()->getMenuMode();
    if (item->getObjType() == otBackground)
        userState()->changeBackground(item, mode);
    else
        userState()->changeTownTile(item, mode);
}

// Returns false when the object's round menu is already ending the installation.
bool takeOverFromObjectMenu()
{
    // Without a town scene, panel layer or menu there is nothing to wait for, and the caller may
    // go on. Otherwise the menu is marked busy here, so a second press on back or finish is turned
    // away.
    auto* panels = callIf(uiManager()->getTownScene(), &TownScene::getPnLayer);
    auto* menu = callIf(panels, &TownPanelLayer::getObjectMenuPanel);
    if (!menu) return true;
    if (menu->isBusy()) return false;
    menu->setBusy(true);
    return true;
}

}  // namespace

ModeMenu::ModeMenu(const std::string& backPicture, const std::string& finishPicture) : MenuObj(kBelowScreen)
{
    // An empty name leaves back_ null. The bar for moving relies on this: it puts its own switch
    // in that place, and backKey finishes instead.
    if (!backPicture.empty())
        back_ = add(this, {.name = backPicture,
                           .at = kLeftPlace,
                           .call = &ModeMenu::pressBack,
                           .anchor = Anchor::kBottomRight,
                           .sound = kSilent});
    // The flag passed here means upright, as in onFlatSelected. The index set in showMenu runs the
    // other way: 0 is upright and 1 is flat.
    flat_ = addSwitch(this, {"gnv_btnFlatOff", "gnv_btnFlatOn", kMiddlePlace, &ModeMenu::onFlatSelected,
                             !uiManager()->getFlatMode(), Anchor::kBottom});
    finish_ = add(this, {finishPicture, kRightPlace, &ModeMenu::pressFinish, Anchor::kBottomLeft});
}

void ModeMenu::showMenu()
{
    // Must come before slide, because the sowing bar's slide turns the buttons off again until it
    // has arrived.
    enabled_ = true;
    finishPressed_ = false;
    if (flat_) flat_->setSelectedIndex(uiManager()->getFlatMode());
    slide(true);
    uiManager()->hideMultiTownMenu();
}

void ModeMenu::hideMenu()
{
    // A press on back has already cleared enabled_, and one on finish has set finishPressed_. The
    // guard is therefore needed only when neither button ended the mode.
    if (std::exchange(enabled_, false) && !finishPressed_) guardFinish();
    slide(false);
    uiManager()->showMultiTownMenu();
}

// A mode can end by itself, for example with the last free field. The finger that was already on its way to
// the finish button mustn't touch what lies behind it.
void ModeMenu::guardFinish()
{
    constexpr float kSeconds = 1;
    Node* layer = getMenu()->getParent();
    if (!finish_ || !layer) return;
    // An item without an action takes the finish button's size, anchor and scale, and so catches
    // the touch in its place.
    auto nothing = make<MenuItem>(ItemCall{});
    nothing->setContentSize(finish_->getContentSize());
    nothing->setAnchorPoint(finish_->getAnchorPoint());
    nothing->setPosition(onLayer(finish_->getPosition()));
    nothing->setScale(getMenu()->getScale());
    // The guard hangs on the bar's parent, since the bar itself slides away.
    auto guard = make<Menu>(std::vector<Ref<MenuItem>>{nothing});
    layer->addChild(guard);
    // The action runs on the guard itself, so the plain pointer it captures is still valid when
    // the guard is removed.
    guard->runAction(
        sequence({delay(kSeconds), call({guard.get(), [menu = guard.get()] { menu->removeFromParent(); }})}));
}

void ModeMenu::slide(bool in) { in ? showBottomMenu() : hideBottomMenu(); }

void ModeMenu::pressBack()
{
    // Clearing the flag first makes a second tap, or the back key during the slide, do nothing.
    // The button is silent by itself, so that only an accepted press clicks.
    if (!std::exchange(enabled_, false)) return;
    click();
    onBackSelected();
}

void ModeMenu::pressFinish()
{
    // Set before the hook, which can lead to hideMenu while it is still running.
    finishPressed_ = true;
    onFinishSelected();
}

void ModeMenu::backKey() { back_ ? pressBack() : pressFinish(); }
void ModeMenu::onFlatSelected(bool upright) { uiManager()->setFlatMode(!upright); }
void ModeMenu::onFinishSelected() { uiManager()->releaseEditMode(); }

// ---------------------------------------------------------------- Sowing

TownSowMode::TownSowMode() : ModeMenu("crops_btnSelect")
{
    if (finish_) finish_->setTag(TutorialTag::kDone);
}

void TownSowMode::slide(bool in)
{
    // Back stays blocked in both directions; on the way in, showFinish unblocks it at the end of
    // the slide.
    setBtnEnable(false);
    // Besides the old movement this drops a pending showFinish, which would otherwise enable the
    // buttons of a bar that is leaving.
    getMenu()->stopAllActions();
    discard(cropBox_);
    if (!in) TutorialArrow::remove(arrow_);
    getMenu()->runAction(in ? sequence({moveTo(kSowSlide, {}), call({this, &TownSowMode::showFinish})})
                            : moveTo(kSowSlide, kBelowScreen));
}

// Shows the seed that is being sown beside the back button.
void TownSowMode::showFinish()
{
    setBtnEnable(true);
    cropBox_ = place(back_, "edit_tooltipSelectThumb_bg@2x.png", {0, 0}, Anchor::kBottomRight);
    if (!cropBox_) return;
    if (auto crop = fieldIcon(cropPicture_)) {
        crop->setScale(0.8f);
        // The offset makes up for the smaller scale, so the right edge stays where a full-size
        // picture starting at 100 would end. A picture 50 wide starts at 110, is drawn 40 wide and
        // ends at 150.
        place(cropBox_, crop, {Anchor::kLeft, {100 + crop->getContentSize().width * 0.2f, 0}}, Anchor::kLeft);
    }
    addLabel(cropBox_, localeText(Text::kSeedsToSow), {Anchor::kLeft, {20, 0}},
             {.size = 22, .width = 100, .height = 22}, Anchor::kLeft);
    cropBox_->setScale(0.6f);
    cropBox_->runAction(sequence({easeBounceOut(scaleTo(0.1f, 1.2f)), easeBounceOut(scaleTo(0.1f, 1))}));
}

void TownSowMode::onBackSelected()
{
    onFinishSelected();
    reopenShop();
}

void TownSowMode::onFinishSelected() { uiManager()->releaseSowMode(); }

void TownSowMode::showArrow()
{
    // Removing the earlier arrow first means that repeated calls leave just one.
    TutorialArrow::remove(arrow_);
    if (finish_) arrow_ = TutorialArrow::add(finish_, ArrowPoints::kDown, {100, 120});
}

// ---------------------------------------------------------------- Moving

TownEditMode::TownEditMode() : ModeMenu("")
{
    // The bar is rebuilt whenever an object or a tile is picked up, so the switch starts in the present mode.
    mode_ =
        addSwitch(this, {"edit_btnModeOff", "edit_btnModeOn", kLeftPlace, &TownEditMode::onModeMenuSelected,
                         !uiManager()->isTileEditMode(), Anchor::kBottomRight});
    // In the tutorial, or with the setting off, storeMenu_ stays null and slide leaves it out.
    if (UpdateConfig::getADDALL_TOSTORAGE() && !gameManager()->isTutorial()) addStoreMenu();
}

void TownEditMode::addStoreMenu()
{
    auto opening = [this](int kind) {
        return ItemCall(this, [this, kind](Node*) { openStoreWindow(kind); });
    };
    auto decorations = getMenuItem("edit_btnInvenAll", opening(StoreAll::kDecorations));
    if (!decorations) return;
    storeMenu_ = make<Menu>();
    // Starts with its origin on the upper edge of the screen, out of sight, until slide lowers it.
    storeMenu_->setPosition(0, screen().height);
    // Both buttons use this point, one with its right corner and one with its left, so they meet
    // in the middle.
    Point middle{screen().width / 2, 0};
    place(storeMenu_, decorations, middle, Anchor::kBottomRight);
    place(storeMenu_, getMenuItem("edit_btnInvenAll_production", opening(StoreAll::kProduction)), middle,
          Anchor::kBottomLeft);
}

void TownEditMode::slide(bool in)
{
    ModeMenu::slide(in);
    if (mode_) mode_->setSelectedIndex(uiManager()->isBgMode());
    if (!storeMenu_) return;
    storeMenu_->stopActionByTag(kSlideTag);
    // On a screen 640 high the menu moves down to 576 when the bar comes in, and back to 640 when
    // it leaves.
    float y = screen().height - (in ? kStoreMenuHeight : 0);
    storeMenu_->runAction(moveTo(kSlideSeconds, {0, y}))->setTag(kSlideTag);
}

void TownEditMode::onModeMenuSelected(bool objects)
{
    auto* ui = uiManager();
    // The tap has already flipped the switch, so a refused tap must set it back to the mode that
    // is really on.
    if (!isBtnEnabled()) return mode_->setSelectedIndex(ui->isBgMode());
    ui->isBgMode() ? ui->changeBgLayer() : ui->EditTileLayer(!objects);
}

void TownEditMode::onFlatSelected(bool upright)
{
    ModeMenu::onFlatSelected(upright);
    if (uiManager()->isTileEditMode()) uiManager()->EditTileLayer(true);
}

void TownEditMode::onFinishSelected()
{
    auto* ui = uiManager();
    // Finishing the preview of a skin confirms it. The upgrade mode changes before the house
    // opens, and the edit mode ends in either case.
    if (ui->getUpgradeMode() == UpgradeMode::kSkinPreview) {
        ui->setUpgradeMode(UpgradeMode::kConfirmed);
        ui->openMyHouse();
    }
    ui->releaseEditMode();
}

void TownEditMode::openStoreWindow(int kind)
{
    auto* ui = uiManager();
    if (!isBtnEnabled()) return;
    // During an upgrade the selected object stays selected.
    if (ui->getUpgradeMode() == UpgradeMode::kNone)
        callIf(callIf(ui->getTownScene(), &TownScene::getFdLayer), &TownFieldLayer::doUnSelectObject);
    if (UpdateConfig::getADDALL_TOSTORAGE_EXTEND()) ui->openEditInvenView(kind);
}

void TownEditMode::callbackTHAlertView(int kind, THAlertView_ButtonType button)
{
    if (UpdateConfig::getADDALL_TOSTORAGE() && button == AlertButton::kOk)
        userState()->moveFieldItemToStorage(kind);
}

// ---------------------------------------------------------------- Scenery

void TownBgEdit::onBackSelected()
{
    uiManager()->releaseEditMode();
    reopenShop();
}

void TownBgEdit::onFinishSelected()
{
    // Without a cash price, or in the tutorial, the scenery is kept at once. A missing selection
    // is dealt with in keepScenery, which looks it up again when it runs.
    int cash = callIf(uiManager()->getSelectedShopInfo(), &MapObj::getBuy_hardcash);
    if (cash <= 0 || gameManager()->isTutorial()) return keepScenery();
    confirmPayment({Currency::Cash, cash}, {this, keepScenery}, kBuySceneryAlert);
}

void TownBgInstall::onBackSelected()
{
    uiManager()->releaseEditMode();
    uiManager()->showToolBoxMode(false);
    openHouseTab(HouseTab::kStorage);
}

// A scenery from the storage is kept without asking for a payment.
void TownBgInstall::onFinishSelected() { keepScenery(); }

// ---------------------------------------------------------------- Placing

void TownInstallMode::onBackSelected()
{
    if (!takeOverFromObjectMenu()) return;
    uiManager()->releaseEditMode();
    openHouseTab(HouseTab::kStorage);
}

void TownInstallMode::onFinishSelected()
{
    if (takeOverFromObjectMenu()) uiManager()->releaseEditMode();
}

void MyHouseUpgradeMode::onBackSelected()
{
    // The inherited finish only ends the edit mode, so going back does the same and then opens the
    // house tab.
    onFinishSelected();
    openHouseTab(HouseTab::kHouse);
}

void TownPlaceMode::onBackSelected()
{
    if (!takeOverFromObjectMenu()) return;
    uiManager()->releaseEditMode();
    reopenShop();
}

void TownPlaceMode::onFinishSelected()
{
    if (takeOverFromObjectMenu()) uiManager()->releaseEditMode();
}
