#pragma once

#include "restaurant/model/Dish.h"
#include "restaurant/model/ReceiptRequire.h"

class CookingItem;

// What a recipe pays at one of its steps.
class ReceiptUpgrade : public Object {
    MASKED_FIELD(CookCount);  // so often cooked, the step is complete
    MASKED_FIELD(Exp);
    MASKED_FIELD(Gold);
    MASKED_FIELD(Cash);  // what finishing a dish at once costs

public:
    ReceiptUpgrade(int cookCount, int exp, int gold, int cash)
        : fieldCookCount_(cookCount), fieldExp_(exp), fieldGold_(gold), fieldCash_(cash)
    {}
};

// A recipe, as far as the player has come with it.
class ReceiptItem : public Dish {
    MASKED_FIELD(CookCount);     // how often it was cooked
    FIELD(int, BadgeType, 0);    // 1: new
    FIELD(bool, IsOpen, false);  // the player knows it
    FIELD(bool, IsShow, false);

public:
    ReceiptItem() = default;
    // Of an entry of the catalogue. A cook count below 0: the player doesn't know it; a badge or a town below
    // 0: it isn't shown. Steps and conditions are rows of the recipe tables, or null.
    ReceiptItem(const MapObj* recipe, int cookCount, int badge, int town, const Array* steps,
                const Dictionary* conditions);

    bool isOpen() const { return getIsOpen(); }
    bool isShow() const { return getIsShow(); }
    bool isOpenReceipt(int step) const { return isOpen() && getUpgradeStep() >= step; }

    int getBuyGold() const { return getBuy_gamecash(); }
    int getBuy_gameCash() const { return getBuyGold(); }
    int getBuyCash() const { return getBuy_hardcash(); }
    int getBuy_hardCash() const { return getBuyCash(); }
    void buyReceipt(bool) {}  // the reply to the purchase opens it

    Array* getFoodInfo() const { return getFood_ids(); }
    Array* getFoodCountInfo() const { return getFood_counts(); }
    Ref<Array> getUniqueFoodInfo() const;  // ingredients that are sold, of MapObj

    ReceiptUpgrade* getupgraderecipeStep(int step) const { return steps_->get<ReceiptUpgrade>(step); }
    int getUpgradeNedCount(int step) const;
    // Of one dish at the present step; −1 when the tables don't know the step.
    int getCompleteEXP() const;
    int getCompleteGold() const;  // with the bonus of the villagers' clothes
    int getCompleteNowPrice() const;

    // How far the way to the next step is gone, in dishes.
    struct Progress {
        int done, needed;
        int percent() const { return needed > 0 ? bounded(int64_t(float(done) / float(needed) * 100)) : 0; }
    };
    static constexpr int kLastStep = 4;
    std::optional<Progress> getStepProgress() const;  // none: there is no next step

    ReceiptRequire* requireOpenCondition() const { return require_; }
    void updateRequire() { require_->updateRequire(); }
    bool hasEnoughRequire() const { return require_->isMet(); }

    Ref<CookingItem> getCookingInfo() const;
    Ref<Dictionary> getObjData() const;  // what asks for a new dish; null: too few villagers are free

private:
    void readSteps(const Array* steps);
    void readConditions(const Dictionary* conditions);

    Ref<IntDictionary> steps_ = make<IntDictionary>();
    Ref<ReceiptRequire> require_ = make<ReceiptRequire>();
};
