#pragma once

#include "data/util/Field.h"
#include "engine/scene/Label.h"
#include "quest/cutscene/TalkingPortrait.h"

using TUTORIAL_MESSAGE_LOC_TYPE = int;
namespace MessageLocation {
// In a column, the balloon is above the guide, at the left or right edge of the screen.
enum : TUTORIAL_MESSAGE_LOC_TYPE {
    kMiddle = 0,
    kRaised = 1,
    kBottom = 2,
    kLeftColumn = 3,
    kRightColumn = 4,
    kAboveButtons = 5,
    kBelowAlbum = 6,    // the guide's feet are outside the screen
    kRaisedColumn = 7,  // at the left, above the buttons
    kBesideGoods = 8
};
}  // namespace MessageLocation

// The guide's portrait in the tutorial's message box.
class TutorialNPCView : public TalkingPortrait {
public:
    static Ref<TutorialNPCView> node() { return make<TutorialNPCView>(); }
    bool init() override;
};

// The tutorial's message box, with the guide and her speech balloon. It takes no touches.
class TutorialNormalView : public Node {
    FIELD(bool, IsInAnimationNPC, true);
    FIELD(bool, IsOutAnimationNPC, true);

public:
    static Ref<TutorialNormalView> node() { return make<TutorialNormalView>(); }
    // Stores the arguments. OutView() builds the box.
    void initWithType(NPC_TYPE npc, TUTORIAL_MESSAGE_LOC_TYPE location, const std::string& text,
                      bool showNext, bool animate);
    void OutView(bool withNpc);  // with `withNpc` the box slides in again at its new location
    void InView(bool withNpc);
    void changeMessage(bool showNext, const std::string& text);
    void endOutView();
    void doClose();

private:
    void doInitial();
    void doMessageBoxShow();
    void doMessageBoxOut(Call<> then);
    void doNpcOut();
    void movePortrait(float by, bool animate, Call<> then);
    void nextArrowMake();

    TUTORIAL_MESSAGE_LOC_TYPE location_ = MessageLocation::kMiddle;
    Point balloonAt_;
    std::string text_;
    // `moving_`: the box moves to a new location, where it will show the newest text
    bool showNext_ = false, moving_ = false;
    Weak<TutorialNPCView> portrait_;
    Weak<Sprite> balloon_, nextMark_;
    Weak<Label> label_;
};
