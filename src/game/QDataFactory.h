#pragma once

#include "data/Prelude.h"

class MapObj;

// The entries of the field-request queues.
class QDataFactory {
public:
    static Ref<Dictionary> sowingData(MapObj* /*seed*/)
    {
        NOT_BUILT();
        return {};
    }
    static Ref<Dictionary> installFromShop(MapObj* /*object*/)
    {
        NOT_BUILT();
        return {};
    }
    static Ref<Dictionary> installFromStorage(MapObj* /*object*/)
    {
        NOT_BUILT();
        return {};
    }
    static Ref<Dictionary> sellData(MapObj* /*object*/, int /*count*/, FIELD_ACTION /*action*/, bool /*drop*/)
    {
        NOT_BUILT();
        return {};
    }
    static Ref<Dictionary> editFieldData(MapObj* /*object*/, FIELD_ACTION /*action*/, bool /*drop*/)
    {
        NOT_BUILT();
        return {};
    }
    static Ref<Dictionary> fieldData(MapObj* /*object*/, FIELD_ACTION /*action*/)
    {
        NOT_BUILT();
        return {};
    }
};
