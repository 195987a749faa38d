/*
 * Joins the values set from outside with the panel's own buttons, timer and tooltip; the raw
 * pointers refer to nodes in the menu's tree and may be null when a picture is missing.
 */
#pragma once

#include "hud/bars/CurrencyPanels.h"
#include "hud/bars/LevelDigits.h"
#include "hud/bars/TipSlot.h"

class Avatar;
class TutorialArrow;

// The player's picture, level and experience, today's visitors, and what is left of a club membership.
class ExpPanel : public TopPanel {
public:
    ExpPanel();
    float getPlateWidth() const { return plate_ ? plate_->getContentSize().width : 0; }

    // A one-digit level stands at 232; two digits stand at 222 and 246.
    void setLevelDigit(int level) { digits_.show(plate_, level, {232, 222, 246}); }
    void setLevelRatio(float ratio);
    void setTodayCount(int visits);
    void setAvatarUrl(const std::string& url);
    void setUnionMember(bool member);
    void showArrow();
    void hideArrow();

    void showMenu() override;
    void hideMenu() override;
    void enable() override { setEnabled(true); }
    void disable() override { setEnabled(false); }
    bool doCloseInfoView() override;

private:
    void addAvatar();
    void setEnabled(bool enabled);
    // Runs once a second while the menu is shown and a membership lasts.
    void updateTimeLimit();
    void OnExpSelected();
    void OnAvaterSelected();

    LevelDigits digits_;
    Sprite *bar_ = nullptr, *barIcon_ = nullptr, *unionBadge_ = nullptr;
    Avatar* avatar_ = nullptr;
    MenuItem* avatarButton_ = nullptr;
    OutlinedLabel* unionTime_ = nullptr;
    TipSlot tooltip_;
    Weak<TutorialArrow> arrow_;
};
