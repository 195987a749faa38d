/*
 * Scales panels and tab rows down, never up, when the space is too narrow for them.
 */
#include "ui/parts/NarrowScreen.h"

#include <algorithm>

#include "ui/kit/UINode.h"

void shrinkOnNarrowScreen(Node* panel)
{
    constexpr float kLayoutWidth = 960;
    panel->setScale(std::min(1.0f, UINode::getRealWinsize().width / kLayoutWidth));
}

void keepTabsLeftOf(TabBar* tabs, float right)
{
    float end = 0;
    for (auto& tab : tabs->getChildren())
        end = std::max(end, tab->getPosition().x + tab->getContentSize().width);
    // A row that ends at 640 with `right` at 600 is scaled to 0.9375 in width; its height stays.
    // The anchor makes it shrink towards its left edge.
    if (end <= right) return;
    tabs->setAnchorPoint(Anchor::kBottomLeft);
    tabs->setScaleX(right / end);
}
