#pragma once

#include "ui/parts/FullScreenView.h"

// The shop of random boxes and packages. The screen manager keeps its tabs, so it is simply opened again
// whenever its records have changed.
class RandomBoxView : public FullScreenView {
public:
    void DoInitial();
    void DoCloseButton() override;
    void openRandomBoxRewardView(Array* rewards, Point at);
    void closeRandomBoxRewardView();

private:
    void DoSelectedTabButton(int tab);
    void DoInitTableView(int tab);

    Weak<Node> rewards_;
};
