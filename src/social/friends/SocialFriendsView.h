#pragma once

#include <array>

#include "data/Prelude.h"
#include "engine/scene/Node.h"

class ListView;
class TabBar;
namespace engine {
class ToggleItem;
}

// The friends window. It slides up over the lower part of the town and lists friends, favourites, followers
// and today's visitors. The screen manager keeps the window in memory while it is closed.
//
// The window's buttons are created once and then only shown or hidden. A new button would get touches before
// the windows that have opened above this one.
class SocialFriendsView : public Node {
public:
    SocialFriendsView();
    ~SocialFriendsView() override;
    bool init() override;
    void inAnimation();
    void updateView(SOCIAL_TAB_TYPE tab);  // rebuilds the lists after their data has changed
    SOCIAL_TAB_TYPE getSelectedTab() const;
    void forgetVisitors() { visitorsOf_ = 0; }

private:
    struct Page {
        Ref<ListView> list;  // stays in memory while another tab is shown
        Point scrolledTo;    // the list's scroll position before it was rebuilt
    };
    Page& page(SOCIAL_TAB_TYPE tab) { return pages_[static_cast<size_t>(tab - 1)]; }

    void addFrame();
    void addControls();
    void selectTab(SOCIAL_TAB_TYPE tab);
    void showTab(SOCIAL_TAB_TYPE tab);
    void showControls(SOCIAL_TAB_TYPE tab);
    void showTextLine(SOCIAL_TAB_TYPE tab);
    void showList(SOCIAL_TAB_TYPE tab);
    Ref<ListView> makeList(SOCIAL_TAB_TYPE tab, Ref<Array> players);

    void FrnEditMode(bool on);
    void FrnRefresh();
    void ShowSortMenu();
    void ShowExtraReward();
    void doCloseButton();

    std::array<Page, 4> pages_;
    Weak<TabBar> tabs_;
    Weak<ToggleItem> editButton_;
    Weak<MenuItem> refreshButton_, sortButton_, questionButton_;
    Weak<Label> count_;
    Weak<Node> emptyPicture_;
    int64_t visitorsOf_ = 0;  // the day whose visitors were requested last
};
