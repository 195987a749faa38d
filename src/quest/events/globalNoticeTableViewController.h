#pragma once

#include "data/Prelude.h"
#include "engine/scene/Layer.h"

class GlobalNoticeView;

// A page of the notice window. It shows either a text, with an optional link button, or a downloaded picture,
// which can be a link itself.
class globalNoticeScrollItem : public Node {
public:
    using Node::init;
    bool init(int index, Dictionary* notice, Size size, Call<> whenReady);
    void setPictureReady() { pictureReady_ = true; }
    bool isLinkedPicture() const;
    void setInSight(bool inSight);  // disables the buttons of hidden pages, which would still take touches
    void DoLinkURL();

private:
    bool isPicture() const { return notice_->text("type") == "I"; }
    void requestPicture(int index);
    void getNoticeImage();

    Ref<Dictionary> notice_;
    Call<> whenReady_;
    Weak<Sprite> background_;
    Weak<Label> downloading_;
    Weak<MenuItem> link_;
    std::string pictureFile_;
    bool pictureReady_ = false;
};

// The pages of the notice window, side by side in a clipped area. They follow a drag and then snap to a page.
class globalNoticeTableViewController : public Layer {
public:
    void layerWithLayers(const Array& notices, const Rect& view, GlobalNoticeView* window);
    globalNoticeScrollItem* pageAt(int index) const;
    void moveNextPage() { turnTo(page_ + 1); }
    void movePrevPage() { turnTo(page_ - 1); }

    void visit() override;
    void registerWithTouchDispatcher() override;
    bool ccTouchBegan(Touch* touch) override;
    void ccTouchMoved(Touch* touch) override;
    void ccTouchEnded(Touch* touch) override;
    void ccTouchCancelled(Touch*) override { turnTo(page_); }

private:
    int lastPage() const { return std::max(content_->getChildrenCount() - 1, 0); }
    float restingX(int page) const { return -view_.size.width * static_cast<float>(page); }
    void turnTo(int page);

    Weak<GlobalNoticeView> window_;
    Weak<Node> content_;
    Rect view_;
    int page_ = 0;
    float lastMove_ = 0;
    bool tapsPage_ = false;  // the finger touched the page and hasn't moved since
};
