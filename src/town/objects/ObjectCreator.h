#pragma once

#include "town/objects/TillhavenObject.h"

// Creates the object for a record, and returns the names of the pictures that objects draw.
class ObjectCreator : public Object {
public:
    ObjectCreator();

    // The object keeps a copy of the record. Null when the record is of a type that can't be placed in a
    // town.
    Ref<TillhavenObject> makeObjectWithMapObj(MapObj* record) const;
    Ref<TillhavenObject> makeSpriteByMapObj(MapObj* record) const;

    static std::string objectViewName(const MapObj* record);
    static std::string objectOffsetViewName(const MapObj* record);
    Point objectOffSet(const std::string& picture) const;  // from the object's place to the picture's middle

private:
    Ref<Dictionary> offsets_;
};
