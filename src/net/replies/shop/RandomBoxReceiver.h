/*
 * Turns replies about random boxes and packages into stored lists, windows and a reward card.
 */
#pragma once

#include "net/replies/ActReceiver.h"

// Random boxes and packages: their lists and contents.
class RandomBoxReceiver : public ActReceiver {
public:
    using ActReceiver::ActReceiver;
    // Must be called before a "buypkgbox" reply is handled, or the card shows an empty name and id
    // 0.
    void setPackage(const std::string& name, int objectId)
    {
        packageName_ = name;
        packageId_ = objectId;
    }

private:
    void applySuccess() override;
    void showBoxes();
    void showPackages();
    void packageBought();

    std::string packageName_;
    int packageId_ = 0;
};
