/*
 * Keeps the received gifts sorted by "time", together with a page number that starts at 1 and
 * rises with each report that the server has more.
 */
#include "data/records/social/GiftData.h"

#include "data/records/social/EntryList.h"
#include "data/util/Items.h"

void GiftData::setGiftData(const Array* gifts)
{
    // An empty list counts as loaded too, so resetGiftData() must come before a new list is set.
    if (gifts_ || !gifts) return;
    gifts_ = gifts->copy();
    sortByNumber(gifts_, "time", false);
}

void GiftData::addGiftData(const Array* gifts)
{
    if (!gifts_) gifts_ = make<Array>();
    addUnlisted(gifts_, gifts, "orderId");
    for (auto& gift : all<Dictionary>(gifts)) {
        // An "orderId" marks a purchase in the phone's store, which isn't listed here.
        if (!gift->has("orderId")) gifts_->add(gift);
    }
    sortByNumber(gifts_, "time", false);
}

void GiftData::resetGiftData()
{
    gifts_.reset();
    lastPage_ = 1;
}

void GiftData::setGiftDataNext(bool next)
{
    next_ = next;
    if (next) ++lastPage_;
}
