/*
 * Fills a reward from one entry of a cash product's contents.
 */
#include "shop/boxes/THRandomBoxReward.h"

#include "data/records/MapObj.h"
#include "data/store/DataManager.h"

THRandomBoxReward::THRandomBoxReward(const Dictionary* cashProduct)
{
    setObjid(cashProduct->integer("id"));
    // An ID without a known object leaves Rid unset.
    if (auto object = dataManager()->getObjectInfoByID(getObjid())) setRid(object->getRes_id());
    setRewardType(cashProduct->text("type"));
    setAmount(cashProduct->integer("value"));
}

void THRandomBoxReward::setRewardType(const std::string& word)
{
    static const std::pair<const char*, RANDOMBOXREWARD_TYPE> kWords[] = {
        {"I", 1}, {"P", 2},    {"U", 3}, {"V", 4},     {"G", 5}, {"gold", 5},
        {"C", 6}, {"cash", 6}, {"H", 7}, {"heart", 7}, {"A", 8}};
    // Short and long words share a code, as "G" and "gold" both give 5. An unlisted word sets no
    // type.
    for (auto& [known, type] : kWords) {
        if (word == known) setType(type);
    }
    if (word == "U") setRewardObjType("0");
}
