#pragma once

#include "ui/kit/ModalView.h"

class MainPhoto;

// The card of another player. It shows the photo, the greeting and the counters, and has buttons to visit,
// add or block the player.
class FriendInfoView : public ModalView {
public:
    bool init() override;
    void setData(Dictionary* profile, const std::string& userId);
    void show();
    void stopImageDownload();

private:
    Node* addPhoto();
    void addDetails(Node* frame);
    void addActions(float x);

    void visitFriend();
    void addFriend();
    void sendFriendRequest();
    void blockFriend();
    void doClose();

    Ref<Dictionary> profile_;
    std::string userId_;
    Weak<MainPhoto> photo_;
};
