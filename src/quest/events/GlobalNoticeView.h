#pragma once

#include "data/Prelude.h"
#include "engine/scene/Layer.h"

class globalNoticeTableViewController;

// Shows the publisher's announcements, one on each page. The window stays above the screen until its first
// page has loaded.
class GlobalNoticeView : public ColorLayer {
public:
    static Ref<GlobalNoticeView> node() { return make<GlobalNoticeView>(); }
    bool init() override;  // false when there are no notices

    void DoEasyIn();
    void DoCloseButton();
    void DoTodayButton();
    void DoPrev();
    void DoNext();
    void UpdateIndex(int page);  // updates the counter and the arrows; the first page is 1
    void setGlobalNoticeDownloadComplete(int index);

    void onExit() override;
    void registerWithTouchDispatcher() override;
    bool ccTouchBegan(Touch*) override { return true; }

private:
    void addControls(Node* frame);

    Weak<Node> container_, left_, right_, checkMark_;
    Weak<globalNoticeTableViewController> pager_;
    Weak<Label> counter_;
    int pages_ = 0;
    bool shown_ = false, closing_ = false;
};
