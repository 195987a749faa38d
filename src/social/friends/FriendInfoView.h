#pragma once

#include "ui/kit/ModalView.h"

class MainPhoto;

// The card of another player: photo, greeting and counters; visit or add, and block.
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
