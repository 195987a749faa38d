#pragma once

#include "data/Prelude.h"
#include "engine/scene/Node.h"

// Shows a short animation of the work. The bulk action itself happens when the animation ends.
class AtOnceDoingView : public Node {
public:
    void initWithAtOnceDoType(AtOnce_Do_Type kind);
    void finish();  // ends the animation at once

private:
    void showFrame(int number);

    AtOnce_Do_Type kind_ = 0;
    Weak<Node> frame_;
};
