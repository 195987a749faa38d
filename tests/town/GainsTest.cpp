/*
 * Checks the short effects that show what the player gains or pays: their pictures, texts and
 * sounds, and that they remove themselves in time. Each effect is started, the town is stepped to
 * chosen moments and the screen and the log of sounds are inspected. The log is cleared before a
 * new count, so that older sounds don't mix in. The steps follow the running times of the effects,
 * so changing an animation's length means changing them too.
 */
#include "ObjectJourneys.h"
#include "engine/scene/Particles.h"
#include "town/effects/FlyingCurrency.h"
#include "town/effects/HudGains.h"
#include "town/effects/QuickShowCashInfo.h"
#include "town/effects/RisingAmount.h"
#include "town/icons/StatusIcons.h"
#include "ui/screens/UiLayer.h"

namespace {

constexpr int kCoop = 14;

class Gains : public ObjectJourney {
protected:
    // Returns a weak reference to the effect after showing it for 0.3 seconds. From then on only
    // the game keeps the effect alive, so the reference turns false once the effect has really
    // been destroyed and not just hidden.
    template <class Effect, class... Values>
    Weak<Node> play(Values... values)
    {
        town->sounds();
        auto effect = make<Effect>();
        effect->initWithValue(values...);
        effect->setPosition(400, 300);
        uiManager()->getUILayer()->addChild(effect);
        town->step(0.3f);
        return effect;
    }
    int timesHeard(const std::string& sound)
    {
        return int(
            std::ranges::count_if(town->sounds(), [&](auto& played) { return contains(played, sound); }));
    }
    bool isOnScreen(const std::string& className) const { return contains(town->tree(), className); }
};

TEST_F(Gains, AnAmountShowsItsSignPlaysItsSoundAndDisappears)
{
    // The start is a function because the effect must not begin before its own case is reached.
    struct Case {
        std::function<Weak<Node>()> start;
        const char *picture, *text, *sound;
    };
    // The sign in the picture and the sound are chosen separately: a gain of 77 gold can still
    // play the sound for a loss. INT_MIN is included because its positive value, 2,147,483,648,
    // doesn't fit into an int.
    const Case cases[] = {
        {[&] { return play<ShowGoldInfo>(-1234); }, "C_StatusIcon_Gold-", " 1,234", "effect_GoldDown"},
        {[&] { return play<ShowHeartInfo>(3); }, "C_StatusIcon_heart+", " 3", "effect_HeartUp"},
        {[&] { return play<ShowCashInfo>(INT_MIN); }, "C_StatusIcon_Cash-", "2,147,483,648",
         "effect_SeedDown"},
        {[&] { return play<NewShowGoldInfo>(-77, true); }, "C_StatusIcon_Gold-", "77", "effect_GoldDown"},
        {[&] { return play<NewShowGoldInfo>(77, false); }, "C_StatusIcon_Gold+", "77", "effect_GoldDown"},
        {[&] { return play<QuickShowCashInfo>(5, ptHeart); }, "C_StatusIcon_heart-", "+5", "effect_SeedUp"},
    };
    for (auto& [start, picture, text, sound] : cases) {
        SCOPED_TRACE(text);
        Weak<Node> effect = start();
        EXPECT_TRUE(town->shows(picture));
        EXPECT_TRUE(town->shows(text));
        EXPECT_TRUE(heard(sound));
        town->step(2);
        EXPECT_FALSE(effect);
    }
}

TEST_F(Gains, SeveralFlyingHeartsAddTheirAmountOnlyOnce)
{
    auto hearts = make<ObjectTakeHeartShowInfo>();
    hearts->initWithVilObj(nullptr, 9, 7);
    uiManager()->getUILayer()->addChild(hearts);
    // There are 7 hearts for an amount of 9, so the number of pictures and the amount are
    // independent. One sound for all of them shows that the amount isn't booked once per heart.
    EXPECT_EQ(hearts->getChildrenCount(), 7);
    town->sounds();
    town->step(3);
    EXPECT_EQ(timesHeard("effect_HeartUp"), 1);
    // The local reference still holds the effect here, so its missing parent is the sign that it
    // has ended.
    EXPECT_EQ(hearts->getParent(), nullptr);
}

TEST_F(Gains, EveryProductArrivesAndTheEffectEndsForAnyAmount)
{
    TillhavenObject* coop = town.object(kCoop);
    coop->getMapObj()->setExp_harvesting(0);
    // The number of flying products is capped at 999, as the last case shows. The wait grows by a
    // sixtieth of a second for each one: 999 / 60 + 6 is about 22.7 seconds. An amount of 0 must
    // end the effect too, although nothing arrives.
    for (auto [amount, arrivals] : {std::pair{0, 0}, {25, 25}, {INT_MAX, 999}}) {
        town->sounds();
        uiManager()->showTakeGoodItemIcon(coop, amount);
        town->step(arrivals / 60.0f + 6);
        EXPECT_FALSE(isOnScreen("GoodObjectTakeShowInfo")) << amount;
        if (amount < 100) {
            // Products that arrive together play one sound.
            EXPECT_EQ(timesHeard("effect_ExpUP") > 0, arrivals > 0);
        }
    }
    uiManager()->showTakeItemIcon(coop);
    town->step(2.4f);
    EXPECT_TRUE(town->shows(" + 1"));
    EXPECT_FALSE(isOnScreen("ObjectTakeShowInfo"));
}

TEST_F(Gains, AnIconWithoutAnimationNeverStartsItsAction)
{
    TillhavenObject* field = town.objectAt(13, 3);
    auto fork = make<PitchForkIcon>();
    town->sounds();
    fork->initWithEnabledActionAnimate(false, field);
    field->addChild(fork);
    // Two seconds give an action time to start by mistake. The icon must keep its waiting picture,
    // and the field must stay empty.
    town->step(2);
    EXPECT_TRUE(town->shows("stateFarm_effCultivate_Wait"));
    EXPECT_FALSE(heard("effect_Seeding"));
    EXPECT_EQ(stateOf(field), osEmpty);
}

// Runs for one second, which is why the test looks at it after 0.9 and again after 1.1 seconds.
class TimedIcon : public AnimationIcon {
    void DoInitialActionAnimation() override { DoInitAnimationIcon("PitchFork", 0.1f, 1.0f); }
};

class FlyingProduct : public AnimationIcon {
    void DoInitial() override { DoInitEffectAnimationIcon("", 0.2f); }
};

TEST_F(Gains, ATimedIconPlaysItsEncryptedSheetUntilItsTimeIsOver)
{
    TillhavenObject* coop = town.object(kCoop);
    for (bool animates : {true, false}) {
        auto icon = make<TimedIcon>();
        icon->initWithEnabledActionAnimate(animates, coop);
        coop->addChild(icon);
        town->step(0.9f);
        EXPECT_TRUE(town->shows(animates ? "PitchFork_" : "PitchFork_Wait"));
        town->step(0.2f);
        // When its time is over, the animated icon drops its picture, while the still one keeps
        // it.
        EXPECT_EQ(icon->getChildrenCount(), animates ? 0 : 1);
        // Both icons hang on the same object, so the first has to go before the second is looked
        // for on the screen.
        icon->removeFromParent();
    }
}

TEST_F(Gains, AProductFliesWithATrailOfStarsAndDisappears)
{
    TillhavenObject* coop = town.object(kCoop);
    auto icon = make<FlyingProduct>();
    icon->initWithEffectEnabledAnimate(true, coop, {}, {200, 100});
    EXPECT_TRUE(icon->getIsAnimatePoint());
    coop->addChild(icon);
    // At 0.8 seconds the product still waits below the object, at 1.15 it is on its way to 200,
    // 100 with the stars, and at 1.55 everything is gone.
    town->step(0.8f);
    ASSERT_TRUE(icon->getSpriteIcon());
    EXPECT_FALSE(testkit::findNode<ParticleFlower>());
    const Point before = icon->getSpriteIcon()->getPosition();
    EXPECT_NEAR(before.y, -coop->getHeight() / 2, 0.1f);
    town->step(0.35f);
    auto* stars = testkit::findNode<ParticleFlower>();
    ASSERT_TRUE(stars);
    EXPECT_GT(stars->getPosition().x, 50);
    EXPECT_GT(icon->getSpriteIcon()->getPosition().x, 50);
    town->step(0.4f);
    EXPECT_EQ(icon->getChildrenCount(), 0);
}

TEST_F(Gains, TheLastHeartCanFlyToTheInventoryButton)
{
    auto hearts = make<ObjectTakeHeartShowInfo>();
    hearts->initWithVilObj(nullptr, 9, 3);
    EXPECT_EQ(hearts->getObjectRect(), Rect());
    hearts->setSubInvenPos({300, -200});
    uiManager()->getUILayer()->addChild(hearts);
    town->step(0.8f);
    hearts->rewardShowIconMove();  // all hearts hop again
    town->step(0.8f);
    // The hearts stay until they are told to fly off, however often they hop.
    EXPECT_TRUE(hearts->getParent());
    hearts->DoFriendIconMove();
    // Holds the heart itself, so that its position can still be read during the flight.
    Ref<Node> last = hearts->getChildren().back();
    town->step(0.55f);
    // After 0.55 seconds it is more than halfway to 300. It lands within the next 0.1, and only
    // then is the sound played.
    EXPECT_GT(last->getPosition().x, 150);
    town->sounds();
    town->step(0.1f);
    EXPECT_EQ(timesHeard("effect_HeartUp"), 1);
    EXPECT_FALSE(hearts->getParent());
}

}  // namespace
