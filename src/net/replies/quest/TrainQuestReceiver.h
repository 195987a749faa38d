/*
 * Declares the train receiver together with the context of its request: the slot, the wagon or
 * reward number and the seed flag. The reply is applied according to these values, so the setters
 * have to be called first.
 */
#pragma once

#include "net/replies/ActReceiver.h"

// Trains: loading, departures, rewards and new platforms.
class TrainQuestReceiver : public ActReceiver {
public:
    using ActReceiver::ActReceiver;
    virtual int getSlotIdx() const { return slot_; }
    virtual void setSlotIdx(int slot) { slot_ = slot; }
    virtual int getTrainIdx() const { return element_; }  // number of the wagon or reward, from 1
    virtual void setTrainIdx(int element) { element_ = element; }
    virtual bool getIsSeed() const { return usesSeed_; }
    virtual void setIsSeed(bool usesSeed) { usesSeed_ = usesSeed; }

private:
    void applySuccess() override;
    void storeTrains();
    void openSlot();
    void takeLoad();
    void giveReward();

    // Both stay -1 until they are set; openSlot treats an unset slot like slot 1, as neither is
    // above 1.
    int slot_ = -1, element_ = -1;
    bool usesSeed_ = false;
};
