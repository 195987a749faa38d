/*
 * Holds the factory and its new level from the request until the reply.
 */
#pragma once

#include "data/records/MapObj.h"
#include "net/replies/BaseReceiver.h"

// A factory was upgraded.
class FactoryUpgradeReceiver : public BaseReceiver {
public:
    using BaseReceiver::BaseReceiver;
    void setUpdateData(MapObj* factory, int level)
    {
        factory_ = factory;
        level_ = level;
    }
    void setResult(const Dictionary* reply) override;

private:
    // Without a factory, setResult leaves the records and the panel alone.
    Ref<MapObj> factory_;
    int level_ = 0;
};
