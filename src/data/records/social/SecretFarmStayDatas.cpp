/*
 * Merges the server's stay entries into the list, with one record for each "obj_id".
 */
#include "data/records/social/SecretFarmStayDatas.h"

#include "data/util/Bounds.h"

void SecretFarmStayDatas::addSecretFarmStays(const Array* stays)
{
    for (int i = 0; stays && i < stays->count(); ++i) addSecretFarmStay(stays->at<Dictionary>(i));
}

void SecretFarmStayDatas::addSecretFarmStay(const Dictionary* stay)
{
    if (!stay) return;
    SecretFarmStayInfo* info = findOrAdd(stay->integer64("obj_id"));
    // Keys that are missing leave the record's earlier values alone, so a partial entry can update
    // a known stay.
    if (stay->has("fr_seq")) info->setFUid(stay->text("fr_seq"));
    if (stay->has("secret")) info->setSecret(stay->boolean("secret"));
    if (stay->has("passwd")) info->setPassword(stay->integer("passwd"));
    if (stay->has("reserve_tm")) info->setReserve_tm(inMilliseconds(stay->integer64("reserve_tm")));
}
