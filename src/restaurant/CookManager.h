#pragma once

#include "data/Prelude.h"

// Recipes, and the dishes that are being cooked.
class CookManager : public Object {
public:
    static CookManager* shareInstance() { return single<CookManager>(); }
    void addNewVillager(const std::string& /*villager*/) { NOT_BUILT(); }
    void completeCook(int64_t /*uid*/) { NOT_BUILT(); }
    Array* getCookingList() const
    {
        NOT_BUILT();
        return {};
    }
    Array* getReceiptList() const
    {
        NOT_BUILT();
        return {};
    }
    void parseCookInfo() { NOT_BUILT(); }
    void setCookInfo(Dictionary* /*info*/) { NOT_BUILT(); }
    void startCooking(int64_t /*uid*/, const std::string& /*recipe*/, int64_t /*start*/, int64_t /*end*/)
    {
        NOT_BUILT();
    }
};
