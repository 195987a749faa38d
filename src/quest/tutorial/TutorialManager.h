#pragma once

#include "data/Prelude.h"
#include "data/codes/TutorialSteps.h"
#include "data/util/Field.h"
#include "ui/dialogs/NPCViewDelegate.h"

class TillhavenObject;
class TutorialNormalView;

// Leads a new player through the steps of TutorialSteps.h. It shows each step's message and arrow, and
// decides which object or button may be tapped. GameManager owns it while the tutorial runs, and all other
// code calls it through GameManager.
class TutorialManager : public Object, public NPCViewDelegate {
    FIELD(bool, IsTutorial, false);
    FIELD(bool, IsToolBox, false);  // the tutorial has opened the tool box

public:
    TutorialManager();
    ~TutorialManager() override;
    bool init();
    void start();  // continues at the stored step, once the town is loaded
    void stop();

    int getStep() const { return step_; }
    int severSetStep() const;  // the step to store on the server: the one after the action that is being sent
    void nextStep();
    void doNextStep(int step);
    void tutorialStepPlus() { ++step_; }  // neither shows nor stores the step
    void tutorialCompleteReward();
    void doRemoveView();

    // --- What the player taps
    void fieldStep(TillhavenObject* object);
    bool tutorialMenuItemEnable(int tag);
    bool tutorialBeginStepManager();  // called when a touch begins; true: the touch completes the step
    // Called when a touch ends; true: the touch completes the step
    bool tutorialStepManager() const { return step_ == TutorialStep::kWelcome; }

    // --- After a failed request the guide tells the player. Then the game logs in again and continues at the
    // step that the server has stored.
    void rollBack(int step, const std::string& message);
    void npcBtnSelected() override;

private:
    void rollBackTutorial();
    bool stepNextShowImg() const;
    void showMessage(const std::string& text, int location);
    void doArrow();
    void giveIngredient();
    void askForPurse();
    void catchUp();

    int step_ = 0;
    Ref<Array> steps_;
    Weak<TutorialNormalView> view_;
    Weak<TillhavenObject> touched_;
    int location_ = -1;  // place of the message on the screen
    bool rollingBack_ = false, rewarded_ = false;
};
