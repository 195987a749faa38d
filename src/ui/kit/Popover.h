#pragma once

#include "engine/scene/Layer.h"
#include "ui/kit/Kit.h"

// A small panel over the window that opened it: its buttons work, and a touch beside them closes it.
class Popover : public Layer {
public:
    explicit Popover(int touchPriority = -128) : priority_(touchPriority) {}
    using Layer::init;
    bool init(const std::string& panelPicture, Spot at, Point anchor = Anchor::kTopLeft);
    Node* panel() const { return panel_.get(); }
    void slide(Point way);  // as it opens
    virtual void close();

    void registerWithTouchDispatcher() override;
    bool ccTouchBegan(Touch*) override { return true; }
    void ccTouchEnded(Touch*) override { close(); }

private:
    int priority_;
    Ref<Node> panel_;
};

// Lets the player choose the order of a list. Each row has a caption and two buttons: the largest first, and
// the smallest first.
class SortPopover : public Popover {
public:
    struct Row {
        const char* caption;  // a text's key
        int largestFirst, smallestFirst;
    };
    bool init(const std::string& panelPicture, Spot at, int unsorted, std::span<const Row> rows);

protected:
    virtual void sort(int order) = 0;  // then it closes

private:
    void chosen(Node* button);
};
