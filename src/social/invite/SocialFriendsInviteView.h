#pragma once

#include "engine/input/TextField.h"
#include "ui/parts/PlayerListView.h"

class SocialFriendsInviteItem;
class kdsScrollView;

// The window in which the player finds new friends: recommended players, a search by nickname, and the
// friends from the messenger. A new window is created each time it opens, is refreshed or changes its
// language.
class SocialFriendsInviteView : public PlayerListView, public TextFieldListener {
public:
    SocialFriendsInviteView();
    ~SocialFriendsInviteView() override;
    bool init() override;

    void updateInviteView();  // called when a search was answered or a friend was added
    void searchFailed();
    void setSearchFriend(const std::string& nickname);
    void updateKakaoView();
    void updateKakaoAddFail(const std::string& platformId);
    void updateKakaoBlockAddFail(const std::string& platformId);
    void showExtraReward(Node* parent);

    bool onTextFieldDetach(TextField* field) override;

private:
    enum InviteTab { kRecommend = 1, kSearch, kMessenger };
    void addInviteTabs();
    void openTab(int tab);
    void openInviteEventView();
    void doCloseButton();

    void initRecommend();
    void addRefreshCountdown();
    void refreshRecommend();

    void initSearch();
    void searchFriend();
    void closeKeyboard();
    void showMessage(const char* key);
    void showSearchResults();

    void initKakao();
    // Finds the row that shows this player in the list of messenger friends. Calls `up` on it when the player
    // is on the left, `dn` when on the right.
    void callRowOf(const std::string& platformId, void (SocialFriendsInviteItem::*up)(),
                   void (SocialFriendsInviteItem::*dn)());
    void addRewardsButton();
    void UpdateKakaoList();

    int tab_ = kRecommend;
    Ref<Node> page_;  // content of the current tab; the lists below stay when the tab changes
    Weak<Node> strip_, emptyPicture_, message_;
    Weak<Menu> searchMenu_;
    Weak<TextField> field_;
    Ref<kdsScrollView> searchList_;
    Ref<kdsAsyncScrollView> kakaoList_;
    int kakaoCount_ = 0;
};
