#include "town/objects/TillhavenObject.h"

#include "data/records/MapObj.h"

TillhavenObject::TillhavenObject(MapObj* record) { setMapObj(record); }
TillhavenObject::~TillhavenObject() = default;

void TillhavenObject::setMapObj(MapObj* record)
{
    mapObj_ = record ? MapObj::mapObjWithMapObj(record) : nullptr;
}
