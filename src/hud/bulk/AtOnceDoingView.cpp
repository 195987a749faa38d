/*
 * Plays a fixed row of frames over a dimmed screen and then starts the bulk action.
 * initWithAtOnceDoType turns the steps into one sequence, in which showFrame and a pause alternate
 * and finish comes last. finish hands the kind to UIManager as text and then closes the view.
 */
#include "hud/bulk/AtOnceDoingView.h"

#include "hud/bulk/BulkActionLooks.h"
#include "ui/kit/UINode.h"
#include "ui/screens/UIManager.h"

namespace {

struct Step {
    int frame;
    float seconds;
};
// Frames 1 and 2 twice, then frame 3 for a second: 4 * 0.4 + 1 = 2.6 seconds in all.
constexpr Step kSteps[] = {{1, 0.4f}, {2, 0.4f}, {1, 0.4f}, {2, 0.4f}, {3, 1}};

}  // namespace

void AtOnceDoingView::initWithAtOnceDoType(AtOnce_Do_Type kind)
{
    kind_ = kind;
    setContentSize(UINode::getRealWinsize());
    addDimmer(this);
    ActionList steps;
    for (Step step : kSteps) {
        steps.push_back(call({this, [this, step] { showFrame(step.frame); }}));
        steps.push_back(delay(step.seconds));
    }
    steps.push_back(call({this, &AtOnceDoingView::finish}));
    runAction(sequence(steps));
}

void AtOnceDoingView::showFrame(int number)
{
    const BulkActionLook& look = lookOfBulkAction(kind_);
    // The caption box is a child of the frame, so it goes with the old frame and is built anew.
    removeChild(frame_);
    frame_ = place(this, pictureOrBlank(formatText("%s%02d@2x.png", look.progressFrames, number)),
                   fromMiddle(0, 0), Anchor::kMiddle);
    Node* box = place(frame_, pictureOrBlank("quickDoing_lableBg@2x.png"), {-14, 50});
    addOutlinedLabel(box, localeText(look.progressCaption), {Anchor::kTop, {0, -48}},
                     {.width = 320, .align = Align::Centre, .height = 24}, Anchor::kTop);
}

void AtOnceDoingView::finish()
{
    auto action = make<Dictionary>();
    action->set("actionType", std::to_string(kind_));
    uiManager()->atOnceAll(action);
    uiManager()->closeAtOnceDoing();
}
