#pragma once

#include "hud/panels/CardPanel.h"
#include "ui/dialogs/ITHAlertView.h"

class FarmStayAcceptPanel;

// The cards that show a farm stay over a factory. FarmStayObject decides which one shows.

// Whether the place is free, asked for or taken, and by whom.
class FarmStayStatusPanel : public CardPanel {
public:
    void initWithTHObj(TillhavenObject* factory);
    void closeAnimation();
    void moveUp();    // the guest was sent away
    void moveDown();  // the guest moves in

    void showFarmStayAcceptPanel();
    void closeFarmStayAcceptPanel();

private:
    void showAnimation();

    Weak<FarmStayAcceptPanel> acceptPanel_;
    int usualZ_ = 0;  // while its buttons are out, it lies above the other cards
};

// The two buttons that pop out of a status card and answer a friend's request.
class FarmStayAcceptPanel : public Layer, public ITHAlertView {
public:
    bool init() override;
    void setStautsPanel(FarmStayStatusPanel* card) { card_ = card; }
    void doAnimate();
    void closeAnimate();
    void doAccept();
    void doReject();
    void callbackTHAlertView(int tag, THAlertView_ButtonType button) override;

private:
    TillhavenObject* askedFactory() const;  // null when nobody asks any more
    void spreadButtons(float way);

    Weak<FarmStayStatusPanel> card_;
    Ref<Node> background_;
    Ref<Menu> buttons_;
};

// Offers a visitor the stay.
class FarmStayRequestPanel : public CardPanel {
public:
    void initWithTHObj(TillhavenObject* factory);
    void closeAnimation();
};

// The guest of a factory whose product is ready.
class FarmStayCompletePanel : public CardPanel {
public:
    void initWithTHObj(TillhavenObject* factory);
    void closeAnimation();
};
