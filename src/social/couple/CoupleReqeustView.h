#pragma once

#include "data/Prelude.h"
#include "engine/scene/Node.h"

// The window with the proposals that the player has received.
class CoupleReqeustView : public Node {
public:
    bool init() override;
    void initRequestList();  // rebuilds the list from the data store

private:
    void doCloseButton();

    Weak<Node> panel_, list_, topShade_, bottomShade_;
};
