/*
 * Shows a modal panel with four login buttons and a close button. init() builds the panel, and
 * choose() stores the provider in DataManager, marks the login as pending and only then starts it.
 */
#include "game/SnsSelectView.h"

#include "data/DataManager.h"
#include "data/SoundUtil.h"
#include "game/GameManager.h"
#include "game/PlatformManager.h"
#include "ui/UIManager.h"

bool SnsSelectView::init()
{
    // Without its background there is no window, so init() stops before panel() is used.
    if (!ModalView::init("option_selectLogin_aos_bg@2x.png")) return false;
    Size size = panel()->getContentSize();
    float middle = size.width / 2;
    writeOutlined(panel(), localeText("0513"), fromTop(middle, 44),
                  {.width = 240, .align = Align::Centre, .edgeWidth = 4}, Anchor::kMiddle);
    // The login buttons stand 75 apart (107, 182, 257, 332), so a further one would go to 407.
    addButtons(
        panel(), this,
        {
            {"option_btnLoginFB", fromTop(middle, 107), &SnsSelectView::chooseFacebook, kNoTag, Anchor::kTop},
            {"option_btnLoginTT", fromTop(middle, 182), &SnsSelectView::chooseTwitter, kNoTag, Anchor::kTop},
            {"option_btnLoginLI", fromTop(middle, 257), &SnsSelectView::chooseLine, kNoTag, Anchor::kTop},
            {"option_btnLoginGG", fromTop(middle, 332), &SnsSelectView::chooseGoogle, kNoTag, Anchor::kTop},
            {"C_btnClose", {244, size.height - 44}, &SnsSelectView::doClose, kNoTag, Anchor::kMiddle},
        });
    SoundUtil::playSound("UI_notice_choose");
    grow();
    return true;
}

void SnsSelectView::choose(int provider)
{
    click();
    auto* platform = GameManager::sharedManager()->getPlatformManager();
    // The provider and the pending flag are set first, so whatever login() reads or triggers
    // already finds them.
    DataManager::shareInstance()->setAuthType(provider);
    platform->setSnsLoginPending(true);
    platform->login();
}

void SnsSelectView::doClose()
{
    click();
    UIManager::shareInstance()->closeSnsSelectView();
}
