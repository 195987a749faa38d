#pragma once

#include "net/replies/BaseReceiver.h"

// The player has bought another town or switches to it.
class MultiTownReceiver : public BaseReceiver {
public:
    using BaseReceiver::BaseReceiver;
    void setOpenType(LOADTOWN_ACTION openType) { openType_ = openType; }
    void setResult(const Dictionary* reply) override;
    bool bringsTown() const override { return getAct() != "openMultiTown"; }
    bool expectsOwnData() const override { return bringsTown(); }

private:
    void applyBought();
    void showTown();

    LOADTOWN_ACTION openType_ = 0;
};
