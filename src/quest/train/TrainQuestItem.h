#pragma once

#include "data/records/TrainInfo.h"
#include "ui/dialogs/ITHAlertView.h"
#include "ui/kit/Kit.h"

class TrainBody;

// One platform of the station. It is either locked, or shows a train to load, a board that counts down the
// journey, or a train that has returned with rewards. Its content lies below the node's position.
class TrainQuestItem : public Node, public ITHAlertView {
public:
    explicit TrainQuestItem(int slot) : slot_(slot) {}
    bool init() override;

    void newTrainPlatformIn();
    void trainWagonChange(int wagon);
    void showLoadedWagons();
    void trainStateRewardToChange();
    void trainWagonFulltoEmptyChange(int wagon, int wagonCount);
    void closeUnionPlatform();  // covers the members' platform when the player isn't a member

    void doSeedOpen();
    void doSeedArrive();
    void callbackTHAlertView(int tag, THAlertView_ButtonType button) override;

private:
    Ref<TrainInfo> record() const { return TrainInfo::ofSlot(slot_); }
    int openingPrice() const;
    Node* addCover(const char* lock, const char* textKey);
    void showLocked();

    void addTrain(bool arriving);
    void sendTrainAway(int wagonCount, Call<> then);
    void articleTrainMakeIn();
    void trainRewardMake();
    Node* addRewardBackground();

    void trainWatchUIImgInit(float raised);
    void addFinishButton(float raised);
    void trainWatchUIAni(bool up);
    int64_t remainingSeconds() const;
    int getRemainCash() const;
    void updateTimeLimit();

    int slot_;
    Weak<TrainBody> train_;
    Weak<Node> rail_, lockedCover_, membersCover_;
    Weak<OutlinedLabel> time_;
    Weak<Label> finishPrice_;
    bool loading_ = false;  // a train is waiting to be loaded
    bool canFinish_ = false, travelling_ = false;
    int64_t arrival_ = 0;  // seconds
    int pressedCash_ = 0;
};
