#pragma once

#include "net/replies/BaseReceiver.h"

// Base of the receivers that read their act's own keys first and the common ones afterwards.
class ActReceiver : public BaseReceiver {
public:
    using BaseReceiver::BaseReceiver;
    void setResult(const Dictionary* reply) override
    {
        if (parseResult(reply))
            applySuccess();
        else if (handleFailure())
            return removeFromQueue();
        BaseReceiver::setResult(reply);
    }

private:
    virtual void applySuccess() = 0;
    virtual bool handleFailure() { return false; }  // false: the failure is reported like any other
};

// For a reply of which nothing is used.
class EmptyReceiver : public BaseReceiver {
public:
    using BaseReceiver::BaseReceiver;
    void setResult(const Dictionary*) override { removeFromQueue(); }
};
