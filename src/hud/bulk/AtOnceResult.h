#pragma once

#include "ui/kit/CelebrationView.h"

// The card that shows what a bulk action has brought.
class AtOnceResult : public CelebrationView {
public:
    // `result` holds "AtOnceType" and, depending on the action, "AllExp" and "BonusExp", or "cnt" and
    // "objId".
    bool init(const Dictionary* result);
    void DoOK();
    void DoClose();

private:
    using ModalView::init;
    void initWithExp(AtOnce_Do_Type kind, int total, int bonus);
    void initWithResult(AtOnce_Do_Type kind, int count, int cropId);

    Weak<Node> rays_;
};
