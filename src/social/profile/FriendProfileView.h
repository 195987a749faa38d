#pragma once

#include "data/util/Field.h"
#include "engine/input/Menu.h"
#include "social/profile/ProfilePage.h"

// The profile page of another player. The player can only change the relation to that player, such as
// favourite or blocked.
class FriendProfileView : public ProfilePage {
    FIELD(int, SecretCnt, 0);  // how many secret entries the player could write when the page opened

public:
    void initWithData(Dictionary* profile, const std::string& userId, PROFILE_TAB_TYPE tab, int secrets);
    void updateSecretWriteBadge(int count);
    void stopImageDownload();
    void doCloseButton() override;

private:
    void addLevel();
    void fillContent(Node* content) override;
    Ref<Node> emptySlot(int slot) override;
    void requestFaces(int page) override;
    void guestBookMade() override { updateSecretWriteBadge(getSecretCnt()); }

    void setFavorite(bool on);
    void showFavorite(bool on);
    void deleteFriend();
    void onBlock();
    void onWrite() { guestBookSelect(); }

    Weak<Node> star_;
    Weak<ToggleItem> favorite_;
};
