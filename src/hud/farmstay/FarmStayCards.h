#pragma once

#include "hud/panels/CardPanel.h"
#include "ui/dialogs/ITHAlertView.h"
#include "ui/kit/BackKeyPanel.h"

class FarmStayAcceptPanel;

// The cards that show a farm stay over a factory. FarmStayObject decides which one shows.

// Shows whether the factory's place for a guest is free, requested or taken, and by whom.
class FarmStayStatusPanel : public CardPanel {
public:
    void initWithTHObj(TillhavenObject* factory);
    void closeAnimation();
    void moveUp();    // for a guest who was sent away
    void moveDown();  // for a guest who moves in

    void showFarmStayAcceptPanel();
    void closeFarmStayAcceptPanel();
    bool isAsking() const override;

private:
    void showAnimation();

    Weak<FarmStayAcceptPanel> acceptPanel_;
    int usualZ_ = 0;  // the card's z; while its buttons are shown, it is above the other cards
};

// The two buttons that pop out of a status card and answer a friend's request.
class FarmStayAcceptPanel : public Layer, public ITHAlertView, public BackKeyPanel {
public:
    bool init() override;
    void setStautsPanel(FarmStayStatusPanel* card) { card_ = card; }
    void doAnimate();
    void closeAnimate();
    void backKey() override { card_->closeFarmStayAcceptPanel(); }
    void doAccept();
    void doReject();
    void callbackTHAlertView(int tag, THAlertView_ButtonType button) override;

private:
    TillhavenObject* askedFactory() const;  // null when there is no request any more
    void spreadButtons(float way);

    Weak<FarmStayStatusPanel> card_;
    Ref<Node> background_;
    Ref<Menu> buttons_;
};

// Offers a stay at the factory to a visitor.
class FarmStayRequestPanel : public CardPanel {
public:
    void initWithTHObj(TillhavenObject* factory);
    void closeAnimation();
};

// Shows the guest of a factory whose product is ready.
class FarmStayCompletePanel : public CardPanel {
public:
    void initWithTHObj(TillhavenObject* factory);
    void closeAnimation();
};
