/*
 * Keeps the MapObj that mapObjWithMapObj() returns for a record, or null for a null record.
 */
#include "town/TillhavenObject.h"

#include "data/MapObj.h"

TillhavenObject::TillhavenObject(MapObj* record) { setMapObj(record); }
TillhavenObject::~TillhavenObject() = default;

void TillhavenObject::setMapObj(MapObj* record)
{
    mapObj_ = record ? MapObj::mapObjWithMapObj(record) : nullptr;
}
