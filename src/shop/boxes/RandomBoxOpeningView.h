#pragma once

#include "shop/boxes/THRandomBox.h"
#include "ui/kit/ModalView.h"

// A box rises, waits for the server to say what is in it, bursts, and hands its rewards over one by one.
// Nothing below it takes a touch meanwhile.
class RandomBoxOpeningView : public BlockingLayer {
    FIELD(Ref<THRandomBox>, THRandomBox);
    FIELD(int, RandCNT, 0);  // rewards handed over so far

public:
    static Ref<RandomBoxOpeningView> node() { return make<RandomBoxOpeningView>(); }
    bool init() override;
    void show();
    void setRandomBoxReward(Array* rewards) { rewards_ = rewards ? Ref<Array>(rewards) : make<Array>(); }
    void doReward();  // the next one; each reward's panel calls it as it closes
    void close();

private:
    void moveUp();
    void shakeBox(int beats);
    void shakeBoxEnd();
    void explodeBox();
    void endAnimation();

    Ref<Array> rewards_;  // null until the reply is in
    Ref<Node> box_, light_, flash_;
    bool burst_ = false;
};
