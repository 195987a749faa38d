#pragma once

#include "data/Prelude.h"
#include "engine/scene/Node.h"

// Holds one tooltip or balloon, which may be missing, open or closing. The tooltip's parent owns it.
class TipSlot {
public:
    Node* get() const { return tip_.get(); }
    bool isOpen() const { return get() != nullptr; }  // also while the tooltip closes
    void hold(Node* tip);

    // The tooltip drifts away, fades and is removed. Returns false when no tooltip is open or it is already
    // closing.
    bool close(Point drift, float seconds, float fadeSeconds);
    void remove();
    // Whether the tooltip opened so recently that the next click may belong to the same double click.
    bool isNew() const;

private:
    Weak<Node> tip_;
    int64_t openedAt_ = 0;  // ms
};
