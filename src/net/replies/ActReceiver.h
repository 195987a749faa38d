#pragma once

#include "net/replies/BaseReceiver.h"

// Base class of handlers that read the keys of their own act first and the common keys afterwards.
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
    virtual bool handleFailure() { return false; }  // false: the common error handling follows
};

// Ignores its reply.
class EmptyReceiver : public BaseReceiver {
public:
    using BaseReceiver::BaseReceiver;
    using BaseReceiver::isReplyLost;
    void setResult(const Dictionary*) override { removeFromQueue(); }
};
