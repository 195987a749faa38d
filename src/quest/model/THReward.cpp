/*
 * Reads one reward of a quest and turns it into a picture and a line of text. The letters of the
 * reply become a code once, in setRewardType(), and both getRewardImage() and getRewardText()
 * choose by that code. What the item id refers to depends on the code too: an outfit, an object,
 * or the source of some goods.
 */
#include "quest/model/THReward.h"

#include "data/codes/RewardCodes.h"
#include "data/codes/texts/General.h"
#include "data/records/Buff.h"
#include "data/records/MapObj.h"
#include "data/records/VilBuffData.h"
#include "data/records/VilClothData.h"
#include "data/store/DataManager.h"
#include "ui/kit/Kit.h"
#include "ui/parts/ItemPictures.h"

namespace {

// Letters are compared as whole texts, so "V" and "VC" don't get mixed up whatever their order.
constexpr std::pair<const char*, REWARD_CODE> kLetters[] = {
    {"G", rcGold},   {"C", rcCash},     {"H", rcHearts}, {"E", rcExperience}, {"P", rcProduct},
    {"I", rcObject}, {"V", rcVillager}, {"U", rcCoupon}, {"VC", rcCloth},
};

Ref<Sprite> objectRewardPicture(int id)
{
    Ref<MapObj> object = MapObj::mapObjWithID(id);
    // Without a usable record, the id itself is taken as the resource id.
    return objectPicture(object && object->parseOK() ? object->getRes_id() : id);
}

// A reward of goods names what yields them, and an outfit isn't in the table of objects.
std::string nameOf(const THReward& reward)
{
    auto* store = dataManager();
    const int id = reward.getItemId();
    if (reward.getCode() == rcCloth) {
        auto* outfit = store->getVilClothData(std::to_string(id));
        return outfit ? outfit->getVilClothName() : "";
    }
    // Only goods are looked up. If their source is known, its product id gives the name; otherwise
    // the reward's own id does, as for the other kinds.
    Ref<MapObj> source = reward.getCode() == rcProduct ? MapObj::knownWithID(id) : nullptr;
    return store->getLocaleItemName(source ? source->getProduct_id() : id);
}

}  // namespace

THReward::THReward(int quest, const Dictionary* source) : THReward(quest)
{
    setRewardNo(source->integer("no"));
    setRewardType(source->text("type"));
    setItemId(source->integer("item"));
    setItemCnt(source->integer("cnt"));
}

void THReward::setRewardType(const std::string& letter)
{
    auto known = std::ranges::find(kLetters, letter, &std::pair<const char*, REWARD_CODE>::first);
    // Unknown letters give code 0 instead of keeping an earlier code.
    setCode(known == std::end(kLetters) ? 0 : known->second);
}

Ref<Sprite> THReward::getRewardImage() const
{
    switch (getCode()) {
        case rcVillager:
        case rcCloth:
            return picture(formatText("VillagerItem_%d.png", getItemId()));
        case rcObject:
            return objectRewardPicture(getItemId());
        case rcProduct:
            return productPicture(getItemId());
        default:
            return rewardIcon(getCode());
    }
}

std::string THReward::getRewardText() const
{
    int count = getItemCnt();
    const std::string name = nameOf(*this);
    switch (getCode()) {
        case rcGold:
            // Gold and experience go through withBuff(), so their text can show another number
            // than the stored count. The other kinds show the count as it is.
            return localeText(Text::kGoldAmount, getCurrencyFormat(withBuff(count, kBuffQuestGold)));
        case rcCash:
            return localeText(Text::kCashAmount, getCurrencyFormat(count));
        case rcHearts:
            return localeText(Text::kHeartsAmount, getCurrencyFormat(count));
        case rcExperience:
            return localeText(Text::kExperienceAmount, getCurrencyFormat(withBuff(count, kBuffQuestExp)));
        case rcVillager:
            return localeText(Text::kRewardName, name);
        case rcObject:
            // Objects show just their name; the count is left out.
            return name;
        case rcProduct:
        case rcCoupon:
            return localeText(Text::kNameTimesCount, name, count);
        case rcCloth:
            return localeText(Text::kGain, name);
        default:
            // A code without a case of its own reads as an amount of gold, without the buff.
            return localeText(Text::kGoldAmount, getCurrencyFormat(count));
    }
}
