#include <optional>

#include "data/codes/ActionCodes.h"
#include "data/store/DataManager.h"
#include "game/flow/GameManager.h"
#include "game/rules/UserStateManager.h"
#include "quest/model/QuestManager.h"
#include "restaurant/model/CookManager.h"
#include "restaurant/model/ReceiptItem.h"
#include "ui/screens/UIManager.h"

// Some tasks ask for a state, not for something to be done. No request reports it: it is read from the towns.

namespace {

struct Finding {
    int objectId, amount;
    // The amount is a difference to this quest's own count, so it must not be added to other quests.
    bool onlyThisQuest = false;
};
using Found = std::optional<Finding>;

ReceiptItem* openRecipe(int id)
{
    auto recipes = cookManager()->getReceiptList();
    for (int i = 0; recipes && i < recipes->count(); ++i) {
        auto* recipe = recipes->at<ReceiptItem>(i);
        if (recipe && recipe->getID() == id && recipe->isOpen()) return recipe;
    }
    return nullptr;
}

Found heldItems(const THArticle& article)
{
    for (int id : article.ids()) {
        auto* held = dataManager()->getInvenData(id);
        if (held && held->getAmount() != article.getUsrCount())
            return Finding{held->getProduct_id(), held->getAmount(), true};
    }
    return {};
}

Found findingOf(const THArticle& article)
{
    auto* store = dataManager();
    int id = article.getFirstObjectId(), count = article.getUsrCount();
    auto whole = [=](int now) { return now > 0 && now != count ? Found({0, now}) : Found(); };
    auto reached = [=](bool it) { return it ? Found({id, 1}) : Found(); };
    switch (article.getCode()) {
        case acHoldItems:
            return heldItems(article);
        case acOwnFields:
            return whole(store->getAllCropCount());
        case acReachEco:
            return whole(store->getEcoPoint());
        case acExpandTown:
            return reached(store->getTownSize() >= id);
        case acUpgradeHouse:
            return reached(store->getHouseLevel() >= id);
        case acUnlockRecipe:
            return reached(count <= 0 && openRecipe(id));
        case acPlaceObjects: {
            int placed = 0;
            for (int each : article.ids()) placed += store->getInstallObjectCount(each);
            return placed > 0 && placed != count ? Found({id, placed - count, true}) : Found();
        }
        case acImproveRecipe: {
            auto* recipe = openRecipe(id);
            int step = recipe ? recipe->getUserUpgradeStep() : 0;
            return step > 0 && step > count ? Found({id, step - count, true}) : Found();
        }
        default:
            return {};
    }
}

}  // namespace

void QuestManager::updateQuest() { readTowns(Report::Always); }

// The answer to a report can bring the quests again, and the towns are read again. `Once` keeps that from
// going on for ever: an answer never leads to the report that it answers.
void QuestManager::readTowns(Report report)
{
    int mode = uiManager()->getMenuMode();
    bool visiting = mode == MenuMode::kFriendTown || mode == MenuMode::kNeighbourTown;
    for (auto& quest : std::vector(quests_)) {
        for (auto& article : quest->getArticles()) {
            if (article->getProgress() >= 1) continue;
            if (article->getCode() == acHoldItems)
                article->setUsrCount(0);
            else if (visiting)
                continue;
            Found found = findingOf(*article);
            if (!found) continue;

            Correction correction{article->getUsrCount(), found->amount};
            if (report == Report::Once && article->getSentCorrection() == correction) {
                quest->updateQuest(article->getCode(), found->objectId, found->amount);
                continue;
            }
            Ref<Array> records = make<Array>();
            if (found->onlyThisQuest)
                records->add(advance(*quest, article->getCode(), found->objectId, found->amount));
            else
                records = updateQuest(article->getCode(), found->objectId, found->amount);
            if (records->empty()) continue;
            article->setSentCorrection(correction);
            userState()->requestQuestInfo(records);
        }
    }
}
