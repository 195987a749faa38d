#pragma once

#include "net/replies/BaseReceiver.h"

// A town's guest book.
class GuestBookReceiver : public BaseReceiver {
public:
    using BaseReceiver::BaseReceiver;
    void setResult(const Dictionary* reply) override;
};
