#pragma once

#include <cstdint>
#include <vector>

#include "data/Prelude.h"

class TillhavenObject;

using PlacedObjects = std::vector<Ref<TillhavenObject>>;

// The objects on the ground, or those in the sky, sorted by depth with the front-most first. Footprints of
// different sizes have no total order, so the result of a sort depends on the order before it.
class DepthList {
public:
    enum class Level { Ground, Sky };
    static constexpr int kIndexStep = 10;  // leaves room for villagers and their shadows between two objects

    explicit DepthList(Level level);
    ~DepthList();

    const PlacedObjects& objects() const { return objects_; }
    int count() const { return static_cast<int>(objects_.size()); }
    int frontIndex() const { return kIndexStep * count() + 100; }
    int revision() const { return revision_; }  // grows with every change
    TillhavenObject* find(int64_t uid) const;

    // Puts `object` before the first object that it covers; the others keep their order.
    void insert(TillhavenObject* object);
    void sort(TillhavenObject* added);  // sorts the whole list and sets all depth indices and z values
    void remove(int64_t uid);
    void clear();

    static void setDepth(TillhavenObject* object, int index);

private:
    Level level_;
    int revision_ = 0;
    PlacedObjects objects_;
};
