#pragma once

#include "net/replies/ActReceiver.h"
#include "town/objects/TillhavenObject.h"

// Hearts collected in a friend's town.
class GetHeartReceiver : public BaseReceiver {
public:
    using BaseReceiver::BaseReceiver;
    void setFUID(const std::string& friendId) { friendId_ = friendId; }
    void setResult(const Dictionary* reply) override;

private:
    std::string friendId_;
};

// A friend's withered crop was revived.
class ReviveReceiver : public ActReceiver {
public:
    using ActReceiver::ActReceiver;
    void setCrop(TillhavenObject* crop) { crop_ = crop; }

private:
    void applySuccess() override;

    Ref<TillhavenObject> crop_;
};
