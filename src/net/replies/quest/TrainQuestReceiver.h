#pragma once

#include "net/replies/BaseReceiver.h"

// Trains: loading, departures, rewards and new platforms.
class TrainQuestReceiver : public BaseReceiver {
public:
    using BaseReceiver::BaseReceiver;
    virtual int getSlotIdx() const { return slot_; }
    virtual void setSlotIdx(int slot) { slot_ = slot; }
    virtual int getTrainIdx() const { return element_; }  // wagon or reward, from 1
    virtual void setTrainIdx(int element) { element_ = element; }
    virtual bool getIsSeed() const { return usesSeed_; }
    virtual void setIsSeed(bool usesSeed) { usesSeed_ = usesSeed; }
    void setResult(const Dictionary* reply) override;

private:
    void openSlot();
    void takeLoad();
    int giveReward();  // the number of wagons

    int slot_ = -1, element_ = -1;
    bool usesSeed_ = false;
};
