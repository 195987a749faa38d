/*
 * Builds the panel with the player's level, experience and avatar, and keeps its values current. A
 * club membership is shown by a badge that updateTimeLimit refreshes every second: it takes the
 * remaining time from the server's clock and stops its own timer once the data manager reports no
 * membership. The experience tooltip reads the player's data once, when it is created. UIManager's
 * flag for the tooltip is set when it enters the scene and cleared when it is closed or the panel
 * is hidden.
 */
#include "hud/bars/ExpPanel.h"

#include "data/codes/SocialCodes.h"
#include "data/codes/texts/General.h"
#include "data/store/DataManager.h"
#include "data/store/SocialManager.h"
#include "engine/core/CallIf.h"
#include "game/flow/GameManager.h"
#include "hud/bars/CountLabel.h"
#include "quest/tutorial/TutorialArrow.h"
#include "ui/kit/TimeTexts.h"
#include "ui/parts/Avatar.h"
#include "ui/parts/Purchase.h"
#include "ui/screens/UIManager.h"

namespace {

constexpr Size kBar{74, 16};
constexpr float kAvatarSide = 76;
constexpr float kTipLeft = 180, kTipDown = 168;  // below the panel

// The tooltip that tells how much of the level's experience the player has.
class ExpInfoView : public Node {
public:
    ExpInfoView()
    {
        auto* data = dataManager();
        int level = data->getUserLevel();
        place(this, "gnvTooltip_exp@2x.png", {0, 0}, Anchor::kBottomLeft);
        // The player's experience is a running total, so the level's starting total is taken off:
        // 1250 with a start of 1000 shows 250.
        addRow(Text::kExperience, std::max<int64_t>(data->getUserExp() - data->getTotalExp(level), 0), 54);
        // The highest level has no next one, so it shows 0.
        addRow(Text::kToNextLevel, level >= data->getMaxLevel() ? 0 : data->getLevelExp(level), 26);
    }
    void onEnter() override
    {
        uiManager()->setIsExpToolTip(true);
        fadeInAll(this, 0.1f);
        runAction(moveBy(0.1f, {0, -24}));
    }

private:
    void addRow(const char* caption, int64_t amount, float y)
    {
        LabelStyle look{.size = 22, .width = 134, .align = Align::Right, .height = 24};
        addLabel(this, localeText(caption), {22, y}, look, Anchor::kBottomLeft);
        look.align = Align::Left;
        addLabel(this, getCurrencyFormat(amount), {160, y}, look, Anchor::kBottomLeft);
    }
};

}  // namespace

ExpPanel::ExpPanel()
{
    addPlate(
        this,
        {.name = "gnv_lv_bg@2x.png", .at = fromTop(0, 0), .call = &ExpPanel::OnExpSelected, .sound = kSilent},
        When::IdleAndLoaded);
    // On layer 0 the plate stays behind the avatar's menu, which is added later to the same layer.
    getMenu()->reorderChild(buttons(), 0);
    count_ = CountLabel::add(plate_, {fromTop(264, 52), 80, {15, 86, 182}, Anchor::kTopRight});
    bar_ = place(plate_, "gnv_lv_progress@2x.png", fromTop(100, 16), Anchor::kTopLeft, 1);
    barIcon_ = place(plate_, "gnv_lv_iconExp@2x.png", fromTop(88, 12), Anchor::kTopLeft, 2);
    setLevelRatio(0);
    addAvatar();

    float top = screen().height;
    place(getMenu(), gameManager()->isGuestUser() ? "gnv_101_iconHome_X@2x.png" : "gnv_101_iconHome@2x.png",
          {85, top - 93}, Anchor::kBottom, 100);
    unionBadge_ = place(getMenu(), "gnv_lv_vip@2x.png", {0, top}, Anchor::kTopLeft, 50);
    unionTime_ = addOutlinedLabel(unionBadge_, "", fromTop(6, 62),
                                  {.size = 18, .width = 204, .color = Ink::kClock, .edge = Ink::kUrgentEdge});
    // Hidden until setUnionMember learns of a membership.
    callIf(unionBadge_, &Node::setVisible, false);
    setUnionMember(dataManager()->unionMember());
}

// The avatar itself serves as the picture of a button in a second menu. If it can't be made,
// avatar_ and avatarButton_ stay null.
void ExpPanel::addAvatar()
{
    auto avatar = make<Avatar>();
    if (!avatar) return;
    auto button =
        make<ImageItem>(Ref<Node>(avatar), Ref<Node>(), ItemCall{this, &ExpPanel::OnAvaterSelected});
    auto menu = make<Menu>();
    getMenu()->addChild(menu, 0, kButtonsTag);
    avatarButton_ = place(menu.get(), button, {12, screen().height});
    fitInto(avatarButton_, {kAvatarSide, kAvatarSide});
    avatar_ = avatar;
}

// ---------------------------------------------------------------- Values

void ExpPanel::setLevelRatio(float ratio)
{
    // Ratios outside 0 to 1 are clamped; 0.5 gives a bar 37 wide and puts the icon at 125.
    float width = ratio > 0 ? kBar.width * std::min(ratio, 1.0f) : 0;
    if (bar_) {
        bar_->setVisible(width > 0);
        bar_->setTexturePart({0, 0, width, kBar.height});
    }
    callIf(barIcon_, &Node::setPositionX, width + 88);
}

void ExpPanel::setTodayCount(int visits) { callIf(count_, &CountLabel::setString, std::to_string(visits)); }

void ExpPanel::setAvatarUrl(const std::string& url)
{
    if (avatar_ && !url.empty()) avatar_->reload(url);
}

// Only switches the badge on. A false value changes nothing here; updateTimeLimit takes the badge
// down when the membership ends.
void ExpPanel::setUnionMember(bool member)
{
    if (!member) return;
    callIf(unionBadge_, &Node::setVisible, true);
    getMenu()->schedule({this, &ExpPanel::updateTimeLimit}, 1);
    // Fills in the time at once instead of a second later.
    updateTimeLimit();
}

void ExpPanel::updateTimeLimit()
{
    auto* data = dataManager();
    if (data->unionMember()) {
        int64_t left = data->getUnionExpireTime() - serverSeconds();
        return callIf(unionTime_, &OutlinedLabel::setString, largestUnitText(left));
    }
    callIf(unionBadge_, &Node::setVisible, false);
    uiManager()->closeUnionPlatform();
    getMenu()->unschedule({this, &ExpPanel::updateTimeLimit});
}

void ExpPanel::showArrow()
{
    // Keeps a second call from leaving two arrows behind.
    hideArrow();
    arrow_ = TutorialArrow::add(plate_, ArrowPoints::kUp, {120, -36});
}

void ExpPanel::hideArrow() { TutorialArrow::remove(arrow_); }

// ---------------------------------------------------------------- Showing and taps

void ExpPanel::showMenu()
{
    TopPanel::showMenu();
    // Restarts the timer that hideMenu stopped. Without a membership the first tick ends it again.
    getMenu()->schedule({this, &ExpPanel::updateTimeLimit}, 1);
}

void ExpPanel::hideMenu()
{
    tooltip_.remove();
    uiManager()->setIsExpToolTip(false);
    TopPanel::hideMenu();
    getMenu()->unschedule({this, &ExpPanel::updateTimeLimit});
}

void ExpPanel::setEnabled(bool enabled)
{
    setButtonsEnabled(enabled);
    // The avatar's button is outside buttons(), so setButtonsEnabled doesn't reach it.
    callIf(avatarButton_, &MenuItem::setEnabled, enabled);
}

bool ExpPanel::doCloseInfoView()
{
    uiManager()->setIsExpToolTip(false);
    return tooltip_.close({0, 30}, 0.5f, 0.4f);
}

void ExpPanel::OnExpSelected()
{
    tooltip_.clearForDoubleClick();
    if (tooltip_.isOpen()) {
        doCloseInfoView();
        return;
    }
    click();
    uiManager()->bringMenuToTop(getMenu());
    tooltip_.hold(
        place(getMenu(), make<ExpInfoView>(), {kTipLeft, screen().height - kTipDown}, Anchor::kTopLeft, 200));
}

void ExpPanel::OnAvaterSelected()
{
    // The avatar's button is made without the checks and the sound of guarded, so both are done
    // here.
    if (isLoading() || !checkAccount() || !isIdle()) return;
    click();
    uiManager()->setselectedProfileTabType(ProfileTab::kProfile);
    socialManager()->getMyProfile(false);
}
