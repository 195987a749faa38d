#include "ui/kit/Popover.h"

#include "engine/scene/Sprite.h"

bool Popover::init(const std::string& panelPicture, Spot at, Point anchor)
{
    if (!Layer::init()) return false;
    Ref<Node> panel = picture(panelPicture);
    panel_ = panel ? panel : Ref<Node>(make<Sprite>());
    place(this, panel_, at, anchor);
    setTouchEnabled(true);
    return true;
}

void Popover::slide(Point way)
{
    constexpr float kSeconds = 0.3f;
    panel_->runAction(moveBy(kSeconds, way));
}

void Popover::close() { removeFromParent(); }

void Popover::registerWithTouchDispatcher() { TouchDispatcher::shared().addTargeted(this, priority_, true); }

bool SortPopover::init(const std::string& panelPicture, Spot at, int unsorted, std::span<const Row> rows)
{
    constexpr float kFirstRow = 18, kToNext = 64, kCaption = 74, kUp = 170, kDown = 244;
    constexpr Size kCaptionBox{92, 56};
    if (!Popover::init(panelPicture, at, Anchor::kTopRight)) return false;
    std::vector<Button<SortPopover>> buttons{{"Shop_Object_filter_btnNone", fromTop(20, kFirstRow),
                                              &SortPopover::chosen, Anchor::kTopLeft, unsorted}};
    float y = kFirstRow;
    for (auto& row : rows) {
        y += kToNext;
        addLabel(panel(), localeText(row.caption), fromTop(kCaption, y + kCaptionBox.height / 2),
                 {.width = kCaptionBox.width, .height = kCaptionBox.height}, Anchor::kLeft);
        buttons.push_back({"Shop_Object_filter_btnUp", fromTop(kUp, y), &SortPopover::chosen,
                           Anchor::kTopLeft, row.largestFirst});
        buttons.push_back({"Shop_Object_filter_btnDown", fromTop(kDown, y), &SortPopover::chosen,
                           Anchor::kTopLeft, row.smallestFirst});
    }
    addButtons(panel(), this, buttons);
    slide({-10, 0});
    return true;
}

void SortPopover::chosen(Node* button)
{
    sort(button->getTag());
    close();
}
