/*
 * Computes screen sizes from the Director's window size and content scale factor. Nothing is
 * stored, so the results follow a change of the window, but nodes that are already laid out don't.
 */
#include "ui/kit/UINode.h"

#include "engine/scene/Director.h"

// At a content scale factor of 1, a window of 1280 x 720 gives 640 / 720 = 0.889, and
// `getRealWinsize` returns about 1138 x 640.
float UINode::UI_CONTENT_SCALE_FACTOR() { return float(deviceHeight()) / getUIFullSize().height; }

Size UINode::getUIFullSize()
{
    return Director::shared().getWinSize() * Director::shared().getContentScaleFactor();
}

Size UINode::getWinsize() { return Director::shared().getWinSize(); }

Point UINode::getCenterPoint()
{
    Size size = getRealWinsize();
    return {size.width * 0.5f, size.height * 0.5f};
}

Size UINode::getRealWinsize() { return getWinsize() * UI_CONTENT_SCALE_FACTOR(); }

// In pixels both sizes are the same: 12 points at a factor of 2, or 24 at a factor of 1.
int UINode::getFontSize() { return Director::shared().getContentScaleFactor() == 2 ? 12 : 24; }
