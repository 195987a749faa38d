#pragma once

#include "ui/kit/ModalView.h"

class ListView;
class kdsAsyncScrollView;

// A window with a list of PlayerRows. It has a title, a close button, and fading edges where the list can be
// scrolled on.
class PlayerListView : public ModalView {
protected:
    bool initFrame(const std::string& title, Call<> close);
    // Null if there are no records. `start` is the list's start position.
    kdsAsyncScrollView* addPlayerRows(Node* parent, Ref<Array> records, int cellKind, Point start = {0, 28});
    void shade(ListView* list);  // null if no list is shown

private:
    Weak<Node> topShade_, bottomShade_;
};
