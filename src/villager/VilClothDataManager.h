/*
 * Declares the calls through which other code loads, reads and changes the outfits, on the one
 * object that shareInstance returns. The other methods run NOT_BUILT(), and where control goes on
 * past it, those with a result return the empty value of its type.
 */
#pragma once

#include "data/Prelude.h"

// The forward declaration is enough, because this header uses the class only through a pointer.
class VilClothData;

// The outfits that exist and those that the player owns.
class VilClothDataManager : public Object {
public:
    static VilClothDataManager* shareInstance() { return single<VilClothDataManager>(); }
    void initVilClothData() { NOT_BUILT(); }
    void setVilClothCntData(const Array* /*owned*/) { NOT_BUILT(); }
    void setVilClothBuffData(const Array* /*buffs*/) { NOT_BUILT(); }
    void setVilClothUserDataNowCloth(const std::string& /*cloth*/) { NOT_BUILT(); }
    void setVilClothUserDataCnt() { NOT_BUILT(); }
    // The count comes as text, like the id, so a caller with a number has to convert it.
    void setQuestRewardUserDataCnt(const std::string& /*cloth*/, const std::string& /*count*/)
    {
        NOT_BUILT();
    }
    std::string getVilClothBuffDesc(const std::string& /*cloth*/, int /*mode*/) const
    {
        NOT_BUILT();
        return {};
    }
    std::string getVilClothResId(const std::string& /*cloth*/) const
    {
        NOT_BUILT();
        return {};
    }
    std::string getVilClothResIdForVilId(const std::string& /*villager*/) const
    {
        NOT_BUILT();
        return {};
    }
    Ref<Array> getVilClothListForVillId(const std::string& /*villager*/) const
    {
        NOT_BUILT();
        return {};
    }
    bool checkExistVilClothBuff(const std::string& /*cloth*/) const
    {
        NOT_BUILT();
        return {};
    }
    bool checkExistVilClothForVilId(const std::string& /*villager*/) const
    {
        NOT_BUILT();
        return {};
    }
    // The result is a plain pointer and is null here for each id, so callers must check it before
    // use.
    VilClothData* getVilClothData(const std::string& /*cloth*/) const
    {
        NOT_BUILT();
        return {};
    }
    // Returns 0 for each type, so a caller that adds the value changes nothing, but one that
    // multiplies by it gets 0.
    float getBuffData(BUFF_TYPE /*type*/) const
    {
        NOT_BUILT();
        return {};
    }
    Ref<Array> getFarmStayBuffData() const
    {
        NOT_BUILT();
        return {};
    }
    void buyVilClothResult(const Array* /*wardrobe*/) { NOT_BUILT(); }
    void sellVilClothResult(const Array* /*wardrobe*/) { NOT_BUILT(); }
    void changeVilClothResult(const Array* /*buffs*/) { NOT_BUILT(); }
};
