#pragma once

#include "data/Prelude.h"
#include "engine/scene/Layer.h"
#include "ui/dialogs/ITHAlertView.h"

// One day on the board. Its content lies below the node's position.
class DailyBonusItem : public Node {
public:
    void initWithDay(int day, bool ahead, const Dictionary* bonus);
    void animationStart();

private:
    Weak<Sprite> background_;
};

// The board with the seven daily bonuses, presented by the guide. The days that the player has reached are
// lit.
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
