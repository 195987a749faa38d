/*
 * Plays the villagers' life through the running game: walking on roads, showing wishes, being
 * tapped or carried, moving in, visiting and giving gifts in other towns. A typical test prepares
 * the account on the test server, restarts the game so that it loads this state, then taps and
 * lets game time pass. Results are read from the screen, from the game's own data and from the
 * server's account, and a further restart shows whether a reward was really stored. Changes made
 * to the account alone reach the game with a restart or a reply.
 */
#include "Villagers.h"
#include "data/codes/TownCodes.h"
#include "data/files/JsonUtil.h"
#include "data/store/SocialManager.h"
#include "data/util/Items.h"
#include "engine/core/Clock.h"
#include "game/flow/GameManager.h"
#include "host/phone/Phone.h"
#include "hud/panels/THStatePanel.h"
#include "kit/Possessions.h"
#include "town/layers/TownPanelLayer.h"
#include "town/objects/TillhavenObject.h"
#include "town/scenes/TownScene.h"
#include "ui/kit/Kit.h"
#include "villager/walking/VillagerTalkPanel.h"

namespace {

constexpr const char *kPatIcon = "villagerState_IconTouch", *kTalkIcon = "villagerTalkSel_IconTalk";
// A minute more than 24 hours, since exactly one day is not yet enough for a new villagers' day at
// every hour.
constexpr int64_t kDay = 86400 + 60;

// Goes straight to a neighbour's town without the buttons of the friend list. The four seconds
// give the change of scene time to finish before a test looks for villagers.
void arriveAt(testkit::Town& town, const std::string& neighbour)
{
    uiManager()->setMenuMode(MenuMode::kFriendTown);
    dataManager()->setFriendSeq(neighbour);
    gameManager()->showFriendTown(neighbour);
    town->step(4);
}

// World coordinates count upwards and touches count downwards, so toGL turns the point into one
// that can be passed to tap. The node must exist, because it is used without a check.
Point middleOf(const Node* node) { return toGL(node->convertToWorldSpace(fromMiddle(0, 0).on(node))); }

TEST_F(Villagers, ThreeVillagersWalkOnTheRoadAndShowTheirWishes)
{
    ASSERT_EQ(walking(), 3);
    // "Missing" stands on the bubble of the villager who wants wheat as long as the player has
    // none.
    for (const char* wish : {kPatIcon, kTalkIcon, "Missing"}) EXPECT_TRUE(town->shows(wish)) << wish;
    std::set<float> columns;
    for (int second = 0; second < 60; ++second) {
        town->step(1);
        for (const char* id : {kLena, kOskar, kToby})
            ASSERT_TRUE(dataManager()->canPlaceVillager(tileOf(id)));
        // The set keeps each column once, so its size tells how far Lena got and not how often she
        // was looked at.
        columns.insert(tileOf(kLena).x);
    }
    EXPECT_GT(columns.size(), 2u);
}

// A window without the focus is drawn 15 times a second.
TEST_F(Villagers, AVillagerIsAsFastWithFewFrames)
{
    for (const int rate : {60, 40, 30, 15, 10}) {
        town.setFrameRate(rate);
        single(kOskar);
        const float from = villager(kOskar)->getPosition().x;
        villager(kOskar)->walk();
        town->step(1);
        // The speed is 15 units a second. At 10 frames a second one frame moves a villager by 1.5,
        // so the tolerance of 1.6 forgives one frame more or less.
        EXPECT_NEAR(std::abs(villager(kOskar)->getPosition().x - from), 15, 1.6f) << rate;
    }
}

TEST_F(Villagers, AVillagerWithoutARoadStandsUntilTheRoadIsBack)
{
    single(kOskar);
    villager(kOskar)->walk();
    town->step(0.3f);
    auto roads = all<MapObj>(dataManager()->getMapInfo());
    // The vector is a list of its own, so the roads can be taken off the map while looping over
    // it, and the same objects can be put back later.
    std::erase_if(roads, [](auto& object) { return object->getObjType() != otRoad; });
    for (auto& road : roads) dataManager()->removeMapObject(road);
    town->step(2);  // until the villager has reached the next tile
    Point stopped = villager(kOskar)->getPosition();
    town->step(41);  // longer than a villager ever waits
    EXPECT_EQ(villager(kOskar)->getPosition(), stopped);

    for (auto& road : roads) dataManager()->insertMapObject(road);
    // Ends as soon as the villager moves, and gives up after the longest wait.
    for (int second = 0; second < 41 && villager(kOskar)->getPosition() == stopped; ++second) town->step(1);
    EXPECT_NE(villager(kOskar)->getPosition(), stopped);
}

TEST_F(Villagers, EveryWishPaysOnceADay)
{
    town.put("inven", kWheat, 1);
    restartUnvisited();
    int64_t gold = atServer("G"), hearts = atServer("H");
    EXPECT_FALSE(town->shows("Missing"));

    tap(kOskar);
    EXPECT_TRUE(town->shows("Ho ho, you cheer an old man up."));
    tap(kLena);
    // Closing the question must neither answer it nor use up the wish, so the next tap on Lena has
    // to bring it back.
    town->back();  // puts the question off
    town->step(0.5f);
    EXPECT_FALSE(town->shows("Dusk"));
    tap(kLena);
    ASSERT_TRUE(town->tap("Dusk"));
    // The first answer is already given, so this tap must not count as a second one and pay again.
    town->tap("Morning");  // a tap while the question's box fades
    town->step(1);
    EXPECT_TRUE(town->shows("The evening air is good for seeds."));
    tap(kToby);
    // The first tap used up the wheat and the wish, so the second must change nothing.
    tap(kToby);

    // The first round checks the running game, the second what the game loads after a restart.
    // Both expect 60 + 80 = 140 gold and one heart for the three wishes together.
    for (int round = 0; round < 2; ++round) {
        EXPECT_EQ(dataManager()->getUserGold(), gold + (40 + 20) + (60 + 20));
        EXPECT_EQ(dataManager()->getUserHeart(), hearts + 1);
        EXPECT_EQ(dataManager()->getInvenData(kWheat), nullptr);
        EXPECT_FALSE(town->shows("villagerState_itemVillager"));
        town.restart();
    }
    town.wait(kDay);
    town.restart();
    EXPECT_TRUE(town->shows("villagerState_itemVillager"));
}

TEST_F(Villagers, AVillagerWhoseQuestionIsPutOffWalksOn)
{
    restartUnvisited();
    single(kLena);
    villager(kLena)->walk();
    // Lena is caught in the middle of a step. The helper tap() can't be used here, because it
    // would set her on a tile and make her wait.
    town->step(0.3f);
    const Point lena = villager(kLena)->convertToWorldSpace({0, 10});
    // The screen is 720 pixels high, and subtracting from it turns the upward world coordinate
    // into the downward one of a touch.
    town->tap(lena.x, 720 - lena.y);
    town->step(0.5f);
    ASSERT_TRUE(town->shows("Dusk"));
    const Point stopped = villager(kLena)->getPosition();
    town->back();
    town->step(41);  // longer than a villager ever waits
    EXPECT_NE(villager(kLena)->getPosition(), stopped);
}

TEST_F(Villagers, OnlyATapOfASingleFingerGrantsAWish)
{
    town.put("inven", kWheat, 1);
    restartUnvisited();
    const Point toby = single(kToby, {1, 21}), beside = toby + Point{150, 0};
    // The finger is passed as a pointer to one of Game's methods down, move or up. A frame follows
    // each call, so the game handles the touches one after the other.
    const auto touch = [&](auto finger, int id, Point at) {
        (town.game().*finger)(id, at.x, at.y);
        town->frames(1);
    };
    using testkit::Game;
    // The first round is a pinch, in which the second finger moves. In the second round the
    // villager is dropped while the first finger is still down, so lifting that finger must not
    // count as a tap.
    for (const bool moves : {true, false}) {
        touch(&Game::down, 0, toby);
        touch(&Game::down, 1, beside);
        if (moves) touch(&Game::move, 1, beside + Point{30, 0});
        touch(&Game::up, 1, beside + Point{30, 0});
        if (!moves) uiManager()->forceDropVillager();  // as the touch of a button does
        touch(&Game::up, 0, toby);
        town->step(1);
        EXPECT_TRUE(dataManager()->getInvenData(kWheat)) << (moves ? "a pinch" : "a finger on a button");
    }
    // An ordinary tap at the same place takes the wheat, which proves that the touches above
    // failed because of the fingers and not because of the place.
    tap(kToby);
    EXPECT_FALSE(dataManager()->getInvenData(kWheat));
}

TEST_F(Villagers, AQuestionAtTheScreensEdgeIsMovedOutOfTheHud)
{
    Point at = single(kLena, {1, 21});
    // The map follows the finger, so dragging by the difference brings Lena to pixel (250, 200),
    // near the upper left corner. In world coordinates that is a height of 720 - 200 = 520, which
    // the check of 450 below confirms.
    town->drag(900, 500, 900 + 250 - at.x, 500 + 200 - at.y, 1);
    town->step(1.5f);
    at = villager(kLena)->convertToWorldSpace({0, 10});
    ASSERT_GT(at.y, 450);
    town->tap(at.x, 720 - at.y);
    town->step(0.5f);
    Node* top = town->find("villagerTalk_itemAction_T");
    ASSERT_NE(top, nullptr);
    // Staying below 600 leaves the upper 120 pixels of the screen to the HUD.
    EXPECT_LT(top->convertToWorldSpace({}).y, 600);
    // The moved question must still take an answer, which ends Lena's wish.
    town->tap("Morning");
    town->step(1);
    EXPECT_FALSE(villager(kLena)->getActionMode());
}

TEST_F(Villagers, BubblesCoverNeitherEachOtherNorTheHud)
{
    const Node* quests = town->find("gnv_quest_npcThumb");
    ASSERT_NE(quests, nullptr);
    const Point button = quests->convertToWorldSpace(fromMiddle(0, 0).on(quests));
    single(kLena);
    // With all three on one tile the bubbles would lie on top of each other if nothing moved them
    // apart.
    for (const char* id : {kLena, kOskar, kToby}) villager(id)->setLocOnTile({12, kRoadRow});
    // The first goal is the middle of the screen, where the bubbles have just each other to avoid.
    // The second is 60 pixels below the quest button, where they would also cover the button.
    for (Point goal : {Point{640, 360}, {button.x, button.y - 60}}) {
        const Point way = goal - villager(kLena)->convertToWorldSpace({0, 10});
        town->drag(700, 600, 700 + way.x, 600 - way.y, 1);
        town->step(2);
        std::vector<Rect> bubbles;
        for (const char* icon : {kPatIcon, kTalkIcon, "Missing"}) {
            const Node* bubble = town->find(icon)->getParent();
            const Size size = bubble->getContentSize();
            // Both corners are converted to world coordinates, so the rectangle has the size seen
            // on the screen, whatever the scale of the map.
            const Point low = bubble->convertToWorldSpace({0, 0}),
                        high = bubble->convertToWorldSpace({size.width, size.height});
            bubbles.push_back({low, {high.x - low.x, high.y - low.y}});
        }
        for (const Rect& one : bubbles) {
            EXPECT_FALSE(one.contains(button));
            // A bubble contains its own middle, so a count of 1 means that it covers no other
            // bubble's middle.
            EXPECT_EQ(
                std::ranges::count_if(bubbles, [&](auto& other) { return one.contains(other.middle()); }), 1);
        }
    }
}

TEST_F(Villagers, TheIconOfABuildingDoesNotCoverWhatAVillagerSays)
{
    THStatePanel* icon = nullptr;
    // The layer holds panels of several kinds, so the loop looks for a state panel that belongs to
    // a factory. The pointer stays null if there is none, and the test stops at the assertion.
    for (auto& child : uiManager()->getTownScene()->getPnLayer()->getChildren()) {
        auto* panel = as<THStatePanel>(child);
        if (panel && panel->getEObj() && panel->getEObj()->getMapObj()->getObjType() == otFactory)
            icon = panel;
    }
    ASSERT_TRUE(icon);
    const MapObj* mill = icon->getEObj()->getMapObj();
    single(kLena, {float(mill->getCol()), float(mill->getRow())});
    EXPECT_TRUE(icon->isVisible());
    // Asks for a hit in the middle of the balloon. Hiding the icon is not enough, because an
    // invisible icon that still took taps would get those meant for the villager's words.
    const auto takesTaps = [&] {
        const Node* balloon = icon->getChildByTag(1);
        return icon->isHit(balloon->convertToWorldSpace(fromMiddle(0, 0).on(balloon)));
    };
    EXPECT_TRUE(takesTaps());
    villager(kLena)->setTalkPanelMsg("Good morning!");
    town->step(3);
    EXPECT_FALSE(icon->isVisible());
    EXPECT_FALSE(takesTaps()) << "a tap on the words would start the mill";
    // By now 13 seconds have passed since the line was set, so it is gone and the icon has to be
    // back.
    town->step(10);
    EXPECT_TRUE(icon->isVisible());
}

TEST_F(Villagers, AQuestionIsAboveAllBubblesAndTakesTheTapsOnIt)
{
    tap(kLena);
    Node* top = town->find("villagerTalk_itemAction_T");
    ASSERT_NE(top, nullptr);
    Node* question = top->getParent();
    auto* panels = as<TownPanelLayer>(question->getParent());
    for (auto& panel : panels->getChildren())
        EXPECT_TRUE(panel == question || panel->getZOrder() < question->getZOrder()) << panel->describe();
    // The point lies on the question and not on Lena herself, yet the layer must name her as the
    // one who was touched.
    EXPECT_EQ(panels->getTouchedObject(top->convertToWorldSpace({50, 10})), villager(kLena));
}

TEST_F(Villagers, AWishCanBeFulfilledLaterWhenThePlayerHasTheProduct)
{
    town->requests();
    tap(kToby);
    EXPECT_FALSE(town.asked("setVillAct"));
    // The account on the server and the inventory of the running game both get the wheat, since
    // there is no restart that would load it.
    town.put("inven", kWheat, 1);
    dataManager()->addItemToInven(MapObj::mapObjWithID(kWheat).get(), 1);
    EXPECT_FALSE(town->shows("Missing"));
    tap(kToby);
    EXPECT_TRUE(town.asked("setVillAct"));
}

TEST_F(Villagers, ACarriedVillagerLandsOnARoadAndKeepsItsWish)
{
    // The first goal is four columns further along the road, where the villager has to land within
    // one column. The second is six rows away, so the road tile it ends on may be up to four
    // columns off.
    for (auto [row, column] : {std::pair(kRoadRow, 16), std::pair(kRoadRow + 6, 12)}) {
        // The difference between the pixels of two tiles is the way to drag, wherever the map is
        // scrolled to.
        Point from = single(kOskar),
              way = town.pixelOf(float(column), float(row)) - town.pixelOf(12, kRoadRow);
        // The carried villager hangs beside the finger.
        way = way + Point{30, 20} * uiManager()->getFieldScale();
        town->drag(from.x, from.y, from.x + way.x, from.y + way.y, 0.5f);
        town->step(1);
        ASSERT_EQ(walking(), 3);
        EXPECT_TRUE(dataManager()->canPlaceVillager(tileOf(kOskar)));
        EXPECT_NEAR(tileOf(kOskar).x, column, row == kRoadRow ? 1 : 4);
        EXPECT_TRUE(town->shows(kPatIcon));
        // The marker belongs to the carrying and must be gone after the landing.
        EXPECT_FALSE(town->shows("villagerMove_iconPoint"));
    }
}

TEST_F(Villagers, AVillagerMovesInOnceWhenTheWantedObjectsArePlaced)
{
    // The town has roses and a bench from the beginning.
    town.add(kFlowerPot, 2, 20).put("storage", kFlowerPot, 1).restart();
    // The first round places the pot that completes the wish. The second places one more, which
    // must not bring Amelia or her card again.
    for (bool first : {true, false}) {
        if (!first) town.put("storage", kFlowerPot, 1).restart();
        for (const char* button : {"gnv_btnTool_D", "gnv_ex_btnInven_D", "archive_btnInstallS_D"}) {
            town->tap(button);
            town->step(1);
        }
        // The second pot goes two tiles further than the first, so it doesn't land on it.
        town.drag(first ? -4 : -6, 6);
        ASSERT_TRUE(town->tap("edit_circleBtnOk_D"));
        town->step(1);
        if (uiManager()->getMenuMode() != MenuMode::kTown) town->back();
        town->step(1);
        // The tap succeeds just when the card is open, which it may be in the first round alone.
        EXPECT_EQ(town->tap("getItem_btnOk_D"), first);
        town->step(1);
        EXPECT_NE(villager(kAmelia), nullptr);
        EXPECT_EQ(dataManager()->getVillagerData()->count(), 4);
    }
    town.restart();
    EXPECT_NE(villager(kAmelia), nullptr);
    EXPECT_FALSE(town->shows("getItem_btnOk_D"));
}

TEST_F(Villagers, AVisitorsCardGivesHeartsAndTheVillagersWishFollows)
{
    // A plain restart keeps the day's visitor, whom restartUnvisited() would leave out.
    town.restart();
    ASSERT_TRUE(town->shows("friendsProfile_bg"));
    auto visited = *std::ranges::find_if(villagerManager()->getVillagers(), &Villager::getSocialMode);
    int64_t hearts = atServer("H");
    single(visited->getVillagerId());
    town->tap("friendsProfile_bg");
    town->step(1);
    EXPECT_EQ(dataManager()->getUserHeart(), hearts + 3);
    // Once the card is used up, the visitor turns to an ordinary wish, which is still open here.
    EXPECT_TRUE(visited->getActionMode());
    // The copy of the pointer is given up before the restart, so that it doesn't keep a villager
    // of the old town.
    visited.reset();
    town.restart();
    EXPECT_EQ(dataManager()->getUserHeart(), hearts + 3);
    EXPECT_FALSE(town->shows("friendsProfile_bg"));
}

TEST_F(Villagers, ADoubleTapOnAVisitorsCardOpensNothingBehindIt)
{
    town.restart();
    const auto visited = *std::ranges::find_if(villagerManager()->getVillagers(), &Villager::getSocialMode);
    const MapObj* field = town.object(kEmptyFieldId)->getMapObj();
    single(visited->getVillagerId(), field->getLocInfo() + Point{2, 2});  // the card hangs over the field
    const Node* card = town->find("friendsProfile_bg");
    ASSERT_TRUE(card);
    // The place is worked out before the first tap, because that tap removes the card.
    const Point at = middleOf(card);
    const int64_t hearts = dataManager()->getUserHeart();
    // The taps start about 0, 0.12 and 0.24 seconds after the first. One may collect the three
    // hearts, and the others must not reach the empty field, which would open the shop.
    for (int taps = 0; taps < 3; ++taps) {  // a hurried player taps once more
        town->tap(at.x, at.y);
        town->step(0.12f);
    }
    town->step(1);
    EXPECT_EQ(dataManager()->getUserHeart(), hearts + 3);
    EXPECT_FALSE(uiManager()->isOpen(Window::Shop));
}

TEST_F(Villagers, ADoubleTapOnAVisitorsCardDoesNotFulfilTheWishThatFollows)
{
    town.restart();
    const auto visited = *std::ranges::find_if(villagerManager()->getVillagers(), &Villager::getSocialMode);
    single(visited->getVillagerId());
    const Point at = middleOf(town->find("friendsProfile_bg"));
    town->tap(at.x, at.y);
    // After 0.3 seconds the wish is there already, but a tap this soon still belongs to the card.
    // The tap a second later is meant for the wish and fulfils it.
    town->step(0.3f);
    EXPECT_TRUE(visited->getActionMode());
    town->tap(at.x, at.y);
    town->step(1);
    EXPECT_TRUE(visited->getActionMode());
    town->tap(at.x, at.y);
    town->step(1);
    EXPECT_FALSE(visited->getActionMode());
}

TEST_F(Villagers, WhoeverGoesOnTappingQuicklyReachesWhatStandsBehindAFulfilledWish)
{
    restartUnvisited();
    const MapObj* field = town.object(kEmptyFieldId)->getMapObj();
    single(kOskar, field->getLocInfo() + Point{2, 2});
    const Node* wish = town->find(kPatIcon);
    ASSERT_TRUE(wish);
    const Point at = middleOf(wish);
    // The first tap fulfils the wish and the second, a quarter of a second later, is ignored. The
    // third comes after about half a second and has to reach the field, so the pause for hurried
    // taps must be over by then.
    for (const bool opens : {false, false, true}) {
        town->tap(at.x, at.y);
        town->step(0.25f);
        EXPECT_EQ(uiManager()->isOpen(Window::Shop), opens);
    }
}

TEST_F(Villagers, AWitheredCropAttractsTheRaccoonUntilItIsCaught)
{
    constexpr const char *kRaccoon = "700090", *kCloud = "villagerFeel_resBad_02";
    // The crop is ripe but not withered yet, so the raccoon stays away until a day has passed.
    town.add(1, 20, 20, osComplete, -100, 100).restart();
    EXPECT_EQ(villager(kRaccoon), nullptr);
    town.wait(kDay);
    town.restart();
    ASSERT_NE(villager(kRaccoon), nullptr);
    EXPECT_TRUE(town->shows(kCloud));
    int64_t gold = atServer("G");

    tap(kRaccoon);
    town->step(2);
    // The second round follows a restart and shows that the raccoon stays caught and the 120 gold
    // is paid once.
    for (int round = 0; round < 2; ++round) {
        EXPECT_EQ(walking(), 3);
        EXPECT_FALSE(town->shows(kCloud));
        EXPECT_EQ(dataManager()->getUserGold(), gold + 100 + 20);
        town.restart();
    }

    // The raccoon also appears at once for a player who wasn't in the game when the day began.
    town->background();
    town->setClock(Clock::now().seconds + kDay);
    town->foreground();
    town->step(5);
    EXPECT_NE(villager(kRaccoon), nullptr);
    EXPECT_EQ(dataManager()->getVilActAllList()->count(), 4);
}

TEST_F(Villagers, AVillagerWithoutPicturesOfBeingCaughtDisappearsAtOnce)
{
    villager(kLena)->showCaught();
    // Lena is looked up again, because the pointer used above may no longer be valid after her
    // removal.
    EXPECT_EQ(villager(kLena), nullptr);
    EXPECT_EQ(walking(), 2);
}

TEST_F(Villagers, TheVillagersOfTheGamesNeighbourDoNotWalk)
{
    for (const char* button : {"gnv_btnFriend2_D", "social_thumb_npc"}) {
        ASSERT_TRUE(town->tap(button));
        town->step(3);
    }
    ASSERT_EQ(uiManager()->getMenuMode(), MenuMode::kNeighbourTown);
    // walking() counts the villagers who are present, so it gives five although none of them
    // moves.
    ASSERT_EQ(walking(), 5);
    Point before = villager(kAmelia)->getPosition();
    town->step(3);
    EXPECT_EQ(villager(kAmelia)->getPosition(), before);
    EXPECT_FALSE(town->shows("villagerState_itemVillager"));
}

TEST_F(Villagers, AGiftThatTheServerRefusesIsTakenBack)
{
    town.set("lv", 10).restart();
    for (const char* neighbour : {"2001", "2005", "2008"}) {  // hearts and gold, a bench, wheat
        // A new start for each of the three villagers keeps one refused gift from affecting the
        // next.
        for (size_t turn = 0; turn < 3; ++turn) {
            SCOPED_TRACE(formatText("villager %d of %s", int(turn), neighbour));
            arriveAt(town, neighbour);
            const auto ids = idsOf(villagerManager()->getCurrentVillagerIDList());
            ASSERT_GT(ids.size(), turn);
            town->phone().server.refusalsToCome = 1;
            tap(ids[turn]);
            town->step(4);
            // Zero shows that the request was sent and refused. Without this check the comparison
            // below would also pass if the tap had missed.
            EXPECT_EQ(town->phone().server.refusalsToCome, 0);
            EXPECT_EQ(testkit::differencesFromServer(town.game()), "");
            town.restart();
        }
    }
}

TEST_F(Villagers, EveryKindOfGiftFromAFriendsVillagersIsCredited)
{
    struct {
        const char* neighbour;
        int gold, hearts, experience, wheat, benches;  // including the rewards of the visit itself
    } visits[] = {{"2001", 10, 4, 0, 0, 0},
                  {"2003", 60, 3, 0, 0, 0},
                  {"2004", 10, 3, 5, 0, 0},
                  {"2005", 10, 3, 0, 0, 1},
                  {"2008", 10, 3, 0, 1, 0}};
    town.set("lv", 10).restart();
    for (auto& visit : visits) {
        SCOPED_TRACE(visit.neighbour);
        // The amounts are read anew for each visit, because the rewards of earlier visits add up
        // in the same account.
        int64_t gold = atServer("G"), hearts = atServer("H"), experience = atServer("E");
        int benches = town.account().count("storage", kBench);
        arriveAt(town, visit.neighbour);
        ASSERT_EQ(walking(), 3);
        for (auto& id : idsOf(villagerManager()->getCurrentVillagerIDList())) {
            tap(id);
            town->step(1);
            // Some gifts open a window and others don't, so a tap that finds no button is no
            // failure here.
            if (town->tap("getItem_btnOk_D")) town->step(1);
        }
        EXPECT_FALSE(town->shows("friendsHeart_IconHeart"));
        EXPECT_TRUE(town->tap("getitemVisit_btnOk_D"));
        town->step(1);
        EXPECT_EQ(dataManager()->getUserGold(), gold + visit.gold);
        ASSERT_TRUE(town->tap("gnvFriend_btnBackhome_D"));
        town->step(4);
        town.closeWindows();
        // The same amount as before the way home, so the return neither loses the reward nor pays
        // it twice.
        EXPECT_EQ(dataManager()->getUserGold(), gold + visit.gold);
        EXPECT_EQ(dataManager()->getUserHeart(), hearts + visit.hearts);
        EXPECT_EQ(atServer("E"), experience + visit.experience);
        EXPECT_EQ(dataManager()->existItemInInven("10002"), visit.wheat);
        EXPECT_EQ(town.account().count("storage", kBench), benches + visit.benches);
        EXPECT_NE(villager(kLena), nullptr);
    }
}

// With such a quest the game sends two requests for each heart, so the counters of the first reply come too
// early.
TEST_F(Villagers, TheRewardForAVisitIsCreditedOnceWhileAQuestCountsHearts)
{
    constexpr int kSale = 500;
    struct {
        const char* neighbour;
        float replyDelay;
    } visits[] = {
        {"2001", 0}, {"2003", 0.5f}, {"2005", 0}, {"2013", 0.5f}};  // the last two also give a bench
    town.account().part("quests")->set("1041",
                                       JsonUtil::parse(R"({"status": "4", "counts": {}, "week": "0"})"));
    town.set("lv", 30).restart();
    for (auto& visit : visits) {
        SCOPED_TRACE(visit.neighbour);
        arriveAt(town, visit.neighbour);
        town->phone().platform.script.replyDelay = visit.replyDelay;
        auto ids = idsOf(villagerManager()->getCurrentVillagerIDList());
        std::ranges::sort(ids);  // the one with the bench comes last
        ASSERT_EQ(ids.size(), 3u);
        for (auto& id : ids) {
            // These 500 coins reach the server's account without the game's knowledge. The replies
            // to the last gift therefore bring a total that the game can't get by adding up its
            // own rewards.
            if (id == ids.back()) town.account().give("G", kSale);
            tap(id);
            town->step(2);
        }
        if (town->tap("getItem_btnOk_D")) town->step(1);
        EXPECT_TRUE(town->tap("getitemVisit_btnOk_D"));
        town->step(2);
        // Both sides agree only if the sale is taken over and the reward for the visit is added
        // once.
        EXPECT_EQ(dataManager()->getUserGold(), atServer("G"));
    }
}

// The card for the tenth friend opens in a town whose hearts are collected already.
TEST_F(Villagers, AGiftInOneTownBringsNoSecondRewardForAVisitToAnother)
{
    // Uses up the hearts of 2001 in advance, so that the later visit there has nothing left to
    // earn.
    for (int heart = 0; heart < 3; ++heart) town.account().spendDaily("hearts2001", 3);
    arriveAt(town, "2005");
    auto ids = idsOf(villagerManager()->getCurrentVillagerIDList());
    std::ranges::sort(ids);  // the one with the bench comes last
    // Just one of the three villagers is tapped, so the visit to 2005 remains unfinished.
    tap(ids.back());
    town->step(1);
    ASSERT_TRUE(town->tap("getItem_btnOk_D"));
    town->step(1);
    arriveAt(town, "2001");
    for (const char* player : {"2009", "2010"}) socialManager()->addFriend(player, "");
    town->step(1);
    // The bench in the other town came with the same button. Closing this card must not be
    // mistaken for the end of that gift, or the visit to 2001 would be rewarded.
    ASSERT_TRUE(town->tap("getItem_btnOk_D"));
    town->step(1);
    EXPECT_FALSE(town->shows("getitemVisit_btnOk_D"));
}

TEST_F(Villagers, VillagersWithoutRoadsOrPicturesStayAwayAndKeepTheirRecords)
{
    town.account().list("villagerInfo")->add(JsonUtil::parse(R"({"villager": "1", "flag": "Y"})"));
    // The value contains printf conversions, so it shows that the field is handled as plain text
    // and not as a format.
    town.account().list("villagerInfo")->at<Dictionary>(0)->set("clothSeq", "%s%n");
    // Of these entries 3 is the pat that Oskar wants. The unknown number and the letter must not
    // keep it from being offered.
    town.account().part("villActList")->set("villCurrentList", "999,x,3");
    restartUnvisited();
    EXPECT_EQ(walking(), 2);
    EXPECT_TRUE(town->shows(kPatIcon));
    // Without objects there are no roads either, so nobody can walk, but the four records have to
    // survive.
    town.clear().restart();
    EXPECT_EQ(walking(), 0);
    EXPECT_EQ(dataManager()->getVillagerData()->count(), 4);
}

TEST_F(Villagers, TheBubbleWithAVillagersLineFadesInAndRises)
{
    auto talk = make<VillagerTalkPanel>();
    talk->initWithVillager(villager(kLena));
    villager(kLena)->addChild(talk);
    talk->setMsg("Good morning!");
    // The panel starts invisible, so full opacity at the end can come only from the animation.
    talk->setOpacity(0);
    talk->talkAnimation();
    town->step(1.1f);
    EXPECT_EQ(talk->getPosition(), (Point{0, 34}));
    EXPECT_EQ(talk->getOpacity(), 255);
    EXPECT_TRUE(town->shows("Good morning!"));
}

}  // namespace
