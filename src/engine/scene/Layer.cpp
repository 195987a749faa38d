/*
 * Gives window-sized nodes their size and placement, and connects a layer to the touch dispatcher.
 * The wish for touches is kept in a flag, apart from the registration itself: onEnter and onExit
 * add and remove the registration according to the flag, and a switch while the layer is running
 * takes effect at once.
 */
#include "engine/scene/Layer.h"

#include "engine/graphics/Renderer.h"
#include "engine/scene/Director.h"

namespace engine {

Layer::Layer()
{
    setAnchorPoint({0.5f, 0.5f});
    placeByCorner(true);
}

bool Layer::init()
{
    setContentSize(Director::shared().getWinSize());
    return true;
}

void Layer::setTouchEnabled(bool enabled)
{
    if (touchEnabled_ == enabled) return;
    touchEnabled_ = enabled;
    // Outside the scene only the flag changes; onEnter reads it later.
    if (!isRunning()) return;
    if (enabled)
        registerWithTouchDispatcher();
    else
        leaveTouchDispatcher();
}

void Layer::setKeypadEnabled(bool enabled) { keypadEnabled_ = enabled; }

void Layer::registerWithTouchDispatcher() { TouchDispatcher::shared().addMulti(this, 0); }

void Layer::leaveTouchDispatcher()
{
    // An override of registerWithTouchDispatcher may have registered the layer as either kind of
    // handler, so both are removed; the casts choose between its two handler bases.
    TouchDispatcher::shared().remove(static_cast<TargetedTouchHandler*>(this));
    TouchDispatcher::shared().remove(static_cast<MultiTouchHandler*>(this));
}

void Layer::onEnter()
{
    if (touchEnabled_) registerWithTouchDispatcher();
}

void Layer::onExit()
{
    if (touchEnabled_) leaveTouchDispatcher();
}

ColorLayer::ColorLayer()
{
    setColor(kBlack);
    setOpacity(0);
}

bool ColorLayer::init() { return init(kBlack, 0); }

bool ColorLayer::init(Color color, int opacity)
{
    return init(color, opacity, Director::shared().getWinSize());
}

bool ColorLayer::init(Color color, int opacity, Size size)
{
    setContentSize(size);
    setColor(color);
    setOpacity(opacity);
    return true;
}

void ColorLayer::draw()
{
    if (getOpacity() == 0) return;
    Color color = getColor();
    Renderer::shared().rectangle(
        Rect({}, getContentSize()),
        {color.r / 255.0f, color.g / 255.0f, color.b / 255.0f, static_cast<float>(getOpacity()) / 255.0f});
}

Scene::Scene()
{
    setAnchorPoint({0.5f, 0.5f});
    placeByCorner(true);
}

bool Scene::init()
{
    setContentSize(Director::shared().getWinSize());
    return true;
}

}  // namespace engine
