#pragma once

#include "ui/kit/CelebrationView.h"

// The card that shows what a bulk action has brought.
class AtOnceResult : public CelebrationView {
public:
    // "AtOnceType", and by kind "AllExp" and "BonusExp", or "cnt" and "objId"
    bool init(const Dictionary* result);
    void DoOK();
    void DoClose();

private:
    using ModalView::init;
    void initWithExp(AtOnce_Do_Type kind, int total, int bonus);
    void initWithResult(AtOnce_Do_Type kind, int count, int cropId);

    Weak<Node> rays_;
};
