#pragma once

#include "quest/model/THQuest.h"
#include "ui/kit/ModalView.h"

class CinematicNPCView;

// Plays a quest's cut-scene over the town. Characters appear and leave by themselves. After a spoken line the
// scene waits for a tap.
class CinematicView : public BlockingLayer {
public:
    void initWithQuest(THQuest* quest);
    void nextAction();
    void DoSkipButton() { doClose(); }
    void doClose();  // marks the cut-scene as seen and opens the quest's window
    void resetAction();

    void ccTouchEnded(Touch*) override;

private:
    struct Side {
        Weak<CinematicNPCView> portrait;
        Weak<Sprite> balloon;
    };

    CinematicScene* scene() const;
    void addLetterbox();
    void inAction(const CinematicAction& action);
    void outAction(const CinematicAction& action);
    void scriptAction(const CinematicAction& action);
    Sprite* raiseBalloon(CS_POSITION position);
    void writeLine(Sprite* balloon, const CinematicAction& action);
    void removeBalloon(Side& side);

    Ref<THQuest> quest_;
    Side sides_[2];  // indexed by CS_POSITION
    bool ready_ = false, closed_ = false;
};
