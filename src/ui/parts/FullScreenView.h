#pragma once

#include "engine/scene/Layer.h"
#include "ui/kit/TabBar.h"

class UISubUserStatePanel;

// A window that fills the screen: a wall stretched to its width, a title, a close button and the player's
// purse. Tabs hang from kTabTop, sub-tabs from kSubTabTop; what a tab shows goes into a page.
//
//     build({.wall = "rest_bg@2x.png", .floor = "gacha_bgB@2x.png", .title = "rest_title@2x.png"});
//     tabs_ = addTabs(this, this, {…}, &CookingView::DoSelectedTabButton, tab);
//     Node* page = newPage();
class FullScreenView : public Layer {
public:
    static constexpr float kTabTop = 544, kSubTabTop = 458;

    FullScreenView();
    ~FullScreenView() override;
    // Their pictures are "NAME@2x.png" and, while chosen, "NAME_on@2x.png" above and "NAME_On@2x.png" below.
    static Tab topTab(const std::string& name, float x, int tag);
    static Tab subTab(const std::string& name, float x, int tag)
    {
        return namedTab(name, {x, kSubTabTop}, tag);
    }

    virtual void DoCloseButton() = 0;  // the click has sounded
    virtual void DoRelease();          // empties the window and takes it off the screen

    // For the screen manager, when a currency changes
    void updateUserGoldPanel();
    void updateUserCashPanel();
    void updateUserSocialPanel();
    void UpdateuserStatePanel();  // all three

protected:
    struct Frame {
        const char* wall;
        const char* floor = nullptr;  // a second picture below the wall
        const char* title;
        float titleLift = 0;        // above the wall's top
        float closeFromRight = 88;  // to the button's left edge
        int closeTag = kNoTag;
        bool purse = true;
    };
    void build(const Frame& frame);
    void closeSpinnerSoon();  // the one that the screen manager showed before it built the window

    Node* newPage(int z = 2);  // as large as the window, in place of the one before
    Node* page() const { return page_.get(); }
    MenuItem* closeButton() const { return close_.get(); }

private:
    void afterLoad();

    Weak<Node> page_;
    Weak<MenuItem> close_;
    Ref<UISubUserStatePanel> purse_;
    bool ownsSpinner_ = false;
};

// A node as large as the screen, for what a window replaces as a whole. The one in `page` is removed.
Node* replacePage(Node* window, Weak<Node>& page, int z);

// What stands in place of a list without entries.
void showEmptyList(Node* page);
