/*
 * Works out who lives in the shown town by combining the counts of placed objects with the
 * villagers' records. The result is kept in currentIds_ as a snapshot. Newcomers are found by
 * comparing a freshly built list with that snapshot, are noted in newVillagers_, and get a record
 * once they move in. The snapshot must therefore not be refreshed between placing an object and
 * looking for newcomers. In a friend's town, building the list also chooses the villagers that
 * give hearts.
 */
#include "villager/rules/VillagerManager.h"

#include "data/records/MapObj.h"
#include "data/store/DataManager.h"
#include "data/util/Items.h"
#include "game/flow/GameManager.h"
#include "game/rules/UserStateManager.h"
#include "restaurant/model/CookManager.h"
#include "ui/screens/UIManager.h"
#include "villager/rules/VilClothDataManager.h"
#include "villager/walking/Villager.h"

namespace {

std::vector<Ref<Dictionary>> records() { return all<Dictionary>(dataManager()->getVillagerData()); }

// A new villager starts switched on and in the default outfit, so "700002" wears "700002001". The
// record is added to a copy of the stored list, or to an empty list if there is none yet, and the
// copy then replaces the stored one.
void addRecord(const std::string& id)
{
    const std::pair<const char*, std::string> kFields[] = {
        {"villager", id},    {"flag", "Y"},      {"tCnt", "0"},
        {"fuid", ""},        {"aCnt", "0"},      {"fpic", ""},
        {"rewardType", "H"}, {"rewardCnt", "1"}, {"clothSeq", VilClothDataManager::defaultCloth(id)}};
    auto record = make<Dictionary>();
    for (auto& [key, value] : kFields) record->set(key, value);
    Ref<Array> known = dataManager()->getVillagerData(), list = known ? known->copy() : make<Array>();
    list->add(record);
    dataManager()->setVillagerData(list, true);
}

// Villagers with the fewest touches get hearts first, then those with a full gauge, and last those who are
// switched off.
int heartRank(const Ref<Dictionary>& record)
{
    // The lowest rank comes first. Someone switched on with 3 touches ranks 3, if that is below
    // the full gauge. The gauge is tested before the flag, so a full one gives 5000 either way.
    constexpr int kFull = 5000, kSwitchedOff = 9999;
    int touches = record->integer("tCnt");
    return touches >= Villager::kFullGauge ? kFull : record->boolean("flag") ? touches : kSwitchedOff;
}

}  // namespace

VillagerManager::VillagerManager() = default;
VillagerManager::~VillagerManager() = default;

void VillagerManager::resetVillager()
{
    setIsVilShowChange(false);
    day_ = {};
    counts_ = {};
    currentIds_.reset();
    newVillagers_.clear();
    social_.clear();
    touched_.clear();
    walking_.clear();
}

// The pointer is borrowed: the vector from records() is gone on return, and the stored villager
// data keeps the record alive.
Dictionary* VillagerManager::recordOf(const std::string& id)
{
    for (auto& record : records()) {
        if (record->view("villager") == id) return record;
    }
    return nullptr;
}

// ---------------------------------------------------------------- Counting the town's objects

void VillagerManager::initTownVillagersAppearInfo()
{
    counts_ = AppearanceCounts(dataManager()->getVillagersAppearInfo().get());
    initCurrentAppearVillagerInfo();
}

// Unlike a removal, this leaves currentIds_ alone. With a refresh here, DoGetNewAppearVillagerInfo
// would find no difference and miss the newcomer.
void VillagerManager::addTownVillagersAppearInfo(MapObj* placed)
{
    if (placed) counts_.count(dataManager()->countsAs(placed->getObjID()), 1);
}

void VillagerManager::removeTownVillagersAppearInfo(MapObj* removed)
{
    if (removed) counts_.count(dataManager()->countsAs(removed->getObjID()), -1);
    initCurrentAppearVillagerInfo();
}

// ---------------------------------------------------------------- Who is in town

void VillagerManager::initCurrentAppearVillagerInfo()
{
    // The check comes first because it can change the bad villagers, which the list below
    // includes.
    villagerActCheck();
    resetCurrentAppearVillagerIDList();
}

void VillagerManager::resetCurrentAppearVillagerIDList() { currentIds_ = getAppearVillagerIDList(); }

Ref<Array> VillagerManager::getAppearVillagerIDList()
{
    const bool visiting = uiManager()->isVisiting();
    // The records overrule the counts. If the objects attract A and B while the records switch A
    // off and C on, the result is B and C. A record without a flag changes nothing. In a visited
    // town only the records count.
    IdList ids = visiting ? IdList() : counts_.satisfied();
    for (auto& record : records()) {
        std::string id = record->text("villager");
        if (!record->has("flag")) continue;
        if (!record->boolean("flag"))
            std::erase(ids, id);
        else if (!hasId(ids, id))
            ids.push_back(id);
    }
    if (uiManager()->getMenuMode() == MenuMode::kFriendTown) chooseSocialVillagers();
    // Bad villagers must stay at the end, because badVillagerCatchResult removes the last id after
    // a catch. Their id appears once for each of them.
    if (!visiting && day_.badVillagersPresent)
        ids.insert(ids.end(), day_.badVillagers.begin(), day_.badVillagers.end());
    return arrayOf(ids);
}

void VillagerManager::chooseSocialVillagers()
{
    auto waiting = records();
    std::erase_if(waiting, [this](auto& record) { return hasId(touched_, record->text("villager")); });
    std::ranges::stable_sort(waiting, {}, heartRank);
    // The number is limited to those waiting: with five waiting, a count of 3 keeps three, 10
    // keeps five, and a negative count keeps none. Equal ranks stay in the order of the records.
    waiting.resize(size_t(std::clamp(dataManager()->getHeartActionCount(), 0, int(waiting.size()))));
    social_.clear();
    for (auto& record : waiting) social_.push_back(record->text("villager"));
}

bool VillagerManager::isAppearVillager(const std::string& id)
{
    // This builds a fresh list instead of using currentIds_, so it reflects the objects as they
    // stand now. Ids are compared as numbers.
    return std::ranges::count(idsOf(getAppearVillagerIDList()), toInt(id),
                              [](auto& id) { return toInt(id); });
}

int VillagerManager::isVillagerAlbum(const std::string& id) const
{
    if (gameManager()->isTutorial() && id == kGuide) return MetState::kOn;  // she shows the player the album
    Dictionary* record = recordOf(id);
    if (!record || !record->has("flag")) return MetState::kUnmet;
    return record->boolean("flag") ? MetState::kOn : MetState::kOff;
}

// ---------------------------------------------------------------- Newcomers

bool VillagerManager::DoGetNewAppearVillagerInfo()
{
    const IdList current = idsOf(currentIds_);
    bool due = false;
    for (auto& id : idsOf(getAppearVillagerIDList())) {
        // Someone who has a record but isn't in the snapshot makes the result true without being
        // noted as new. Repeated calls don't note anyone twice.
        if (hasId(current, id) || hasId(day_.badVillagers, id)) continue;
        due = true;
        if (!recordOf(id) && !hasId(newVillagers_, id)) newVillagers_.push_back(id);
    }
    return due;
}

void VillagerManager::letNewVillagersIn()
{
    if (newVillagers_.empty() || !dataManager()->isMyTown()) return;
    // The notes are emptied before the loop, so whoever no longer qualifies is dropped and can be
    // noted again later.
    for (auto& id : std::exchange(newVillagers_, {})) {
        if (isAppearVillager(id)) moveIn(id);  // the player may have stored the objects again
    }
    // With the snapshot refreshed, those who moved in no longer count as due.
    resetCurrentAppearVillagerIDList();
}

void VillagerManager::moveIn(const std::string& id)
{
    // The record has to exist before the calls that follow, which deal with a resident.
    showVillagers(arrayOf({id}).get());
    userState()->villagerOnOff();
    uiManager()->showVillagerGetItemPanel(id);
}

void VillagerManager::showVillagers(Array* ids)
{
    for (auto& id : idsOf(ids)) {
        // Both checks make repeated calls harmless: an existing record keeps its flag and clothes.
        if (!recordOf(id)) addRecord(id);
        if (!cookManager()->hasVillager(id)) cookManager()->addNewVillager(id);
    }
}

// ---------------------------------------------------------------- Clothes

std::string VillagerManager::getVillagerClothSeq(const std::string& id, bool withDefault) const
{
    // During the tutorial the record is ignored. Without a usable record, "700002" gives
    // "700002001" with the default and plain "700002" without it.
    Dictionary* record = gameManager()->isTutorial() ? nullptr : recordOf(id);
    if (record && record->has("clothSeq")) return VilClothDataManager::clothOf(record);
    return withDefault ? VilClothDataManager::defaultCloth(id) : id;
}

std::string VillagerManager::getPictureId(const std::string& id) const
{
    return dataManager()->getVilClothResId(getVillagerClothSeq(id, false));
}
