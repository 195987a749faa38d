#include <optional>

#include "data/codes/ActionCodes.h"
#include "data/store/DataManager.h"
#include "game/flow/GameManager.h"
#include "game/rules/UserStateManager.h"
#include "quest/model/QuestManager.h"
#include "restaurant/model/CookManager.h"
#include "restaurant/model/ReceiptItem.h"
#include "ui/screens/UIManager.h"

// Some tasks require a state of the towns instead of an action. No request reports that state, so the counts
// of these tasks are derived from the towns.

namespace {

// The progress to report so that a task's count matches the towns.
struct Action {
    int objectId, amount;
    // `amount` is the difference to this quest's count, so it must not be added to other quests.
    bool onlyThisQuest = false;
};
using MaybeAction = std::optional<Action>;

ReceiptItem* openRecipe(int id)
{
    auto recipes = cookManager()->getReceiptList();
    for (int i = 0; recipes && i < recipes->count(); ++i) {
        auto* recipe = recipes->at<ReceiptItem>(i);
        if (recipe && recipe->getID() == id && recipe->isOpen()) return recipe;
    }
    return nullptr;
}

// The task's count has been set to 0. `before` is what it was.
MaybeAction heldItems(const THArticle& article, int before)
{
    for (int id : article.ids()) {
        auto* held = dataManager()->getInvenData(id);
        if (held && held->getAmount() != article.getUsrCount())
            return Action{held->getProduct_id(), held->getAmount(), true};
    }
    return before > 0 ? MaybeAction({article.getFirstObjectId(), 0, true}) : MaybeAction();
}

MaybeAction derivedAction(const THArticle& article)
{
    auto* store = dataManager();
    int id = article.getFirstObjectId(), count = article.getUsrCount();
    auto absolute = [=](int now) { return now > 0 && now != count ? MaybeAction({0, now}) : MaybeAction(); };
    auto reached = [=](bool condition) { return condition ? MaybeAction({id, 1}) : MaybeAction(); };
    switch (article.getCode()) {
        case acOwnFields:
            return absolute(store->getAllCropCount());
        case acReachEco:
            return absolute(store->getEcoPoint());
        case acExpandTown:
            return reached(store->getTownSize() >= id);
        case acUpgradeHouse:
            return reached(store->getHouseLevel() >= id);
        case acUnlockRecipe:
            return reached(count <= 0 && openRecipe(id));
        case acPlaceObjects: {
            int placed = 0;
            for (int each : article.ids()) placed += store->getInstallObjectCount(each);
            return placed > 0 && placed != count ? MaybeAction({id, placed - count, true}) : MaybeAction();
        }
        case acImproveRecipe: {
            auto* recipe = openRecipe(id);
            int step = recipe ? recipe->getUserUpgradeStep() : 0;
            return step > 0 && step > count ? MaybeAction({id, step - count, true}) : MaybeAction();
        }
        default:
            return {};
    }
}

}  // namespace

void QuestManager::updateQuest() { deriveFromTowns(Report::Always); }

// The reply to a report can contain the quests again, which derives their counts again. `Once` prevents an
// endless loop: after a reply, the same report isn't sent a second time.
void QuestManager::deriveFromTowns(Report report)
{
    const bool visiting = uiManager()->isVisiting();
    for (auto& quest : std::vector(quests_)) {
        for (auto& article : quest->getArticles()) {
            if (article->getProgress() >= 1) continue;
            const bool countsHeld = article->getCode() == acHoldItems;
            if (visiting && !countsHeld) continue;
            const int before = article->getUsrCount();
            if (countsHeld) article->setUsrCount(0);
            MaybeAction action = countsHeld ? heldItems(*article, before) : derivedAction(*article);
            if (!action) continue;

            DerivedCount derived{article->getUsrCount(), action->amount};
            if (report == Report::Once && article->getSentDerivedCount() == derived) {
                quest->updateQuest(article->getCode(), action->objectId, action->amount);
                continue;
            }
            Ref<Array> records = make<Array>();
            if (action->onlyThisQuest)
                records->add(advance(*quest, article->getCode(), action->objectId, action->amount));
            else
                records = updateQuest(article->getCode(), action->objectId, action->amount);
            if (records->empty()) continue;
            article->setSentDerivedCount(derived);
            userState()->requestQuestInfo(records);
        }
    }
}
