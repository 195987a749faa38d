/*
 * Goes through the whole list of quests and checks each task twice: whether a player of the
 * quest's level can do it, and whether doing it is counted. isInReach() answers the first from the
 * tables, through isOffered(), canMake() and canFeed(), and picks the id with which carryOut()
 * then reports the action. The count is read from the quest manager, which is reset for each task,
 * so no task profits from the one before. SetUp() must have gathered the makers first, or no good
 * would seem possible to make.
 */
#include <map>

#include "data/codes/ActionCodes.h"
#include "data/codes/HouseCodes.h"
#include "data/codes/TownCodes.h"
#include "data/files/JsonUtil.h"
#include "data/tables/GameDataLoader.h"
#include "data/util/Items.h"
#include "game/flow/GameManager.h"
#include "game/rules/UserStateManager.h"
#include "host/server/LocalContent.h"
#include "host/server/LocalQuests.h"
#include "house/market/ListingPrice.h"
#include "net/requests/Act.h"
#include "net/requests/GameRequest.h"
#include "quest/Journey.h"
#include "restaurant/model/CookManager.h"
#include "restaurant/model/ReceiptItem.h"
#include "town/objects/TillhavenObject.h"

// Reads every quest and weekly mission together with the tables.

namespace {

constexpr int kRestaurant = 551;

bool isOffered(int id, int level)
{
    auto* store = dataManager();
    Ref<MapObj> object = MapObj::knownWithID(id);
    // Three conditions have to hold: the id is known, its level is reached, and at least one of
    // the three shops sells it. An unknown id gives false.
    return object && object->getReq_level() <= level &&
           (store->isShopItem(id) || store->isHeartShopItem(id) || store->isUnionShopItem(id));
}

const char* nameOf(ARTICLE_CODE code)
{
    static const std::map<ARTICLE_CODE, const char*> kNames{
        {acWater, "water"},     {acClean, "clean"},       {acHarvest, "harvest"}, {acFeed, "feed"},
        {acSellObject, "sell"}, {acStoreObject, "store"}, {acMoveObject, "move"}};
    auto name = kNames.find(code);
    // Other codes give an empty text, which carryOut() puts into its request as it is.
    return name == kNames.end() ? "" : name->second;
}

class EveryQuest : public Journey {
protected:
    void SetUp() override
    {
        // Level 40 and plenty of gold belong to the town in which actions are reported. Whether a
        // task is in reach is judged by the quest's own level instead.
        town.set("lv", 40).set("gold", 1'000'000).restart();
        for (int id = 1; id < 10'000; ++id) {
            Ref<MapObj> object = MapObj::knownWithID(id);
            // Things that no player can buy are left out, so a good that only they yield counts as
            // impossible to make.
            if (!object || !dataManager()->isShopItem(id)) continue;
            const int type = object->getObjType();
            if (type == otCrop || type == otTree || makesGoods(type)) makers_.push_back(object);
        }
    }
    void TearDown() override {}  // the server refuses what is reported here without having happened

    // --- What a player of this level can reach
    bool canMake(int good, int level) const
    {
        // A good can be made if some maker on offer yields it and each of its foods can be made at
        // the same level. A maker without foods ends the search, since all_of is true for an empty
        // list. The tables must not let a good depend on itself through its foods, or the
        // recursion would never end.
        return std::ranges::any_of(makers_, [&](auto& maker) {
            return maker->getProduct_id() == good && isOffered(maker->getObjID(), level) &&
                   std::ranges::all_of(all<String>(maker->getFood_ids()),
                                       [&](auto& food) { return canMake(food->intValue(), level); });
        });
    }
    bool canFeed(int good, int level) const
    {
        // Making the good isn't enough: some maker on offer also has to take it as food. The count
        // is used as a yes or no, with 0 for no.
        return canMake(good, level) && std::ranges::any_of(makers_, [&](auto& maker) {
                   auto foods = all<String>(maker->getFood_ids());
                   return isOffered(maker->getObjID(), level) &&
                          std::ranges::count(foods, good, &String::intValue);
               });
    }
    bool isInReach(const THArticle& task, int id, int level) const
    {
        auto* store = dataManager();
        switch (task.getCode()) {
            case acHarvest:
            case acHoldItems:
            case acSellItem:
                return canMake(id, level);
            case acListAmount:
                // An amount below kLeastCount is out of reach, and carryOut() lists exactly that
                // least amount.
                return canMake(id, level) && task.getReqCount() >= ListingPrice::kLeastCount;
            case acFeed:
                return canFeed(id, level);
            case acExpandTown: {  // the first id is the size
                // The search also passes in the size itself as an id. It normally fails here, as
                // no extension of that width has it for a number, and the search moves on to the
                // real extensions.
                Ref<MapObj> extension = MapObj::knownWithID(id);
                return extension && extension->getObjWidth() == task.getFirstObjectId() &&
                       isOffered(id, level);
            }
            case acUpgradeHouse: {
                Ref<MapObj> house = store->getHouseUpgradeInfo(id);
                return house && house->getReq_level() <= level;
            }
            case acOwnFields:
                // Asks the table for the quest's level, as the town itself is at level 40 and
                // would allow more fields.
                return fields_.getShopEmptyFieldInfo(level) >= task.getReqCount();
            case acUnlockRecipe:
            case acStartCooking:
            case acCollectDish:
            case acImproveRecipe: {
                Ref<MapObj> recipe = MapObj::knownWithID(id);
                // The recipe's level alone isn't enough: the restaurant has to be on offer by then
                // as well.
                return recipe && recipe->getReq_level() <= level && isOffered(kRestaurant, level);
            }
            case acBuyFromMarket:
            case acBuyAmountFromMarket:
                return level >= kMarketLevel;
            default:
                // An id of 0 names no particular object, so any level can do it.
                return id == 0 || isOffered(id, level);
        }
    }

    // --- Reports the action as the game does when the player has carried it out
    void carryOut(ARTICLE_CODE code, int id)
    {
        auto& requests = *userState()->getGameRequest();
        Ref<MapObj> object = MapObj::mapObjWithID(id);
        // Has the members of all kinds of requests for objects and goods.
        auto one = JsonUtil::parse(formatText(
            R"({"list":[{"type":"%s","exc":"%s","objData":"%s","product":"%d|1","stuff":["%d|1"],"where":"I","objSeq":"%d","qty":"1"}]})",
            nameOf(code), nameOf(code), object ? object->getObjectString() : "", id, id, id));
        // Belongs to the parsed object above, which has to live until the request has been made.
        Array* list = one->array("list");
        auto buyGoods = [&](const char* friendName, int place) {
            requests.requestBuyMakrketItem(1, friendName, id, 10, place, "", 2001, nullptr);
        };
        switch (code) {
            case acSow:
                return requests.sendSowData(list);
            case acWater:
            case acClean:
            case acHarvest:
            case acFeed:
                return requests.sendFAction(list);
            case acSellObject:
            case acStoreObject:
            case acMoveObject:
                return requests.sendFEdit(list, false);
            case acBuyObject:
            case acPlaceObjects:
                return requests.sendInstall(list, FieldAction::kInstallFromShop);
            case acSellItem:
                return requests.sendSellItem(list);
            case acHoldItems:
                // This task looks at what the player has. The good is put into the inventory
                // first, and updateQuest() then counts it.
                dataManager()->addItemToInven(object, 1);
                return manager().updateQuest();
            case acExpandTown:
                return requests.mapExpand(object);
            case acUpgradeHouse:
                return requests.upgradeHome(town.object(kHouseId)->getMapObj(), id, 0);
            case acListItem:
            case acListAmount:
                return requests.requestRegiMarketItem(id, 0, ListingPrice::kLeastRatio,
                                                      ListingPrice::kLeastCount, 1, "");
            case acBuyFromFriend:
                return buyGoods("Emma", BuyPlace::kFriendsStall);
            case acBuyFromMarket:
            case acBuyAmountFromMarket:
                return buyGoods("", BuyPlace::kMarketPlace);
            case acOwnFields:
            // Nothing is done for these two, because the town already has fields and a score that
            // updateQuest() can count.
            case acReachEco:
                return manager().updateQuest();
            case acImproveRecipe:
                // Changes the recipe in the game's own list, since the task is counted from its
                // state and not from a request.
                for (auto& recipe : all<ReceiptItem>(cookManager()->getReceiptList())) {
                    if (recipe->getID() != id) continue;
                    recipe->setIsOpen(true);
                    recipe->setUpgradeStep(1);
                }
                return manager().updateQuest();
            default:
                // The remaining actions are added to the progress directly, without a request.
                QuestProgress().add(code, id, 1);
        }
    }
    static QuestManager& manager() { return *questManager(); }

private:
    std::vector<Ref<MapObj>> makers_;
    GameDataLoader fields_;
};

TEST_F(EveryQuest, AsksForWhatCanBeReachedAtItsLevelAndCounts)
{
    for (auto& source : all<Dictionary>(localContent("quests"))) {
        const int id = source->integer("quest"), level = source->integer("level");
        auto described = make<Array>();
        // Adds the texts and then reads the quest from the same data that the manager receives
        // below, so both see the same tasks.
        described->add(local_quests::withTexts(source));
        auto read = make<THQuest>(described->at<Dictionary>(0));
        for (auto& article : read->getArticles()) {
            SCOPED_TRACE(formatText("quest %d: %s", id, article->getTitle()));
            // The ids are alternatives, so the first one in reach is enough.
            auto within = std::ranges::find_if(article->ids(),
                                               [&](int each) { return isInReach(*article, each, level); });
            EXPECT_NE(within, article->ids().end()) << "can't be done at level " << level;
            // Moves on to the next task instead of ending the test, so one run names all the tasks
            // that can't be done.
            if (within == article->ids().end()) continue;
            const int link = toInt(article->getLinkId());
            // A link of 0 or less leads nowhere on purpose. The house is accepted by its own
            // number.
            EXPECT_TRUE(link <= 0 || link == kHouseId || MapObj::knownWithID(link))
                << "its button leads to nothing";
            const std::string& title = article->getTitle();
            // A title without digits passes. One with digits must contain the first id: with 24 as
            // the first id, "Reach 24" passes and "Reach 20" fails.
            EXPECT_TRUE(std::ranges::none_of(title, [](char c) { return c >= '0' && c <= '9'; }) ||
                        title.find(std::to_string(article->getFirstObjectId())) != std::string::npos)
                << "names another number";
            if (article->getCode() == acVisitFriend) continue;  // the server counts the visits

            // Starts again from a count of 0, as an earlier task of the same quest may have moved
            // this one too.
            manager().reset();
            manager().setQuestData(described);
            // Looks the task up in the manager at each call. The copy read above isn't the one
            // that is counted.
            auto count = [&] { return quest(id)->findArticleById(article->getArticleNo())->getUsrCount(); };
            carryOut(article->getCode(), *within);
            EXPECT_GT(count(), 0) << "isn't counted";
        }
    }
}

}  // namespace
