/*
 * setCrop has to be called before the reply arrives; without a crop, setResult leaves town and
 * store alone.
 */
#pragma once

#include "net/replies/BaseReceiver.h"
#include "town/objects/TillhavenObject.h"

// A friend's withered crop was revived.
class ReviveReceiver : public BaseReceiver {
public:
    using BaseReceiver::BaseReceiver;
    void setCrop(TillhavenObject* crop) { crop_ = crop; }
    void setResult(const Dictionary* reply) override;

private:
    Ref<TillhavenObject> crop_;
};
