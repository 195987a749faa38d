/*
 * Merges the server's farm stays into the list, keyed by the object they belong to. A repeated
 * objUid updates the existing stay.
 */
#include "data/records/social/FarmStayDatas.h"

#include "data/codes/TownCodes.h"
#include "data/util/Bounds.h"

void FarmStayDatas::addFarmStays(const Array* stays)
{
    for (int i = 0; stays && i < stays->count(); ++i) addFarmStay(stays->at<Dictionary>(i));
}

void FarmStayDatas::addFarmStay(const Dictionary* stay)
{
    if (!stay) return;
    FarmStayInfo* info = findOrAdd(stay->integer64("objUid"));
    // Keys that are absent leave the earlier values alone, so a partial update is possible. The
    // status is different: it is set each time.
    if (stay->has("uid")) info->setUid(stay->text("uid"));
    if (stay->has("fuid")) info->setFUid(stay->text("fuid"));
    if (stay->has("fname")) info->setFName(stay->text("fname"));
    if (stay->has("fLv")) info->setFLv(stay->integer("fLv"));
    if (stay->has("furl")) info->setFUrl(stay->text("furl"));
    if (stay->has("time")) info->setTime(inMilliseconds(stay->integer64("time")));
    info->setStatus(stay->text("status") == "Q" ? StayStatus::kRequested : StayStatus::kAccepted);
}
