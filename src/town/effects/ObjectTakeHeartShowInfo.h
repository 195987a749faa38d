#pragma once

#include "town/effects/ObjectTakeShowInfo.h"

class Villager;

// Hearts that fly to their panel.
class ObjectTakeHeartShowInfo : public ObjectTakeShowInfo {
public:
    virtual void initWithVilObj(Villager* /*villager*/, int /*amount*/, int /*icons*/) { NOT_BUILT(); }
    virtual void initWithTillhavenObj(TillhavenObject* /*object*/, int /*amount*/) { NOT_BUILT(); }
};
