/*
 * Shows the seven daily bonuses on a board that slides in from the right. init() reads the count
 * of days, builds the cells and leaves the board off the screen, so show() must follow to present
 * it and move it in. The claim button leads to claim(), directly on the last day and otherwise
 * through a question whose answer arrives in callbackTHAlertView(). claim() only sends the
 * request; DailyBonusManager::dailyEventReceiver() shows the reward and removes the board.
 */
#include "quest/events/DailyBonusView.h"

#include "data/codes/texts/Town.h"
#include "data/store/DataManager.h"
#include "data/util/SoundUtil.h"
#include "game/flow/GameManager.h"
#include "game/rules/UserStateManager.h"
#include "quest/events/DailyBonusManager.h"
#include "ui/dialogs/THAlertView.h"
#include "ui/kit/Kit.h"
#include "ui/kit/UINode.h"
#include "ui/screens/UIManager.h"

namespace {

// The days lie along a winding path: three to the right, three back to the left, and the last below them.
constexpr Spot kCells[DailyBonus::kDays] = {fromBottomRight(500, 448), fromBottomRight(342, 448),
                                            fromBottomRight(184, 448), fromBottomRight(184, 308),
                                            fromBottomRight(342, 308), fromBottomRight(500, 308),
                                            fromBottomRight(500, 168)};

constexpr struct {
    Spot number, icon, value;
} kSmallCell = {fromTop(34, 38), fromTop(86, 28), fromTop(66, 65)},
  kLastCell = {fromTop(64, 36), fromTop(140, 30), fromTop(128, 83)};

// Only cash has a special picture for the last day. Currencies other than cash and hearts get the
// gold icon.
const char* iconOf(Currency currency, bool lastDay)
{
    if (currency == Currency::Cash)
        return lastDay ? "dailyGift_iconCash7@2x.png" : "C_StatusIcon_Cash+@2x.png";
    return currency == Currency::Hearts ? "C_StatusIcon_heart+@2x.png" : "C_StatusIcon_Gold+@2x.png";
}

}  // namespace

// The number, icon and value are children of the background, so a missing background picture
// leaves the cell empty. Without a bonus, the cell shows just its number.
void DailyBonusItem::initWithDay(int day, bool ahead, const Dictionary* bonus)
{
    bool lastDay = day == DailyBonus::kDays;
    auto& layout = lastDay ? kLastCell : kSmallCell;
    background_ = place(this, formatText("dailyGift_labelBg_%d@2x.png", day), {0, 0});
    if (!background_) return;
    background_->setOpacity(ahead ? 0 : 255);
    place(background_, formatText("dailyGift_num_%d@2x.png", day), layout.number);
    if (!bonus) return;

    // Bonus types that are shown without an icon
    static constexpr std::initializer_list<int> kWithoutIcon = {0, 1};
    // A type that can't be decoded is treated as gold, which decides both the icon and the edge
    // colour below.
    Currency currency = DailyBonus::currencyOf(*bonus).value_or(Currency::Gold);
    if (!isOneOf(bonus->integer("type"), kWithoutIcon))
        place(background_, iconOf(currency, lastDay), layout.icon);
    addOutlinedLabel(background_, getCurrencyFormat(DailyBonus::amountOf(*bonus)), layout.value,
                     {.size = lastDay ? 32.0f : 26.0f,
                      .width = 80,
                      .align = Align::Centre,
                      .edge = currency == Currency::Cash ? Ink::kGreen : Color{108, 63, 37},
                      .height = 36});
}

void DailyBonusItem::animationStart()
{
    // The fades take no time, so the cell blinks: half a second off, then half a second on.
    if (background_)
        background_->runAction(forever(sequence({fadeOut(0), delay(0.5f), fadeIn(0), delay(0.5f)})));
}

bool DailyBonusView::init()
{
    // This must come before doInitDailyEvent(), which compares each cell's day with it.
    days_ = dataManager()->getDailyCount();
    setContentSize(UINode::getRealWinsize());
    addDimmer(this)->setOpacity(0);
    Sprite* background =
        place(this, "dailyGift_bg_event@2x.png", fromBottomRight(0, 0), Anchor::kBottomRight);
    Size size = background ? background->getContentSize() : Size();
    // The board's right edge is the screen's, so this shift puts its left edge 50 beyond the
    // screen. A board 600 wide starts at 650, and show() moves the layer back to 0.
    setPosition(size.width + 50, 0);
    addLabel(this, localeText(Text::kDailyGiftHint), fromBottomRight(size.width - 56, size.height - 146),
             {.width = 484, .align = Align::Centre, .color = {103, 84, 73}, .height = 36});
    buttons_ = addButtons(this, this,
                          {{.name = "dailyGift_btnGet",
                            .at = fromBottomRight(250, 170),
                            .call = &DailyBonusView::doBonusButton,
                            .sound = kSilent},
                           {.name = "C_btnClose",
                            .at = fromBottomRight(96, 619),
                            .call = &DailyBonusView::doBonusCloseButton,
                            .sound = kSilent}});
    doInitDailyEvent();
    return true;
}

void DailyBonusView::doInitDailyEvent()
{
    for (int day = 1; day <= DailyBonus::kDays; ++day) {
        Ref<Dictionary> bonus = dataManager()->getDailyBonus(day);
        auto* cell = place(this, make<DailyBonusItem>(), kCells[day - 1]);
        // With three days reached, days 1 to 3 are lit, day 3 blinks and days 4 to 7 are ahead.
        cell->initWithDay(day, day > days_, bonus);
        if (day == days_) cell->animationStart();
    }
}

void DailyBonusView::show()
{
    SoundUtil::playSound("UI_notice_choose");
    uiManager()->showDailyView(this, Npc::kSecondGuide);
    runAction(moveTo(0.3f, {0, 0}));
}

// Claiming restarts the count of days, so the player must confirm a claim before the last day.
void DailyBonusView::doBonusButton()
{
    if (days_ >= DailyBonus::kDays)
        claim();
    else
        THAlertView::ask(localeText(Text::kRestartDailyGifts), this);
}

void DailyBonusView::callbackTHAlertView(int, THAlertView_ButtonType button)
{
    // Another answer sends nothing, so the board stays open and the count of days is kept.
    if (button == AlertButton::kOk) claim();
}

void DailyBonusView::claim()
{
    SoundUtil::playSound("effect_GoldUp");
    // A second tap must not send another request, nor the close button interrupt the claim.
    if (buttons_) buttons_->setEnabled(false);
    userState()->dailyEventRequest();
}

// Closing this way makes no claim, so the days collected so far remain.
void DailyBonusView::dailyCloseView()
{
    click();
    uiManager()->removeDailyView();
    uiManager()->welcomeNPC();
}
