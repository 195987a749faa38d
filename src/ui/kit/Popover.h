#pragma once

#include "engine/scene/Layer.h"
#include "ui/kit/BackKeyPanel.h"
#include "ui/kit/Kit.h"
#include "ui/kit/TouchPriority.h"

namespace Ink {
inline constexpr Color kOnButton{130, 72, 32};  // outline of the caption on a filter button
}

// A small panel over the window that opened it. A touch anywhere except on its buttons closes it. The open
// details of the window's lists close when it opens.
class Popover : public Layer, public BackKeyPanel {
public:
    static constexpr int kZ = 10000;  // its z in the window

    explicit Popover(int touchPriority = TouchPriority::kWindow) : priority_(touchPriority) {}
    using Layer::init;
    bool init(const std::string& panelPicture, Spot at, Point anchor = Anchor::kTopLeft);
    Node* panel() const { return panel_.get(); }
    void onEnter() override;
    void slide(Point way);  // slides in by this distance
    virtual void close();
    void backKey() override { close(); }

    void registerWithTouchDispatcher() override;
    bool ccTouchBegan(Touch*) override { return true; }
    void ccTouchEnded(Touch*) override { close(); }

private:
    int priority_;
    Ref<Node> panel_;
};

// Lets the player choose a filter from a table of buttons. `chosen` gets the tag of the pressed button.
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
        float slide = 10;  // distance of the opening slide to the right
        float captionX = 86;
        Point captionAnchor = Anchor::kLeft;
        bool staysOpen = false;  // a choice disables its button and doesn't close the popover
    };
    bool init(const Layout& layout, std::span<const Choice> choices, Call<int> chosen);

protected:
    void choose(int tag) { chosen_(tag); }

private:
    void pressed(Node* button);

    Call<int> chosen_;
    bool staysOpen_ = false;
};

// Lets the player choose the sort order of a list. Each row has a caption and two buttons: ascending and
// descending.
class SortPopover : public ChoicePopover {
public:
    struct Row {
        const char* caption;  // key of the caption's text
        int up, down;
    };
    // `fromRight` is the distance from the right edge of the screen to the panel.
    bool init(const std::string& panelPicture, float fromRight, int unsorted, std::span<const Row> rows,
              Call<int> chosen);
};

// Makes a popover of class T with these arguments of its init, and adds it to the window.
template <class T, class... Args>
T* addPopover(Node* window, Args&&... args)
{
    auto popover = make<T>(std::forward<Args>(args)...);
    window->addChild(popover, Popover::kZ);
    return popover;
}
