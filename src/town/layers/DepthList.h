#pragma once

#include <cstdint>
#include <vector>

#include "data/Prelude.h"

class TillhavenObject;

using PlacedObjects = std::vector<Ref<TillhavenObject>>;

// The objects on the ground, or those in the sky, in the order in which they cover each other: the front-most
// first. Footprints of different sizes have no total order, so the result depends on the order before.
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

    void insert(TillhavenObject* object);  // in front of the first one that it covers; nothing else moves
    void sort(TillhavenObject* added);     // all anew, with their depth indices and z
    void remove(int64_t uid);
    void clear();

    static void setDepth(TillhavenObject* object, int index);

private:
    Level level_;
    int revision_ = 0;
    PlacedObjects objects_;
};
