/*
 * Plays quests and weekly missions to their rewards, and tries out the restaurant and the train.
 * playUntil picks a quest, opens its card, works on its tasks and collects the reward; without a
 * suitable quest it farms until the level is reached. doTasks repeats a task until the game counts
 * it as full, and hands it to workInTown or, if that doesn't know the code, to workAbroad. A
 * restart creates the quests again, so they are looked up by id. questLevel_ limits purchases
 * while doTasks runs.
 */
#include "data/codes/ActionCodes.h"
#include "data/records/TrainArticle.h"
#include "data/records/TrainInfo.h"
#include "data/store/DataManager.h"
#include "data/util/TimeUnits.h"
#include "engine/scene/Director.h"
#include "host/server/LocalQuests.h"
#include "hud/menus/QuestPanelItem.h"
#include "players/Farmer.h"
#include "quest/model/QuestManager.h"
#include "restaurant/model/CookManager.h"
#include "ui/kit/Kit.h"
#include "ui/screens/UIManager.h"

namespace {

int levelOf(int quest) { return local_quests::find(quest)->integer("level"); }

// In the order in which the HUD lists them.
std::vector<Ref<THQuest>> stories()
{
    auto quests = QuestManager::shareInstance()->getQuests();
    std::erase_if(quests, [](auto& quest) { return quest->isWeekly(); });
    // Events move to the front and otherwise the order stays: story A, event B, story C become B,
    // A, C. open counts on this order to find a card.
    std::ranges::stable_partition(quests, &THQuest::isEvent);
    return quests;
}

// The next quest that the farmer can do. Quests with a time limit come first.
Ref<THQuest> nextStory(int upToLevel)
{
    auto quests = stories();
    // A quest above the level is dropped unless it has a time limit. With level 5 and quests of
    // level 7, level 3 and a timed one of level 9, the timed one is chosen; without it, the one of
    // level 3.
    std::erase_if(quests, [=](auto& quest) {
        return levelOf(quest->getQuestId()) > upToLevel && !quest->getIsTimeLimitQuest();
    });
    auto urgent = std::ranges::find_if(quests, &THQuest::getIsTimeLimitQuest);
    return quests.empty() ? nullptr : urgent == quests.end() ? quests.front() : *urgent;
}

Node* cardOf(int index, Node* in = Director::shared().getRunningScene())
{
    // A card with another index ends the search in its branch, and the search goes on with the
    // next one. Null means that no such card is in the scene.
    if (auto* card = as<QuestPanelItem>(in)) return card->getItemIndex() == index ? card : nullptr;
    for (auto& child : in->getChildren()) {
        if (Node* card = cardOf(index, child)) return card;
    }
    return nullptr;
}

}  // namespace

void Farmer::playUntil(int goal)
{
    for (;;) {
        closeWindows();
        Ref<THQuest> quest = nextStory(goal);
        // A high enough level isn't sufficient: the quests up to the goal must be done too.
        if (!quest && level() >= goal) return;
        if (!quest) {
            doing_ = "between quests";
            growAndSell();
            continue;
        }
        int id = quest->getQuestId();
        // Lets go of the quest, because a restart during the tasks creates the quests again. The
        // id is enough from here on.
        quest.reset();
        doing_ = formatText("quest %d", id);
        open(id);
        doTasks(id);
        open(id);
        press("questDetail_btnGetReward");
        press("questReward_btnConfirm_D");
        town_->step(1);
        // A rewarded quest must be gone from the manager, or the loop could choose it again
        // without end.
        if (QuestManager::shareInstance()->existQuest(id)) giveUp("its reward wasn't given");
    }
}

void Farmer::doWeeklyMissions()
{
    auto* quests = QuestManager::shareInstance();
    if (!quests->getFirstWeekQuest()) giveUp("there are no weekly missions");
    pressInTown("gnv_btnWeekly_D");
    // The missions are taken by consecutive ids, and the first id without a mission ends the loop.
    // The manager is fetched anew each time, as the tasks may restart the game.
    for (int id = quests->getFirstWeekQuest()->getQuestId(); QuestManager::shareInstance()->existQuest(id);
         ++id) {
        doing_ = formatText("mission %d", id);
        doTasks(id);
        pressInTown("gnv_btnWeekly_D");
        auto isInView = [&] {
            Node* button = town_->find("weeklyMission_btn_comp_D");
            // y counts upwards here, so a button at 100 or lower is too close to the lower edge,
            // and the list is scrolled up by 200.
            return button && button->convertToWorldSpace({}).y > 100;
        };
        repeatUntil("find its reward", isInView, [&] { slide({500, 500}, {0, -200}); });
        press("weeklyMission_btn_comp_D");
        town_->step(3);
    }
    if (!QuestManager::shareInstance()->getWeekAllClearReward()) giveUp("the week ended first");
}

// Completes a task of the next open quest for cash.
void Farmer::passTaskForCash()
{
    repeatUntil(
        "get a quest", [] { return bool(nextStory(level())); }, [&] { growAndSell(); });
    int id = nextStory(level())->getQuestId();
    buyCash(10);
    open(id);
    press({"questDetail_btnPass_D", kOk});
    expect(
        std::ranges::any_of(QuestManager::shareInstance()->findQuest(id)->getArticles(), &THArticle::isFull),
        "a finished task");
}

// Taps the quest's card in the list, and taps through its cut-scene.
void Farmer::open(int id)
{
    constexpr float kListMiddle = 280, kReach = 110;
    // An attempt is one step: a tap in the cut-scene, a scroll, or a tap on the card. A detail
    // window that is already open ends the loop at once, so that of another quest must be closed
    // before the call.
    repeatUntil(
        "open it", [] { return uiManager()->isOpen(Window::QuestDetail); },
        [&] {
            if (uiManager()->isOpen(Window::CutScene)) {
                town_->tap(640, 300);
                return town_->step(1);
            }
            pressInTown("");
            // Cards are counted from 1. A quest that is no longer in the list gets the number
            // after the last card, which isn't found.
            auto quests = stories();
            Node* card =
                cardOf(1 + int(std::ranges::find(quests, id, &THQuest::getQuestId) - quests.begin()));
            if (!card) giveUp("it has no card");
            Point at = toGL(card->convertToWorldSpace({50, 50}));
            float off = at.y - kListMiddle;
            // A card at y = 500 is 220 off, which is beyond 160, so the finger slides from 390 to
            // 170 and brings the card to about 280. The next attempt can tap it.
            if (std::abs(off) > kReach + 50)
                return slide({at.x, kListMiddle + std::copysign(kReach, off)},
                             {0, std::copysign(2 * kReach, -off)});
            town_->tap(at.x, at.y);
            town_->step(1);
        },
        30);
}

void Farmer::doTasks(int id)
{
    questLevel_ = levelOf(id);
    for (int number = 1; local_quests::article(local_quests::find(id), number); ++number) {
        auto task = [&] {  // looked up each time, as a restart creates the quests again
            THQuest* now = QuestManager::shareInstance()->findQuest(id);
            if (!now) giveUp("it ran out");
            return Ref(now->findArticleById(number));
        };
        repeatUntil(
            task()->getTitle(), [&] { return task()->isFull(); },
            [&] {
                closeWindows();
                // The reference keeps the task alive even if the work restarts the game.
                Ref<THArticle> open = task();
                if (!workInTown(*open) && !workAbroad(*open)) giveUp("an unknown kind of task");
                town_->step(2);
                closeWindows();
            },
            20);
    }
    questLevel_ = 0;
}

bool Farmer::workInTown(const THArticle& task)
{
    int id = task.getFirstObjectId(), left = task.getReqCount() - task.getUsrCount(),
        linked = toInt(task.getLinkId());
    auto buyInTime = [&](int object) {
        // A quest must be solvable at its own level, so an object that needs a higher one gives up
        // instead of being bought.
        if (record(object)->getReq_level() > questLevel_) giveUp(formatText("object %d comes later", object));
        buy(object, left);
    };
    // clang-format off
    switch (task.getCode()) {
        case acSow: case acWater: produce(id, left); break;
        // The stock doesn't count as harvested, so the missing amount goes on top: with 10 held
        // and 3 missing, 13 are asked for. acHoldItems counts the stock and asks for the required
        // amount itself.
        case acHarvest:           obtain(id, held(id) + left); break;
        case acHoldItems:         obtain(id, task.getReqCount()); break;
        case acFeed:              produce(linked, 1); break;
        case acClean:             letWither(id); break;
        case acSellItem:          obtain(id, left); sell(id); break;
        case acOwnFields:         buy(kEmptyField); break;
        case acBuyObject: case acInstallObject: case acPlaceObjects: buyInTime(id); break;
        case acBuyObjectType: case acInstallObjectType:              buyInTime(linked); break;
        case acMoveObject:        edit(id, "edit_circleBtnOk_D"); break;
        case acStoreObject:       edit(id, "edit_circleBtnInven_D"); break;
        case acSellObject:        edit(id, "edit_circleBtnSell_D"); break;
        case acReachEco:          raiseEco([&] { return dataManager()->getEcoPoint() >= task.getReqCount(); }); break;
        case acExpandTown:        enlargeTown(); break;
        case acUpgradeHouse:      enlargeHouse(); break;
        case acTakeScreenshot:    pressTool("gnv_ex_btnSc_D"); break;
        case acUnlockRecipe: case acStartCooking: case acCollectDish: case acImproveRecipe: cook(id); break;
        default: return false;
    }
    // clang-format on
    return true;
}

bool Farmer::workAbroad(const THArticle& task)
{
    int id = task.getFirstObjectId();
    // clang-format off
    switch (task.getCode()) {
        case acVisitFriend: case acCollectHeart:          visitNextFriend(); break;
        case acReviveCrop:                                visit("Marta", [&] { reviveCrop(); }); break;
        case acVisitNeighbour:                            visit("Neighbour", [] {}); break;
        case acAddFriend:                                 addFriend(); break;
        case acWriteGreeting: case acSetPhoto:            editProfile(task.getCode() == acSetPhoto); break;
        // A task with id 0 names no item, so corn cobs are offered.
        case acListItem: case acListAmount:               offer(id ? id : kCornCobs); break;
        case acBuyFromFriend: case acBuyAmountFromFriend: buyAtStall(id); break;
        case acBuyFromMarket: case acBuyAmountFromMarket: buyAtMarket(id ? id : kCornCobs); break;
        case acOpenLink: case acOpenCoupons: case acOpenRandomBoxes: case acOpenTradeShop:
            open(task.getQuestId());
            press("questDetail_btnLink_D");
            pressIfShown(kOk);  // a page that doesn't exist yet
            break;
        default: return false;
    }
    // clang-format on
    return true;
}

// Cooks a dish, and learns its recipe first if necessary.
void Farmer::cook(int recipe)
{
    Ref<MapObj> dish = record(recipe);
    for (int i = 0; i < dish->getFood_ids()->count(); ++i) {
        int food = toInt(dish->getFood_ids()->textAt(i)), amount = toInt(dish->getFood_counts()->textAt(i));
        // Ten times the amount is asked for, which leaves a stock for further dishes: with 2
        // needed and 1 held, the request is for 20.
        if (held(food) < amount) obtain(food, 10 * amount);
    }
    pressInTown("gnv_btnRest_D");
    pressIfShown("rest_ing_btnGo_D");
    if (!cookManager()->hasReceipt(std::to_string(recipe), 1)) {
        // The conditions for learning the recipe.
        tapAt(town_->find(dataManager()->getLocaleItemName(recipe)), {-100, -330});
        press("rest_list_detail_btnOpen_D");
        town_->step(4);
    }
    pressInList(dataManager()->getLocaleItemName(recipe));
    press("rest_list_cook_main_btnCook_D");
    town_->step(2);
    closeWindows();
    town_.wait(dish->getTime_growth());
    pressInTown("gnv_btnRest_D");
    press("rest_ing_btnComp_D");
    town_->step(3);
}

// Buys the missing cheese for a pizza in the restaurant, and pays to finish the pizza at once.
void Farmer::cookInAHurry()
{
    constexpr int kFlour = 2401, kTomato = 2105, kCheese = 2403;
    obtain(kFlour, 2);
    obtain(kTomato, 2);
    // The cheese has to be missing, or the button that buys the missing goods wouldn't be needed
    // further down.
    if (held(kCheese) > 0) sell(kCheese);
    buyCash(20);
    pressInTown("gnv_btnRest_D");
    pressIfShown("rest_ing_btnGo_D");
    // Learns the recipe without asking whether it is known, so the pizza must be new to the
    // player.
    tapAt(findInList("Pizza"), {-100, -330});
    press("rest_list_detail_btnOpen_D");
    town_->step(4);
    pressInList("Pizza");
    press({"rest_list_cook_uni_btnBuyGd_D", kOk, "rest_list_cook_main_btnCook_D"});
    town_->step(2);
    int before = dataManager()->getUserGold();
    press({"rest_Menu_Tab_01", "rest_ing_btnFin_D", kOk, "rest_ing_btnComp_D"});
    town_->step(3);
    expect(dataManager()->getUserGold() > before, "its price");
}

// Loads the goods that the town can produce, and pays to fill the other wagons.
void Farmer::sendTrain()
{
    buyCash(40);
    Ref<TrainInfo> train = TrainInfo::ofSlot(0);
    auto tapWagon = [&](int wagon) {
        constexpr float kStanding[] = {142, 78, 12}, kScale = 720.f / 640;
        // Converts a position on a screen 640 high into a pixel. With length index 0, wagon 1 is
        // at 640 + 1.125 * (142 - 338 + 130) = 565.75, and the next one is 146.25 further right.
        town_->tap(640 + kScale * (kStanding[train->lengthIndex()] - 338 + 130 * float(wagon)), 180 * kScale);
        town_->step(1);
    };
    int64_t first = train->getTrainID();
    for (int wagon = 1; wagon <= train->wagonCount(); ++wagon) {
        TrainArticle* wanted = train->articleAt(wagon);
        Ref<MapObj> maker = makerOf(wanted->getObjID());
        // Goods made without ingredients are obtained before the station is opened, as that work
        // needs the town. For the others the wagon is paid for unless it can be loaded anyway.
        if (maker && !maker->getFood_ids()->count()) obtain(wanted->getObjID(), wanted->getNeedCnt());
    }
    pressInTown("gnv_btnTrain_D");
    for (int wagon = 1; wagon <= train->wagonCount(); ++wagon) {
        tapWagon(wagon);
        if (pressIfShown("train_btnCarry_D")) continue;
        press("train_btnPass_D");
        press(kOk);
    }
    town_->step(5);
    comeBack(kHour);
    pressInTown("gnv_btnTrain_D");
    // Ends the journey for cash, then opens another platform.
    press({"train_btnFinish_D", kOk, "train_btnOpen_D", kOk});
    comeBack();
    pressInTown("gnv_btnTrain_D");
    town_->step(5);
    // tapWagon refers to this variable, so from here on it uses the length of the train that
    // stands there now.
    train = TrainInfo::ofSlot(0);
    for (int wagon = 1, wagons = train->wagonCount(); wagon <= wagons; ++wagon) tapWagon(wagon);
    town_->step(9);
    if (TrainInfo::ofSlot(0)->getTrainID() == first) giveUp("no new train came");
}
