#pragma once

#include "restaurant/model/Dish.h"
#include "restaurant/model/ReceiptRequire.h"

class CookingItem;

// The rewards of a recipe at one of its steps.
class ReceiptUpgrade : public Object {
    MASKED_FIELD(CookCount);  // the number of dishes that complete the step
    MASKED_FIELD(Exp);
    MASKED_FIELD(Gold);
    MASKED_FIELD(Cash);  // the price of finishing a dish at once

public:
    ReceiptUpgrade(int cookCount, int exp, int gold, int cash)
        : fieldCookCount_(cookCount), fieldExp_(exp), fieldGold_(gold), fieldCash_(cash)
    {}
};

// A recipe, with the player's progress in it.
class ReceiptItem : public Dish {
    MASKED_FIELD(CookCount);     // how often the player has cooked the recipe
    FIELD(int, BadgeType, 0);    // 1: new
    FIELD(bool, IsOpen, false);  // whether the player has learnt the recipe
    FIELD(bool, IsShow, false);

public:
    ReceiptItem() = default;
    // `recipe` is an entry of the catalogue. A negative cook count means that the player doesn't know the
    // recipe; a negative badge or town means that the recipe isn't shown. `steps` and `conditions` are rows
    // of the recipe tables, or null.
    ReceiptItem(const MapObj* recipe, int cookCount, int badge, int town, const Array* steps,
                const Dictionary* conditions);

    bool isOpen() const { return getIsOpen(); }
    bool isShow() const { return getIsShow(); }
    bool isOpenReceipt(int step) const { return isOpen() && getUpgradeStep() >= step; }

    int getBuyGold() const { return getBuy_gamecash(); }
    int getBuy_gameCash() const { return getBuyGold(); }
    int getBuyCash() const { return getBuy_hardcash(); }
    int getBuy_hardCash() const { return getBuyCash(); }
    void buyReceipt(bool) {}  // does nothing, as the reply to the purchase opens the recipe

    Array* getFoodInfo() const { return getFood_ids(); }
    Array* getFoodCountInfo() const { return getFood_counts(); }
    Ref<Array> getUniqueFoodInfo() const;  // the ingredients that the cook sells, as MapObj

    ReceiptUpgrade* getupgraderecipeStep(int step) const { return steps_->get<ReceiptUpgrade>(step); }
    int getUpgradeNedCount(int step) const;
    // For one dish at the present step; −1 when the tables don't know the step.
    int getCompleteEXP() const;
    int getCompleteGold() const;  // with the bonus of the villagers' clothes
    int getCompleteNowPrice() const;

    // The number of dishes cooked since the last step, and the number needed for the next one.
    struct Progress {
        int done, needed;
        int percent() const { return needed > 0 ? bounded(int64_t(float(done) / float(needed) * 100)) : 0; }
    };
    static constexpr int kLastStep = 4;
    std::optional<Progress> getStepProgress() const;  // empty at the last step

    ReceiptRequire* requireOpenCondition() const { return require_; }
    void updateRequire() { require_->updateRequire(); }
    bool hasEnoughRequire() const { return require_->isMet(); }

    Ref<CookingItem> getCookingInfo() const;
    // The data of the request for a new dish; null when too few villagers are free.
    Ref<Dictionary> getObjData() const;

private:
    void readSteps(const Array* steps);
    void readConditions(const Dictionary* conditions);

    Ref<IntDictionary> steps_ = make<IntDictionary>();
    Ref<ReceiptRequire> require_ = make<ReceiptRequire>();
};
