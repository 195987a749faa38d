/*
 * Holds a player's account values, villagers, farm stays, revived crops and landmark upgrades.
 * Experience, gold, cash and hearts are stored as encrypted text and decrypted at each read. Farm
 * stays are handed on to their two containers, while revived crops and landmarks are looked up by
 * the uid of the object on the map. Landmark records are saved first with addExtendObjectInfo, and
 * updateExtendObjectInfo later writes them into the town's objects.
 */
#include "data/records/UserData.h"

#include "data/records/MapObj.h"
#include "data/records/TownData.h"
#include "data/records/social/FarmStayDatas.h"
#include "data/records/social/ReviveData.h"
#include "data/records/social/SecretFarmStayDatas.h"
#include "data/store/DataManager.h"
#include "villager/rules/VilClothDataManager.h"

UserData::UserData() { reset(); }
UserData::~UserData() = default;

// The constructor runs this too, so dataManager() must already be usable for the encryption when a
// UserData is created.
void UserData::reset()
{
    own_ = false;
    user_.reset();
    recent_.reset();
    uid_ = nick_ = pic_ = word_ = {};
    // The setters are used because the getters decrypt whatever is stored; a plain "0" in the
    // field would not be read back correctly.
    setEXP("0");
    setGold("0");
    setCash("0");
    setHeart("0");
    level_ = 1;
    houseLevel_ = 1;
    goodCrop_ = 20;
    marketCnt_ = couponCnt_ = dailyCnt_ = 0;
    todayVisit_ = badVilCount_ = 0;
    friendFarmStays_ = 0;
    farmStayLimit_ = secretFarmStayLimit_ = 12;
    heartActions_ = actionGold_ = actionHeart_ = 0;
    villagers_.reset();
    vilActs_.reset();
    vilCurrentActs_.reset();
    // These containers are replaced and never left null, because the farm stay functions below use
    // them without a check. The same holds for extensions_.
    farmStays_ = make<FarmStayDatas>();
    secretFarmStays_ = make<SecretFarmStayDatas>();
    reviveCnt_ = 0;
    revives_.clear();
    extensions_ = make<Dictionary>();
}

// --- Currencies and experience

namespace {
std::string encrypted(const std::string& text) { return dataManager()->getEncryptWithRandomKey(text); }
std::string decrypted(const std::string& text) { return dataManager()->getDecryptWithRandomKey(text); }
}  // namespace

std::string UserData::getEXP() const { return decrypted(exp_); }
void UserData::setEXP(const std::string& exp) { exp_ = encrypted(exp); }
std::string UserData::getGold() const { return decrypted(gold_); }
void UserData::setGold(const std::string& gold) { gold_ = encrypted(gold); }
std::string UserData::getCash() const { return decrypted(cash_); }
void UserData::setCash(const std::string& cash) { cash_ = encrypted(cash); }
std::string UserData::getHeart() const { return decrypted(heart_); }
void UserData::setHeart(const std::string& heart) { heart_ = encrypted(heart); }

// --- Villagers

void UserData::setVillagerData(const Array* villagers)
{
    // The copy keeps later additions to the caller's list out of this one. Null clears the
    // villagers, whereas the two action lists below keep their old content on null.
    villagers_ = villagers ? villagers->copy() : nullptr;
}
// When nothing is stored, the caller gets a new empty list, and anything added to it is not kept
// here.
Ref<Array> UserData::getVillagerData() const { return villagers_ ? villagers_ : make<Array>(); }

void UserData::setVilActList(const Array* actions)
{
    if (actions) vilActs_ = actions->copy();
}

void UserData::setVilActCurrentList(const Array* actions)
{
    if (actions) vilCurrentActs_ = actions->copy();
}

void UserData::updateVillClothData()
{
    // The clothes manager is shared, so another player's villagers must not change it.
    if (!own_) return;
    auto* clothes = VilClothDataManager::shareInstance();
    clothes->wearClothesOf(villagers_.get());
    clothes->setVilClothUserDataCnt();
}

// --- Farm stays

void UserData::addFarmStays(const Array* stays) { farmStays_->addFarmStays(stays); }
void UserData::addFarmStay(const Dictionary* stay) { farmStays_->addFarmStay(stay); }
void UserData::removeFarmStayWithId(int64_t objUid) { farmStays_->removeFarmStayWithId(objUid); }
void UserData::removeFarmStay(const FarmStayInfo* stay) { farmStays_->removeFarmStay(stay); }
void UserData::resetFarmStay() { farmStays_->removeAll(); }

FarmStayInfo* UserData::findFarmStayWithObjUid(int64_t objUid) const
{
    return farmStays_->findFarmStayWithObjUid(objUid);
}

void UserData::addSecretFarmStays(const Array* stays) { secretFarmStays_->addSecretFarmStays(stays); }

void UserData::removeSecretFarmStayWithId(int64_t objUid)
{
    secretFarmStays_->removeSecretFarmStayWithId(objUid);
}

void UserData::removeSecretFarmStay(const SecretFarmStayInfo* stay)
{
    secretFarmStays_->removeSecretFarmStay(stay);
}
void UserData::resetSecretFarmStay() { secretFarmStays_->removeAll(); }

SecretFarmStayInfo* UserData::findSecretFarmStayWithObjUid(int64_t objUid) const
{
    return secretFarmStays_->findSecretFarmStayWithObjUid(objUid);
}

// --- Revived crops

void UserData::setReviveInfo(const Array* entries)
{
    // The new entries replace all earlier ones, and null just clears them.
    revives_.clear();
    for (int i = 0; entries && i < entries->count(); ++i) addReviveInfo(entries->at<Dictionary>(i));
}

void UserData::addReviveInfo(const Dictionary* entry)
{
    // The object, the user and the level are required, but "fpic" may be missing. A second entry
    // for the same object replaces the first.
    if (!entry || !entry->has("objID") || !entry->has("fuid") || !entry->has("flv")) return;
    auto revive = make<ReviveData>();
    revive->setData(entry->text("fpic"), entry->text("fuid"), entry->integer("flv"));
    revives_[entry->integer64("objID")] = revive;
}

// Returns null when the crop has no entry. The map keeps its reference, so the caller doesn't own
// the result.
ReviveData* UserData::getReviveInfo(int64_t objUid) const
{
    auto found = revives_.find(objUid);
    return found == revives_.end() ? nullptr : found->second.get();
}

void UserData::removeReviveInfo(int64_t objUid) { revives_.erase(objUid); }

// --- Heart actions

void UserData::setActionCount(const Dictionary* count)
{
    if (!count) return;
    heartActions_ = count->integer("Cnt");
    // Cleared first, so a reward that the reply leaves out reads as 0 and not as its previous
    // value.
    actionGold_ = actionHeart_ = 0;
    const Array* rewards = count->array("Rewards");
    // At most two rewards are read. "G" sets the gold, and any other type sets the hearts: G with
    // 50 and H with 3 give 50 gold and 3 hearts. If both are of one kind, the second wins.
    for (int i = 0; rewards && i < std::min(rewards->count(), 2); ++i) {
        auto* reward = rewards->at<Dictionary>(i);
        if (!reward) continue;
        (reward->text("rewardType") == "G" ? actionGold_ : actionHeart_) = reward->integer("rewardCnt");
    }
}

// --- Landmarks

void UserData::addExtendObjectInfo(const Array* fields)
{
    // The order of the names is the order of the values in the server's list, and kFields is their
    // number, 5. A shorter list is ignored.
    enum { kUid, kType, kId, kStep, kEcoPoints, kFields };
    if (!fields || fields->count() < kFields) return;
    auto number = [fields](int field) { return toInt(fields->textAt(field)); };
    addExtension(toInt64(fields->textAt(kUid)), number(kType), number(kId), number(kStep),
                 number(kEcoPoints));
}

void UserData::addExtendObjectInfo(const MapObj* object)
{
    if (!object) return;
    addExtension(object->getUid(), object->getObjType(), object->getObjID(), object->getUserUpgradeStep(),
                 object->getSumEcoPoint());
}

// Uses a MapObj as the record of a landmark's upgrade. An ID without object data leaves no record,
// and a second record for the same uid replaces the first.
void UserData::addExtension(int64_t uid, int type, int objID, int step, int ecoPoints)
{
    auto entry = MapObj::mapObjWithID(objID);
    if (!entry) return;
    entry->setUid(uid);
    entry->setObjType(type);
    entry->setUserUpgradeStep(step);
    entry->setSumEcoPoint(ecoPoints);
    extensions_->set(std::to_string(uid), entry);
}

// Writes the saved upgrade into a landmark. If the record or the data of its step is missing, the
// object stays wholly unchanged.
void UserData::updateExtendObjectInfo(MapObj* object)
{
    if (!object || object->getObjType() != otLandMark) return;
    auto* entry = extensions_->get<MapObj>(std::to_string(object->getUid()));
    if (!entry) return;
    // The step comes from the saved record and not from the object. With 3 saved and 1 in the
    // object, the object gets the resource, eco points and selling price of step 3.
    auto step = dataManager()->getLandmarkUpgradeInfo(object->getObjID(), entry->getUserUpgradeStep());
    if (!step) return;
    object->setRes_id(step->getRes_id());
    object->setOption_eco(step->getOption_eco());
    object->setSell_gamecash(step->getSell_gamecash());
    object->setUserUpgradeStep(entry->getUserUpgradeStep());
    object->setSumEcoPoint(entry->getSumEcoPoint());
}
