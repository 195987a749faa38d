#pragma once

#include "data/Prelude.h"
#include "engine/scene/Node.h"
#include "ui/kit/DoubleClick.h"

// Holds one tooltip or balloon, which may be missing, open or closing. The tooltip's parent owns it.
class TipSlot {
public:
    Node* get() const { return tip_.get(); }
    bool isOpen() const { return get() != nullptr; }  // also while the tooltip closes
    void hold(Node* tip) { tip_ = tip; }

    // The tooltip drifts away, fades and is removed. Returns false when no tooltip is open or it is already
    // closing.
    bool close(Point drift, float seconds, float fadeSeconds);
    void remove();
    // Its button calls this first: the second click of a double click then opens the tooltip anew.
    void clearForDoubleClick();

private:
    Weak<Node> tip_;
    DoubleClick doubleClick_;
};
