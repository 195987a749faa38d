#include "town/layers/TownFieldLayer.h"

#include <algorithm>
#include <cmath>

#include "data/store/DataManager.h"
#include "data/util/SoundUtil.h"
#include "game/flow/GameManager.h"
#include "game/timers/HeartBeat.h"
#include "town/layers/TownBackgroundLayer.h"
#include "town/layers/TownFieldGrid.h"
#include "town/layers/TownTileLayer.h"
#include "town/objects/TillhavenObject.h"
#include "town/scenes/TownScene.h"
#include "ui/kit/Kit.h"
#include "ui/screens/UIManager.h"
#include "villager/rules/VillagerManager.h"

namespace {

constexpr int kFirstExtraTown = 92000, kSecondExtraTown = 92001;
constexpr int kSignZ = 100000;

struct Signs {
    std::string left, right;
    int leftTown, rightTown;  // where they lead; 0: the main town
};

// Beside the town on the screen stand the signs to the other two; "get": that one isn't there yet.
Signs signsFor(int town)
{
    const char* first = dataManager()->hasMultiTown(kFirstExtraTown) ? "multi" : "get";
    const char* second = dataManager()->hasMultiTown(kSecondExtraTown) ? "multi" : "get";
    if (town == kFirstExtraTown) return {"main", second, 0, kSecondExtraTown};
    if (town == kSecondExtraTown) return {"multi", "main", kFirstExtraTown, 0};
    return {first, second, kFirstExtraTown, kSecondExtraTown};
}

float distance(Point a, Point b) { return std::hypot(a.x - b.x, a.y - b.y); }
Point middle(Point a, Point b) { return (a + b) * 0.5f; }

}  // namespace

TownFieldLayer::TownFieldLayer() = default;
TownFieldLayer::~TownFieldLayer() = default;

bool TownFieldLayer::init()
{
    if (!Layer::init()) return false;
    setAnchorPoint({0, 0});
    setTouchEnabled(true);
    objects_ = make<Array>();
    return true;
}

TownScene* TownFieldLayer::town() const { return as<TownScene>(getParent()); }

// ---------------------------------------------------------------- Loading

void TownFieldLayer::async_UpdateMapInfo()
{
    VillagerManager::shareInstance()->removeAllVillager();
    removeAllChildren();
    grid_.reset();
    leftSign_.reset();
    rightSign_.reset();
    gridShown_ = false;
    resetMapList();
    auto* records = dataManager()->getMapInfo();
    if (records && !records->empty()) loadObjects();
    scheduleOnce(&TownFieldLayer::onNoneMapData, 0.01f);
}

void TownFieldLayer::onNoneMapData()
{
    setScale(1);
    setPositionByBG();
    updateGrid();
    if (town() && town()->getTileLayer()) town()->getTileLayer()->updateCliff();
    uiManager()->loadTownDataComplete();
    uiManager()->stopLoadingScene();
}

void TownFieldLayer::setPositionByBG()
{
    if (town() && town()->getTileLayer()) setPosition(town()->getTileLayer()->getPosition());
    uiManager()->moveObjectMenu();
}

// ---------------------------------------------------------------- Grid and signs

void TownFieldLayer::updateGrid()
{
    auto* map = town() && town()->getTileLayer() ? town()->getTileLayer()->getFieldTileMap() : nullptr;
    if (!map) return;
    if (!grid_) {
        grid_ = make<TownFieldGrid>(map->getTileSize() * 0.5f);
        addChild(grid_, 0);
    }
    grid_->setPosition(map->getPosition());
    float size = static_cast<float>(map->getMapSize());
    grid_->update({size, size});
    grid_->setVisible(gridShown_, grid_->getIsField());
}

void TownFieldLayer::showGrid(bool show, bool fieldLines)
{
    gridShown_ = show;
    if (grid_) grid_->setVisible(show, fieldLines);
}

Ref<Sprite> TownFieldLayer::addSign(const std::string& name, Point anchor, Point at, float scale)
{
    auto sign = picture(name);
    if (!sign) return nullptr;
    float inward = dataManager()->getTownSize() < 24 ? 0.1f : 0.15f;
    Size size = sign->getContentSize();
    sign->setScale(scale);
    sign->setAnchorPoint(anchor);
    sign->setPosition(at + Point{(anchor.x == 1 ? inward : -inward) * size.width, inward * size.height});
    addChild(sign, kSignZ);
    return sign;
}

void TownFieldLayer::setMultiTownMenu(Point left, Point right, float scale)
{
    if (gameManager()->isTutorial()) return;
    for (const Ref<Sprite>& sign : {leftSign_, rightSign_}) {
        if (sign) sign->removeFromParent();
    }
    Signs signs = signsFor(dataManager()->getTownObjID());
    leftSign_ = addSign("multiSign_L_" + signs.left + ".png", Anchor::kTopRight, left, scale);
    rightSign_ = addSign("multiSign_R_" + signs.right + ".png", Anchor::kTopLeft, right, scale);
    if (rightSign_ && !dataManager()->isMyTown()) rightSign_->setVisible(signs.right != "get");
}

void TownFieldLayer::showSigns(bool shown)
{
    if (leftSign_) leftSign_->setVisible(shown);
    if (rightSign_) rightSign_->setVisible(shown);
}

bool TownFieldLayer::openSign(Node* sign, int target, Point inWorld)
{
    if (!sign || !sign->isVisible()) return false;
    Size size = sign->getContentSize() * 0.8f;
    if (!Rect({0, 0}, size).contains(sign->convertToNodeSpace(inWorld))) return false;
    click();
    gameManager()->openMultiTown(target);
    return true;
}

// ---------------------------------------------------------------- Touches

void TownFieldLayer::ccTouchesBegan(const TouchSet& touches)
{
    uiManager()->removeObjectEcoInfoPanel();
    tapPending_ = true;
    if (touches.size() < 2) return;
    pinched_ = touches;
    pinching_ = true;
    HeartBeat::shareManager()->stopTouchTimer();
}

void TownFieldLayer::ccTouchesMoved(const TouchSet& touches)
{
    if (!town() || !town()->getBgLayer() || !town()->getTileLayer()) return;
    tapPending_ = false;
    if (touches.size() >= 2)
        pinch(touches);
    else
        pan(touches.front());
    HeartBeat::shareManager()->stopTouchTimer();
    uiManager()->removeObjectEcoInfoPanel();
}

void TownFieldLayer::ccTouchesEnded(const TouchSet& touches)
{
    if (!town() || !town()->getBgLayer() || !town()->getTileLayer()) return;
    HeartBeat::shareManager()->stopTouchTimer();
    town()->getTileLayer()->resetAnchor();
    town()->getBgLayer()->resetAnchor();
    setPositionByBG();
    pinching_ = false;
    pinched_.clear();
    if (!std::exchange(tapPending_, false)) return;
    Signs signs = signsFor(dataManager()->getTownObjID());
    Point at = touches.front()->getLocation();
    if (!openSign(leftSign_, signs.leftTown, at)) openSign(rightSign_, signs.rightTown, at);
}

void TownFieldLayer::pinch(const TouchSet& touches)
{
    if (pinched_.size() < 2) pinched_ = touches;
    pinching_ = true;
    const Touch *a = pinched_[0].get(), *b = pinched_[1].get();
    float before = distance(a->getPreviousLocation(), b->getPreviousLocation());
    if (before <= 0) return;
    auto* camera = town()->getBgLayer();
    float scale = camera->getScale();
    float wanted = std::clamp(scale * distance(a->getLocation(), b->getLocation()) / before,
                              camera->getMinScale(), std::max(camera->getMinScale(), camera->getMaxScale()));
    Point now = middle(a->getLocation(), b->getLocation());
    Point then = middle(a->getPreviousLocation(), b->getPreviousLocation());
    if (wanted != scale) {
        // What lies under the fingers stays there.
        Point inCamera = camera->convertToNodeSpace(now), anchor = camera->getAnchorPoint();
        Size size = camera->getContentSize();
        Point fromAnchor = inCamera - Point{anchor.x * size.width, anchor.y * size.height};
        camera->setMove(camera->getPosition(), fromAnchor * -(wanted - scale));
    }
    if (now != then) camera->setMove(camera->getPosition(), now - then);
    camera->setScale(wanted);
    town()->getTileLayer()->setScale(wanted);
    setScale(wanted);
    followCamera();
    handlePinch();
    HeartBeat::shareManager()->setTouch();
}

void TownFieldLayer::pan(const Touch* touch)
{
    auto* camera = town()->getBgLayer();
    camera->setMove(camera->getPosition(), touch->getLocation() - touch->getPreviousLocation());
    followCamera();
}

void TownFieldLayer::followCamera()
{
    town()->getTileLayer()->setPositionByBG();
    setPositionByBG();
}

void TownFieldLayer::handlePinch() { uiManager()->removeObjectEcoInfoPanel(); }
