/*
 * Keeps the villagers' outfits, how many of them the player owns, which ones are worn and the
 * buffs in force. initVilClothData has to run first, because the counts and the worn marks are
 * stored in the outfit objects it makes. Lists from the server are split by eachEntry and replace
 * the former values: a reset comes first, then the entries are filled in. The methods for replies
 * join these steps and, where needed, refresh the clothes window.
 */
#include "villager/rules/VilClothDataManager.h"

#include "data/records/MapObj.h"
#include "data/records/VilBuffData.h"
#include "data/records/VilClothData.h"
#include "data/store/DataManager.h"
#include "data/text/StringTable.h"
#include "data/util/Util.h"
#include "ui/screens/UIManager.h"

namespace {

std::string translated(const Dictionary* row, const std::string& column)
{
    // The column's name depends on the current language, so the texts of outfits made earlier
    // don't follow a later change of language.
    return row->text(languageColumn(column, dataManager()->getLanguage()));
}

Ref<VilBuffData> buffOf(const Dictionary* row)
{
    auto buff = make<VilBuffData>();
    buff->setVilClothBuffType(row->integer("type"));
    buff->setVilClothBuffValue1(row->text("value1"));
    buff->setVilClothBuffValue2(row->text("value2"));
    buff->setVilClothBuffDesc(translated(row, "desc"));
    return buff;
}

Ref<Array> buffsOf(const Array* rows)
{
    // Null means that the outfit has no list of buffs, and checkExistVilClothBuff relies on that.
    // An empty list still counts as a list there.
    if (!rows) return nullptr;
    auto buffs = make<Array>();
    for (auto& row : *rows) {
        if (auto* buff = as<Dictionary>(row.get())) buffs->add(buffOf(buff));
    }
    return buffs;
}

Ref<VilClothData> clothOfRow(const Dictionary* row)
{
    // Takes over what the table says. The owned count and the worn mark come later, from the
    // player's data.
    auto cloth = make<VilClothData>();
    cloth->setVilClothId(row->text("id"));
    cloth->setVilClothType(row->integer("type"));
    cloth->setVilClothName(translated(row, "name"));
    cloth->setVilClothResId(row->text("res_id"));
    cloth->setVilClothIndex(row->integer("index"));
    cloth->setVilClothDefault(row->integer("default"));
    cloth->setVilClothGrade(row->integer("grade"));
    cloth->setVilClothVillId(row->text("villid"));
    cloth->setVilClothBuyType(row->integer("buytype"));
    cloth->setVilClothBuyCash(row->integer("buycash"));
    cloth->setVilClothSellCash(row->integer("sellcash"));
    cloth->setVilClothSellAble(row->integer("sellable"));
    cloth->setVilBuffList(buffsOf(row->array("Buff")));
    return cloth;
}

// The entries of the server's lists have at least three fields. Entries with fewer are skipped.
template <class Take>
void eachEntry(const Array* list, Take take)
{
    constexpr int kFields = 3;
    for (int i = 0; list && i < list->count(); ++i) {
        auto fields = Util::DodelimiterValue(list->textAt(i));
        // Fields after the third are ignored. A null list gives no calls.
        if (fields->count() >= kFields) take(fields->textAt(0), fields->textAt(1), fields->textAt(2));
    }
}

}  // namespace

VilClothDataManager::VilClothDataManager() = default;
VilClothDataManager::~VilClothDataManager() = default;

void VilClothDataManager::initVilClothData()
{
    Ref<Dictionary> table = dataManager()->getVilBuffList();
    // Without a table the outfits made before stay as they are.
    if (!table) return;
    // The outfits are made anew, so counts and worn marks must be set again afterwards. Plain
    // pointers from getVilClothData may no longer be valid.
    clothes_.clear();
    for (auto& entry : *table) {
        if (auto* row = as<Dictionary>(entry.value.get())) clothes_.push_back(clothOfRow(row));
    }
}

// --- Owned outfits

void VilClothDataManager::setVilClothCntData(const Array* wardrobe)
{
    // Keeps the last wardrobe when there is no new one. The counts don't change until
    // setVilClothUserDataCnt runs.
    if (wardrobe) wardrobe_ = wardrobe->copy();
}

void VilClothDataManager::setVilClothUserDataCnt()
{
    // An outfit that the wardrobe no longer has gets no entry below, so without the reset it would
    // keep its old count. As the wardrobe is stored, this can run again after the outfits are
    // rebuilt.
    resetVilClothCnt();
    eachEntry(wardrobe_.get(), [this](const std::string& id, const std::string&, const std::string& count) {
        if (toInt(count) <= 0) return;
        for (auto& cloth : clothes_) {
            if (cloth->getVilClothId() == id) cloth->setVilClothUserCnt(toInt(count));
        }
    });
}

void VilClothDataManager::resetVilClothCnt()
{
    for (auto& cloth : clothes_) cloth->setVilClothUserCnt(0);
}

void VilClothDataManager::setQuestRewardUserDataCnt(const std::string& cloth, const std::string& count)
{
    // Adds to the count, in double so that the sum of two large ints can't overflow before it is
    // cut to int. The stored wardrobe isn't changed, so the next setVilClothUserDataCnt replaces
    // this count with the wardrobe's.
    if (auto* rewarded = getVilClothData(cloth))
        rewarded->setVilClothUserCnt(cutToInt(double(rewarded->getVilClothUserCnt()) + toInt(count)));
}

// --- Worn outfits

std::string VilClothDataManager::clothOf(const Dictionary* villager)
{
    std::string cloth = villager->text("clothSeq");
    // "0" stands for the villager's default outfit, which is looked up by the villager's id.
    return cloth == "0" ? defaultCloth(villager->text("villager")) : cloth;
}

void VilClothDataManager::setVilClothUserDataNowCloth(const std::string& cloth)
{
    // Just adds a mark and leaves the other outfits alone, since several villagers wear something
    // at once. wearClothesOf clears the old marks first.
    if (auto* worn = getVilClothData(cloth)) worn->setVilClothUserNowCloth(true);
}

void VilClothDataManager::resetVilClothNowCloth()
{
    for (auto& cloth : clothes_) cloth->setVilClothUserNowCloth(false);
}

void VilClothDataManager::wearClothesOf(const Array* villagers)
{
    resetVilClothNowCloth();
    for (int i = 0; villagers && i < villagers->count(); ++i) {
        auto* villager = villagers->at<Dictionary>(i);
        // Records without a villager or an outfit are skipped.
        if (villager && villager->has("villager") && villager->has("clothSeq"))
            setVilClothUserDataNowCloth(clothOf(villager));
    }
}

// --- Buffs

void VilClothDataManager::setVilClothBuffData(const Array* buffs)
{
    // Buffs that the new list lacks have to fall back to 0.
    resetBuffData();
    eachEntry(buffs, [this](const std::string& type, const std::string& value1, const std::string& value2) {
        setBuffData(toInt(type), toInt(value1), toInt(value2));
    });
}

void VilClothDataManager::setBuffData(BUFF_TYPE type, int value1, int value2)
{
    // The type is used as an index below, so types out of range are dropped here.
    if (type < kBuffSaleGold || type > kBuffHarvestExp) return;
    percents_[type] = static_cast<float>(value1);
    // This buff has a second value, which has its own field; for other types the second value is
    // ignored.
    if (type == kBuffFarmStay) farmStayChance_ = static_cast<float>(value2);
}

void VilClothDataManager::resetBuffData()
{
    std::ranges::fill(percents_, 0.0f);
    farmStayChance_ = 0;
}

float VilClothDataManager::getBuffData(BUFF_TYPE type) const
{
    // The farm stay buff has two values, so it gives 0 here and is read through
    // getFarmStayBuffData.
    if (type < kBuffSaleGold || type > kBuffHarvestExp || type == kBuffFarmStay) return 0;
    // Turns percent into a fraction: 15 becomes 0.15.
    return percents_[type] / 100;
}

Ref<Array> VilClothDataManager::getFarmStayBuffData() const
{
    auto values = make<Array>();
    // The order matters to readers of the list: the percent first, then the chance. Both are
    // written as texts and, unlike in getBuffData, not divided by 100.
    for (float value : {percents_[kBuffFarmStay], farmStayChance_}) values->add(formatText("%f", value));
    return values;
}

// --- Replies

void VilClothDataManager::buyVilClothResult(const Array* wardrobe)
{
    setVilClothCntData(wardrobe);
    setVilClothUserDataCnt();
}

void VilClothDataManager::sellVilClothResult(const Array* wardrobe)
{
    // Both replies bring the whole wardrobe, so the same steps fit; a sale also refreshes the
    // clothes window.
    buyVilClothResult(wardrobe);
    uiManager()->updateVillagerClothView();
}

void VilClothDataManager::changeVilClothResult(const Array* buffs)
{
    setVilClothBuffData(buffs);
    Ref<Array> villagers = dataManager()->getVillagerData();
    // Marks the worn outfits from the villagers' records, so these must have the new "clothSeq"
    // before this reply is handled. The window is refreshed last, when buffs and marks are up to
    // date.
    wearClothesOf(villagers.get());
    uiManager()->updateVillagerClothView();
}

// --- Outfits

VilClothData* VilClothDataManager::getVilClothData(const std::string& cloth) const
{
    // The outfit still belongs to clothes_; callers get a plain pointer, or null for an unknown
    // id.
    auto found = std::ranges::find_if(clothes_, [&](auto& each) { return each->getVilClothId() == cloth; });
    return found == clothes_.end() ? nullptr : found->get();
}

bool VilClothDataManager::checkExistVilClothBuff(const std::string& cloth) const
{
    auto* known = getVilClothData(cloth);
    return known && known->getVilBuffList();
}

bool VilClothDataManager::checkExistVilClothForVilId(const std::string& villager) const
{
    return std::ranges::any_of(clothes_, [&](auto& cloth) { return cloth->getVilClothVillId() == villager; });
}

std::string VilClothDataManager::getVilClothBuffDesc(const std::string& cloth, int mode) const
{
    constexpr int kMostShown = 3;
    auto* known = getVilClothData(cloth);
    Ref<Array> buffs = known ? known->getVilBuffList() : nullptr;
    // More than three buffs give an empty text, not the first three.
    if (!buffs || buffs->count() > kMostShown) return {};
    std::string description;
    for (int i = 0; i < buffs->count(); ++i) {
        // The separator goes between entries, so two buffs give "a, b", or two lines with
        // kLineEach, and nothing follows the last one.
        if (i > 0) description += mode == BuffText::kLineEach ? "\n" : ", ";
        description += buffs->at<VilBuffData>(i)->getVilClothBuffDesc();
    }
    return description;
}

std::string VilClothDataManager::getVilClothResId(const std::string& cloth) const
{
    auto* known = getVilClothData(cloth);
    // For an unknown outfit the id itself is returned in place of a resource id.
    return known ? known->getVilClothResId() : cloth;
}

std::string VilClothDataManager::getVilClothResIdForVilId(const std::string& villager) const
{
    for (auto& cloth : clothes_) {
        // The first owned outfit in the order of clothes_ wins, whether it is worn or not. Without
        // one the villager's id is returned.
        if (cloth->getVilClothVillId() == villager && cloth->getVilClothUserCnt() != 0)
            return cloth->getVilClothResId();
    }
    return villager;
}

Ref<Array> VilClothDataManager::getVilClothListForVillId(const std::string& villager) const
{
    auto own = make<Array>();
    for (auto& cloth : clothes_) {
        if (cloth->getVilClothVillId() == villager) own->add(cloth);
    }
    // Callers get null, not an empty list, for a villager without outfits.
    if (own->empty()) return nullptr;
    sortByClothIndex(own.get());
    return own;
}

void VilClothDataManager::sortByClothIndex(Array* clothes)
{
    clothes->insertionSort([](Object* a, Object* b) {
        auto *first = as<VilClothData>(a), *second = as<VilClothData>(b);
        // Sorts by rising index. An entry of another type compares as not greater, so the cast
        // can't lead to a null access.
        return first && second && first->getVilClothIndex() > second->getVilClothIndex();
    });
}
