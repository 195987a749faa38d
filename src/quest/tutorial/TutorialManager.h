#pragma once

#include "data/Prelude.h"
#include "data/codes/TutorialSteps.h"
#include "data/util/Field.h"
#include "ui/dialogs/NPCViewDelegate.h"

class TillhavenObject;
class TutorialNormalView;

// Leads a new player through the steps of TutorialSteps.h: shows each step's message and arrow, and decides
// which object or button may be tapped. GameManager holds it while it runs, and the rest of the game asks
// there.
class TutorialManager : public Object, public NPCViewDelegate {
    FIELD(bool, IsTutorial, false);
    FIELD(bool, IsToolBox, false);  // the tutorial has opened the tool box

public:
    TutorialManager();
    ~TutorialManager() override;
    bool init();
    void start();  // once the town stands, at the stored step
    void stop();

    int getStep() const { return step_; }
    int severSetStep() const;  // for the server: the step that follows the action which is being sent
    void nextStep();
    void doNextStep(int step);
    void tutorialStepPlus() { ++step_; }  // shows and stores nothing
    void tutorialCompleteReward();
    void doRemoveView();

    // --- What the player taps
    void fieldStep(TillhavenObject* object);
    bool tutorialMenuItemEnable(int tag);
    bool tutorialBeginStepManager();  // a touch begins; true: that completes the step
    bool tutorialStepManager() const { return step_ == TutorialStep::kWelcome; }  // a touch ends; likewise

    // --- A request has failed: the guide says so, then the game logs in again and goes on at the server's
    // step.
    void rollBack(int step, const std::string& message);
    void npcBtnSelected() override;

private:
    void rollBackTutorial();
    bool stepNextShowImg() const;
    void showMessage(const std::string& text, int location);
    void doArrow();
    void giveIngredient();
    void catchUp();

    int step_ = 0;
    Ref<Array> steps_;
    Weak<TutorialNormalView> view_;
    Weak<TillhavenObject> touched_;
    int location_ = -1;  // of the message on the screen
    bool rollingBack_ = false, rewarded_ = false;
};
