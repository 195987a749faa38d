#pragma once

#include "ui/dialogs/NPCViewDelegate.h"
#include "ui/kit/Popover.h"

// Offers two ways to get free cash: the offer wall, and a few videos a day with a pause after each. The phone
// shows the offers and videos, and the server adds the cash.
class ShopFreeSeedView : public Popover, public NPCViewDelegate {
public:
    bool init(int videosToday, int mostVideos);
    void videoWallBtnStatusCheck();
    void tapJoyShopTimeLabel(int seconds);  // shows the time left of the pause between two videos
    void npcBtnSelected() override;

private:
    void selectOfferWall();
    void selectVideoWall();
    bool checkDailyNpcView();  // true once a day, when the guide explains the videos

    int videosToday_ = 0, mostVideos_ = 0;
    Weak<MenuItem> videoButton_;
    Weak<Label> count_, rest_;
    Weak<Node> clock_;
};
