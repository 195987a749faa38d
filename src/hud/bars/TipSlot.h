#pragma once

#include "data/Prelude.h"
#include "engine/scene/Node.h"

// The place of one tooltip or balloon: empty, open, or closing. The tip belongs to its parent.
class TipSlot {
public:
    Node* get() const { return tip_.get(); }
    bool isOpen() const { return get() != nullptr; }  // also while it closes
    void hold(Node* tip) { tip_ = tip; }

    // It drifts away, fades and is removed. Nothing happens when there is none or it is closing already.
    void close(Point drift, float seconds, float fadeSeconds);
    void remove();

private:
    Weak<Node> tip_;
};
