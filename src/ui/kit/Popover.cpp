/*
 * Builds small panels that open over a window, each kind on top of the simpler one. The base
 * covers the screen with a touch layer and places the panel. The choice panel adds one button for
 * each choice, slides in, and reports the tag of the pressed button to a callback. The sort panel
 * only works out a grid of such choices and then writes the captions of its rows.
 */
#include "ui/kit/Popover.h"

#include "engine/scene/Sprite.h"
#include "ui/kit/Shade.h"
#include "ui/kit/UINode.h"
#include "ui/lists/ScrollingList.h"

namespace {

// Walks through the node and everything below it, as a list may sit at any depth.
void foldDetails(Node* node)
{
    if (auto* list = as<ScrollingList>(node)) list->ClearDetailBtn();
    for (auto& child : node->getChildren()) foldDetails(child);
}

}  // namespace

void Popover::onEnter()
{
    Layer::onEnter();
    // This runs on entering, not in init(), because the popover has no parent until it has been
    // added to one.
    foldDetails(getParent());
}

bool Popover::init(const std::string& panelPicture, Spot at, Point anchor)
{
    if (!Layer::init()) return false;
    setContentSize(UINode::getRealWinsize());
    addShade(this);
    panel_ = pictureOrBlank(panelPicture);
    place(this, panel_, at, anchor);
    setTouchEnabled(true);
    return true;
}

void Popover::slide(Point way)
{
    constexpr float kSeconds = 0.3f;
    // The way is relative to where the panel is, so its first position must be off by the same
    // distance.
    panel_->runAction(moveBy(kSeconds, way));
}

void Popover::close() { removeFromParent(); }

void Popover::registerWithTouchDispatcher() { TouchDispatcher::shared().addTargeted(this, priority_, true); }

bool ChoicePopover::init(const Layout& layout, std::span<const Choice> choices, Call<int> chosen)
{
    if (!Popover::init(layout.panel, layout.at, layout.anchor)) return false;
    chosen_ = std::move(chosen);
    staysOpen_ = layout.staysOpen;
    for (auto& choice : choices) {
        auto* button = addButton(
            panel(), this,
            {.name = choice.button, .at = choice.at, .call = &ChoicePopover::pressed, .tag = choice.tag});
        // The button is complete without a caption; sort panels rely on this.
        if (choice.caption.empty()) continue;
        addOutlinedLabel(button, choice.caption, {Anchor::kLeft, {layout.captionX, 0}},
                         {.edge = Ink::kOnButton}, layout.captionAnchor);
    }
    slide({layout.slide, 0});
    return true;
}

void ChoicePopover::pressed(Node* button)
{
    // The tag tells the callback which choice it was. The callback comes before closing, so it
    // runs while the popover is still on its window.
    chosen_(button->getTag());
    if (staysOpen_)
        as<MenuItem>(button)->setEnabled(false);
    else
        close();
}

bool SortPopover::init(const std::string& panelPicture, float fromRight, int unsorted,
                       std::span<const Row> rows, Call<int> chosen)
{
    constexpr float kFirstRow = 18, kToNext = 64, kCaption = 52, kUp = 170, kDown = 244;
    constexpr Size kCaptionBox{114, 56};
    // The button for no sorting takes the first place, at 18, so the rows start one step lower:
    // row 0 at 18 + 64 = 82, row 1 at 146.
    auto topOf = [](size_t row) { return kFirstRow + kToNext * float(row + 1); };
    std::vector<Choice> choices{{"Shop_Object_filter_btnNone", fromTop(20, kFirstRow), unsorted}};
    for (size_t i = 0; i < rows.size(); ++i) {
        // Each row gives two choices with tags of their own, one for each direction. They carry no
        // caption, as both share the one of the row.
        choices.push_back({"Shop_Object_filter_btnUp", fromTop(kUp, topOf(i)), rows[i].up});
        choices.push_back({"Shop_Object_filter_btnDown", fromTop(kDown, topOf(i)), rows[i].down});
    }
    Layout layout{panelPicture, fromBottomRight(fromRight, 581), Anchor::kTopRight, -10};
    if (!ChoicePopover::init(layout, choices, std::move(chosen))) return false;
    for (size_t i = 0; i < rows.size(); ++i) {
        // The label hangs by the middle of its left edge, so half the box height is added: row 0
        // has its caption at 82 + 28 = 110.
        addLabel(panel(), localeText(rows[i].caption), fromTop(kCaption, topOf(i) + kCaptionBox.height / 2),
                 {.width = kCaptionBox.width, .height = kCaptionBox.height}, Anchor::kLeft);
    }
    return true;
}
