#pragma once

#include "data/records/MapObj.h"
#include "net/replies/town/FieldReceiver.h"

// An action on every object of the town at once.
class AtOnceReceiver : public FieldReceiver {
public:
    using FieldReceiver::FieldReceiver;
    void setOnceType(int onceType) { onceType_ = onceType; }
    void setOnceData(Dictionary* onceData) { onceData_ = onceData; }

private:
    void applySuccess() override;

    int onceType_ = 0;
    Ref<Dictionary> onceData_;
};

// A factory was upgraded.
class FactoryUpgradeReceiver : public ActReceiver {
public:
    using ActReceiver::ActReceiver;
    void setUpdateData(MapObj* factory, int level)
    {
        factory_ = factory;
        level_ = level;
    }

private:
    void applySuccess() override;

    Ref<MapObj> factory_;
    int level_ = 0;
};

// The house has another theme.
class MyhouseSkinChangeReceiver : public ActReceiver {
public:
    using ActReceiver::ActReceiver;

private:
    void applySuccess() override;
};
