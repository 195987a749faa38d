#pragma once

#include "engine/input/Touch.h"
#include "engine/scene/Node.h"

namespace engine {

// A node as large as the window that can listen to touches and keys. Placed by its lower left corner; the
// anchor (0.5, 0.5 by default) is only its pivot.
class Layer : public Node, public TargetedTouchHandler, public MultiTouchHandler {
public:
    Layer();
    bool init() override;  // takes the window's size

    bool isTouchEnabled() const { return touchEnabled_; }
    void setTouchEnabled(bool enabled);  // on again counts as a new registration
    bool isKeypadEnabled() const { return keypadEnabled_; }
    void setKeypadEnabled(bool enabled);

    virtual void registerWithTouchDispatcher();  // by default for all fingers, priority 0
    virtual void keyBackClicked() {}  // goes to the layers of the running scene that switched keys on

    void onEnter() override;  // registers before its children enter
    void onExit() override;

private:
    void leaveTouchDispatcher();
    bool touchEnabled_ = false, keypadEnabled_ = false;
};

// Fills its content size with its colour and opacity.
class ColorLayer : public Layer {
public:
    ColorLayer();          // without its init: no fill
    bool init() override;  // black, transparent, as large as the window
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
