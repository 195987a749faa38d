#pragma once

#include "net/replies/BaseReceiver.h"

// The server knows the new language.
class LanguageReceiver : public BaseReceiver {
public:
    using BaseReceiver::BaseReceiver;
    void setResult(const Dictionary* reply) override;
};
