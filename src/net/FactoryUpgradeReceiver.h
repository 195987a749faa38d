/*
 * Holds the object and its new level until the reply arrives.
 */
#pragma once

#include "data/MapObj.h"
#include "net/BaseReceiver.h"

// A landmark was upgraded.
class FactoryUpgradeReceiver : public BaseReceiver {
public:
    using BaseReceiver::BaseReceiver;
    void setUpdateData(MapObj* landmark, int level)
    {
        landmark_ = landmark;
        level_ = level;
    }
    void setResult(const Dictionary* reply) override;

private:
    // The Ref keeps the object alive while the request is under way.
    Ref<MapObj> landmark_;
    int level_ = 0;
};
