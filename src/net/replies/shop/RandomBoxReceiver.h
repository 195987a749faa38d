#pragma once

#include "net/replies/BaseReceiver.h"

// Random boxes and packages: their lists and what was in them.
class RandomBoxReceiver : public BaseReceiver {
public:
    using BaseReceiver::BaseReceiver;
    void setPackage(const std::string& name, int objectId)
    {
        packageName_ = name;
        packageId_ = objectId;
    }
    void setResult(const Dictionary* reply) override;

private:
    void showBoxes();
    void showPackages();
    void packageBought();

    std::string packageName_;
    int packageId_ = 0;
};
