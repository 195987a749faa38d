#pragma once

#include "net/replies/BaseReceiver.h"

// A receiver that reads a success and deals with some failures itself. The rest goes the common way.
class TwoWayReceiver : public BaseReceiver {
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
    virtual bool handleFailure() = 0;  // false: the common way
};
