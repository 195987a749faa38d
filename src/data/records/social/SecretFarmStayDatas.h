/*
 * Gives StayList's protected lookup public names for secret stays. The returned pointers are
 * borrowed from the list, so removing a stay can leave a pointer to it dangling.
 */
#pragma once

#include "data/records/social/SecretFarmStayInfo.h"
#include "data/records/social/StayList.h"

// The secret farm stays at a player's objects.
class SecretFarmStayDatas : public StayList<SecretFarmStayInfo> {
public:
    Array* getSecretFarmStays() const { return stays_; }
    void addSecretFarmStays(const Array* stays);
    void addSecretFarmStay(const Dictionary* stay);
    SecretFarmStayInfo* findSecretFarmStayWithObjUid(int64_t objUid) const { return find(objUid); }
    void removeSecretFarmStayWithId(int64_t objUid) { stays_->remove(find(objUid)); }
    void removeSecretFarmStay(const SecretFarmStayInfo* stay) { stays_->remove(stay); }
};
