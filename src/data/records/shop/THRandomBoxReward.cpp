/*
 * Builds a reward from a cash product's dictionary: the object id leads to the picture number, the
 * server's word to the reward type.
 */
#include "data/records/shop/THRandomBoxReward.h"

#include "data/codes/BoxCodes.h"
#include "data/records/MapObj.h"
#include "data/store/DataManager.h"

THRandomBoxReward::THRandomBoxReward(const Dictionary* cashProduct)
{
    setObjid(cashProduct->integer("id"));
    // Without a matching object, Rid stays 0.
    if (auto object = dataManager()->getObjectInfoByID(getObjid())) setRid(object->getRes_id());
    setRewardType(cashProduct->text("type"));
    setAmount(cashProduct->integer("value"));
}

void THRandomBoxReward::setRewardType(const std::string& word)
{
    using namespace BoxReward;
    static const std::pair<const char*, RANDOMBOXREWARD_TYPE> kWords[] = {
        {"I", kObject}, {"P", kGoods},      {"U", kCoupon},   {"V", kVillager},
        {"G", kGold},   {"gold", kGold},    {"C", kCash},     {"cash", kCash},
        {"H", kHearts}, {"heart", kHearts}, {"A", kCashBonus}};
    // Some types have two words, such as "G" and "gold". An unknown word leaves the type
    // unchanged.
    for (auto& [known, type] : kWords) {
        if (word == known) setType(type);
    }
    if (word == "U") setRewardObjType("0");
}
