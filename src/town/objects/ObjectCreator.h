#pragma once

#include "town/objects/TillhavenObject.h"

// Makes the placed object that belongs to a record.
class ObjectCreator : public Object {
public:
    Ref<TillhavenObject> makeObjectWithMapObj(MapObj* /*record*/)
    {
        NOT_BUILT();
        return {};
    }
};
