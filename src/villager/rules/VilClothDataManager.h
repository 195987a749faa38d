#pragma once

#include <vector>

#include "data/Prelude.h"

class VilClothData;

namespace BuffText {
inline constexpr int kLineEach = 1, kInOneLine = 2;
}

// Knows all outfits, which of them the player owns and the villagers wear, and the buffs of the worn ones.
class VilClothDataManager final : public Object {
public:
    static VilClothDataManager* shareInstance() { return single<VilClothDataManager>(); }
    VilClothDataManager();
    ~VilClothDataManager() override;

    void initVilClothData();  // reads the outfits from the game's tables; none is owned or worn yet

    // --- Owned outfits, as the server lists them: "cloth|…|count"
    void setVilClothCntData(const Array* wardrobe);  // stores the list for the next setVilClothUserDataCnt
    void setVilClothUserDataCnt();
    void resetVilClothCnt();
    // Adds `count` to the number that the player owns.
    void setQuestRewardUserDataCnt(const std::string& cloth, const std::string& count);

    // --- Worn outfits
    static std::string defaultCloth(const std::string& villager) { return villager + "001"; }
    static std::string clothOf(const Dictionary* villager);  // the outfit in the villager's record
    void setVilClothUserDataNowCloth(const std::string& cloth);
    void resetVilClothNowCloth();
    // Marks the outfits of these villagers as worn, and all others as not worn.
    void wearClothesOf(const Array* villagers);

    // --- Buffs of the worn outfits: "kind|value|value". Of several entries of one kind the last one counts.
    void setVilClothBuffData(const Array* buffs);
    void setBuffData(BUFF_TYPE type, int value1, int value2);
    void resetBuffData();
    float getBuffData(BUFF_TYPE type) const;  // the percentage as a fraction; 0 for kBuffFarmStay
    Ref<Array> getFarmStayBuffData() const;   // a new array: the amount and its chance in percent

    // --- Replies to a purchase, a sale and a change of clothes
    void buyVilClothResult(const Array* wardrobe);
    void sellVilClothResult(const Array* wardrobe);
    void changeVilClothResult(const Array* buffs);  // the villagers' records are already up to date

    // --- Outfits
    VilClothData* getVilClothData(const std::string& cloth) const;  // null for an unknown id
    bool checkExistVilClothBuff(const std::string& cloth) const;
    bool checkExistVilClothForVilId(const std::string& villager) const;
    std::string getVilClothBuffDesc(const std::string& cloth, int mode) const;  // `mode` is a BuffText
    // The id in the names of the outfit's pictures. For an unknown outfit it is `cloth` itself.
    std::string getVilClothResId(const std::string& cloth) const;
    // The same id, for the first of the villager's outfits that the player owns.
    std::string getVilClothResIdForVilId(const std::string& villager) const;
    // A new, sorted array; null when the villager has no outfits.
    Ref<Array> getVilClothListForVillId(const std::string& villager) const;
    static void sortByClothIndex(Array* clothes);  // the highest index comes first

private:
    std::vector<Ref<VilClothData>> clothes_;
    Ref<Array> wardrobe_;
    float percents_[7] = {};  // by BUFF_TYPE
    float farmStayChance_ = 0;
};
