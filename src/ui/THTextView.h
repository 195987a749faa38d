#pragma once

#include "data/Field.h"
#include "engine/Label.h"
#include "engine/Layer.h"

#include "data/Prelude.h"

class UIKitScrollBar;

// A long text in a box, which the player drags up and down.
class THTextView : public ColorLayer {
    FIELD(bool, IsScrolling, false);  // springs back now
    FIELD(float, ScrollHeight, 0);
    FIELD(int, ScrollWidth, 0);
    FIELD(int, TotalItemCount, 0);

public:
    using ColorLayer::init;
    bool initWithString(const std::string& text, Size box, Align align, const std::string& font,
                        float fontSize);
    void setOpacity(int opacity) override;  // its text's and bar's too
    void scrollingEnd() { setIsScrolling(false); }
    void TimerCallBack();  // one step of the glide after a drag

    void visit() override;
    void draw() override;
    void registerWithTouchDispatcher() override;
    bool ccTouchBegan(Touch* touch) override;
    void ccTouchMoved(Touch* touch) override;
    void ccTouchEnded(Touch* touch) override;

private:
    float spare() const { return text_->getContentSize().height - box_.height; }  // how far it can be dragged
    bool springBack();

    Ref<Label> text_;
    Ref<UIKitScrollBar> bar_;
    Size box_;
    bool dragging_ = false;
    float lastMove_ = 0;
    std::vector<float> glide_;
    size_t glideStep_ = 0;
};
