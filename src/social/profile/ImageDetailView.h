#pragma once

#include "data/Prelude.h"
#include "engine/scene/Layer.h"

class Avatar;

// The photo viewer. It shows one photo of a player at a time on the whole screen. Players can change and
// delete their own photos here.
class ImageDetailView : public ColorLayer {
public:
    ImageDetailView(Array* photos, int index, bool readOnly);
    ~ImageDetailView() override;
    bool init() override;

    bool leftButton();  // returns false at the first photo
    bool rightButton();

    void onEnter() override;
    void onExit() override;
    void registerWithTouchDispatcher() override;
    bool ccTouchBegan(Touch*) override { return true; }
    void ccTouchEnded(Touch*) override;

private:
    void addTopFrame();
    Dictionary* shownPhoto() const;  // null when no photo is left
    void getMainImage();
    void setMainImage(Sprite* arrived);
    void addImageCnt();

    void showTopFrame();
    void HdeTopFrame();
    void slideTopFrame(float y);

    void representButton();
    void deleteButton();
    void allowRemoving();
    void changeButton();
    void backButton();

    Ref<Array> page_, photos_;                // of the profile page, and the viewer's own copy
    int requested_, current_ = 0, slot_ = 0;  // `requested_` may be larger than the index of the last photo
    bool readOnly_, changed_ = false, frameShown_ = true;
    Ref<Node> topFrame_;
    Weak<Node> picture_, left_, right_;
    Weak<Menu> mainAndDelete_;
    Weak<Label> counter_;
    Weak<Avatar> download_;
};
