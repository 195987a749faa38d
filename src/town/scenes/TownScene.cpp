#include "town/scenes/TownScene.h"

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
    if (hud_) HeartBeat::shareManager()->stopBeat();
    for (int layer = Background; layer <= Effects; ++layer) removeChildByTag(layer);

    // The panels read the field when they are made.
    auto add = [this](auto layer, Place place) {
        addChild(layer, place, place);
        return layer;
    };
    background_ = add(make<TownBackgroundLayer>(), Background);
    tiles_ = add(make<TownTileLayer>(), Tiles);
    field_ = add(make<TownFieldLayer>(), Field);
    ui_ = add(make<UiLayer>(), Effects);
    panels_ = add(make<TownPanelLayer>(), Panels);
    hud_ = add(make<TownMenuLayer>(), Hud);

    HeartBeat::shareManager()->startBeat(hud_);
    gameManager()->setReadyTown();
    uiManager()->setQuietLoginNotice(true);
}

void TownScene::setFriendTown() { showBars(make<FTownMenuLayer>()); }

void TownScene::showBars(Ref<TownMenuLayer> bars)
{
    if (!hud_) return;
    hud_->stopAnimation();
    hud_->removeFromParent();
    addChild(bars, Hud, Hud);
    hud_ = bars;
}

void TownScene::setGoldInfo(int gold)
{
    if (hud_) hud_->setGoldInfo(gold);
}
void TownScene::setCashInfo(int cash)
{
    if (hud_) hud_->setCashInfo(cash);
}
void TownScene::setSocialPointInfo(int hearts)
{
    if (hud_) hud_->setSocialPointInfo(hearts);
}
void TownScene::setEcoInfo(int points, float ratio)
{
    if (hud_) hud_->setEcoInfo(points, ratio);
}
void TownScene::setLevelDigit(int level)
{
    if (hud_) hud_->setLevelDigit(level);
}
void TownScene::setLevelRatio(float ratio)
{
    if (hud_) hud_->setLevelRatio(ratio);
}
void TownScene::setTodayCount(int visits)
{
    if (hud_) hud_->setTodayCount(visits);
}
void TownScene::setBuddyName(const std::string& name)
{
    if (hud_) hud_->setBuddyName(name);
}
void TownScene::setToday(const std::string& greeting)
{
    if (hud_) hud_->setToday(greeting);
}
void TownScene::setAvatarUrl(const std::string& url)
{
    if (hud_) hud_->setAvatarUrl(url);
}
void TownScene::setUnionMember(int64_t expiry)
{
    if (hud_) hud_->setUnionMember(expiry);
}
void TownScene::setUnionMember(bool shown)
{
    if (hud_) hud_->setUnionMember(shown);
}
void TownScene::tapJoyBtnRefresh()
{
    if (hud_) hud_->tapJoyBtnRefresh();
}
void TownScene::weeklyQuestMenuShow()
{
    if (hud_) hud_->weeklyQuestMenuShow();
}
void TownScene::refreshCookbutton()
{
    if (hud_) hud_->refreshCooking();
}
void TownScene::refreshCoupleTown()
{
    if (hud_) hud_->refreshCoupleTown();
}
void TownScene::refreshMarketMenu()
{
    if (hud_) hud_->refreshMarketMenu();
}
void TownScene::stopAnimation()
{
    if (hud_) hud_->stopAnimation();
}
Point TownScene::getSocialPanelPosition() const { return hud_ ? hud_->getSocialPanelPosition() : Point{}; }
Point TownScene::getGoldPanelPosition() const { return hud_ ? hud_->getGoldPanelPosition() : Point{}; }
Point TownScene::getCashPanelPosition() const { return hud_ ? hud_->getCashPanelPosition() : Point{}; }

void TownScene::setFlatMode(bool flat)
{
    if (field_) field_->setFlatMode(flat);
}
void TownScene::showVillager()
{
    if (field_) field_->showVillager();
}
void TownScene::removeVillager()
{
    villagerManager()->removeAllVillager();
    if (field_) field_->unSelectVillager();
}
void TownScene::async_resetSocialPanels() { scheduleOnce(&TownScene::resetSocialPanels, 0); }
void TownScene::resetSocialPanels()
{
    if (field_) field_->resetSocialPanels();
}
void TownScene::showMenu()
{
    if (hud_) hud_->showMenu();
    showVillager();
}
void TownScene::showMultiTownMenu()
{
    if (field_) field_->showMultiTownMenu();
}
void TownScene::hideMultiTownMenu()
{
    if (field_) field_->hideMultiTownMenu();
}
void TownScene::setMultiTownMenu(Point left, Point right, float scale)
{
    if (field_) field_->setMultiTownMenu(left, right, scale);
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

// While the town is edited or sown, the grid shows and the villagers are away.
void TownScene::showEditing(bool on)
{
    on ? removeVillager() : showVillager();
    if (!field_) return;
    if (!on) field_->doUnSelectObject();
    field_->showGrid(on, true);
}
