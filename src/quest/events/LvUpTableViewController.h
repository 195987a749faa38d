#pragma once

#include "data/Prelude.h"
#include "engine/scene/Layer.h"

class MapObj;
class UIKitScrollBar;

// One thing that a new level opens. It hangs from its position and takes no touches.
class LvUpItem : public Node {
public:
    using Node::init;
    bool init(const MapObj& object);

private:
    void showObject(const MapObj& object);
    void addCard(const char* background, const std::string& title);
};

// The row of what the player's level opens. A drag anywhere on the screen moves it.
class LvUpTableViewController : public Layer {
public:
    explicit LvUpTableViewController(Node* window) : window_(window) {}
    bool init() override;

    void draw() override;
    void registerWithTouchDispatcher() override;
    bool ccTouchBegan(Touch* touch) override;
    void ccTouchMoved(Touch* touch) override;
    void ccTouchEnded(Touch* touch) override;

private:
    void addScrollBar(int cells);
    float lowestX() const;  // above 0 when the row is narrower than the screen
    bool springBack();      // false: it lies between its ends
    void glide();

    Weak<Node> window_;
    Weak<UIKitScrollBar> bar_;
    float contentWidth_ = 0, lastStep_ = 0;
    std::vector<float> fling_;  // the steps still to go, the next one last
};
