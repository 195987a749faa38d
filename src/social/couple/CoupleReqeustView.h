#pragma once

#include "data/Prelude.h"

// The proposals that other players have sent.
class CoupleReqeustView : public Node {
public:
    bool init() override;
    void initRequestList();  // anew, from the data store

private:
    void doCloseButton();

    Weak<Node> panel_, list_, topShade_, bottomShade_;
};
