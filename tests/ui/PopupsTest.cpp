/*
 * Tests the dialogues, banners and text fields that appear over the town. The fixture opens a town
 * and owns an Asker, which listens to the dialogues and writes their answers as short strings into
 * one list. A test opens something, lets time pass, taps a button or presses the back key, and
 * compares that list, the sounds played and whether the town can be touched again. Reading
 * sounds() also empties it, so a comparison sees what was played since the last one.
 */
#include <functional>

#include "Town.h"
#include "engine/input/Menu.h"
#include "engine/scene/Director.h"
#include "game/windows/PlatformLoginView.h"
#include "town/effects/ShowCashEffect.h"
#include "ui/dialogs/AmazingView.h"
#include "ui/dialogs/InstantMessageView.h"
#include "ui/dialogs/NPCViewPorted.h"
#include "ui/dialogs/THAlertView.h"
#include "ui/dialogs/localNPCAlarm.h"
#include "ui/kit/IKeyboarddelegate.h"
#include "ui/kit/KeyboardExtractField.h"
#include "ui/kit/Kit.h"
#include "ui/kit/UINode.h"

namespace {

// Records the answers to its questions.
class Asker : public Node,
              public ITHAlertView,
              public NPCViewDelegate,
              public localNPCAlarmDelegate,
              public IKeyboarddelegate {
public:
    void callbackTHAlertView(int tag, THAlertView_ButtonType button) override
    {
        // The tag comes first: "7:1" is button 1 of the alert with tag 7. The answer is recorded
        // before `then` runs, which may open another alert from within this callback.
        heard.push_back(formatText("%d:%d", tag, button));
        if (then) then();
    }
    void npcBtnSelected() override { heard.push_back("guide"); }
    void npcBtnSelected(bool yes) override { heard.push_back(yes ? "yes" : "no"); }
    void keyboardCancel() override { heard.push_back("cancelled"); }
    void KeyboardReturn(Label* text) override { heard.push_back(text->getString()); }

    std::vector<std::string> heard;
    std::function<void()> then;
};
using Heard = std::vector<std::string>;

class Popups : public Town {
protected:
    // Drops the sounds of the opening town, so that the first comparison of a test starts from
    // nothing.
    Popups() { sounds(); }
    int alerts() const
    {
        // Counts direct children of the UI layer only; an alert that was closed or replaced must
        // no longer be among them.
        auto children = ui().getUILayer()->getChildren();
        return static_cast<int>(std::ranges::count_if(children, [](auto& c) { return as<THAlertView>(c); }));
    }
    // Whether a tap reaches a button that lies behind everything else.
    bool reachesTheTown()
    {
        // The probe is a real tap, so an open window reacts to it too. A dialogue that continues
        // with a tap anywhere reports to its listener here, and a test has to clear the answers
        // afterwards.
        auto item = make<MenuItem>(ItemCall([this](Node*) { reached_ = true; }));
        item->setContentSize({50, 50});
        item->setPosition(25, 25);
        Ref<Menu> menu = make<Menu>(std::vector<Ref<MenuItem>>{item});
        ui().getUILayer()->addChild(menu, -1);
        // Gets touches after all open windows, like the town.
        TouchDispatcher::shared().setPriority(menu.get(), -127);
        reached_ = false;
        // tap() measures from the top, the button's position from the bottom: in a window 640 high
        // this is y = 620, which is 20 above the lower edge and inside the button of 50.
        tap(20, Director::shared().getWinSize().height - 20);
        // Without this, the buttons of earlier calls would stay and take later taps in this
        // corner.
        menu->removeFromParent();
        return reached_;
    }
    static void message(const std::string& text)
    {
        auto record = make<Dictionary>();
        record->set("VillagerID", "700005");
        record->set("Message", text);
        ui().showInstantMessageView(record);
    }

    // Tests reset this reference while a dialogue is open to see how it copes without its
    // listener.
    Ref<Asker> asker = make<Asker>();

private:
    bool reached_ = false;
};

// ---------------------------------------------------------------- Alerts

TEST_F(Popups, AlertsReportThePressedButtonToTheirListener)
{
    // Type 1 has an OK button, type 2 also Cancel, type 3 none. The back key answers like OK if
    // that is the single button (7:0) and like Cancel if there are two (7:1). Without buttons it
    // closes the alert and reports nothing. An alert whose tag is kNoTag reports 41000.
    const struct {
        const char* name;
        THAlertView_Type type;
        int tag;
        std::function<void()> press;
        Heard heard;
    } cases[] = {
        {"OK", 1, 7, [&] { tap("notifSelect_btnOk_D"); }, {"7:0"}},
        {"OK of two", 2, 7, [&] { tap("notifSelect_btnOk_D"); }, {"7:0"}},
        {"Cancel", 2, 7, [&] { tap("notifSelect_btnCancle_D"); }, {"7:1"}},
        {"no tag", 1, kNoTag, [&] { tap("notifSelect_btnOk_D"); }, {"41000:0"}},
        {"back key on OK", 1, 7, [&] { back(); }, {"7:0"}},
        {"back key on two buttons", 2, 7, [&] { back(); }, {"7:1"}},
        {"back key without buttons", 3, 7, [&] { back(); }, {}},
    };
    for (auto& one : cases) {
        SCOPED_TRACE(one.name);
        asker->heard.clear();
        auto alert = make<THAlertView>();
        ASSERT_TRUE(alert->initWithType(one.type, 1, "Hello", asker));
        alert->setTag(one.tag);
        alert->show();
        EXPECT_EQ(sounds(), Heard{"effect UI_notice_choose.ogg"});
        step();
        EXPECT_FALSE(reachesTheTown());
        one.press();
        EXPECT_EQ(asker->heard, one.heard);
        // The click belongs to an answer: the alert without buttons closes silently.
        EXPECT_EQ(sounds(), one.heard.empty() ? Heard{} : Heard{"effect UI_click.ogg"});
        EXPECT_EQ(alerts(), 0);
        step(0.5f);  // the second tap of a double tap wouldn't
        EXPECT_TRUE(reachesTheTown());
    }
}

TEST_F(Popups, AQuestionTakesNoAnswerBeforeThePlayerHasSeenIt)
{
    THAlertView::ask("Spend 5 cash?", asker, 1);
    step(0.15f);
    const Node* button = find("notifSelect_btnOk_D");
    // The middle of the button is worked out once, in the coordinates tap() takes, so that both
    // taps below hit the same point.
    const Point at = toGL(button->convertToWorldSpace(fromMiddle(0, 0).on(button)));
    // The first tap comes 0.15 s after the question and must be ignored. The step at the end of
    // the round doubles that time, and the same tap then answers with 1:0.
    for (const Heard& heard : {Heard{}, Heard{"1:0"}}) {
        tap(at.x, at.y);
        EXPECT_EQ(asker->heard, heard);
        step(0.15f);
    }
}

TEST_F(Popups, ANewAlertReplacesTheOldOne)
{
    THAlertView::ask("First", asker, 1);
    THAlertView::ask("Second", asker, 2);
    step();
    EXPECT_EQ(alerts(), 1);
    // The replaced question goes without an answer, not even a Cancel.
    EXPECT_TRUE(asker->heard.empty());
    // Opens an alert while the pressed one is still reporting. Closing the pressed one must not
    // take the new one with it, so one alert is left and it shows "Third".
    asker->then = [&] { THAlertView::notify("Third"); };
    tap("notifSelect_btnOk_D");
    EXPECT_EQ(asker->heard, Heard{"2:0"});
    EXPECT_EQ(alerts(), 1);
    EXPECT_TRUE(shows("Third"));
}

TEST_F(Popups, AQuestionRunsItsCallbackOnlyAfterOk)
{
    for (const char* button : {"notifSelect_btnOk_D", "notifSelect_btnCancle_D"}) {
        bool yes = false;
        THAlertView::ask("Sell it?", Call<>(asker.get(), [&] { yes = true; }));
        step();
        tap(button);
        // Cancel closes the alert as OK does, but leaves `yes` false.
        EXPECT_EQ(yes, std::string(button) == "notifSelect_btnOk_D");
        EXPECT_EQ(alerts(), 0);
    }
}

TEST_F(Popups, AnAlertMayOutliveItsListener)
{
    THAlertView::ask("Sell it?", asker, 1);
    step();
    // The fixture gives up its listener while the alert is open; OK must still close the alert.
    asker.reset();
    tap("notifSelect_btnOk_D");
    EXPECT_EQ(alerts(), 0);
}

TEST_F(Popups, LongMessagesStayOnTheirPanel)
{
    for (int words : {1, 8, 20}) {
        // The longest message has 3 + 20 * 13 = 263 characters. The label is looked up by its
        // whole text, so the message has to reach it unshortened.
        std::string message = "So:";
        while (words-- > 0) message += " Gemüsegarten";
        THAlertView::notify(message);
        step();
        Node* text = find(message);
        ASSERT_TRUE(text);
        // The box is in the coordinates of the label's parent, which is why the parent's height is
        // the limit for its upper edge.
        Rect box = text->getBoundingBox();
        EXPECT_LE(box.maxY(), text->getParent()->getContentSize().height - 20);
        EXPECT_GE(box.minY(), 96);  // above the buttons
    }
}

TEST_F(Popups, AlertsAreCentredAlsoBeforeTheTownIsLoaded)
{
    Size window{1280, 720};
    Director::shared().setWinSize(window);
    // Covers both ways to show an alert without a town: over the scene of the login view and over
    // an empty scene.
    const struct {
        void (THAlertView::*show)();
        bool login;
    } cases[] = {{&THAlertView::showLoginError, true},
                 {&THAlertView::showUpdateEssentialDialog, true},
                 {&THAlertView::showUpdateEssentialDialog, false}};
    for (auto& one : cases) {
        if (one.login)
            make<PlatformLoginView>()->initWithPlatformManager(nullptr);  // the login view runs its own scene
        else
            Director::shared().replaceScene(make<Scene>());
        step();
        auto alert = make<THAlertView>();
        ASSERT_TRUE(alert->initWithType(1, 1, "A new version is there.", asker));
        (alert.get()->*one.show)();
        step(0.4f);
        Node* panel = find("notifSelect_item_bg");
        ASSERT_TRUE(panel);
        Size size = panel->getContentSize();
        Point middle = panel->convertToWorldSpace({size.width / 2, size.height / 2});
        EXPECT_NEAR(middle.x, window.width / 2, 1);
        // The middle of the window is (640, 360). The panel may be up to 6 units off vertically,
        // but just 1 horizontally.
        EXPECT_NEAR(middle.y, window.height / 2, 6);
        asker->heard.clear();
        tap("notifSelect_btnOk_D");
        EXPECT_EQ(asker->heard.size(), 1u);
    }
}

TEST(NoScreen, AnAlertThatIsNotOnTheScreenTakesNoTouches)
{
    testkit::World world;
    auto scene = make<Scene>();
    Director::shared().replaceScene(scene);
    bool pressed = false;
    auto item = make<MenuItem>(ItemCall([&](Node*) { pressed = true; }));
    item->setContentSize({100, 100});
    scene->addChild(make<Menu>(std::vector<Ref<MenuItem>>{item}));
    // No town exists here, so the alert has no layer to appear on. If it took touches
    // nevertheless, the tap wouldn't reach the menu of the scene.
    THAlertView::notify("Nobody sees this");
    world.tap(10, 630);
    EXPECT_TRUE(pressed);
}

// ---------------------------------------------------------------- Waiting

TEST_F(Popups, NothingCanBePressedWhileTheGameWaits)
{
    THAlertView::ask("Sell it?", asker, 1);
    ui().showIndicatorView();
    // Opened twice but closed once below, after which the tap gets through: the calls aren't
    // counted.
    ui().showIndicatorView();
    step();
    tap("notifSelect_btnOk_D");
    EXPECT_TRUE(asker->heard.empty());
    ui().closeIndicatorView();
    // Keeps the next tap from passing for the second one of a double tap.
    step(0.5f);
    tap("notifSelect_btnOk_D");
    EXPECT_EQ(asker->heard, Heard{"1:0"});
    // A second close, with no indicator open, must do no harm.
    ui().closeIndicatorView();
}

// ---------------------------------------------------------------- The guide

TEST_F(Popups, TheGuidesButtonsGetTouchesBeforeAllOthers)
{
    // Kind 4 has a label to tap in place of a button. Kind 9 stands for a number without a button
    // of its own and gets the OK button, like kind 2.
    const struct {
        NPC_BTN_TYPE kind;
        const char* button;
    } cases[] = {{1, "notifNpc_btnGoto_D"},
                 {2, "notifNpc_btnOk_D"},
                 {3, "notifNpc_btnUpgrade_D"},
                 {4, "questCutscene_labelNext"},
                 {9, "notifNpc_btnOk_D"}};
    for (auto& one : cases) {
        SCOPED_TRACE(one.button);
        asker->heard.clear();
        ui().showNPC(1, "Welcome!", one.kind, asker);
        THAlertView::notify("An alert above her");
        step(0.6f);
        EXPECT_FALSE(reachesTheTown());
        // This dialogue continues with a tap anywhere.
        EXPECT_EQ(asker->heard, one.kind == 4 ? Heard{"guide"} : Heard{});
        asker->heard.clear();
        // The alert's button is there to be tapped, but the guide takes the touch first, so the
        // alert stays open.
        EXPECT_TRUE(tap("notifSelect_btnOk_D"));
        EXPECT_EQ(alerts(), 1);
        // The dialogue of kind 4 has also taken the last tap as an answer; the comparison below
        // wants just the one from its own button.
        asker->heard.clear();
        ui().getUILayer()->removeAlertView();
        EXPECT_TRUE(tap(one.button));
        EXPECT_EQ(asker->heard, Heard{"guide"});
        ui().closeNPC();
    }
}

TEST_F(Popups, ADialogueOfThePhoneIsAnsweredBeforeTheGuide)
{
    ui().showNPC(1, "No connection.", NpcButton::kOk, asker);
    auto page = make<THAlertView>();
    page->initWithType(AlertType::kOk, AlertIcon::kNotice, "Offers", asker);
    // Unlike the alert in the test above, which show() or notify() places behind the guide for
    // touches, this one is answered first. The guide's button works once the page is gone.
    page->showOverAll(1);
    step(0.6f);
    EXPECT_TRUE(tap("notifSelect_btnOk_D"));
    EXPECT_FALSE(page->getParent());
    EXPECT_TRUE(tap("notifNpc_btnOk_D"));
    // The page reports to the same listener, so the last entry is the one to look at.
    EXPECT_EQ(asker->heard.back(), "guide");
}

TEST_F(Popups, WithoutAListenerTheGuidesButtonClosesTheDialogue)
{
    ui().showNPC(1, "Welcome!", 2, asker);
    // Nobody is left to close the guide in reply to the button, as the first guide test does with
    // closeNPC(). The dialogue has to close itself, or the town would stay blocked.
    asker.reset();
    step(0.6f);
    EXPECT_FALSE(ui().isTownTouchable());
    tap("notifNpc_btnOk_D");
    EXPECT_FALSE(ui().isOpen(Window::Npc));
    EXPECT_TRUE(ui().isTownTouchable());
    EXPECT_EQ(ui().getViewMode(), 0);
}

TEST_F(Popups, TheGuidesQuestionReportsTheAnswer)
{
    // Kinds 1 and 2 offer a yes and a no, on different buttons. Kind 0 has a single OK button,
    // which counts as "no".
    const struct {
        int kind;
        const char* button;
        const char* answer;
    } cases[] = {
        {1, "notifNpc_btnOk_D", "yes"},     {1, "notifNpc_btnClose_D", "no"},
        {2, "notifNpc_btnReview_D", "yes"}, {2, "notifNpc_btnClose_D", "no"},
        {0, "notifNpc_btnOk_D", "no"},
    };
    for (auto& one : cases) {
        SCOPED_TRACE(formatText("%d %s", one.kind, one.button));
        asker->heard.clear();
        auto guide = localNPCAlarm::node();
        guide->showNPC("Do you like it?", asker, one.kind);
        guide->showView();
        ui().addUIChild(guide, 100);
        step(0.6f);
        EXPECT_TRUE(tap(one.button));
        EXPECT_EQ(asker->heard, Heard{one.answer});
        // The answer is compared before close(), so it comes from the button and not from the
        // closing.
        guide->close();
        EXPECT_FALSE(guide->getParent());
    }
}

// ---------------------------------------------------------------- Celebrations and banners

TEST_F(Popups, ACelebrationEndsByItself)
{
    for (int kind : {1, 2, 8}) {
        // Drops what the round before left, since the next comparison expects a single sound.
        sounds();
        ui().showAmazingViewWithType(kind, 0);
        EXPECT_EQ(sounds(),
                  Heard{kind == 2 ? "effect effect_UpgradeHouse.ogg" : "effect effect_LevelUp.ogg"});
        // The two checks enclose the length of a celebration: it is still there after 2.4 s and
        // gone after 2.6 s, when the town takes touches again.
        step(2.4f);
        EXPECT_TRUE(shows("congratu_txt"));
        EXPECT_FALSE(ui().isTownTouchable());
        step(0.2f);
        EXPECT_FALSE(shows("congratu_txt"));
        EXPECT_TRUE(ui().isTownTouchable());
    }
}

TEST_F(Popups, BannersAreShownInGroupsOfThree)
{
    for (Size window : {Size{960, 640}, Size{1920, 1080}}) {
        // The size is set before enter(), so that the new town is built for this window.
        Director::shared().setWinSize(window);
        enter();  // a new town removes the banners of the old one
        sounds();
        for (const char* text : {"one", "two", "three", "four"}) message(text);
        // Three banners open together and play one sound.
        EXPECT_EQ(sounds(), Heard{"effect UI_notice_side_open.ogg"});
        // At 0.4 s the first group is on the screen and "four" is waiting. At 2 s the group has
        // gone and "four" has taken its place.
        step(0.4f);
        EXPECT_TRUE(shows("three"));
        EXPECT_FALSE(shows("four"));
        step(1.6f);
        EXPECT_FALSE(shows("three"));
        EXPECT_TRUE(shows("four"));
        message("five");  // removed by the next enter()
    }
}

TEST_F(Popups, ALateBannerDoesNotStopTheQueue)
{
    for (const char* text : {"one", "two", "three", "four", "five"}) message(text);
    step(1.75f);  // "four" is sliding in, and "five" is to follow
    // Arrives while the queue is busy and must neither be lost nor hold up "five". The expected
    // sounds are one for the first three banners and one each for "four", "five" and "six": 1 + 3
    // = 4.
    message("six");
    step(4);
    // The first three banners play one sound.
    EXPECT_EQ(std::ranges::count(sounds(), "effect UI_notice_side_open.ogg"), 4);
}

// ---------------------------------------------------------------- Texts that are typed

TEST_F(Popups, ATypedTextIsReportedOnce)
{
    for (const char* typed : {"Hello\n", "\n"}) {
        asker->heard.clear();
        // Compared again after the text is finished, to see that the field has left the layer.
        int before = ui().getUILayer()->getChildrenCount();
        ui().openMyProfilekeyboardView(asker, false, 0, "Say something", false);
        step();
        EXPECT_TRUE(shows("Say something"));
        EXPECT_TRUE(type(typed));
        // The field starts with the given text and typing appends to it; the newline ends the
        // input and isn't reported. "Hello\n" gives "Say somethingHello", and "\n" alone gives the
        // text unchanged.
        EXPECT_EQ(asker->heard, Heard{"Say something" + std::string(typed, strlen(typed) - 1)});
        EXPECT_EQ(ui().getUILayer()->getChildrenCount(), before);
        // type() returns false when no field takes the keys, so the field is really closed.
        EXPECT_FALSE(type("more"));
    }
    asker->heard.clear();
    ui().openMyProfilekeyboardView(asker, false, 0, "", false);
    type("Hi");
    back();
    EXPECT_EQ(asker->heard, Heard{"cancelled"}) << "the back key discards the text";
    // The field has used up the key press; it must not go on to the phone's own popup.
    EXPECT_EQ(phone.count("open_backkey_popup"), 0);

    ui().openMyProfilekeyboardView(asker, false, 0, "", false);
    // Finishing the text without a listener must work too: the field still accepts the keys.
    asker.reset();
    EXPECT_TRUE(type("To nobody\n"));
}

}  // namespace
