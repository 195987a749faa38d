#pragma once

#include "town/objects/TillhavenObject.h"

// Makes the placed object that belongs to a record, and names the pictures that objects draw.
class ObjectCreator : public Object {
public:
    ObjectCreator();

    // The object keeps a copy of the record. Null for what can't stand in a town.
    Ref<TillhavenObject> makeObjectWithMapObj(MapObj* record) const;
    Ref<TillhavenObject> makeSpriteByMapObj(MapObj* record) const;

    static std::string objectViewName(const MapObj* record);
    static std::string objectOffsetViewName(const MapObj* record);
    Point objectOffSet(const std::string& picture) const;  // from the object's place to the picture's middle

private:
    Ref<Dictionary> offsets_;
};
