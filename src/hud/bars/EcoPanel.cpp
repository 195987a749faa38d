/*
 * Shows the free eco points as a number and a coloured bar, and hangs one of two tips on the
 * plate. setEcoInfo turns the used amount and share into the count, the bar and freeShare_, which
 * later decides where a notice points. The tooltip from OnEcoSelected and the notice from
 * OnNewEcoSelected share tip_, so both check first whether a tip is already open. The tooltip
 * reads its amounts afresh from the data manager, not from the last setEcoInfo.
 */
#include "hud/bars/EcoPanel.h"

#include "data/codes/Languages.h"
#include "data/codes/ShopCodes.h"
#include "data/codes/texts/General.h"
#include "data/codes/texts/Pictures.h"
#include "data/store/DataManager.h"
#include "game/flow/GameManager.h"
#include "hud/bars/CountLabel.h"
#include "quest/tutorial/TutorialArrow.h"
#include "ui/kit/Kit.h"
#include "ui/screens/Shortcuts.h"
#include "ui/screens/UIManager.h"

namespace {

constexpr float kBarWidth = 130, kNoticeLeft = -94;
constexpr float kInfoLeft = -32;  // right of the level panel
constexpr Color kCountInk{26, 26, 26};

// Picks the picture by the free share: below 0 gives 4, up to 0.1 gives 3, up to 0.4 gives 2, more
// gives 1. The tolerance matters at the limits: 1 - 0.9f is about 0.10000002 and would otherwise
// miss the 0.1 step.
const char* barPicture(double freeShare)
{
    constexpr double kRounding = 1e-6;  // the share was calculated in single precision
    if (freeShare < 0) return "gnv_clover_progress_4@2x.png";
    if (freeShare <= 0.1 + kRounding) return "gnv_clover_progress_3@2x.png";
    if (freeShare <= 0.4 + kRounding) return "gnv_clover_progress_2@2x.png";
    return "gnv_clover_progress_1@2x.png";
}

// Adds the line that tells how much longer crops stay fresh.
void addBonusLine(Node* tip, bool anyFree)
{
    // Fractions of a percent are cut off, so a bonus below 1% adds no line.
    int percent = int(dataManager()->getWitherDurationBonusRatio() * 100);
    if (percent <= 0) return;
    std::string words = localeText(anyFree ? Text::kLongerShelfLife : Text::kNoLongerShelfLife);
    std::string text = dataManager()->getLanguage() == Language::kChinese
                           ? formatText("%s %d%%", words, percent)
                           : formatText("%d%%%s", percent, words);
    addOutlinedLabel(tip, text, {Anchor::kBottom, {0, 89}},
                     {.size = 22,
                      .width = 240,
                      .align = Align::Centre,
                      .color = anyFree ? Ink::kPaleGreen : Ink::kCream,
                      .edge = anyFree ? Ink::kGreen : Ink::kShort,
                      .height = 44},
                     Anchor::kTop);
}

}  // namespace

EcoPanel::EcoPanel(float x)
{
    auto button = [](const char* name, Spot at) {
        return Button<EcoPanel>{.name = name, .at = at, .call = &EcoPanel::OnEcoSelected, .sound = kSilent};
    };
    addPlate(this, button("gnv_clover_bg@2x.png", fromTop(x + 36, 10)), When::Always);
    add(this, button("gnv_clover_iconClover@2x.png", fromTop(x + 2, 6)));
    count_ = CountLabel::add(plate_, {fromMiddle(0, 3), kBarWidth - 26, kCountInk, Anchor::kMiddle});
    if (count_) count_->setOpacity(229);
}

// With 100 points, 60 used and a share of 0.6, the count shows 40 and the bar is 0.4 * 130 = 52
// wide.
void EcoPanel::setEcoInfo(int used, float usedShare)
{
    freeShare_ = std::min(1 - usedShare, 1.0f);
    if (!plate_) return;
    showCount(int64_t(dataManager()->getEcoPoint()) - used);
    count_->setColor(freeShare_ < 0 ? Ink::kShort : kCountInk);
    discard(bar_);
    bar_ = place(plate_, barPicture(freeShare_), {0, 10}, Anchor::kBottomLeft, 1);
    // An overdrawn town has no free share to draw, so its bar is shown at full width in the
    // overdrawn picture.
    if (bar_) bar_->setTexturePart({0, 2, freeShare_ < 0 ? kBarWidth : kBarWidth * freeShare_, 28});
}

void EcoPanel::hideMenu()
{
    tip_.remove();
    TopPanel::hideMenu();
}

// ---------------------------------------------------------------- Tooltip and notice

Node* EcoPanel::openTip(const char* background, float x)
{
    uiManager()->bringMenuToTop(getMenu());
    Node* tip = place(plate_, background, fromTop(x, 10), Anchor::kTopLeft, 100);
    if (tip) tip->runAction(moveBy(0.1f, {0, -16}));
    tip_.hold(tip);
    return tip;
}

bool EcoPanel::doCloseInfoView()
{
    // The arrow was added to the tip, so it goes before the tip starts to close.
    hideArrow();
    return tip_.close({0, 28}, 0.5f, 0.4f);
}

void EcoPanel::hideArrow() { TutorialArrow::remove(arrow_); }

void EcoPanel::OnEcoSelected()
{
    if (isLoading() || !isIdle()) return;
    tip_.clearForDoubleClick();
    if (tip_.isOpen()) {
        doCloseInfoView();
        return;
    }
    // The button is silent by itself, so the click is played here, once the checks have passed and
    // a tip is about to open.
    click();
    if (Node* tip = openTip("gnvTooltip_clover@2x.png", kInfoLeft)) fillEcoInfoView(tip);
}

void EcoPanel::fillEcoInfoView(Node* tip)
{
    int64_t points = dataManager()->getEcoPoint(), free = points - dataManager()->getUsedEcoPoint();
    auto addRow = [tip](const char* caption, int64_t amount, float y) {
        LabelStyle look{.size = 22, .width = 128, .height = 24};
        addLabel(tip, localeText(caption), {40, y}, look);
        addLabel(tip, getCurrencyFormat(amount), {172, y}, look);
    };
    addRow(Text::kEcoPoints, points, 200);
    addRow(Text::kUnusedEcoPoints, free, 174);
    addLabel(tip, localeText(Text::kEcoPointsKeepFresh), fromTop(88, 196),
             {.size = 20, .width = 190, .height = 50}, Anchor::kLeft);
    // The bonus counts as active only with at least one point free; a town with 0 or less gets the
    // other wording.
    addBonusLine(tip, free >= 1);
    addButton(tip, this,
              {.name = "gnvTooltip_clover_btnBuy",
               .at = {Anchor::kBottom, {0, 260}},
               .call = &EcoPanel::openStructureShop,
               .anchor = Anchor::kMiddle,
               .sound = kSilent});
    // Points at the row of unused points, which sits at the same height of 174.
    if (gameManager()->isTutorial()) arrow_ = TutorialArrow::add(tip, ArrowPoints::kRight, {-26, 174});
}

void EcoPanel::openStructureShop()
{
    // Another finger may have opened a window meanwhile.
    if (gameManager()->isTutorial() || !uiManager()->isTownTouchable()) return;
    click();
    uiManager()->setScrollingShopItemID(kNoItem);
    openShopTab(ShopTab::kObjects, ShopTab::kNewObjects);
}

// A notice doesn't replace an open tip: the open one is closed if the panel is idle, and the
// change goes unannounced. Otherwise the notice lands at the bar's end; a free share of 0.4 gives
// -94 + 52 = -42.
void EcoPanel::OnNewEcoSelected(int change)
{
    if (isLoading() || gameManager()->isTutorial()) return;
    if (tip_.isOpen()) {
        if (isIdle()) doCloseInfoView();
        return;
    }
    // The tail of the notice points at the end of the bar.
    fillNewEcoInfoView(
        openTip(change < 0 ? "gnv_cloverChgTip_bgMinus@2x.png" : "gnv_cloverChgTip_bgPlus@2x.png",
                kNoticeLeft + kBarWidth * std::max(freeShare_, 0.0f)),
        change);
}

void EcoPanel::fillNewEcoInfoView(Node* tip, int change)
{
    bool lost = change < 0;
    addLabel(tip, localeText(lost ? Text::kEcoPointsLost : Text::kEcoPointsGained, getCurrencyFormat(change)),
             fromTop(42, 26),
             {.size = 20, .width = 334, .color = lost ? Ink::kRed : Ink::kGreen, .height = 24});
    addLabel(tip, localeText(lost ? Text::kTownIsLessGreen : Text::kTownIsGreener), fromTop(42, 54),
             {.size = 18, .width = 334, .color = {107, 107, 107}, .height = 24});
}
