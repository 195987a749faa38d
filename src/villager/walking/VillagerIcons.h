#pragma once

#include "engine/scene/Sprite.h"
#include "town/icons/AnimationIcon.h"

// --- Animated icons over a villager

// Shown over a villager who is pleased or relieved.
class VillagerHappyIcon : public AnimationIcon {
    void DoInitialActionAnimation() override;
};

// Sparkles after a pat.
class VillagerTouchActionIcon : public AnimationIcon {
    void DoInitialActionAnimation() override;
};

// Shown when the gauge of a visitor's touches is full.
class VillagerSocialIcon : public AnimationIcon {
    void DoInitialActionAnimation() override;
};

// Shown when that gauge disappears.
class VillagerSocialEndIcon : public AnimationIcon {
    void DoInitialActionAnimation() override;
};

template <class Icon>
Icon* addVillagerIcon(Node* parent, Villager* villager, int kind, Point at, int z)
{
    auto icon = make<Icon>();
    icon->initWithEnabledActionAnimate(true, villager, kind);
    icon->setPosition(at);
    parent->addChild(icon, z);
    return icon;
}

// Clouds that gather and rain on a villager, again and again, while a bad villager is in the town.
class VillagerActBadEffectAni : public Sprite {
public:
    void initVillagerAction(Villager* villager);

private:
    Node* hang(Ref<Sprite> sprite, Point offset, int z);
    void startAnimation();
    void rain();
    void setGray(bool gray);

    Weak<Villager> villager_;
    Ref<Animation> rain_;
    std::vector<Ref<Node>> clouds_;  // in the order in which they gather
};
