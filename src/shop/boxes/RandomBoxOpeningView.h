#pragma once

#include "data/records/shop/THRandomBox.h"
#include "ui/kit/ModalView.h"

// The opening animation of a random box. The box rises, waits for the server's reply, bursts, and shows its
// rewards one by one. Meanwhile the views below get no touches.
class RandomBoxOpeningView : public BlockingLayer {
    FIELD(Ref<THRandomBox>, THRandomBox);
    FIELD(int, RandCNT, 0);  // rewards shown so far

public:
    static Ref<RandomBoxOpeningView> node() { return make<RandomBoxOpeningView>(); }
    bool init() override;
    void show();
    void setRandomBoxReward(Array* rewards) { rewards_ = rewards ? Ref<Array>(rewards) : make<Array>(); }
    void doReward();  // shows the next reward; each reward's panel calls this when it closes
    void close();

private:
    void moveUp();
    void shakeBox(int beats);
    void shakeBoxEnd();
    void explodeBox();
    void endAnimation();

    Ref<Array> rewards_;  // null until the reply has arrived
    Ref<Node> box_, light_, flash_;
    bool burst_ = false;
};
