#pragma once

#include "engine/input/TextField.h"
#include "ui/parts/PlayerListView.h"

class SocialFriendsInviteItem;
class kdsScrollView;

// Where the player finds new friends: recommended players, a search by nickname, and the friends of the
// messenger. It is made anew for every opening, refresh and change of language.
class SocialFriendsInviteView : public PlayerListView, public TextFieldListener {
public:
    SocialFriendsInviteView();
    ~SocialFriendsInviteView() override;
    bool init() override;

    void updateInviteView();  // a search was answered, or a friend added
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
    // Calls one of these on the row of the messenger's list that shows this player: on the left, or the
    // right.
    void callRowOf(const std::string& platformId, void (SocialFriendsInviteItem::*up)(),
                   void (SocialFriendsInviteItem::*dn)());
    void addRewardsButton();
    void UpdateKakaoList();

    int tab_ = kRecommend;
    Ref<Node> page_;  // what the tab shows; the two lists below outlive it
    Weak<Node> strip_, emptyPicture_, message_;
    Weak<Menu> searchMenu_;
    Weak<TextField> field_;
    Ref<kdsScrollView> searchList_;
    Ref<kdsAsyncScrollView> kakaoList_;
    int kakaoCount_ = 0;
};
