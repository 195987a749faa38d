#pragma once

#include <vector>

#include "data/Prelude.h"

class VilClothData;

namespace BuffText {
inline constexpr int kLineEach = 1, kInOneLine = 2;
}

// The outfits that exist, which of them the player owns and the villagers wear, and what those add.
class VilClothDataManager final : public Object {
public:
    static VilClothDataManager* shareInstance() { return single<VilClothDataManager>(); }
    VilClothDataManager();
    ~VilClothDataManager() override;

    void initVilClothData();  // from the game's tables; nobody owns or wears anything yet

    // --- What is owned: "cloth|…|count"
    void setVilClothCntData(const Array* wardrobe);  // counted at the next setVilClothUserDataCnt
    void setVilClothUserDataCnt();
    void resetVilClothCnt();
    void setQuestRewardUserDataCnt(const std::string& cloth, const std::string& count);  // so many more

    // --- What is worn
    static std::string defaultCloth(const std::string& villager) { return villager + "001"; }
    static std::string clothOf(const Dictionary* villager);  // by the villager's record
    void setVilClothUserDataNowCloth(const std::string& cloth);
    void resetVilClothNowCloth();
    void wearClothesOf(const Array* villagers);  // these, and nobody else

    // --- What the clothes add: "kind|value|value". The last of a kind holds.
    void setVilClothBuffData(const Array* buffs);
    void setBuffData(BUFF_TYPE type, int value1, int value2);
    void resetBuffData();
    float getBuffData(BUFF_TYPE type) const;  // a part of one; 0 for the farm stays' bonus
    Ref<Array> getFarmStayBuffData() const;   // new: an amount and its chance in percent

    // --- Replies to a purchase, a sale and a change of clothes
    void buyVilClothResult(const Array* wardrobe);
    void sellVilClothResult(const Array* wardrobe);
    void changeVilClothResult(const Array* buffs);  // the villagers' records are up to date already

    // --- Outfits
    VilClothData* getVilClothData(const std::string& cloth) const;  // null when there is none
    bool checkExistVilClothBuff(const std::string& cloth) const;
    bool checkExistVilClothForVilId(const std::string& villager) const;
    std::string getVilClothBuffDesc(const std::string& cloth, int mode) const;  // mode: a BuffText
    // What pictures are named after; an id without an outfit stands for itself.
    std::string getVilClothResId(const std::string& cloth) const;
    std::string getVilClothResIdForVilId(const std::string& villager) const;  // the first that is owned
    Ref<Array> getVilClothListForVillId(const std::string& villager) const;   // new, sorted; null when none
    static void sortByClothIndex(Array* clothes);                             // the highest first

private:
    std::vector<Ref<VilClothData>> clothes_;
    Ref<Array> wardrobe_;
    float percents_[7] = {};  // by kind of buff
    float farmStayChance_ = 0;
};
