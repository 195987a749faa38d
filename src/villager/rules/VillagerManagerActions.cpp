/*
 * Keeps the day's wishes and the bad villagers in day_. On a new day the lists are emptied and a
 * draw is requested, which vilActListMake carries out; otherwise they are loaded from the server's
 * data. day_.actions holds the unfinished wishes, and day_.offered those that villagers may show
 * now. Finishing a wish removes it from both and can put another on offer. Bad villagers are a
 * separate list with one entry for each of them.
 */
#include "data/codes/TutorialSteps.h"
#include "data/store/DataManager.h"
#include "game/flow/GameManager.h"
#include "game/rules/UserStateManager.h"
#include "ui/kit/TimeTexts.h"
#include "villager/rules/VillagerManager.h"
#include "villager/walking/Villager.h"

namespace {

constexpr int kPromoted = 2;  // the index in the day's list whose action goes on offer when another is done
constexpr int kMostBadVillagers = 100;

// Returns the list's size when the villager has no action.
int positionOf(const IdList& actions, const std::string& villager)
{
    return int(std::ranges::find(actions, villager, daily::villagerOf) - actions.begin());
}

// The index belongs to the list that the caller searched: day_.actions after a finished wish or a
// promotion, day_.offered in checkSocialAfterAction.
void assign(Villager* villager, int index, const std::string& action)
{
    villager->setVilActIndex(index);
    villager->setVillagerActInfo(dataManager()->getVillagerActionInfo(action).get());
}

}  // namespace

// ---------------------------------------------------------------- The day's list

void VillagerManager::villagerActCheck()
{
    // Another player's town leaves day_ untouched. In the player's own town an empty server list
    // also keeps what is there, so a list drawn locally survives.
    auto* data = dataManager();
    if (!data->isMyTown()) return;
    if (data->isDefaultTown() && vilActResetTime()) return vilActReset();
    if (idsOf(data->getVilActCurrentList()).empty()) return;
    // The lists must be emptied first, because vilActSeverList appends the bad villagers.
    // Otherwise each check would add them again.
    initListData();
    vilActSeverList();
}

bool VillagerManager::vilActResetTime() const
{
    return daily::isNewDay(dataManager()->getVillActserverTime(), dataManager()->getServerTimeByMSec());
}

void VillagerManager::vilActReset()
{
    // The residents must be counted before initListData empties the bad villagers, since the fresh
    // ids still include them. With 12 ids, two of them bad, 10 residents remain.
    resetCurrentAppearVillagerIDList();
    int residents = currentIds_->count() - (day_.badVillagersPresent ? BadVillagerListCount() : 0);
    day_.picks = daily::actionCount(residents, day_.picks);
    initListData();
    // needsActionList reports this until vilActListMake has drawn the new list.
    day_.listNeeded = true;
    day_.badVillagersPresent = false;
}

void VillagerManager::initListData()
{
    day_.actions.clear();
    day_.offered.clear();
    day_.badVillagers.clear();
}

void VillagerManager::vilActListMake()
{
    auto* data = dataManager();
    // The draw works on the snapshot in currentIds_, so that has to be up to date before this
    // call.
    daily::Draw draw{idsOf(currentIds_), data->getMyLevel(), day_.picks, day_.badVillagerDue,
                     data->isMyTown()};
    day_.actions = daily::pickActions(draw);
    day_.offered = daily::firstOffered(day_.actions);
    // The flag is read back from the draw, so that a change made by pickActions carries over to
    // the next one.
    day_.badVillagerDue = draw.badVillagerDue;
    day_.badCount = day_.done = 0;
    day_.listNeeded = false;
    // Until the tutorial is finished the list stays local and isn't sent to the server.
    if (gameManager()->tutorialStep() < TutorialStep::kFinished) return;
    userState()->villagerActListRequest(arrayOf(day_.actions).get(), arrayOf(day_.offered).get(),
                                        std::to_string(day_.badCount), std::to_string(serverSeconds()));
}

void VillagerManager::vilActSeverList()
{
    day_.actions = idsOf(dataManager()->getVilActAllList());
    day_.offered = idsOf(dataManager()->getVilActCurrentList());
    // The count decides how many entries are inserted below, so it is kept in range: -1 becomes 0
    // and 250 becomes 100.
    day_.badCount = std::clamp(dataManager()->getBadVilCount(), 0, kMostBadVillagers);
    day_.badVillagersPresent = false;
    for (auto& action : day_.offered) {
        if (daily::typeOf(action) != ActType::kCatch) continue;
        day_.badVillagerDue = false;
        day_.badVillagersPresent = true;
        // All bad villagers share one action and one id. A catch action with a count of 3
        // therefore adds the same id three times.
        day_.badVillagers.insert(day_.badVillagers.end(), size_t(day_.badCount), daily::villagerOf(action));
    }
}

// ---------------------------------------------------------------- Handing actions out

Ref<Dictionary> VillagerManager::villagerActionResult(const std::string& id)
{
    day_.actionIndex = 0;
    // Nothing more is handed out once the number of finished actions exceeds offeredAtOnce(); an
    // equal number still passes.
    if (day_.done > daily::offeredAtOnce()) return nullptr;
    day_.actionIndex = positionOf(day_.offered, id);
    if (day_.actionIndex == int(day_.offered.size())) return nullptr;
    return dataManager()->getVillagerActionInfo(day_.offered[size_t(day_.actionIndex)]);
}

bool VillagerManager::checkVilActRemain(int, Villager* villager)
{
    day_.actionIndex = 0;
    // The passed index is ignored, and the action is found by its id, because positions shift
    // whenever an entry is erased.
    if (Dictionary* done = villager->getVillagerActInfo()) {
        eraseFirst(day_.actions, done->text("VilActID"));
        eraseFirst(day_.offered, done->text("VilActID"));
    }
    // Index 2 exists only with at least three actions left. If the first of A, B, C and D is done,
    // B, C and D remain and D goes on offer.
    if (day_.actions.size() > kPromoted) promoteNextAction();

    // The search comes after the promotion, so the index fits the list as it is now. The
    // villager's next action may be the promoted one.
    int next = positionOf(day_.actions, villager->getVillagerId());
    if (next == int(day_.actions.size())) return false;
    assign(villager, next, day_.actions[size_t(next)]);
    return true;
}

void VillagerManager::promoteNextAction()
{
    // The reference points into day_.actions. It stays valid because only day_.offered grows here.
    const std::string& action = day_.actions[kPromoted];
    if (!hasId(day_.offered, action)) day_.offered.push_back(action);
    for (auto& villager : walking_) {
        if (villager->getActionMode()) break;
        if (villager->getVillagerId() != daily::villagerOf(action)) continue;
        assign(villager, kPromoted, action);
        villager->walk();
    }
}

void VillagerManager::checkSocialAfterAction(const std::string& id, Villager* villager)
{
    // Only actions on offer count here, whereas checkVilActRemain searches the whole remaining
    // list.
    int index = positionOf(day_.offered, id);
    if (index == int(day_.offered.size())) return villager->againActionCheck();
    assign(villager, index, day_.offered[size_t(index)]);
    villager->setVillagerAction();
    villager->walk();
}

int VillagerManager::villagerActionRewardResult(const std::string& rewardCode) const
{
    return daily::levelBonus(rewardCode, dataManager()->getUserLevel());
}

// The lists go out as they are at this moment, so a finished action has to be removed beforehand.
void VillagerManager::sendActionResult(Dictionary* action, int answer, int badVillagersLeft, int reward) const
{
    userState()->villagerActionRequest(action, arrayOf(day_.actions).get(), arrayOf(day_.offered).get(),
                                       answer, std::to_string(badVillagersLeft), reward);
}

// ---------------------------------------------------------------- Bad villagers

void VillagerManager::badVillagerCatchResult(const std::string& id)
{
    // One catch removes one entry, so three equal ids become two. Once none is left, the cleared
    // flag keeps bad villagers out of newly built lists.
    day_.badVillagerDue = false;
    if (dataManager()->isMyTown()) {
        // Bad villagers come last among the current ids.
        if (eraseFirst(day_.badVillagers, id) && currentIds_ && !currentIds_->empty())
            currentIds_->removeLast();
        if (day_.badVillagers.empty()) day_.badVillagersPresent = false;
    }
    // The walking villagers are told in any town, while the lists change only in the player's own.
    for (auto& villager : walking_) villager->badVillagerActionResult();
}

void VillagerManager::happyVillager()
{
    // Everyone on the field gets the relieved icon, but while bad villagers remain in the player's
    // own town, setBadVillagerAction follows at once.
    bool stillRaining = dataManager()->isMyTown() && !day_.badVillagers.empty();
    for (auto& villager : walking_) {
        villager->setHappyIcon(HappyKind::kRelieved);
        if (stillRaining) villager->setBadVillagerAction();
    }
}
