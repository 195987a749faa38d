#pragma once

#include "data/Prelude.h"
#include "engine/scene/Layer.h"

class globalNoticeTableViewController;

// The publisher's announcements, one a page. It waits above the screen until its first page is ready.
class GlobalNoticeView : public ColorLayer {
public:
    static Ref<GlobalNoticeView> node() { return make<GlobalNoticeView>(); }
    bool init() override;  // false without notices

    void DoEasyIn();
    void DoCloseButton();
    void DoTodayButton();
    void DoPrev();
    void DoNext();
    void UpdateIndex(int page);  // from 1: the counter and the arrows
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
