/*
 * Plays the first start, the tutorial, the quests and the greetings of a new day and level,
 * checking and picturing the screens on the way. The first two tests bring their own game and pass
 * it to follow, so that look and await work on it; the others start from the town that begin sets
 * up. In the tutorial, two helpers also walk the scene tree to check that the guide leaves the
 * middle of tappable things free.
 */
#include "Tour.h"
#include "data/codes/TutorialSteps.h"
#include "data/codes/texts/Start.h"
#include "data/store/DataManager.h"
#include "kit/Newcomer.h"
#include "quest/tutorial/TutorialArrow.h"
#include "ui/kit/Kit.h"
#include "ui/parts/Card.h"
#include "ui/screens/TouchGate.h"

using testkit::Game;
using testkit::Newcomer;
using testkit::Town;

namespace {

// Gives the node's rectangle in world space, drawn in by the margin on all four sides. The margin
// is in the node's own units, so an unscaled node of 100 by 60 with a margin of 15 gives 70 by 30.
// The node must be larger than twice the margin, or the size turns negative.
Rect onScreen(const Node& node, float margin)
{
    const Size size = node.getContentSize();
    const Point from = node.convertToWorldSpace({margin, margin}),
                to = node.convertToWorldSpace({size.width - margin, size.height - margin});
    return {from, {to.x - from.x, to.y - from.y}};
}

// The guide may only lie over the edges of what the player can tap, and of her arrow.
void expectFreeOf(const Rect& guide, Node& node)
{
    // Returning here skips the children as well, since nothing below a hidden node is drawn.
    if (!node.isVisible()) return;
    const Node* menu = as<MenuItem>(&node) ? node.getParent() : nullptr;
    // A menu item counts only while its menu isn't behind a window, because the window keeps taps
    // from it. Cards and arrows count wherever they are.
    if (as<Card>(&node) || as<TutorialArrow>(&node) || (menu && !isBehindWindow(*menu))) {
        const Point middle = node.convertToWorldSpace(fromMiddle(0, 0).on(&node));
        EXPECT_FALSE(guide.contains(middle)) << node.describe() << " at " << middle.x << ", " << middle.y;
    }
    for (auto& child : node.getChildren()) expectFreeOf(guide, *child);
}

TEST_P(Tour, FirstStart)
{
    Game first(GetParam());
    follow(first);
    first.launch();
    await("start-maker", "maker_ci-hd");
    await("start-language", "language_btnEng_D");
    go({"language_btnEng_D"});
    await("start-login", "StartHold_btnStart_D");
    go({"StartHold_btnStart_D"});
    // This waits without taking a picture, so that the one called start-profile already has the
    // name typed in.
    first.waitFor([&] { return first.shows("startProfile_bg"); });
    first.tap(dataManager()->getDefineString(StartText::kNicknameHint));
    first.type("Polly\n");
    await("start-profile", "startProfile_bg");
    first.passProfile();
    await("start-intro-1", "intro_S1");
    // The await above has pictured slide 1. Here look follows 0.4 seconds after the tap, whereas
    // await would let another 0.8 seconds pass first.
    for (int slide = 2; slide <= 5; ++slide) {
        first.tap(1, 1);
        first.step(0.4f);
        look(formatText("start-intro-%d", slide), formatText("intro_S%d", slide));
    }
    await("start-unpacking", "loadingTitle_bar");
}

TEST_P(Tour, Tutorial)
{
    Newcomer player(GetParam());
    follow(*player.game);
    // The limit turns an endless tutorial into a failure: at most 119 turns are played, and the
    // check stops the test on the 120th. Pictures are named by step, so a step that takes several
    // turns keeps the last one.
    for (int turn = 1; player.step() < TutorialStep::kFinished; ++turn) {
        ASSERT_LT(turn, 120) << "stuck at step " << player.step();
        look(formatText("tutorial-%03d", player.step()), ".png");
        SCOPED_TRACE(player.step());
        for (const char* part : {"tutorial_lena@2x", "tutorial_bgBallon"}) {
            // Either part of the guide may be absent at a step, and then there is nothing to
            // compare.
            if (const Node* shown = game().find(part))
                expectFreeOf(onScreen(*shown, 15), *Director::shared().getRunningScene());
        }
        player.takeTurn();
    }
}

TEST_P(Tour, Quests)
{
    begin().set("lv", 1).restart();  // the first quest begins with a cut-scene
    const Way pay = {"questDetail_btnPass_D", kOk};
    walk({{"quest-cut-scene", {"gnv_quest_npcThumb_700002", kWait}, "questCutscene_btnSkip_D"},
          {"quest", {"questCutscene_btnSkip_D"}, "questDetail_bg_doItList_B"},
          {"quest-pay", {"questDetail_btnPass_D"}, kOk},
          {"quest-half-done", {kOk}, "questDetail_markOk"},
          {"quest-done", pay, "questDetail_btnGetReward_B_D"},
          {"quest-reward", {"questDetail_btnGetReward_B_D"}, "questReward_bg"}});
    town().set("lv", 40).restart();
    walk({{"week", {"gnv_btnWeekly_D"}, "weeklyMission_step_bg"},
          {"week-done", {"weeklyMission_btn_pass_D", kOk}, "weeklyMission_btn_comp_D"},
          {"week-stamped", {"weeklyMission_btn_comp_D", kWait}, "weeklyMission_bg"}});
    town().restart();
    walk({{"train", {"gnv_btnTrain_D", kWait}, "train_btnItem_D"},
          {"train-wagon", {"train_btnItem_D"}, "train_btnPass_D"}});
    // The right edge of the bubble, taken in world space, must lie within the window, with one
    // unit of slack.
    const Node* bubble = game().find("train_bgHave");
    ASSERT_TRUE(bubble);
    EXPECT_LE(bubble->convertToWorldSpace({bubble->getContentSize().width, 0}).x, GetParam().width + 1);
    // Loads up to six wagons but stops as soon as the pass button is gone. The item is tapped
    // directly instead of through go, because a missing item is no failure here.
    for (int wagons = 0; wagons < 6 && game().shows("train_btnPass_D"); ++wagons) {
        go({"train_btnPass_D", kOk});
        if (game().tap("train_btnItem_D")) game().step(0.6f);
    }
    walk({{"train-away", {kWait, kWait}, "train_btnFinish_D"},
          {"train-back", {"train_btnFinish_D", kOk, kWait, kWait}, "train_bubbleReward"}});
}

TEST_P(Tour, GreetingsOfANewDayAndANewLevel)
{
    constexpr int kCorn = 1;
    // This replaces the experience that begin set for level 40. One point short of level 15, the
    // single harvest further down is enough to level up.
    begin().set("lv", 14).set("exp", dataManager()->requiredExpToCurrentLevel(15) - 1);
    // The 86400 seconds are one day, which brings the greetings of a new day that the walk closes
    // one after another.
    town().restart(Game::Greetings::All, 86400);
    walk({{"day-stamp", {kWait}, "dailyEvent_summerTime_bg"},
          {"day-stamp-gift", {"dailyEvent_summerTime_btnGet_D", kWait}, "getItem_btnOk_D"},
          {"day-news-1", {"getItem_btnOk_D", kWait}, "1/3"},
          {"day-news-2", {"notice_btnArrR_D"}, "2/3"},
          {"day-news-3", {"notice_btnArrR_D"}, "3/3"},
          {"day-gifts", {"notice_btnClose_D", kWait}, "dailyGift_bg_event"},
          {"day-gift", {"dailyGift_btnGet_D", kOk}, "getItem_btnOk_D"},
          {"guide", {"getItem_btnOk_D", kWait}, "notifNpc_btnOk_D"}});
    town().add(kCorn, 18, 18).restart();
    // The tap on the corn sets off the level-up, so the first stop below needs no steps.
    town().tap(Town::objectAt(18, 18), 4);
    walk({{"level-up", {}, "lvUp_title"},
          {"level-up-sale", {kBack, kWait}, "notifSale_item_bg"},
          {"guide-review", {"notifSale_btnClose_D"}, "notifNpc_btnReview_D"},
          {"hud-sale", {"notifNpc_btnClose_D"}, "gnv_lable_seedEvent"}});
}

}  // namespace
