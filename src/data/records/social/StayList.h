/*
 * Searches the stays one by one by object id, and creates a record when findOrAdd() meets a new
 * id.
 */
#pragma once

#include "data/Prelude.h"

// Stays of friends: at most one for each object.
template <class Stay>
class StayList : public Object {
public:
    void removeAll() { stays_->clear(); }

protected:
    Stay* find(int64_t objUid) const
    {
        for (auto& item : *stays_) {
            auto* stay = static_cast<Stay*>(item.get());
            if (stay->getObjUid() == objUid) return stay;
        }
        return nullptr;
    }

    Stay* findOrAdd(int64_t objUid)
    {
        if (auto* stay = find(objUid)) return stay;
        auto added = make<Stay>();
        added->setObjUid(objUid);
        // The list's reference keeps the stay alive after the local one ends.
        stays_->add(added);
        return added;
    }

    Ref<Array> stays_ = make<Array>();
};
