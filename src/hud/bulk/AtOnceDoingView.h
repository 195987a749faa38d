#pragma once

#include "data/Prelude.h"
#include "engine/scene/Node.h"

// A few pictures of the work being done; the bulk action itself happens when they end.
class AtOnceDoingView : public Node {
public:
    void initWithAtOnceDoType(AtOnce_Do_Type kind);

private:
    void showFrame(int number);
    void finish();

    AtOnce_Do_Type kind_ = 0;
    Weak<Node> frame_;
};
