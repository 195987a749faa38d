/*
 * Sizes the town's top layer to the full UI size and scales it by the inverse of the UI factor.
 */
#include "ui/UiLayer.h"

#include "ui/THAlertView.h"
#include "ui/UINode.h"

bool UiLayer::init()
{
    if (!Layer::init()) return false;
    setAnchorPoint({0, 0});
    setContentSize(UINode::getUIFullSize());
    setScale(1 / UINode::UI_CONTENT_SCALE_FACTOR());
    return true;
}

void UiLayer::removeAlertView()
{
    for (auto& child : getChildren()) {
        if (as<THAlertView>(child)) removeChild(child);
    }
}
