#pragma once

#include "net/replies/BaseReceiver.h"

// One of the player's other towns was bought or is to be shown.
class MultiTownReceiver : public BaseReceiver {
public:
    using BaseReceiver::BaseReceiver;
    void setOpenType(LOADTOWN_ACTION openType) { openType_ = openType; }
    void setResult(const Dictionary* reply) override;
    bool bringsTown() const override { return getAct() != "openMultiTown"; }

private:
    void applyBought();
    void showTown();

    LOADTOWN_ACTION openType_ = 0;
};
