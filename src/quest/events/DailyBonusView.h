#pragma once

#include "data/Prelude.h"
#include "engine/scene/Layer.h"
#include "ui/dialogs/ITHAlertView.h"

// One day of the board. It hangs from its position.
class DailyBonusItem : public Node {
public:
    void initWithDay(int day, bool ahead, const Dictionary* bonus);
    void animationStart();

private:
    Weak<Sprite> background_;
};

// The board of the daily bonus, which the guide presents: seven days, those reached so far lit.
class DailyBonusView : public Layer, public ITHAlertView {
public:
    static Ref<DailyBonusView> node() { return make<DailyBonusView>(); }
    bool init() override;
    void show();
    void doBonusButton();
    void doBonusCloseButton() { dailyCloseView(); }
    static void dailyCloseView();
    void callbackTHAlertView(int tag, THAlertView_ButtonType button) override;

private:
    void doInitDailyEvent();
    void claim();

    int days_ = 0;
    Weak<Menu> buttons_;
};
