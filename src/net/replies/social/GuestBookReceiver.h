/*
 * Declares the two hooks that act on guest book replies.
 */
#pragma once

#include "net/replies/ActReceiver.h"

// A town's guest book.
class GuestBookReceiver : public ActReceiver {
public:
    using ActReceiver::ActReceiver;

private:
    void applySuccess() override;
    bool handleFailure() override;
};
