#pragma once

#include "data/Prelude.h"

class MapObj;

// Makes the entries for QueingManager's requests. An entry holds the object's present state.
class QDataFactory {
public:
    static Ref<Dictionary> sowingData(const MapObj* seed);
    static Ref<Dictionary> installFromShop(const MapObj* object);
    static Ref<Dictionary> installFromStorage(const MapObj* object);
    static Ref<Dictionary> sellData(const MapObj* object, int count, FIELD_ACTION action, bool drop);
    static Ref<Dictionary> editFieldData(const MapObj* object, FIELD_ACTION action, bool drop);
    static Ref<Dictionary> fieldData(const MapObj* object, FIELD_ACTION action);
};
