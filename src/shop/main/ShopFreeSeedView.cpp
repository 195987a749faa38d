/*
 * Fills the panel with a button for the offer wall and one for the videos. During the pause after
 * a video, the video button is disabled, and a clock with the seconds left takes the place of the
 * count of today's videos. videoWallBtnStatusCheck switches between the two states, while
 * tapJoyShopTimeLabel changes just the number. A video is requested either at once or, when the
 * guide has to explain it first, after the player has answered the guide.
 */
#include "shop/main/ShopFreeSeedView.h"

#include "data/codes/Languages.h"
#include "data/codes/texts/General.h"
#include "data/codes/texts/Shop.h"
#include "data/store/DataManager.h"
#include "data/util/Bounds.h"
#include "data/util/TimeUnits.h"
#include "game/flow/GameManager.h"
#include "game/rules/UserStateManager.h"
#include "ui/dialogs/THAlertView.h"
#include "ui/kit/TimeTexts.h"
#include "ui/screens/UIManager.h"

bool ShopFreeSeedView::init(int videosToday, int mostVideos)
{
    videosToday_ = videosToday;
    mostVideos_ = mostVideos;
    float right = dataManager()->getLanguage() == Language::kJapanese ? -61 : -100;
    if (!Popover::init("Shop_bgPromo@2x.png", {Anchor::kBottom, {right, 591}}, Anchor::kTopRight))
        return false;
    auto belowTop = [](float down) { return Spot{Anchor::kTop, {0, -down}}; };
    place(panel(), "shop_Bg_PromoTime@2x.png", belowTop(314), Anchor::kMiddle);
    addButton(panel(), this,
              {.name = "shop_btnPromo1",
               .at = belowTop(94),
               .call = &ShopFreeSeedView::selectOfferWall,
               .anchor = Anchor::kMiddle});
    auto* video = addButton(panel(), this,
                            {.name = "shop_btnPromo2",
                             .at = belowTop(234),
                             .call = &ShopFreeSeedView::selectVideoWall,
                             .anchor = Anchor::kMiddle});
    if (video) video->setDisabledImage(picture("shop_btnPromo2_Dis@2x.png"));
    videoButton_ = video;
    clock_ = place(panel(), "shop_Icon_PromoTime@2x.png", fromMiddle(2, -121), Anchor::kTop);
    count_ = addLabel(panel(), localeText(Text::kCountOfTotal, videosToday, mostVideos), fromMiddle(5, -124),
                      {.size = 20, .width = 100, .align = Align::Centre}, Anchor::kTop);
    rest_ = addLabel(panel(), "", fromMiddle(24, -124), {.size = 20, .width = 40}, Anchor::kTop);
    slide({0, -10});
    // This call needs the button, the clock and both labels, so it comes after they are made.
    videoWallBtnStatusCheck();
    return true;
}

void ShopFreeSeedView::videoWallBtnStatusCheck()
{
    int seconds = dataManager()->getTapJoyTimeRemain();
    bool rests = seconds >= 1;
    if (videoButton_) videoButton_->setEnabled(!rests);
    if (clock_) clock_->setVisible(rests);
    // The count and the seconds lie almost on the same spot. The count is hidden while the pause
    // runs, and the seconds are emptied when it is over, so they do not overlap.
    count_->setVisible(!rests);
    tapJoyShopTimeLabel(seconds);
}

void ShopFreeSeedView::tapJoyShopTimeLabel(int seconds)
{
    rest_->setString(seconds >= 1 ? std::to_string(seconds) : "");
}

void ShopFreeSeedView::selectOfferWall()
{
    gameManager()->showOfferWallTapjoy();
    close();
}

void ShopFreeSeedView::selectVideoWall()
{
    constexpr NPC_TYPE kPromoter = 5;
    // The daily limit is tested first because checkDailyNpcView stores the current time when it
    // returns true. In the other order, a player with no videos left would use up the day's
    // explanation without seeing it.
    if (videosToday_ >= mostVideos_)
        THAlertView::notify(localeText(Text::kFreeCashUsedUp, mostVideos_));
    else if (checkDailyNpcView())
        uiManager()->showNPC(kPromoter, localeText(Text::kFreeCashHint), NpcButton::kOk, this);
    else
        userState()->requestFreeVideo();
    close();
}

bool ShopFreeSeedView::checkDailyNpcView()
{
    int64_t now = serverSeconds();
    // The day is counted from the last explanation, not from midnight. After exactly kDay seconds
    // the answer is still false, and one second later it is true.
    if (now - dataManager()->getTapJoyDailyDate() <= kDay) return false;
    dataManager()->setTapJoyDailyDate(bounded(now));
    return true;
}

void ShopFreeSeedView::npcBtnSelected()
{
    uiManager()->closeNPC();
    // This is the request that selectVideoWall put off in favour of the guide's explanation.
    userState()->requestFreeVideo();
}
