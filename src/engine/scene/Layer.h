#pragma once

#include "engine/input/Touch.h"
#include "engine/scene/Node.h"

namespace engine {

// A node as large as the window, which can listen to touches and keys. Its position is that of its lower left
// corner. The anchor (default 0.5, 0.5) is only the pivot for scaling and turning.
class Layer : public Node, public TargetedTouchHandler, public MultiTouchHandler {
public:
    Layer();
    bool init() override;  // sets the content size to the window's size

    bool isTouchEnabled() const { return touchEnabled_; }
    void setTouchEnabled(bool enabled);  // switching touches on again registers the layer anew
    bool isKeypadEnabled() const { return keypadEnabled_; }
    void setKeypadEnabled(bool enabled);

    // Registers for all fingers with priority 0, unless overridden.
    virtual void registerWithTouchDispatcher();
    virtual void keyBackClicked() {}  // called for layers of the running scene that listen for keys

    void onEnter() override;  // registers for touches before the children enter
    void onExit() override;

private:
    void leaveTouchDispatcher();
    bool touchEnabled_ = false, keypadEnabled_ = false;
};

// Fills its content box with its colour and opacity.
class ColorLayer : public Layer {
public:
    ColorLayer();          // draws nothing until init() is called
    bool init() override;  // black, fully transparent, as large as the window
    bool init(Color color, int opacity);
    bool init(Color color, int opacity, Size size);
    void draw() override;
};

class Scene : public Node {
public:
    Scene();
    bool init() override;
};

}  // namespace engine
