#include "town/layers/TownBackgroundLayer.h"

#include <cmath>

#include "data/store/DataManager.h"
#include "engine/scene/Sprite.h"
#include "town/layers/TownFieldLayer.h"
#include "town/layers/TownTileLayer.h"
#include "town/scenes/TownScene.h"
#include "ui/kit/UINode.h"
#include "ui/screens/UIManager.h"

namespace {

constexpr int kPictureTag = 100, kSurroundingsTag = 101;
constexpr float kPictureScale = 2.5f;
constexpr float kMapTop = 0.69f;  // height of the map's top corner, as a part of the picture's height
// Part of the picture's height that is below the screen's top when the map is centred.
constexpr float kMiddleHeight = 0.8f;
constexpr float kSideMargin = 230, kTopMargin = 480;  // how far the map's edges may move into the screen

std::string fileOf(int id, const char* ending = "")
{
    return dataManager()->getAssetFilePath(formatText("%d%s.png", id, ending));
}

}  // namespace

void anchorLowerLeft(Node* layer)
{
    Point before = layer->getBoundingBox().origin;
    layer->setAnchorPoint({0, 0});
    Point moved = before - layer->getBoundingBox().origin + layer->getPosition();
    layer->setPosition(std::trunc(moved.x), std::trunc(moved.y));
}

bool TownBackgroundLayer::init()
{
    if (!Layer::init()) return false;
    setAnchorPoint({0, 0});
    return true;
}

TownScene* TownBackgroundLayer::town() const { return as<TownScene>(getParent()); }
TownTileLayer* TownBackgroundLayer::tiles() const { return town() ? town()->getTileLayer() : nullptr; }
TownFieldLayer* TownBackgroundLayer::field() const { return town() ? town()->getFdLayer() : nullptr; }

Size TownBackgroundLayer::pictureSize() const
{
    constexpr Size kUsual{620, 320};  // used when the picture is missing
    return (picture_ ? picture_->getContentSize() : kUsual) * kPictureScale;
}

Point TownBackgroundLayer::centred(float scale, Size screen) const
{
    Size picture = pictureSize() * scale;
    return {-(picture.width * 0.5f - screen.width / 2), -(picture.height * kMiddleHeight - screen.height)};
}

void TownBackgroundLayer::setScaleSize()
{
    Size screen = UINode::getWinsize();
    maxScale_ = UINode::getUIFullSize().height / 320 * 1.8f;
    float mapWidth = tiles() ? tiles()->unscaledMapSize().width : 0;
    if (mapWidth > 0) minScale_ = screen.width / mapWidth;
    removeChildByTag(kPictureTag);
    picture_ = make<Sprite>(fileOf(dataManager()->getTownBgID()));
    if (picture_) {
        picture_->setAnchorPoint({0, 0});
        picture_->setScale(kPictureScale);
        addChild(picture_, 1, kPictureTag);
        showSurroundings(dataManager()->getTownBgID());
    }
    setPosition(centred(1 / UINode::UI_CONTENT_SCALE_FACTOR(), screen));
}

void TownBackgroundLayer::setChangeBackgroundImage(int id)
{
    auto texture = TextureCache::shared().add(fileOf(id));
    if (!texture || !picture_) return;
    picture_->setTexture(texture);
    showSurroundings(id);
}

// The picture's height decides how far down the screen the town begins, so a scenery picture is low. A
// scenery may have a wider second picture, which shows around large towns and while panning. In both pictures
// the map's top corner is at the same point.
void TownBackgroundLayer::showSurroundings(int id)
{
    picture_->removeChildByTag(kSurroundingsTag);
    auto wide = make<Sprite>(fileOf(id, "_Wide"));
    if (!wide) return;
    Size size = picture_->getContentSize();
    wide->setAnchorPoint({0.5f, kMapTop});
    wide->setPosition(size.width / 2, size.height * kMapTop);
    picture_->addChild(wide, -1, kSurroundingsTag);
}

Point TownBackgroundLayer::getTopPoint() const
{
    Size picture = pictureSize() * getScale();
    return getPosition() + Point{picture.width * 0.5f, picture.height * kMapTop};
}

void TownBackgroundLayer::setMove(Point position, Point way) { setPosition(position + movePoint(way)); }

Point TownBackgroundLayer::movePoint(Point way) const
{
    if (!tiles()) return way;
    Size screen = UINode::getWinsize(), map = tiles()->scaledMapSize();
    Point at = tiles()->getPosition();
    float side = kSideMargin * tiles()->getScale(), top = kTopMargin * tiles()->getScale();

    bool gapRight = at.x + way.x + map.width < screen.width - side;
    if (way.x > 0) {
        if (at.x + way.x > side)
            way.x = 0;
        else if (gapRight)
            way.x = screen.width - side - map.width - at.x;
    } else if (gapRight) {
        way.x = 0;
    }

    bool gapAbove = at.y + way.y + map.height < screen.height - top;
    if (way.y >= 0) {
        if (at.y + way.y > side)
            way.y = 0;
        else if (gapAbove)
            way.y = screen.height - top - map.height - at.y;
    } else if (gapAbove) {
        way.y = 0;
    }
    return way;
}

void TownBackgroundLayer::resetAnchor() { anchorLowerLeft(this); }

void TownBackgroundLayer::syncScaleAndPos()
{
    if (!tiles() || !field()) return;
    tiles()->setScale(getScale());
    field()->setScale(getScale());
    field()->handlePinch();
}

void TownBackgroundLayer::setMinScaleBackground()
{
    Size screen = UINode::getWinsize();
    float mapWidth = tiles() ? tiles()->unscaledMapSize().width : 0;
    if (mapWidth <= 0) return;
    setAnchorPoint({0, 0});
    minScale_ = screen.width / mapWidth;
    setScale(minScale_);
    setPosition(centred(minScale_, screen));
    syncScaleAndPos();
    tiles()->setPositionByBG();
    // On a tall screen a large town would begin higher than panning allows, and the end of the picture would
    // show.
    if (float above = tiles()->getPosition().y - kSideMargin * minScale_; above > 0) {
        setPosition(getPosition() - Point{0, above});
        tiles()->setPositionByBG();
    }
    if (field()) field()->setPositionByBG();
}

void TownBackgroundLayer::setScreenShotPosition(Size picture)
{
    setAnchorPoint({0, 0});
    setPosition(centred(getScale(), {picture.width, picture.height * kMiddleHeight}));
}
