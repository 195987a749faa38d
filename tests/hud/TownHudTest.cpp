/*
 * Drives a whole simulated game through taps, key presses and time steps, and checks which
 * pictures, texts and windows the town's HUD then shows. A test makes its own Town, whose arrow
 * operator reaches the running game, while set() and add() change the account, which the game sees
 * after restart(). Actions start animations, so a step() usually lies between an action and its
 * check, and its length matters where a test looks at a slide that is under way. Later tests cover
 * the quest list, the extra towns and the placing mode, which share the screen with the HUD.
 */
#include "Hud.h"
#include "data/codes/AuthTypes.h"
#include "data/codes/texts/General.h"
#include "data/codes/texts/Restaurant.h"
#include "data/codes/texts/Town.h"
#include "hud/bars/CountLabel.h"
#include "hud/bars/MenuObj.h"
#include "hud/menus/TownMenuLayer.h"
#include "quest/model/QuestManager.h"
#include "town/scenes/TownScene.h"

using testkit::Town;

namespace {

// The layer is looked up anew at each call, so a test can go on using hud() after a restart
// without holding a pointer into the earlier game.
TownMenuLayer& hud() { return *uiManager()->getTownScene()->getMnLayer(); }

// Returns the button that shows this picture.
Node* buttonOf(Town& town, const std::string& picture)
{
    // A picture is either the button itself or a child of it, so the parent is returned for a
    // picture that is no MenuItem. The condition groups as (!found || MenuItem) ? found : parent,
    // so a missing picture gives null and the parent of null is not asked for.
    Node* found = town->find(picture);
    return !found || as<MenuItem>(found) ? found : found->getParent();
}

TEST(TownHud, LevelAndEcoPlatesOpenTheirTooltips)
{
    Town town;
    press(town, {"gnv_lv_bg"});
    EXPECT_TRUE(town->shows(getCurrencyFormat(dataManager()->getLevelExp(1))));
    EXPECT_TRUE(uiManager()->getIsExpToolTip());
    // A second tap while the tooltip closes doesn't open another one.
    for (int i = 0; i < 2; ++i) town->tap(130, 70);
    // The closing animation needs this time. Without it the tooltip could still be found.
    town->step(0.6f);
    EXPECT_FALSE(town->shows("gnvTooltip_exp"));
    EXPECT_FALSE(uiManager()->getIsExpToolTip());

    press(town, {"gnv_clover_iconClover"});
    EXPECT_TRUE(town->shows(std::to_string(dataManager()->getEcoPoint())));
    hud().showEcoNotice(-5);  // only closes the open tooltip
    town->step(0.6f);
    EXPECT_FALSE(town->shows("gnvTooltip_clover"));
    // The same call as before, now with no tooltip open, shows the notice about the lost points.
    hud().showEcoNotice(-5);
    EXPECT_TRUE(town->shows(localeText(Text::kEcoPointsLost, -5)));
    town->step(0.2f);

    // The notice is still up, so it takes two presses on the plate to reach the tooltip that has
    // the buy button.
    press(town, {"gnv_clover_iconClover", "gnv_clover_iconClover", "gnvTooltip_clover_btnBuy_D"});
    EXPECT_TRUE(uiManager()->isOpen(Window::Shop));
    EXPECT_EQ(uiManager()->getSelectedShopTabType(), ShopTab::kObjects);
}

TEST(TownHud, AButtonThatIsHeldOpensNothingOverAWindowThatAnotherFingerOpened)
{
    // Finger 0 stays down on a button inside an opened block while finger 1 taps the visitor
    // button, which opens the profile. When finger 0 is then lifted, its button must not open a
    // second window over that one.
    Town town;
    for (auto [block, held] : {std::pair{"gnv_clover_iconClover", "gnvTooltip_clover_btnBuy_D"},
                               {"gnv_btnTool_D", "gnv_ex_btnInven_D"}}) {
        // A fresh start removes the profile window that the first pair leaves open.
        town.restart();
        press(town, {block});
        const Point first = boxOf(town->find(held)).middle(),
                    second = boxOf(town->find("gnv_btnVisitor_D")).middle();
        // boxOf() measures y from the bottom and down() takes it from the top, so y is turned
        // round with the height of 720.
        town->down(0, first.x, 720 - first.y);
        town->step();
        town->down(1, second.x, 720 - second.y);
        town->step();
        town->up(1, second.x, 720 - second.y);
        town->step(0.1f);
        // The lift comes after the profile has begun to open. If it came before the lift of finger
        // 1, this would be a plain tap and test nothing.
        town->up(0, first.x, 720 - first.y);
        town->step(1);
        EXPECT_TRUE(uiManager()->isOpen(Window::MyProfile)) << held;
        EXPECT_FALSE(uiManager()->isOpen(Window::Shop) || uiManager()->isOpen(Window::MyHouse)) << held;
    }
}

// The last level begins 1 XP after the one before it, which already counts as the last one.
TEST(TownHud, TheLastLevelsTooltipShowsNoNegativeExperience)
{
    Town town;
    const int last = dataManager()->getMaxLevel();
    town.set("lv", last).set("exp", dataManager()->getTotalExp(last) - 1).restart();
    press(town, {"gnv_lv_bg"});
    Node* picture = town->find("gnvTooltip_exp");
    ASSERT_TRUE(picture);
    // The tooltip's labels are siblings of its picture, so they are looked for among the children
    // of the parent.
    for (auto& child : picture->getParent()->getChildren())
        EXPECT_FALSE(as<Label>(child) && as<Label>(child)->getString() == "-1");
}

TEST(TownHud, EveryButtonOpensItsWindow)
{
    // The taps are pressed in order, and the last one should open the window. A tab of 0 means
    // that the row doesn't check it. The row for gold, for example, checks two: the cash tab of
    // the shop and, within it, the exchange tab.
    const struct {
        std::vector<std::string> taps;
        Window opens;
        SHOP_TAB_TYPE shopTab = 0, cashTab = 0;
    } kWays[] = {
        {{"gnv_heart_bg"}, Window::Shop, ShopTab::kSocial},
        {{"gnv_gold_bg"}, Window::Shop, ShopTab::kCash, ShopTab::kGoldExchange},
        {{"gnv_cash_btnCharge_D"}, Window::Shop, ShopTab::kCash, ShopTab::kCash},
        {{"gnv_btnShop_D", "gnv_btnShop_tip_btnShop_D"}, Window::Shop},
        {{"gnv_btnShop_D", "gnv_btnShop_tip_btnVip_D"}, Window::VipShop},
        {{"gnv_btnRandonbox_D", "gnv_btnRandonbox_tip_btnPack_D"}, Window::RandomBox},
        {{"gnv_btnMulti_D", "gnv_btnMulti_tip_btnMultiB_D"}, Window::MultiTown},
        {{"gnv_btnFriend2_D"}, Window::Social},
        {{"gnv_btnTrade_D"}, Window::TradeShop},
        {{"gnv_btnVisitor_D"}, Window::MyProfile},
        {{"gnv_btnMessage_D"}, Window::MessageCenter},
        {{"gnv_btnAll_D"}, Window::AtOnce},
        {{"gnv_btnTool_D", "gnv_ex_btnStorage_D"}, Window::Inventory},
        {{"gnv_btnTool_D", "gnv_ex_btnInven_D"}, Window::MyHouse},
        {{"gnv_btnTool_D", "gnv_ex_btnOp_D"}, Window::Option},
    };
    Town town;
    for (auto& way : kWays) {
        SCOPED_TRACE(way.taps.back());
        for (auto& button : way.taps) press(town, {button});
        EXPECT_TRUE(uiManager()->isOpen(way.opens));
        EXPECT_TRUE(!way.shopTab || uiManager()->getSelectedShopTabType() == way.shopTab);
        EXPECT_TRUE(!way.cashTab || uiManager()->getSelectedCashShopTabType() == way.cashTab);
        // The next row needs a town with no window open, since a window would cover the HUD's
        // buttons.
        town.restart();
    }
}

TEST(TownHud, TheBackKeyClosesWhatTheHudHasOpenedBeforeItAsksWhetherToQuit)
{
    const struct {
        std::vector<std::string> taps;
        const char* opens;
    } kCases[] = {
        {{"gnv_clover_iconClover"}, "gnvTooltip_clover"},
        {{"gnv_btnMulti_D"}, "gnv_btnMulti_tip_btnMultiB_D"},
        {{"gnv_btnShop_D"}, "gnv_btnShop_tip_btnShop_D"},
        {{"gnv_btnRandonbox_D"}, "gnv_btnRandonbox_tip_btnPack_D"},
        {{"gnv_btnTool_D"}, "gnv_ex_btnEdit_D"},
        {{"gnv_btnTool_D", "gnv_ex_btnEdit_D"}, "edit_btnFinish_D"},
        {{"gnv_btnTool_D", "gnv_ex_btnSc_D"}, "share_btnKakao_D"},
    };
    Town town;
    dataManager()->setAuthType(AuthType::kFacebook);
    // A menu that has slid past the edge of the window can still be found as a node, so the middle
    // of the picture must also lie inside the window for it to count as open.
    auto isOnScreen = [&](const char* picture) {
        Node* button = town->find(picture);
        return button && Rect({}, Director::shared().getWinSize()).contains(boxOf(button).middle());
    };
    // commands() returns what has come since the last look, so a check also clears the record for
    // the next case. The count must be exactly 1, so a question that is asked twice fails as well.
    auto asksToQuit = [&] { return testkit::countStarting(town->commands(), "open_backkey_popup") == 1; };
    for (auto& one : kCases) {
        SCOPED_TRACE(one.opens);
        for (auto& button : one.taps) press(town, {button});
        EXPECT_TRUE(isOnScreen(one.opens));
        town->back();
        town->step(0.6f);
        EXPECT_FALSE(isOnScreen(one.opens));
        EXPECT_FALSE(asksToQuit());
    }
    // Nothing is open now, so the same key leads to the question.
    town->back();
    EXPECT_TRUE(asksToQuit());
}

TEST(TownHud, ADoubleClickOpensAChoiceAndALaterClickClosesIt)
{
    const std::pair<const char*, const char*> kChoices[] = {
        {"gnv_btnShop_D", "gnv_btnShop_tip_btnShop_D"},
        {"gnv_btnMulti_D", "gnv_btnMulti_tip_btnMultiB_D"},
        {"gnv_btnRandonbox_D", "gnv_btnRandonbox_tip_btnPack_D"},
        {"gnv_btnRest_X", "gnv_cloverChgTip_rest"},
        {"gnv_clover_iconClover", "gnvTooltip_clover"},
        {"gnv_lv_iconExp", "gnvTooltip_exp"},
    };
    Town town;
    for (auto& [button, choice] : kChoices) {
        SCOPED_TRACE(button);
        // The second tap comes 0.1 seconds after the first and must not close what the first one
        // opens. Both calls are joined by a comma, so they form the one statement of the loop.
        for (int i = 0; i < 2; ++i) town->tap(button), town->step(0.1f);
        // The pause ends the opening animation and makes the next tap a click of its own, which
        // should close the choice.
        town->step(1);
        EXPECT_TRUE(town->shows(choice));
        town->tap(button);
        town->step(1);
        EXPECT_FALSE(town->shows(choice));
    }
}

TEST(TownHud, TheHudFitsEveryScreenWithTheLargestNumbers)
{
    for (Size window : {Size{960, 640}, Size{1280, 720}, Size{1024, 768}, Size{2560, 1080}}) {
        SCOPED_TRACE(window.width);
        Town town(window);
        // Large numbers make the labels wide, so they are set before the rows are measured.
        // Otherwise a label that leaves its plate would go unnoticed.
        hud().setLevelDigit(99);
        hud().setGoldInfo(999999999);
        hud().setCashInfo(999999999);
        hud().setSocialPointInfo(999999999);

        // From left to right, each picture overlaps the next one by no more than its empty margin.
        auto expectRow = [&](std::initializer_list<const char*> pictures, float margin) {
            // This is the right edge of the previous picture. It starts at 0, so the first picture
            // may begin left of the window by no more than the margin.
            float right = 0;
            for (const char* picture : pictures) {
                Node* button = buttonOf(town, picture);
                // Inside a lambda this assertion ends just the lambda, so the rows after it are
                // still checked.
                ASSERT_TRUE(button) << picture;
                Rect box = boxOf(button);
                // Margins are given for a window 640 high and grow with the height. At 720, a
                // margin of 22 allows an overlap of 22 * 720 / 640 = 24.75 pixels.
                EXPECT_GE(box.origin.x + margin * window.height / 640, right) << picture;
                right = box.origin.x + box.size.width;
                for (auto& child : button->getChildren()) {
                    // The lower left corner of a count label must lie within its button. A label
                    // that grows to the left with its number would leave the button there first.
                    EXPECT_TRUE(!as<CountLabel>(child) || box.contains(boxOf(child).origin)) << picture;
                }
            }
            // Half a pixel is allowed for rounding.
            EXPECT_LE(right, window.width + 0.5f);
        };
        expectRow({"gnv_lv_bg", "gnv_clover_iconClover"}, 2);
        expectRow({"gnv_clover_bg", "gnv_heart_bg", "gnv_gold_bg", "gnv_cash_bg"}, 22);
        expectRow(
            {"gnv_btnFriend2_D", "gnv_btnMulti_D", "gnv_btnTrade_D", "gnv_Mode_btnFlatOn_D",
             "gnv_Mode_btnShowOn_D", "gnv_btnRest_X", "gnv_btnShop_D", "gnv_btnRandonbox_D", "gnv_btnTool_D"},
            1);
        // These buttons belong to the tool menu, which has to be opened before their row can be
        // measured.
        press(town, {"gnv_btnTool_D"});
        expectRow({"gnv_ex_btnEdit_D", "gnv_ex_btnPona_D", "gnv_ex_btnSc_D"}, 1);
    }
}

TEST(TownHud, TheHudShowsTheSmallestAndLargestValues)
{
    Town town({960, 640});
    // The bar shows the share that is left, on a full width of 130: a used share of 0.59 leaves
    // 130 * 0.41 = 53.3, and 0.9 leaves 13. The picture changes at 0.6, which belongs to the
    // second one already. Above 1 the fourth picture fills the whole bar instead of getting a
    // negative width.
    const std::tuple<float, const char*, float> kEcoBars[] = {
        {0, "gnv_clover_progress_1", 130},     {0.59f, "gnv_clover_progress_1", 53.3f},
        {0.6f, "gnv_clover_progress_2", 52},   {0.9f, "gnv_clover_progress_3", 13},
        {1.01f, "gnv_clover_progress_4", 130},
    };
    for (auto& [usedShare, picture, width] : kEcoBars) {
        hud().setEcoInfo(0, usedShare);
        ASSERT_TRUE(town->shows(picture)) << usedShare;
        EXPECT_NEAR(town->find(picture)->getContentSize().width, width, 0.01);
    }

    // Gives -1 for a digit that isn't shown, so presence and position are checked with one
    // comparison.
    auto xOf = [&](const char* picture) {
        return town->shows(picture) ? town->find(picture)->getPosition().x : -1;
    };
    hud().setLevelDigit(7);
    EXPECT_EQ(xOf("gnv_lv_nun7"), 232);
    hud().setLevelDigit(425);
    // Of 425 the first two digits are shown, at 222 and 246, and the 5 is left out. The -1 for the
    // 7 shows that the digit of the previous level has been taken away.
    EXPECT_EQ((std::vector{xOf("gnv_lv_nun4"), xOf("gnv_lv_nun2"), xOf("gnv_lv_nun5"), xOf("gnv_lv_nun7")}),
              (std::vector<float>{222, 246, -1, -1}));
    // A ratio above 1 must not push the icon past the end of the bar: it stops at 88 + 74 = 162,
    // where 1.3 * 74 would carry it further.
    hud().setLevelRatio(1.3f);
    EXPECT_EQ(xOf("gnv_lv_iconExp"), 88 + 74);
    hud().setLevelRatio(0);
    EXPECT_FALSE(town->shows("gnv_lv_progress"));

    hud().setMsgCenterBadge(100);
    // The badge counts up to two digits, and at 0 it disappears with its picture.
    EXPECT_TRUE(town->shows("99+"));
    hud().setMsgCenterBadge(0);
    EXPECT_FALSE(town->shows("gnv_lableMessage_Count"));
}

TEST(TownHud, TheHudCountsDownMembershipSaleAndOffer)
{
    Town town;
    // Hours are rounded down, so 90 minutes read as 1 hour. After a wait of 90 * 60 - 30 seconds,
    // 30 seconds are left, and the text changes to less than a minute. The last wait reaches the
    // end exactly, and there the membership sign must be gone.
    dataManager()->setUnionExpireTime(serverSeconds() + 90 * 60);
    hud().setUnionMember(true);
    EXPECT_TRUE(town->shows(localeText(Text::kHours, 1)));
    town.wait(90 * 60 - 30);
    EXPECT_TRUE(town->shows(localeText(Text::kLessThanAMinute)));
    town.wait(30);
    EXPECT_FALSE(town->shows("gnv_lv_vip"));
    town->tap(400, 140);  // keeps the idle HUD from hiding
    town->step(0.3f);

    // The sale's text changes between 6 and 5 hours before the end, so both sides of that limit
    // are tried. The times are sent as strings, as the replies' JSON has them here.
    for (auto [hours, key] : {std::pair(6, "0457"), std::pair(5, "0458")}) {
        auto sale = JsonUtil::parse(formatText(R"({"Expire": "%lld"})", serverSeconds() + hours * 3600));
        dataManager()->setLvUpSaleData(sale);
        hud().refreshSaleMenu();
        EXPECT_TRUE(town->shows(localeText(key)));
    }

    auto offer = JsonUtil::parse(formatText(R"({"expireTime": "%lld"})", serverSeconds() + 2));
    dataManager()->setTapJoyInfoData(offer);
    hud().tapJoyBtnRefresh();
    // Enabling the whole menu must not enable the offer's button before its time, so the disabled
    // picture is expected right after this call.
    hud().setMenuEnable(true);
    EXPECT_TRUE(town->shows("gnv_btnTabjoy_Dis"));
    // The offer ran for 2 seconds. Now the button can be pressed and sends its request to the
    // server.
    town->step(2.1f);
    press(town, {"gnv_btnTabjoy_D"});
    EXPECT_TRUE(town.asked("checktapjoy"));
}

// Each label with its text, or with its texture if it has an outline.
using Drawn = std::tuple<Ref<Node>, std::string, Ref<Texture>>;
void collectLabels(Node* node, std::vector<Drawn>& labels)
{
    // The entries hold counted references, so the old nodes and textures stay alive until the
    // comparison. Without that, a new texture could get the address of a freed one and look
    // unchanged.
    if (as<Label>(node)) labels.emplace_back(node, node->describe(), nullptr);
    if (auto* label = as<OutlinedLabel>(node)) labels.emplace_back(node, "", label->getTexture());
    for (auto& child : node->getChildren()) collectLabels(child, labels);
}

TEST(TownHud, NoLabelIsRedrawnWhileItsValueStaysTheSame)
{
    Town town;
    // With 90 minutes left, the time that passes in this test, under 15 seconds, doesn't change
    // the hours shown. A label that differs afterwards was therefore redrawn without need.
    int64_t later = serverSeconds() + 90 * 60;
    dataManager()->setUnionExpireTime(later);
    hud().setUnionMember(true);
    auto sale = JsonUtil::parse(formatText(R"({"Expire": "%lld"})", later));
    dataManager()->setLvUpSaleData(sale);
    hud().refreshSaleMenu();
    town->step(0.5f);

    std::vector<Drawn> before, after;
    collectLabels(&hud(), before);
    town->step(12);  // the idle HUD hides in this time
    // The tap brings the hidden HUD back, so both hiding and showing are covered by the
    // comparison.
    town->tap(400, 140);
    town->step(2);
    collectLabels(&hud(), after);
    EXPECT_TRUE(town->shows(localeText(Text::kSaleEndsSoon)));
    // Nodes and textures are compared by identity and texts by content. An equal text that was
    // drawn again into a new texture counts as a difference.
    EXPECT_TRUE(before == after);
}

TEST(TownHud, TheRestaurantButtonNeedsTheLevelAndTheBuilding)
{
    constexpr int kRestaurant = 551;
    Town town;
    // Level 35 is enough but the building is missing, so the tip asks for it, and its button leads
    // to the shop's tab for such buildings.
    town.set("lv", 35).restart();
    press(town, {"gnv_btnRest_X"});
    EXPECT_TRUE(town->shows(localeText(Text::kBuildRestaurant)));
    press(town, {"notifSelect_btnOk_D"});
    EXPECT_EQ(uiManager()->getSelectedCashShopTabType(), ShopTab::kVaults);

    // Now the building stands but the level is one too low. The tip for this case goes away by
    // itself within 3.5 seconds.
    town.set("lv", 34).add(kRestaurant, 20, 20).restart();
    press(town, {"gnv_btnRest_X"});
    EXPECT_TRUE(town->shows(localeText(Text::kRestaurantNeedsLevel, 35)));
    town->step(3.5f);
    EXPECT_FALSE(town->shows("gnv_cloverChgTip_rest"));

    // With both conditions met, the button shows its enabled picture and opens the cooking window.
    town.set("lv", 35).restart();
    press(town, {"gnv_btnRest_D"});
    EXPECT_TRUE(uiManager()->isOpen(Window::Cooking));
}

TEST(TownHud, ANewSlideReplacesTheOneThatIsUnderWay)
{
    Town town;
    // The tool box starts to slide one way and is sent back after 0.1 seconds. The check then
    // falls 0.28 seconds after the first start, when the second slide is still running.
    hud().showToolBoxMode(true);
    town->step(0.1f);
    hud().showToolBoxMode(false);
    town->step(0.18f);
    // The result is dropped on purpose: reading the sounds clears those made so far, so the next
    // look shows just what the tap causes.
    town->sounds();
    town->tap("gnv_btnTool_D");  // the first slide would have ended at this time
    // No sound means that the button didn't take the tap. If the end of the replaced slide still
    // had an effect, the button would be active too early.
    EXPECT_TRUE(town->sounds().empty());
    town->step(0.5f);
    press(town, {"gnv_btnTool_D"});
    EXPECT_TRUE(town->shows("gnv_ex_btnEdit_D"));
}

TEST(TownHud, AButtonNeedsItsPicturesAndDarkensASinglePictureWhenPressed)
{
    Town town;
    EXPECT_FALSE(MenuObj::getMenuItem("gnv_btnAll_D@2x.png", "none.png", {}));
    // The other two states are made from the one picture: the pressed one is tinted to 153 of 255,
    // and the disabled one is moved by 2 in both directions.
    auto item = MenuObj::getMenuItemWithGrayDisable("gnv_btnAll_D@2x.png", {});
    EXPECT_EQ(item->getSelectedImage()->getColor(), (Color{153, 153, 153}));
    EXPECT_EQ(item->getDisabledImage()->getPosition(), (Point{2, 2}));

    EXPECT_FALSE(MenuObj::getMenuItem("gnv_btnAll_D@2x.png", "gnv_btnAll_D@2x.png", "none.png", {}));
    // Here just the disabled picture exists. The button is made all the same, and its normal state
    // takes the size of that picture.
    auto grey = MenuObj::getMenuItem("none.png", "none.png", "gnv_btnAll_D@2x.png", {});
    ASSERT_TRUE(grey && grey->getDisabledImage());
    EXPECT_EQ(grey->getNormalImage()->getContentSize(), item->getNormalImage()->getContentSize());
}

TEST(TownHud, AHudWithoutItsBlocksIgnoresValuesAndCanBeRebuilt)
{
    Town town;
    EXPECT_EQ(hud().getSocialPos(), hud().getSocialPanelPosition());
    // After this the HUD has no blocks, and the calls that follow must pass over the missing ones
    // without failing.
    hud().resetMenu();
    hud().setGoldInfo(1234);
    hud().showMenu();
    hud().setMoveMode(false);
    town->step(0.6f);
    EXPECT_FALSE(town->shows("gnv_gold_bg") || town->shows("gnv_btnShop_D"));

    hud().initMenuLayer();
    // The value set while the blocks were missing is not relied on, so it is set again after the
    // rebuild. It appears with a separator, as 1,234.
    hud().setGoldInfo(1234);
    hud().showMenu();
    town->step(0.6f);
    EXPECT_TRUE(town->shows("1,234") && town->shows("gnv_btnShop_D"));

    // The picture lies several levels deep, but the order is changed among the HUD's direct
    // children, so the loop climbs to the one that contains it. The order of 2000 then puts it
    // last in the list.
    Node* gold = buttonOf(town, "gnv_gold_bg");
    while (gold->getParent() != &hud()) gold = gold->getParent();
    hud().reorderMenuChild(gold, 2000);
    EXPECT_EQ(hud().getChildren().back().get(), gold);
}

// ---------------------------------------------------------------- Quests

TEST(QuestList, ATapOnACardOpensItsQuest)
{
    Town town;
    THQuest* quest = QuestManager::shareInstance()->getQuests(0).front();
    quest->setIsShowScene(true);
    town->tap(60, 160);
    town->step(0.5f);
    EXPECT_TRUE(uiManager()->isOpen(Window::QuestDetail));
}

TEST(QuestList, AQuestWithATimeLimitWarnsOnceAndIsRemovedAtItsEnd)
{
    Town town;
    auto* quests = QuestManager::shareInstance();
    // The counted reference keeps the quest alive after the manager has removed it. Its id is
    // still read at the end of the test.
    Ref<THQuest> quest = quests->getQuests(0).front();
    quest->setIsTimeLimitQuest(true);
    // Sets the remaining time and refreshes the list, so that a case doesn't have to wait for
    // hours.
    auto leave = [&](int64_t seconds) {
        quest->setExpireTime(serverSeconds() + seconds);
        uiManager()->showTownMenu();
        uiManager()->updateQuestStatus();
        town->step(0.3f);
    };
    leave(130 * 60);
    EXPECT_TRUE(town->shows(localeText(Text::kHours, 2)));
    // Minutes are rounded down like hours: 59 and a half read as 59. Under an hour the warning
    // appears as well.
    leave(59 * 60 + 30);
    EXPECT_TRUE(town->shows(localeText(Text::kMinutes, 59)));
    EXPECT_TRUE(town->shows("gnv_lable_qusetLimit"));
    town->step(3);
    // Ten minutes are also under the hour, but the warning has been given, so it must not return.
    leave(600);
    EXPECT_FALSE(town->shows("gnv_lable_qusetLimit"));
    leave(1);
    town->step(1.5f);
    EXPECT_FALSE(quests->existQuest(quest->getQuestId()));
    EXPECT_FALSE(town->shows(localeText(Text::kEnded)));
}

TEST(QuestList, AHiddenQuestListStaysHiddenWhenItsQuestsChange)
{
    Town town;
    Rect top = boxOf(town->find("gnv_quest_bgTrack_01"));
    hud().hideQuestMenu();
    // The quest is removed just two frames after the call to hide. The change to the list must not
    // bring it back into view.
    town->frames(2);
    QuestManager::shareInstance()->removeQuest(
        QuestManager::shareInstance()->getQuests(0).back()->getQuestId());
    uiManager()->updateQuestStatus();
    town->step(0.3f);
    EXPECT_FALSE(town->shows("gnv_quest_bgTrack_01"));
    hud().showQuestMenu();
    town->step(1);
    // The top card returns to its former height, to within one pixel, although the list is now one
    // quest shorter.
    EXPECT_NEAR(boxOf(town->find("gnv_quest_bgTrack_01")).origin.y, top.origin.y, 1);
}

TEST(QuestList, WeeklyQuestsAndTrainsOpenAtTheirLevels)
{
    Town town;
    press(town, {"gnv_btnTrain_X"});
    EXPECT_TRUE(town->shows(localeText(Text::kStationNeedsLevel, 40)));

    town.set("lv", 40).restart();
    press(town, {"gnv_btnWeekly_D"});
    EXPECT_TRUE(town.asked("setQuestStatus"));
    EXPECT_TRUE(uiManager()->isOpen(Window::WeeklyQuest));
    town.restart();
    press(town, {"gnv_btnTrain_D"});
    EXPECT_TRUE(uiManager()->isOpen(Window::TrainQuest));
}

// ---------------------------------------------------------------- Extra towns

TEST(ExtraTowns, ExtraTownsAreBoughtInOrderAndFromTheirLevelsOn)
{
    Town town;
    auto tapPrice = [&](const std::string& price) {
        Rect sign = boxOf(town->find("multiSign_R_get"));  // the post of the sign is behind the buttons
        // The tap goes to 80 percent of the sign's height, measured from its bottom, and y is
        // turned round for the finger.
        town->tap(sign.origin.x + sign.size.width / 2, 720 - sign.origin.y - sign.size.height * 0.8f);
        town->step(0.5f);
        press(town, {price});
    };
    auto expectAlert = [&](const std::string& text) {
        EXPECT_TRUE(town->shows(text)) << text;
        town.restart();
    };
    tapPrice("30");
    expectAlert(localeText(Text::kTownNeedsLevel, 12));
    // Both sums are one short of their prices, 30 and 120,000. The first alert shows that the
    // order of the towns is checked before the gold, as the missing coin isn't mentioned.
    town.set("lv", 20).set("cash", 29).set("gold", 119999).restart();
    tapPrice("120,000");
    expectAlert(localeText(Text::kOpenOtherTownFirst, "Lakeside town"));
    tapPrice("30");
    expectAlert(localeText(Text::kNotEnoughCash));

    town.set("cash", 35).restart();
    tapPrice("30");
    press(town, {"notifSelect_btnOk_D"});
    // The restart loads the account again, so the 35 - 30 = 5 comes from the server and not just
    // from what the game counted itself.
    town.restart();
    EXPECT_EQ(dataManager()->getUserCash(), 5);
    EXPECT_TRUE(town->shows("multiSign_L_multi") || town->shows("multiSign_R_multi"));

    press(town, {"gnv_btnMulti_D", "gnv_btnMulti_tip_btnMultiC_D", localeText(Text::kTownOwned), "120,000"});
    EXPECT_TRUE(town->shows(localeText(Text::kNotEnoughGold)));
    town->back();
    town->step(0.5f);
    // A purchase that was refused for lack of gold must not reach the server.
    EXPECT_FALSE(town.asked("openMultiTown"));

    town.restart();
    press(town, {"gnv_btnMulti_D", "gnv_btnMulti_tip_btnMultiB_D"});
    town->step(2);
    EXPECT_EQ(dataManager()->getTownObjID(), 92000);
    EXPECT_EQ(dataManager()->getTownSize(), 24);
    // In the extra town the button has the picture of that town, so it is found under another name
    // than at home.
    press(town, {"gnv_btnMultiB_D", "gnv_btnMulti_tip_btnMain_D"});
    town->step(2);
    EXPECT_TRUE(dataManager()->isDefaultTown());
}

}  // namespace

TEST(TownHud, ATapOnAPlateThatSlidesOutOpensNoShop)
{
    testkit::Town town;
    auto bench = MapObj::mapObjWithID(611);
    // Placing an object from the shop makes the HUD slide out. No time passes before the tap, so
    // the plate is still on the screen and takes it.
    uiManager()->placeShopItem(bench);
    ASSERT_TRUE(town->tap("gnv_gold_bg"));
    town->step(0.5f);
    // The plate took the tap, but a shop opened now would interrupt the placing, so the mode must
    // stay as it was.
    EXPECT_FALSE(uiManager()->isOpen(Window::Shop));
    EXPECT_EQ(uiManager()->getMenuMode(), MenuMode::kPlace);
}
