#pragma once

#include "data/util/Field.h"
#include "social/profile/ProfilePage.h"

// Another player's page. Nothing on it can be changed but what that player is to this one.
class FriendProfileView : public ProfilePage {
    FIELD(int, SecretCnt, 0);  // secret entries that could be written when it opened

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
    void deleteFriend();
    void onBlock();
    void onWrite() { guestBookSelect(); }

    Weak<Node> star_;
};
