/*
 * Draws a landmark's window and animates its gauge after a mix. doInitial stores the landmark, its
 * uid and its level in the DataManager, from which the mixing view takes the uid, and then draws
 * the present level with either the next level and the gauge or the notice for the last level.
 * After a mix, setLandMarkTHObj starts raiseGauge, which climbs one percent per tick until it
 * catches up with the record, and finishGauge ends the run. drawnLevel_ and drawnPercent_ hold
 * what is on the screen, which lags behind the record while the gauge rises.
 */
#include "hud/landmark/LandMarkObjectInfoPanel.h"

#include "data/codes/TownCodes.h"
#include "data/codes/TutorialSteps.h"
#include "data/codes/texts/Town.h"
#include "data/records/MapObj.h"
#include "data/store/DataManager.h"
#include "data/util/SoundUtil.h"
#include "engine/core/CallIf.h"
#include "hud/panels/ObjectPictures.h"
#include "town/objects/TillhavenObject.h"
#include "ui/screens/UIManager.h"

namespace {

constexpr Color kBlue{47, 78, 148};
constexpr OutlineStyle kLevelNumber{.width = 100, .align = Align::Centre, .edge = Ink::kGreen, .height = 24};
constexpr LabelStyle kEcoPoints{.size = 22, .color = Ink::kGreen};
constexpr int kFull = 100;

constexpr Size kPictureBox{123, 115};

}  // namespace

LandMarkObjectInfoPanel::LandMarkObjectInfoPanel() : ObjectWindow(UITag::kLandmarkInfo) {}

void LandMarkObjectInfoPanel::doInitial(TillhavenObject* landmark)
{
    build(landmark, "landmark_bg@2x.png");
    // Set before anything is drawn, because the drawing methods below take the level from here and
    // not from the record.
    drawnLevel_ = record()->getUserUpgradeStep();
    dataManager()->setNowMixLandMarkObj(record());
    dataManager()->setNowMixLandMarkObjUid(record()->getUid());
    dataManager()->setNowMixLandMarkObjLevel(drawnLevel_);

    addOutlinedLabel(panel(), dataManager()->getLocaleItemName(record()->getObjID()),
                     {Anchor::kTop, {0, -12}}, {.width = 320, .align = Align::Centre, .height = 24},
                     Anchor::kTop);
    // Has to be made before drawLastLevel, which disables it.
    mixButton_ = addButton(panel(), this,
                           {.name = "landmark_btnMix",
                            .at = fromTop(280, 360),
                            .call = [] { uiManager()->openLandMarkView(); },
                            .tag = TutorialTag::kAction,
                            .greyWhenOff = true});
    addClose(fromTop(534, 4), Anchor::kTopLeft);

    drawCurrentLevel();
    if (isLastLevel(drawnLevel_)) {
        drawLastLevel();
    } else {
        drawNextLevel();
        doDrawProgress();
    }
    addLabel(panel(), localeText(Text::kLandmarkHint), {64, 42}, {.size = 22, .width = 520, .height = 22});
}

Ref<MapObj> LandMarkObjectInfoPanel::levelRecord(int level) const
{
    return dataManager()->getLandmarkUpgradeInfo(record()->getObjID(), level);
}

bool LandMarkObjectInfoPanel::isLastLevel(int level) const
{
    auto levels = dataManager()->getLandmarkInfoList(record()->getObjID());
    // With a list of 5 entries, level 4 and above count as the last. A landmark without a list
    // also counts as being at its last level, so no next level is drawn for it.
    return !levels || level >= levels->count() - 1;
}

void LandMarkObjectInfoPanel::drawCurrentLevel()
{
    Ref<MapObj> level = levelRecord(drawnLevel_);
    // When the list has no entry for this level, the landmark's own record supplies the picture
    // and the points.
    if (!level) level = record();
    place(panel(), fitted(townPicture(level->getRes_id(), AnimationKind::kOtherOwnParts), kPictureBox, 2),
          {146, 200}, Anchor::kBottom);
    addOutlinedLabel(panel(), localeText(Text::kLandmarkNow), {30, 426},
                     {.width = 90, .edge = kBlue, .height = 24});
    addOutlinedLabel(panel(), localeText(Text::kLevel, drawnLevel_), {148, 228}, kLevelNumber, Anchor::kTop);
    addLabel(panel(), getCurrencyFormat(level->getOption_eco()), {146, 188}, kEcoPoints, Anchor::kTop);
}

void LandMarkObjectInfoPanel::drawNextLevel()
{
    Ref<MapObj> level = levelRecord(drawnLevel_), next = levelRecord(drawnLevel_ + 1);
    if (!next) return;
    // The extra points that the next level brings: 500 after 300 gives 200. The first value is
    // widened so that the subtraction is done in 64 bits.
    int64_t gain = int64_t{next->getOption_eco()} - callIf(level.get(), &MapObj::getOption_eco);
    place(panel(), fitted(townPicture(next->getRes_id()), kPictureBox, 2), {428, 200}, Anchor::kBottom);
    addOutlinedLabel(panel(), localeText(Text::kLandmarkNext), fromBottomRight(30, 426),
                     {.width = 130, .edge = kBlue, .height = 24}, Anchor::kTopRight);
    addOutlinedLabel(panel(), localeText(Text::kLevel, drawnLevel_ + 1), {430, 228}, kLevelNumber,
                     Anchor::kTop);
    addLabel(panel(), getCurrencyFormat(next->getOption_eco()), {344, 186}, kEcoPoints);
    addLabel(panel(), localeText(Text::kLandmarkGain, getCurrencyFormat(gain)), {538, 186},
             {.size = 20, .width = 300, .align = Align::Right, .color = kBlue}, Anchor::kTopRight);
}

void LandMarkObjectInfoPanel::drawLastLevel()
{
    addOutlinedLabel(panel(), localeText(Text::kTopLevel), {428, 316},
                     {.width = 160, .align = Align::Centre, .edge = Ink::kGreen, .height = 60}, Anchor::kTop);
    addLabel(panel(), "-", {344, 186}, kEcoPoints);
    callIf(mixButton_.get(), &MenuItem::setEnabled, false);
}

void LandMarkObjectInfoPanel::SetLankMarkObjectouch(bool on)
{
    // Switches the menus and not the items in them, so a mix button that was disabled by itself
    // keeps its state.
    for (auto& child : panel()->getChildren()) callIf(as<Menu>(child), &Menu::setEnabled, on);
}

void LandMarkObjectInfoPanel::doClose()
{
    // Checked before the base class begins to close, so that a repeated call does not enable the
    // menu again. During a celebration the menu is left as it is.
    if (!isClosing() && !celebrating_) uiManager()->setMenuEnable(true);
    ObjectWindow::doClose();
}

void LandMarkObjectInfoPanel::removeView()
{
    // The level is cleared only while this panel is still the one found under the tag. Otherwise a
    // panel that leaves late would wipe the level that a newer one has stored.
    if (uiManager()->getUIChildByTag(UITag::kLandmarkInfo) == this)
        dataManager()->setNowMixLandMarkObjLevel(0);
    leaveObject(&TillhavenObject::removeObjectInfoPanel, !celebrating_);
}

// ---------------------------------------------------------------- The gauge

LandMarkObjectInfoPanel::Progress LandMarkObjectInfoPanel::progress() const
{
    // The required points are running totals, so the total of the level before is taken off both
    // numbers. If that total is 100, this level requires 300 and the landmark has 150, the result
    // is 50 of 200, or 25 percent.
    auto requiredFor = [this](int level) { return callIf(levelRecord(level).get(), &MapObj::getReq_eco); };
    int64_t before = requiredFor(drawnLevel_ - 1);
    return {record()->getSumEcoPoint() - before, requiredFor(drawnLevel_) - before};
}

int LandMarkObjectInfoPanel::Progress::percent() const
{
    // A level that needs nothing counts as full, which also avoids a division by zero. The result
    // is not capped: 250 of 200 gives 125, and raiseGauge limits it to 100.
    return needs == 0 ? kFull : cutToInt(static_cast<float>(has) / static_cast<float>(needs) * kFull);
}

void LandMarkObjectInfoPanel::doDrawProgress()
{
    // The first call makes the bar and the labels; later calls just refresh them. pointsLabel_
    // serves as the mark because it is made last.
    if (!pointsLabel_) {
        bar_ = place(panel(), make<ProgressBar>(pictureFile("landmark_progress@2x.png")), {147, 142},
                     Anchor::kTop, 10);
        percentLabel_ = addOutlinedLabel(panel(), "", {148, 138}, {.width = 100, .align = Align::Centre},
                                         Anchor::kTop, 15);
        pointsLabel_ = addLabel(panel(), "", {148, 92}, {.size = 22, .width = 400, .align = Align::Centre},
                                Anchor::kTop);
    }
    Progress now = progress();
    showPercent(now.percent());
    pointsLabel_->setString(
        localeText(Text::kLandmarkPoints, getCurrencyFormat(now.has), getCurrencyFormat(now.needs)));
}

void LandMarkObjectInfoPanel::showPercent(int percent)
{
    drawnPercent_ = percent;
    callIf(bar_.get(), &ProgressBar::setPercentage, static_cast<float>(percent));
    callIf(percentLabel_.get(), &OutlinedLabel::setString, localeText(Text::kPercent, percent));
}

void LandMarkObjectInfoPanel::setLandMarkTHObj(TillhavenObject* landmark)
{
    constexpr float kOnePercent = 0.03f;
    if (landmark != object()) return;
    // Stays disabled until finishGauge, so that no new mix starts from this panel while the gauge
    // is moving.
    callIf(mixButton_.get(), &MenuItem::setEnabled, false);
    SoundUtil::playSound("effect_TouchGauge");
    // At this interval a rise from 0 to 100 percent takes about three seconds.
    schedule(&LandMarkObjectInfoPanel::raiseGauge, kOnePercent);
}

void LandMarkObjectInfoPanel::raiseGauge()
{
    // The clamp keeps the new value between 1 and 100, so a gauge that is already full stays at
    // 100.
    showPercent(std::clamp(drawnPercent_, 0, kFull - 1) + 1);
    // While the record is at a higher level, the gauge fills up, moves on a level and starts again
    // from 0. From level 2 at 70 percent to level 3 at 20 percent, it takes 30 ticks to fill, then
    // 20 more to reach the target. At the last level it stays full.
    if (drawnLevel_ < record()->getUserUpgradeStep()) {
        levelRose_ = true;
        if (drawnPercent_ == kFull && !isLastLevel(++drawnLevel_)) showPercent(0);
    } else if (drawnPercent_ >= std::min(progress().percent(), kFull)) {
        // A mix worth less than one percent ends here after a single tick. If 40 rose to 41 though
        // the target is still 40, doDrawProgress sets it back to 40.
        finishGauge();
    }
}

void LandMarkObjectInfoPanel::finishGauge()
{
    unschedule(&LandMarkObjectInfoPanel::raiseGauge);
    if (!isLastLevel(drawnLevel_)) doDrawProgress();
    callIf(mixButton_.get(), &MenuItem::setEnabled, true);
    dataManager()->setNowMixLandMarkObjUid(record()->getUid());
    if (!levelRose_) return;
    // Set before doClose, because both doClose and removeView read it to leave the touches to the
    // celebration.
    celebrating_ = true;
    uiManager()->showAmazingViewWithType(Celebration::kLandmark, record()->getObjID());
    doClose();
}
