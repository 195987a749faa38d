/*
 * Gives StayList's storage and lookup the names used for farm stays and adds the parsing of server
 * entries. Stays are found and removed by the objUid of their object.
 */
#pragma once

#include "data/records/social/FarmStayInfo.h"
#include "data/records/social/StayList.h"

// The farm stays at a player's objects.
class FarmStayDatas : public StayList<FarmStayInfo> {
public:
    Array* getFarmStays() const { return stays_; }
    void addFarmStays(const Array* stays);
    void addFarmStay(const Dictionary* stay);
    FarmStayInfo* findFarmStayWithObjUid(int64_t objUid) const { return find(objUid); }
    void removeFarmStayWithId(int64_t objUid) { stays_->remove(find(objUid)); }
    void removeFarmStay(const FarmStayInfo* stay) { stays_->remove(stay); }
};
