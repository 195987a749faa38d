/*
 * Stacks the station's platforms inside the window's frame and passes calls on to the one they
 * concern. Each platform is a child tagged with its slot number, and slotAt finds it by that tag,
 * so the tags given in init must stay equal to the slots. Drawing is clipped to the frame, which
 * hides trains and boards as they move in from outside. A touch that reaches this layer closes the
 * info panel.
 */
#include "quest/train/TrainQuestMaskingView.h"

#include "engine/core/CallIf.h"
#include "engine/graphics/Renderer.h"
#include "quest/train/TrainQuestItem.h"
#include "ui/screens/UIManager.h"

bool TrainQuestMaskingView::init()
{
    for (int slot = 0; slot < TrainSlot::kCount; ++slot) {
        auto platform = make<TrainQuestItem>(slot);
        // Platforms lie 160 units apart: slot 0 starts 44 below the frame's top edge, slot 2
        // starts 364 below it. TrainQuestView uses the same step to place the info panel.
        platform->setPosition(frame_.minX() + 24, frame_.maxY() - 44 - 160 * static_cast<float>(slot));
        // Each platform lies above the next one, so that the next one's board slides out from behind it
        addChild(platform, TrainSlot::kCount - slot, slot);
    }
    setTouchEnabled(true);
    return true;
}

TrainQuestItem* TrainQuestMaskingView::slotAt(int slot) const { return getChild<TrainQuestItem>(slot); }

void TrainQuestMaskingView::trainWagonChange(int slot, int wagon)
{
    callIf(slotAt(slot), &TrainQuestItem::trainWagonChange, wagon);
}

void TrainQuestMaskingView::trainWagonFulltoEmptyChange(int slot, int wagon, int wagonCount)
{
    callIf(slotAt(slot), &TrainQuestItem::trainWagonFulltoEmptyChange, wagon, wagonCount);
}

void TrainQuestMaskingView::trainStateRewardToChange(int slot)
{
    callIf(slotAt(slot), &TrainQuestItem::trainStateRewardToChange);
}

void TrainQuestMaskingView::newTrainPlatformIn(int slot)
{
    callIf(slotAt(slot), &TrainQuestItem::newTrainPlatformIn);
}
void TrainQuestMaskingView::closeUnionPlatform() { slotAt(TrainSlot::kMembers)->closeUnionPlatform(); }

void TrainQuestMaskingView::showLoadedWagons()
{
    for (int slot = 0; slot < TrainSlot::kCount; ++slot) slotAt(slot)->showLoadedWagons();
}

void TrainQuestMaskingView::visit()
{
    constexpr float kInset = 2;
    // The clip is given in world coordinates, so the frame is converted at each visit and follows
    // the layer if it is moved or scaled.
    Rect clip = worldTransform().apply(frame_);
    Renderer::shared().pushClip(
        {clip.minX() + kInset, clip.minY() + kInset, clip.size.width - kInset, clip.size.height});
    Layer::visit();
    Renderer::shared().popClip();
}

// Gets touches after all buttons, and swallows them so that nothing behind the window is touched.
void TrainQuestMaskingView::registerWithTouchDispatcher()
{
    constexpr int kPriority = -5;
    TouchDispatcher::shared().addTargeted(this, kPriority, true);
}

bool TrainQuestMaskingView::ccTouchBegan(Touch*)
{
    uiManager()->closeTrainQuestInfoPanel();
    // Returning true claims the touch, which together with the swallowing registration keeps it
    // from going further down.
    return true;
}
