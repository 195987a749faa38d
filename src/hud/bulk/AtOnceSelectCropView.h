#pragma once

#include "ui/parts/FullScreenView.h"

// Shows the shop's crops. The player chooses the one that is sown on every empty field.
class AtOnceSelectCropView : public FullScreenView {
public:
    void DoInitial();
    void DoInitTableView(SHOP_TAB_TYPE tab);
    void DoCloseButton() override;
    void levelChanged() override;
};
