#pragma once

#include "town/icons/AnimationIcon.h"

enum class IconKind {
    Watering,
    Harvest,
    Broom,
    Do,
    Food,
    Gather,
    PitchFork,
    WaterWait,
    Waiting,
    Rot,
    EditWaiting,
    GoodHarvestProduct,
    HarvestProduct,
    QuickFinish,
    Revival,
};

// The icons of placed objects. An action's icon also times the action: the object shows the result when the
// icon ends, not at the tap.
class StatusIcon : public AnimationIcon {
public:
    enum class Start { Action, Initial, Duration };  // which initialiser was used

protected:
    explicit StatusIcon(IconKind kind) : kind_(kind) {}

private:
    void DoInitialActionAnimation() override { start(Start::Action); }
    void DoInitial() override { start(Start::Initial); }
    void DoInitialWithDuration() override { start(Start::Duration); }
    void DoAction() override;
    void DoCallBackAnimationEnd() override;
    void start(Start how);
    void applyResult();

    IconKind kind_;
};

template <IconKind Kind>
class IconOf : public StatusIcon {
public:
    IconOf() : StatusIcon(Kind) {}
};

// Actions
class WateringIcon : public IconOf<IconKind::Watering> {};
class HarvestIcon : public IconOf<IconKind::Harvest> {};
class BroomIcon : public IconOf<IconKind::Broom> {};
class DoIcon : public IconOf<IconKind::Do> {};      // a factory starts
class FoodIcon : public IconOf<IconKind::Food> {};  // a shed or a vault starts
class GatherIcon : public IconOf<IconKind::Gather> {};
class PitchForkIcon : public IconOf<IconKind::PitchFork> {};

// Shown in bubbles
class WaterWaitIcon : public IconOf<IconKind::WaterWait> {};
class WaitingIcon : public IconOf<IconKind::Waiting> {};
class RotIcon : public IconOf<IconKind::Rot> {};
class EditWaitingIcon : public IconOf<IconKind::EditWaiting> {};

// Effects
class GoodHarvestProductIcon : public IconOf<IconKind::GoodHarvestProduct> {};
class HarvestProductIcon : public IconOf<IconKind::HarvestProduct> {};
class QuickFinishIcon : public IconOf<IconKind::QuickFinish> {};
class RevivalIcon : public IconOf<IconKind::Revival> {};
