#pragma once

#include "data/Prelude.h"
#include "engine/scene/Layer.h"
#include "ui/lists/Scrollable.h"

class MapObj;
class UIKitScrollBar;

// The card of an object that a new level unlocks. Its content lies below the node's position. It takes no
// touches.
class LvUpItem : public Node {
public:
    using Node::init;
    bool init(const MapObj& object);

private:
    void showObject(const MapObj& object);
    void addCard(const char* background, const std::string& title);
};

// The row of everything that the player's new level unlocks. A drag anywhere on the screen scrolls it.
class LvUpTableViewController : public Layer, public Scrollable {
public:
    explicit LvUpTableViewController(Node* window) : window_(window) {}
    bool init() override;

    // Above the window, the wheel zooms the town.
    bool covers(Point inWorld) const override { return convertToNodeSpace(inWorld).y < 0; }
    void scrollOn(float way) override;
    void draw() override;
    void registerWithTouchDispatcher() override;
    bool ccTouchBegan(Touch* touch) override;
    void ccTouchMoved(Touch* touch) override;
    void ccTouchEnded(Touch* touch) override;

private:
    void addScrollBar(int cells);
    float lowestX() const;  // above 0 when the row is narrower than the screen
    bool springBack();      // returns false when the row isn't beyond one of its ends
    void glide();

    Weak<Node> window_;
    Weak<UIKitScrollBar> bar_;
    float contentWidth_ = 0, lastStep_ = 0;
    std::vector<float> fling_;  // the remaining steps of a fling, the next one last
};
