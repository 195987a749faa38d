/*
 * Offers four providers, whose buttons all lead to choose(), which passes the login on to the
 * platform manager. A press blocks further ones for a second, so that a double tap starts one
 * login.
 */
#include "game/windows/SnsSelectView.h"

#include "data/codes/texts/Players.h"
#include "data/store/DataManager.h"
#include "data/util/SoundUtil.h"
#include "game/flow/GameManager.h"
#include "game/platform/PlatformManager.h"
#include "ui/screens/UIManager.h"

bool SnsSelectView::init()
{
    if (!ModalView::init("option_selectLogin_aos_bg@2x.png")) return false;
    Size size = panel()->getContentSize();
    float middle = size.width / 2;
    addOutlinedLabel(panel(), localeText(Text::kAccounts), fromTop(middle, 44),
                     {.width = 240, .align = Align::Centre, .edgeWidth = 4}, Anchor::kMiddle);
    addButtons(panel(), this,
               {
                   {"option_btnLoginFB", fromTop(middle, 107), &SnsSelectView::chooseFacebook, Anchor::kTop},
                   {"option_btnLoginTT", fromTop(middle, 182), &SnsSelectView::chooseTwitter, Anchor::kTop},
                   {"option_btnLoginLI", fromTop(middle, 257), &SnsSelectView::chooseLine, Anchor::kTop},
                   {"option_btnLoginGG", fromTop(middle, 332), &SnsSelectView::chooseGoogle, Anchor::kTop},
                   {"C_btnClose", {244, size.height - 44}, &SnsSelectView::doClose, Anchor::kMiddle},
               });
    SoundUtil::playSound("UI_notice_choose");
    grow();
    return true;
}

void SnsSelectView::choose(int provider)
{
    // Sets the flag and tests its old value in one step; allowAnother clears it again.
    if (std::exchange(isChosen_, true)) return;
    scheduleOnce(&SnsSelectView::allowAnother, 1);  // the player may leave the provider's page
    auto* platform = platformManager();
    // The provider and the pending flag are set before login(), so that they already hold when it
    // starts.
    dataManager()->setAuthType(provider);
    platform->setSnsLoginPending(true);
    platform->login();
}

// Closing goes through the UI manager, which also has to know that the window is gone.
void SnsSelectView::doClose() { uiManager()->closeSnsSelectView(); }
