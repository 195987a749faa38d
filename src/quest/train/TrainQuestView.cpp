/*
 * Builds the station window and owns the one info panel that may be open in it. The platforms are
 * drawn below the frame picture and the panel beside them in front, so the platforms need the
 * frame's box before they can be made. When the reply to a loading request arrives, it goes to the
 * panel that sent it, or straight to the platforms if that panel is gone.
 */
#include "quest/train/TrainQuestView.h"

#include "data/codes/texts/Town.h"
#include "data/records/TrainInfo.h"
#include "data/store/DataManager.h"
#include "engine/core/CallIf.h"
#include "quest/train/TrainQuestInfoPanel.h"
#include "quest/train/TrainQuestMaskingView.h"
#include "ui/kit/Kit.h"
#include "ui/kit/UINode.h"
#include "ui/screens/UIManager.h"

namespace {
constexpr int kFrontZ = 2;
}

bool TrainQuestView::init()
{
    setContentSize(UINode::getRealWinsize());
    addDimmer(this)->setEnabled(false);  // disabled, as the platforms must get every touch to close the panel
    frame_ = place(this, pictureOrBlank("train_bg@2x.png"), fromMiddle(0, -20), Anchor::kMiddle, kFrontZ);
    platforms_ = place(this, make<TrainQuestMaskingView>(frame_->getBoundingBox()), {0, 0});
    addCloseButton(frame_, this, fromTop(824, -40), &TrainQuestView::doClose);
    place(frame_, "train_title@2x.png", fromTop(0, -60));
    addBubble();
    return true;
}

void TrainQuestView::addBubble()
{
    Sprite* bubble = place(frame_, "train_npc_bubble@2x.png", fromTop(480, -68));
    addOutlinedLabel(bubble, localeText(Text::kTrainHint), Spot(Anchor::kLeft, {12, 6}),
                     {.size = 18, .width = 236, .edge = Ink::kBlueEdge, .height = 52}, Anchor::kLeft);
}

void TrainQuestView::onExit()
{
    Layer::onExit();
    uiManager()->refreshTrainBadge();
    // The window may close while the panel still shows its gain, before finish has reset this
    // flag.
    uiManager()->setIsTrainInfoPanelRemove(false);
    SpriteFrameCache::shared().purge();
}

void TrainQuestView::doClose() { uiManager()->closeTrainQuestView(); }

void TrainQuestView::showTrainQuestInfoPanel(int slot, int wagon, TrainArticle* article)
{
    // These are the standing positions of the trains in TrainQuestItem.cpp plus the platforms'
    // inset of 24, as in 142 + 24 = 166. Change them together.
    constexpr float kByWagonCount[] = {166, 102, 36};
    // The old panel goes before the article is checked, so a call without an article just closes
    // it.
    closeTrainQuestInfoPanel();
    if (!article) return;
    float x = frame_->getBoundingBox().minX() + 252 + kByWagonCount[TrainInfo::ofSlot(slot)->lengthIndex()];
    // Wagons count from 1 and are 130 apart, so wagon 3 adds 260. At wagon kMostWagons the panel
    // opens on the other side, matching its left-hand bubble.
    x += wagon == TrainInfo::kMostWagons ? 220 : 130 * static_cast<float>(wagon - 1);
    // Beside the last of four wagons the panel would leave a narrow screen.
    x = std::min(x, UINode::getRealWinsize().width - pictureSize("train_bgHave@2x.png").width);
    // Slot 1 lies level with the frame's middle, slot 0 is 160 above it and slot 2 is 160 below.
    float y = frame_->getPosition().y + 160 * static_cast<float>(1 - slot);
    infoPanel_ =
        place(this, make<TrainQuestInfoPanel>(slot, wagon, article), {x, y}, Anchor::kBottomLeft, kFrontZ);
}

void TrainQuestView::closeTrainQuestInfoPanel() { removeChild(std::exchange(infoPanel_, nullptr)); }

void TrainQuestView::showCashGoldInfo(bool paidCash)
{
    // A panel opened since then for another wagon has sent nothing, so awaitsReply keeps it from
    // showing a gain that isn't its own.
    if (infoPanel_ && infoPanel_->awaitsReply()) return infoPanel_->showCashGoldInfo(paidCash);
    // The panel was closed before the reply arrived, but the wagon is loaded.
    platforms_->showLoadedWagons();
}
