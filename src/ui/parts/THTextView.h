#pragma once

#include "data/Prelude.h"
#include "data/util/Field.h"
#include "engine/scene/Label.h"
#include "engine/scene/Layer.h"
#include "ui/lists/Scrollable.h"

class UIKitScrollBar;

// A long text in a box, which the player can scroll. The box's top left corner is at the view's position.
class THTextView : public ColorLayer, public Scrollable {
    FIELD(bool, IsScrolling, false);  // whether it is springing back
    FIELD(int, ScrollHeight, 0);
    FIELD(int, ScrollWidth, 0);
    FIELD(int, TotalItemCount, 0);

public:
    THTextView();
    ~THTextView() override;
    bool initWithString(const std::string& text, Size box, Align align, const std::string& font,
                        float fontSize);
    void setOpacity(int opacity) override;  // also sets the opacity of the text and the scroll bar
    void scrollingEnd() { setIsScrolling(false); }
    void TimerCallBack();  // one frame of the movement after a drag
    bool covers(Point inWorld) const override;
    void scrollOn(float way) override;

    void visit() override;
    void draw() override;
    void registerWithTouchDispatcher() override;
    bool ccTouchBegan(Touch* touch) override;
    void ccTouchMoved(Touch* touch) override;
    void ccTouchEnded(Touch* touch) override;
    void ccTouchCancelled(Touch* touch) override;

private:
    Rect box() const;
    // How far the text can be scrolled.
    float spare() const { return text_->getContentSize().height - box_.height; }
    bool springBack();
    void stopMoving();

    Ref<Label> text_;
    Ref<UIKitScrollBar> bar_;
    Size box_;
    float lastMove_ = 0;
    std::vector<float> glide_;
};
