#include "engine/core/Object.h"

namespace engine {

namespace {
long livingObjects = 0;

// The count of an object that is being destroyed. It is so high that a Ref made and dropped in the destructor
// can't destroy the object a second time.
constexpr int kDying = 1 << 30;
}  // namespace

Object::Object() { ++livingObjects; }

Object::~Object()
{
    --livingObjects;
    if (!anchor_) return;
    anchor_->object = nullptr;
    if (--anchor_->holders == 0) delete anchor_;
}

void Object::release() const
{
    if (--count_ != 0) return;
    count_ = kDying;
    if (anchor_) anchor_->object = nullptr;
    delete this;
}

detail::Anchor* Object::anchor() const
{
    if (!anchor_) anchor_ = new detail::Anchor{count_ >= kDying ? nullptr : const_cast<Object*>(this), 1};
    return anchor_;
}

long Object::living() { return livingObjects; }

}  // namespace engine
