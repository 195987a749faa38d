#include "quest/model/THReward.h"

#include "data/codes/AnimationKinds.h"
#include "data/records/Buff.h"
#include "data/records/MapObj.h"
#include "data/store/DataManager.h"
#include "ui/kit/Kit.h"
#include "ui/parts/ItemPictures.h"
#include "villager/rules/VilBuffData.h"

namespace {

enum : REWARD_CODE { Gold = 1, Cash, Hearts, NewVillager, Thing, Product, Experience, Outfit, Coupon };

constexpr std::pair<const char*, REWARD_CODE> kLetters[] = {
    {"G", Gold},  {"C", Cash},        {"H", Hearts}, {"E", Experience}, {"P", Product},
    {"I", Thing}, {"V", NewVillager}, {"U", Coupon}, {"VC", Outfit},
};

// Some objects have a picture of their own in the shops.
bool hasShopPicture(int id)
{
    Ref<MapObj> object = MapObj::mapObjWithID(id);
    auto* info = object ? dataManager()->getAnimationInfo(object->getRes_id()) : nullptr;
    return info && AnimationKind::hasShopPicture(info->kind);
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
    setCode(known == std::end(kLetters) ? 0 : known->second);
}

Ref<Sprite> THReward::getRewardImage() const
{
    switch (getCode()) {
        case Cash:
            return picture("quest_rewardType_Cash@2x.png");
        case Hearts:
            return picture("quest_rewardType_Heart@2x.png");
        case Experience:
            return picture("quest_rewardType_Exp@2x.png");
        case Coupon:
            return picture("quest_rewardType_Coupon@2x.png");
        case NewVillager:
        case Outfit:
            return picture(format("VillagerItem_%d.png", getItemId()));
        case Thing:
            return assetPicture(hasShopPicture(getItemId()) ? "%d_Shop.png" : "%d.png", getItemId());
        case Product:
            return productPicture(getItemId());
        default:
            return picture("quest_rewardType_Gold@2x.png");
    }
}

std::string THReward::getRewardText() const
{
    int count = getItemCnt();
    std::string name = dataManager()->getLocaleItemName(getItemId());
    switch (getCode()) {
        case Gold:
            return localeText("0144", getCurrencyFormat(withBuff(count, kBuffQuestGold)));
        case Cash:
            return localeText("0145", getCurrencyFormat(count));
        case Hearts:
            return localeText("0146", getCurrencyFormat(count));
        case Experience:
            return localeText("0219", getCurrencyFormat(withBuff(count, kBuffQuestExp)));
        case NewVillager:
            return localeText("0147", name);
        case Thing:
            return name;
        case Product:
        case Coupon:
            return localeText("0303", name, count);
        case Outfit:
            return localeText("4030", name);
        default:
            return localeText("0144", getCurrencyFormat(count));
    }
}
