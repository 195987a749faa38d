#pragma once

#include "data/FarmStayInfo.h"

// The farm stays at a player's objects: one an object.
class FarmStayDatas : public Object {
public:
    FarmStayDatas();
    Array* getFarmStays() const { return stays_; }
    void addFarmStays(const Array* stays);
    void addFarmStay(const Dictionary* stay);
    FarmStayInfo* findFarmStayWithObjUid(int64_t objUid) const;
    void removeFarmStayWithId(int64_t objUid);
    void removeFarmStay(const FarmStayInfo* stay);
    void removeAll();

private:
    Ref<Array> stays_;
};
