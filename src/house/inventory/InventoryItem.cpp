/*
 * Draws the stacks of the inventory, opens the sell panel for a tapped one and stores how far the
 * row was scrolled. The scroll position lives in the data manager, so it outlasts the controller.
 */
#include "house/inventory/InventoryItem.h"

#include "data/codes/HouseCodes.h"
#include "data/codes/ShopCodes.h"
#include "data/records/MapObj.h"
#include "data/store/DataManager.h"
#include "game/flow/GameManager.h"
#include "quest/tutorial/TutorialArrow.h"
#include "ui/kit/Kit.h"
#include "ui/parts/ItemPictures.h"
#include "ui/screens/UIManager.h"

// Caps the number shown, not the stack itself: 1,200,000 pieces appear as 999,999.
void InventoryItem::fill(Node* square, const MapObj& goods)
{
    constexpr int kMostShown = 999'999;
    addOutlinedLabel(square, "x" + getCurrencyFormat(std::min(goods.getAmount(), kMostShown)), {55, 24},
                     {.size = 22}, Anchor::kMiddle, 1);
    place(square, filling(goodsPicture(goods.getObjID()), kGoodsBox), fromMiddle(0, 10), Anchor::kMiddle);
}

void InventoryItem::goodsTapped(MapObj* goods, bool lower)
{
    // In the tutorial a tap counts only at the step that asks for one.
    if (gameManager()->isTutorial() && !tutorialAt(TutorialStep::kChooseItem)) return;
    Size size = getContentSize();
    Point middle{float(uiManager()->getInventoroyTableViewPositionX()) + size.width / 2, size.height / 2};
    // Upper goods start one content height higher: with a height of 200, y is 100 for the lower
    // goods and 300 for the upper.
    if (!lower) middle.y += size.height;
    // A registered stall slot means that the player is filling the stall, so the panel opens on
    // its listing tab.
    bool forStall = dataManager()->getRegiSlot() != kNoStallSlot;
    uiManager()->showMarketSellViewWithPosition(goods, getPosition() + middle,
                                                forStall ? InventoryTab::kStall : InventoryTab::kGoods, 1);
    if (tutorialAt(TutorialStep::kChooseItem)) gameManager()->tutorialNextStep();
}

void InventoryScrollController::onExit()
{
    rememberX(getPosition().x);
    kdsAsyncScrollController::onExit();
}

float InventoryScrollController::rememberedX()
{
    return dataManager()->getScrollBarPosition(ScrollMemory::kInventory).offset;
}

void InventoryScrollController::rememberX(float x)
{
    dataManager()->setScrollBarPosition(ScrollMemory::kInventory, {x, 0});
}
