#pragma once

#include "ui/kit/ModalView.h"

class ListView;
class kdsAsyncScrollView;

// A window with a list of PlayerRows: title, close button, and shades where the list goes on.
class PlayerListView : public ModalView {
protected:
    bool initFrame(const std::string& title, Call<> close);
    // Null without records. `start`: as for any list.
    kdsAsyncScrollView* addPlayerRows(Node* parent, Ref<Array> records, int cellKind, Point start = {0, 28});
    void shade(ListView* list);  // null: no list is shown

private:
    Weak<Node> topShade_, bottomShade_;
};
