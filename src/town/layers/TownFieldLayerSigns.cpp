/*
 * Keeps the grid aligned with the tile map, and places, shows and answers the two signs that lead
 * to the owner's other towns. The signs' pictures and their destinations both come from
 * currentSigns(), which is worked out anew whenever it is needed. gridShown_ and signsShown_
 * remember the wanted visibility, so it survives when the grid or the signs are made again.
 */
#include "data/codes/TownCodes.h"
#include "data/store/DataManager.h"
#include "engine/core/CallIf.h"
#include "game/flow/GameManager.h"
#include "town/layers/TownFieldGrid.h"
#include "town/layers/TownFieldLayer.h"
#include "town/layers/TownTileLayer.h"
#include "town/scenes/TownScene.h"
#include "ui/kit/Kit.h"

// The grid on the field, and the signs to the owner's other towns.

namespace {

// Higher than the kEditedZ of 41000 that a moved object gets on this layer, so the signs are drawn
// over it.
constexpr int kSignZ = 100000;
constexpr float kTouchablePart = 0.8f;

struct Signs {
    std::string left, right;
    int leftTown, rightTown;  // the towns to which the signs lead
};

// The signs beside the shown town lead to the owner's other two towns. "get" stands for a town that the owner
// doesn't have yet.
Signs currentSigns()
{
    auto* data = dataManager();
    const char* first = data->hasMultiTown(kFirstExtraTownId) ? "multi" : "get";
    const char* second = data->hasMultiTown(kSecondExtraTownId) ? "multi" : "get";
    // The extra towns are tested before isDefaultTown(). In the first one, the left sign leads to
    // the main town and the right one to the second, with "multi" or "get" by ownership. In a town
    // that is neither an extra nor the default one, both signs lead to the main town.
    if (data->getTownObjID() == kFirstExtraTownId) return {"main", second, kMainTownId, kSecondExtraTownId};
    if (data->getTownObjID() == kSecondExtraTownId) return {"multi", "main", kFirstExtraTownId, kMainTownId};
    if (!data->isDefaultTown()) return {first, second, kMainTownId, kMainTownId};
    return {first, second, kFirstExtraTownId, kSecondExtraTownId};
}

// The touchable part starts at the sign's origin: a sign of 100 by 50 answers within 80 by 40. A
// missing or hidden sign is never hit.
bool isHit(const Node* sign, Point inWorld)
{
    return sign && sign->isVisible() &&
           Rect({0, 0}, sign->getContentSize() * kTouchablePart).contains(sign->convertToNodeSpace(inWorld));
}

}  // namespace

void TownFieldLayer::updateGrid()
{
    auto* map = callIf(callIf(town(), &TownScene::getTileLayer), &TownTileLayer::getFieldTileMap);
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
    // Stored even without a grid, so that updateGrid() can apply it once the tile map exists.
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
    // Shifts the sign by a part of its own size. In a town of size 20, a left sign 200 wide,
    // anchored at its right edge, moves 20 to the right, and a right sign moves 20 to the left.
    at = at + Point{(anchor.x == 1 ? inward : -inward) * size.width, inward * size.height};
    return place(this, sign, at, anchor, kSignZ);
}

void TownFieldLayer::setMultiTownMenu(Point left, Point right, float scale)
{
    if (gameManager()->isTutorial()) return;
    removeChild(leftSign_);
    removeChild(rightSign_);
    Signs signs = currentSigns();
    leftSign_ = addSign("multiSign_L_" + signs.left + ".png", Anchor::kTopRight, left, scale);
    rightSign_ = addSign("multiSign_R_" + signs.right + ".png", Anchor::kTopLeft, right, scale);
    showSigns(signsShown_);  // the preview of a scenery rebuilds the cliff while its mode bar is shown
}

void TownFieldLayer::showSigns(bool shown)
{
    signsShown_ = shown;
    if (leftSign_) leftSign_->setVisible(shown);
    if (rightSign_)
        rightSign_->setVisible(shown && (dataManager()->isMyTown() || currentSigns().right != "get"));
}

void TownFieldLayer::tapSigns(Point inWorld)
{
    bool left = isHit(leftSign_, inWorld);
    if (!left && !isHit(rightSign_, inWorld)) return;
    click();
    Signs signs = currentSigns();
    gameManager()->openMultiTown(left ? signs.leftTown : signs.rightTown);
}
