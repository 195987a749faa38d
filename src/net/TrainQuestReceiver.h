/*
 * Keeps the slot, the element and the seed flag of a train request with its receiver; they are
 * zero or false until set.
 */
#pragma once

#include "net/BaseReceiver.h"

// Trains: loading, rewards and new platforms.
class TrainQuestReceiver : public BaseReceiver {
public:
    using BaseReceiver::BaseReceiver;
    void setSlotIdx(int slot) { slot_ = slot; }
    void setTrainIdx(int element) { element_ = element; }
    void setIsSeed(bool usesSeed) { usesSeed_ = usesSeed; }
    void setResult(const Dictionary* reply) override;

private:
    int slot_ = 0;
    int element_ = 0;
    bool usesSeed_ = false;
};
