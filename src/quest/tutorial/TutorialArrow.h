#pragma once

#include "data/Prelude.h"
#include "data/codes/TutorialSteps.h"
#include "engine/scene/Node.h"

class TillhavenObject;

// The direction of an arrow. An Up arrow stands below its target, a Down arrow above, a Right arrow to the
// left.
using TUTORIAL_ARROW_DIR_TYPE = int;
namespace ArrowPoints {
enum : TUTORIAL_ARROW_DIR_TYPE { kUp = 0, kDown = 1, kLeft = 2, kRight = 3 };
}

// The bouncing arrow that shows the player what to tap next. Its owner keeps it in a Weak:
//
//     arrow_ = TutorialArrow::add(this, ArrowPoints::kDown, {376, 590});
class TutorialArrow : public Node {
public:
    static Ref<TutorialArrow> node() { return make<TutorialArrow>(); }
    // `at` is the middle of the arrow's picture.
    static TutorialArrow* add(Node* parent, TUTORIAL_ARROW_DIR_TYPE direction, Point at, int z = 0);
    // The arrow over an object of the town
    static TutorialArrow* addOver(Node* panelLayer, TillhavenObject* object);
    static void remove(Weak<TutorialArrow>& arrow);  // does nothing when there is no arrow

    TutorialArrow();
    ~TutorialArrow() override;
    void initWithDirection(TUTORIAL_ARROW_DIR_TYPE direction);
    TUTORIAL_ARROW_DIR_TYPE getDirection() const { return direction_; }
    void show(Point at);
    void close();

    void setTHObj(TillhavenObject* object);
    TillhavenObject* getTHObj() const { return object_.get(); }
    void setMove();  // moves the arrow back over its object after the town was scrolled or zoomed

    void doInitAnimate();
    void doAnimate(Point offset);

private:
    void follow();
    void scrollIntoView();
    Point besideObject() const;

    TUTORIAL_ARROW_DIR_TYPE direction_ = ArrowPoints::kUp;
    Ref<TillhavenObject> object_;
    Point at_;
};

bool tutorialAt(int step);  // whether the tutorial runs and waits at this step
