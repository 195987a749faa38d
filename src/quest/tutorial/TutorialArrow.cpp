#include "quest/tutorial/TutorialArrow.h"

#include "data/records/MapObj.h"
#include "game/flow/GameManager.h"
#include "hud/panels/ObjectProductionStatePanel.h"
#include "town/layers/TownFieldLayer.h"
#include "town/objects/TillhavenObject.h"
#include "ui/kit/Kit.h"
#include "ui/kit/UINode.h"

namespace {

constexpr int kOverPanelsZ = 4000;
constexpr float kFollows = 0.2f;      // seconds between two looks at the object
constexpr float kTip = 24;            // from the middle of an arrow's picture to its tip, in design units
constexpr float kFurthestBelow = 40;  // how far below the house's foot the arrow may stand

struct Look {
    const char* picture;
    bool mirrored;
    Point bounce;  // the direction of the bounce, away from the target
};

Look lookOf(TUTORIAL_ARROW_DIR_TYPE direction)
{
    switch (direction) {
        case ArrowPoints::kUp:
            return {"tutorial_arrow_8@2x.png", false, {0, -10}};
        case ArrowPoints::kDown:
            return {"tutorial_arrow_2@2x.png", false, {0, 10}};
        case ArrowPoints::kLeft:
            return {"tutorial_arrow_6@2x.png", true, {10, 0}};
        case ArrowPoints::kRight:
            return {"tutorial_arrow_6@2x.png", false, {-10, 0}};
        default:
            return {"tutorial_arrow_2@2x.png", false, {}};
    }
}

// The upper edge of everything that a node shows, in window points.
float topOf(Node& node)
{
    float top = node.convertToWorldSpace({0, 0}).y;
    for (auto& child : node.getChildren()) {
        if (!child->isVisible()) continue;
        top = std::max(top, node.convertToWorldSpace({0, child->getBoundingBox().maxY()}).y);
        top = std::max(top, topOf(*child));
    }
    return top;
}

}  // namespace

bool tutorialAt(int step) { return gameManager()->isTutorial() && gameManager()->tutorialStep() == step; }

TutorialArrow::TutorialArrow() = default;
TutorialArrow::~TutorialArrow() = default;

TutorialArrow* TutorialArrow::add(Node* parent, TUTORIAL_ARROW_DIR_TYPE direction, Point at, int z)
{
    if (!parent) return nullptr;
    auto arrow = node();
    arrow->initWithDirection(direction);
    arrow->show(at);
    parent->addChild(arrow, z);
    return arrow;
}

TutorialArrow* TutorialArrow::addOver(Node* panelLayer, TillhavenObject* object)
{
    if (!panelLayer || !object) return nullptr;
    bool house = object->getMapObj()->getObjID() == TutorialObject::kHouse;
    auto* arrow = add(panelLayer, house ? ArrowPoints::kUp : ArrowPoints::kDown, {}, kOverPanelsZ);
    arrow->setTHObj(object);
    arrow->setMove();
    arrow->scrollIntoView();
    arrow->schedule(&TutorialArrow::follow, kFollows);
    return arrow;
}

void TutorialArrow::remove(Weak<TutorialArrow>& arrow)
{
    if (auto shown = arrow.hold()) shown->close();
    arrow.reset();
}

void TutorialArrow::initWithDirection(TUTORIAL_ARROW_DIR_TYPE direction)
{
    direction_ = direction;
    Look look = lookOf(direction);
    if (auto* sprite = place(this, look.picture, {0, 0}, Anchor::kMiddle)) sprite->setFlipX(look.mirrored);
}

void TutorialArrow::show(Point at)
{
    stopAllActions();
    setPosition(at);
    doInitAnimate();
}

void TutorialArrow::close()
{
    object_.reset();
    stopAllActions();
    removeFromParent();
}

void TutorialArrow::setTHObj(TillhavenObject* object) { object_ = object; }

void TutorialArrow::setMove()
{
    if (!object_ || !getParent()) return;
    at_ = besideObject();
    show(at_);
}

// The object may grow, or show an icon, after the arrow has come.
void TutorialArrow::follow()
{
    if (!object_ || besideObject() == at_) return;
    setMove();
    if (!object_->getIsEditMode()) scrollIntoView();  // the object would run away from the player's finger
}

// Scrolls the town if the object or the arrow isn't between the bars at the screen's top and the guide's
// message.
void TutorialArrow::scrollIntoView()
{
    constexpr float kSide = 90, kMessageTop = 222, kBarsBottom = 570, kHalfHeight = 34;
    const Point foot = getParent()->convertToNodeSpace(object_->convertToWorldSpace({0, 0}));
    const float low = std::min(foot.y, at_.y) - kHalfHeight, high = std::max(foot.y, at_.y) + kHalfHeight;
    Point way{std::clamp(foot.x, kSide, UINode::getRealWinsize().width - kSide) - foot.x, 0};
    if (low < kMessageTop) way.y = kMessageTop - low;
    if (high + way.y > kBarsBottom) way.y = kBarsBottom - high;
    auto* field = as<TownFieldLayer>(object_->getParent());
    if (field && (way.x != 0 || way.y != 0))
        field->glideBy(getParent()->convertToWorldSpace(way) - getParent()->convertToWorldSpace({0, 0}));
}

Point TutorialArrow::besideObject() const
{
    const Point foot = object_->convertToWorldSpace({0, 0});
    if (direction_ == ArrowPoints::kUp)
        return getParent()->convertToNodeSpace(foot) - Point{0, kFurthestBelow};
    float top = topOf(*object_);
    if (Node* icon = object_->getStatePanel()) top = std::max(top, topOf(*icon));
    return getParent()->convertToNodeSpace({foot.x, top}) + Point{0, kTip};
}

void TutorialArrow::doInitAnimate() { doAnimate(lookOf(direction_).bounce); }

void TutorialArrow::doAnimate(Point offset)
{
    constexpr float kSeconds = 0.3f, kRate = 0.3f;
    runAction(forever(
        sequence({easeOut(moveBy(kSeconds, offset), kRate), easeIn(moveBy(kSeconds, offset * -1), kRate)})));
}
