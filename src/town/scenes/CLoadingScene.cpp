/*
 * Shows a loading picture and a progress bar that is driven from two sides: by a timer that moves
 * it on in small steps, and by progress reports from callers. Both go through progress, which
 * stores the ratio and redraws bar and percentage. setLoadingType changes the picture and starts
 * the timers again; for a friend's town it draws a random picture, which also decides whether a
 * tip may appear. A second timer counts the seconds for the tip and for hasBeenSeen.
 */
#include "town/scenes/CLoadingScene.h"

#include "data/codes/LoadingCodes.h"
#include "data/store/DataManager.h"
#include "data/store/UpdateConfig.h"
#include "data/util/SoundUtil.h"
#include "engine/core/Clock.h"
#include "engine/scene/Label.h"
#include "engine/scene/Sprite.h"
#include "game/bridge/PlatformCodes.h"
#include "game/flow/GameManager.h"
#include "game/platform/PlatformManager.h"
#include "ui/kit/Kit.h"
#include "ui/kit/UINode.h"
#include "ui/screens/UIManager.h"

namespace {

// A hundred steps of 0.005 make up the 0.5. That takes about 10 seconds at the 0.1 seconds a step
// used in init, and about 20 at the 0.2 seconds used in setLoadingType.
constexpr float kCreep = 0.005f, kCreepsTo = 0.5f;
constexpr int kCreeps = 100;
constexpr float kPictureSeen = 0.6f, kTipAfter = 2.5f, kTipRead = 2;  // seconds

const OutlineStyle kPercentage = {.size = 22, .width = 100, .edge = {77, 53, 62}, .edgeWidth = 3};
constexpr Color kTipInk{68, 68, 68};

}  // namespace

bool CLoadingScene::init(int network)
{
    if (!Layer::init()) return false;
    setAnchorPoint({0, 0});
    setScale(1 / UINode::UI_CONTENT_SCALE_FACTOR());
    setTouchEnabled(true);
    Size screen = UINode::getRealWinsize();
    setContentSize(screen);
    auto* store = dataManager();
    title_ = TitleBackdrop::add(this, screen, "loadingTitle_imgTitle_aos.png", store->getBILoadingImage());
    const char* label =
        network == Network::kWifi ? "loadingTitle_lable_wifi@2x.png" : "loadingTitle_lable_3g@2x.png";
    if (network == Network::kWifi || network == Network::kMobile)
        place(this, label, {8, screen.height - 8}, Anchor::kTopLeft, 1);
    showBar();
    schedule(&CLoadingScene::virtualRatio, 0.1f, kCreeps);
    platformManager()->closePromotion();
    return true;
}

void CLoadingScene::showBar()
{
    float middle = UINode::getCenterPoint().x;
    place(this, "loadingTitle_bar@2x.png", {middle, -2}, Anchor::kBottom, 1);
    bar_ = make<ProgressBar>(pictureFile("loadingTitle_progress@2x.png"));
    place(this, bar_, {middle, -2}, Anchor::kBottom, 2);
    place(this, "loadingTitle_txtLoading@2x.png", {middle, 17}, Anchor::kRight, 3);
    percentage_ = addOutlinedLabel(this, "0.00%", {middle + 5, 17}, kPercentage, Anchor::kLeft, 4);
}

void CLoadingScene::setLoadingType(int type)
{
    auto* store = dataManager();
    uiManager()->setMenuEnable(false);
    loadingType_ = type;
    title_.remove();
    std::string picture = "loadingTitle_imgTitle_aos.png";
    Ref<Sprite> name = type == Loading::kFriendsTown ? nullptr : store->getBILoadingImage();
    if (type == Loading::kFriendsTown) {
        SoundUtil::playSound("effect_Loading");
        pictureAge_ = 0;  // the friends' pictures differ from the title
        // This call also sets tipAllowed_ from the chosen entry. With -1, or when the numbered
        // file doesn't exist, the plain picture is used.
        int number = LoadingImageSelector();
        picture = formatText("loadingTitle_imgFriend_aos%d.png", number);
        if (number == -1 || !store->isExistFile(store->getUIFilePath(picture)))
            picture = "loadingTitle_imgFriend_aos.png";
        name = store->getBIFrLoadingImage(number);
    }
    title_ = TitleBackdrop::add(this, UINode::getRealWinsize(), picture, name);
    // Not only once: the scene's timers end when the player leaves the game meanwhile.
    schedule(&CLoadingScene::age);
    schedule(&CLoadingScene::virtualRatio, 0.2f, kCreeps);
}

void CLoadingScene::age(float seconds)
{
    pictureAge_ += seconds;
    // As long as showTip puts up nothing, tip_ stays null and the next tick tries again, so a tip
    // can still appear well after 2.5 seconds.
    if (tip_)
        tipAge_ += seconds;
    else if (pictureAge_ >= kTipAfter)
        showTip();
}

// Once a tip is up, only the tip's age counts: a picture that has been seen long enough has to
// stay for the tip's 2 seconds.
bool CLoadingScene::hasBeenSeen() const { return tip_ ? tipAge_ >= kTipRead : pictureAge_ >= kPictureSeen; }

void CLoadingScene::showTip()
{
    auto* store = dataManager();
    if (!UpdateConfig::getSHOW_LOADING_TIP() || !tipAllowed_ || tip_ || !store->getLocaleManager()) return;
    tip_ = place(this, "loadingTitle_tip@2x.png", {UINode::getCenterPoint().x, 85}, Anchor::kMiddle, 1);
    if (!tip_) return;
    addLabel(tip_, store->getRandomLocaleTip(), {100, 3 + tip_->getContentSize().height / 2},
             {.size = 22, .width = 700, .color = kTipInk, .height = 80}, Anchor::kLeft);
}

int CLoadingScene::LoadingImageSelector()
{
    auto pictures = dataManager()->getLoadingViewRateArray();
    // A missing entry or a negative rate counts as 0, so the running total can't fall.
    auto rateOf = [](const Dictionary* entry) { return entry ? std::max(entry->integer("rate"), 0) : 0; };
    int64_t sum = 0;
    for (int i = 0; pictures && i < pictures->count(); ++i) sum += rateOf(pictures->at<Dictionary>(i));
    if (sum == 0) return -1;
    // The draw runs from 0 to the sum inclusive. With rates 30 and 70, 0 to 29 takes the first
    // picture, 30 to 99 the second, and 100 takes none and ends in -1.
    int64_t drawn = Random::next() % (sum + 1), total = 0;
    for (int i = 0; i < pictures->count(); ++i) {
        auto* entry = pictures->at<Dictionary>(i);
        total += rateOf(entry);
        // An entry without a res_id passes its share on to the next one that has it, because the
        // draw stays below the growing total.
        if (drawn >= total || !entry || !entry->has("res_id")) continue;
        tipAllowed_ = entry->integer("tip") == 1;
        return entry->integer("res_id") ? entry->integer("res_id") : -1;
    }
    return -1;
}

float CLoadingScene::getRatio()
{
    // The value follows the bar only when this is called during the first half. Later calls return
    // what the last of those calls stored, or 0 if there was none.
    if (firstHalf_) latchedRatio_ = ratio_;
    return latchedRatio_;
}

void CLoadingScene::progress(float ratio)
{
    // A higher report leaves the timer running, and it goes on from the new value. The timer's own
    // calls only raise the ratio, so they never stop it here.
    if (ratio < ratio_) unschedule(&CLoadingScene::virtualRatio);
    ratio_ = ratio;
    progressRatio();
}

void CLoadingScene::progressRatio()
{
    if (ratio_ > 1)
        ratio_ = 1;
    else if (bar_)
        bar_->setPercentage(ratio_ * 100);
    if (percentage_) percentage_->setString(formatText("%.2f%%", ratio_ * 100));
}

void CLoadingScene::virtualRatio()
{
    if (ratio_ >= kCreepsTo)
        unschedule(&CLoadingScene::virtualRatio);
    else
        progress(ratio_ + kCreep);
}
