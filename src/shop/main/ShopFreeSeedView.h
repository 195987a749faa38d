#pragma once

#include "ui/dialogs/NPCViewDelegate.h"
#include "ui/kit/Popover.h"

// The two ways to free cash: the offer wall, and a few videos a day with a rest between them. The phone shows
// both, and the server pays.
class ShopFreeSeedView : public Popover, public NPCViewDelegate {
public:
    bool init(int videosToday, int mostVideos);
    void videoWallBtnStatusCheck();
    void tapJoyShopTimeLabel(int seconds);  // of the rest
    void npcBtnSelected() override;

private:
    void selectOfferWall();
    void selectVideoWall();
    bool checkDailyNpcView();  // true once a day

    int videosToday_ = 0, mostVideos_ = 0;
    Weak<MenuItem> videoButton_;
    Weak<Label> count_, rest_;
    Weak<Node> clock_;
};
