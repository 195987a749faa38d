#include "quest/tutorial/TutorialArrow.h"

#include "data/records/MapObj.h"
#include "game/flow/GameManager.h"
#include "town/layers/TownFieldLayer.h"
#include "town/objects/TillhavenObject.h"
#include "town/scenes/TownScene.h"
#include "ui/kit/Kit.h"
#include "ui/kit/UINode.h"
#include "ui/screens/UIManager.h"

namespace {

constexpr int kOverPanelsZ = 4000;
constexpr float kFurthestBelow = 40;  // how far below an object's foot the arrow may stand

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

// How far above the object's rectangle the arrow stands, in design units.
float raiseOver(const MapObj& object)
{
    int type = object.getObjType();
    if (object.getObjID() == TutorialObject::kHouse) return -290;
    if (object.getObjID() == TutorialObject::kField || object.getState() == osWater || type == otCrop)
        return 55;
    return type == otShed || type == otFactory ? 35 : 0;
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
    auto* town = uiManager()->getTownScene();
    Node* field = town ? town->getFdLayer() : nullptr;
    if (!object_ || !field) return;
    Rect rect = object_->getObjectRect();
    auto onScreen = [&](Point onField) {
        return (field->getBoundingBox().origin + onField * field->getScale()) *
               UINode::UI_CONTENT_SCALE_FACTOR();
    };
    Point at = onScreen({rect.middle().x, rect.minY()}) + Point{0, raiseOver(*object_->getMapObj())};
    // For a small house the arrow would point at the lawn or leave the screen, so its height has a lower
    // limit.
    show({at.x, std::max(at.y, onScreen(object_->getPosition()).y - kFurthestBelow)});
}

void TutorialArrow::doInitAnimate() { doAnimate(lookOf(direction_).bounce); }

void TutorialArrow::doAnimate(Point offset)
{
    constexpr float kSeconds = 0.3f, kRate = 0.3f;
    runAction(forever(
        sequence({easeOut(moveBy(kSeconds, offset), kRate), easeIn(moveBy(kSeconds, offset * -1), kRate)})));
}
