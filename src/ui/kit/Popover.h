#pragma once

#include "engine/scene/Layer.h"
#include "ui/kit/Kit.h"
#include "ui/kit/TouchPriority.h"

namespace Ink {
inline constexpr Color kOnButton{130, 72, 32};  // the edge of a filter button's caption
}

// A small panel over the window that opened it: its buttons work, and a touch beside them closes it.
class Popover : public Layer {
public:
    static constexpr int kZ = 10000;  // on its window

    explicit Popover(int touchPriority = TouchPriority::kWindow) : priority_(touchPriority) {}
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

// Lets the player choose a filter from a table of buttons. Its call gets the tag of the chosen one.
class ChoicePopover : public Popover {
public:
    struct Choice {
        std::string button;
        Spot at;
        int tag;
        std::string caption = {};
    };
    struct Layout {
        std::string panel;
        Spot at{450, 581};
        Point anchor = Anchor::kTopLeft;
        float slide = 10;  // to the right
        float captionX = 86;
        Point captionAnchor = Anchor::kLeft;
        bool staysOpen = false;  // a choice then only disables its button
    };
    bool init(const Layout& layout, std::span<const Choice> choices, Call<int> chosen);

protected:
    void choose(int tag) { chosen_(tag); }

private:
    void pressed(Node* button);

    Call<int> chosen_;
    bool staysOpen_ = false;
};

// Lets the player choose the order of a list. Each row has a caption and two buttons: up and down.
class SortPopover : public ChoicePopover {
public:
    struct Row {
        const char* caption;  // a text's key
        int up, down;
    };
    // `fromRight`: from the screen's right edge to the panel's.
    bool init(const std::string& panelPicture, float fromRight, int unsorted, std::span<const Row> rows,
              Call<int> chosen);
};

// Opens a popover on a window, made of what its init takes.
template <class T, class... Args>
T* addPopover(Node* window, Args&&... args)
{
    auto popover = make<T>(std::forward<Args>(args)...);
    window->addChild(popover, Popover::kZ);
    return popover;
}
