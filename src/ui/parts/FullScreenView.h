#pragma once

#include "engine/scene/Layer.h"
#include "ui/kit/TabBar.h"

class UISubUserStatePanel;

// A window that fills the screen: a background stretched to the screen's width, a title, a close button and
// the player's balances. The upper edge of the tabs is at kTabTop, that of the sub-tabs at kSubTabTop. The
// contents of a tab are added to a page.
//
//     build({.wall = "rest_bg@2x.png", .floor = "gacha_bgB@2x.png", .title = "rest_title@2x.png"});
//     tabs_ = addTabs(this, this, {…}, &CookingView::DoSelectedTabButton, tab);
//     Node* page = newPage();
class FullScreenView : public Layer {
public:
    static constexpr float kTabTop = 544, kSubTabTop = 458;

    FullScreenView();
    ~FullScreenView() override;
    // Both use the picture "NAME@2x.png". A chosen tab uses "NAME_on@2x.png", a chosen sub-tab
    // "NAME_On@2x.png".
    static Tab topTab(const std::string& name, float x, int tag);
    static Tab subTab(const std::string& name, float x, int tag)
    {
        return namedTab(name, {x, kSubTabTop}, tag);
    }

    virtual void DoCloseButton() = 0;  // the button plays the click sound itself
    virtual void DoRelease();          // removes the window and its contents from the screen
    virtual void levelChanged() {}     // unlocks what the player's new level offers

    // Update one of the balances at the top, or all three.
    void updateUserGoldPanel();
    void updateUserCashPanel();
    void updateUserSocialPanel();
    void UpdateuserStatePanel();

protected:
    struct Frame {
        const char* wall;
        const char* floor = nullptr;  // a second picture below `wall`
        const char* title;
        float titleLift = 0;        // distance above the top of `wall`
        float closeFromRight = 88;  // from the screen's right edge to the button's left edge
        int closeTag = kNoTag;
        bool purse = true;
    };
    void build(const Frame& frame);
    void closeSpinnerSoon();  // closes the spinner that the screen manager showed while the window was built

    Node* newPage(int z = 2);  // replaces the page by an empty one, as large as the window
    Node* page() const { return page_.get(); }
    MenuItem* closeButton() const { return close_.get(); }

private:
    void afterLoad();

    Weak<Node> page_;
    Weak<MenuItem> close_;
    Ref<UISubUserStatePanel> purse_;
    bool ownsSpinner_ = false;
};

// Removes the node in `page` and replaces it by an empty node as large as the screen.
Node* replacePage(Node* window, Weak<Node>& page, int z);
