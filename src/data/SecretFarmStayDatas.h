#pragma once

#include "data/SecretFarmStayInfo.h"

// The secret farm stays at a player's objects: one an object.
class SecretFarmStayDatas : public Object {
public:
    SecretFarmStayDatas();
    Array* getSecretFarmStays() const { return stays_; }
    void addSecretFarmStays(const Array* stays);
    void addSecretFarmStay(const Dictionary* stay);
    SecretFarmStayInfo* findSecretFarmStayWithObjUid(int64_t objUid) const;
    void removeSecretFarmStayWithId(int64_t objUid);
    void removeSecretFarmStay(const SecretFarmStayInfo* stay);
    void removeAll();

private:
    Ref<Array> stays_;
};
