/*
 * Works out the state of the search ticket from server time and the stored times.
 */
#include "house/market/SearchTicket.h"

#include "data/store/DataManager.h"
#include "data/util/Bounds.h"
#include "ui/kit/TimeTexts.h"

SearchTicket SearchTicket::now()
{
    auto* data = dataManager();
    int64_t last = data->getMarketLastSearchTime();
    int64_t open = data->getDefaultMarketSearchTime(), closed = data->getDefaultMarketSearchInterval();
    int64_t start = last > 0 ? last - closed : data->getMarketSearchMakeTime();
    int64_t elapsed = wideDifference(serverSeconds(), start);
    if (last == 0 || elapsed > open + closed) return {};
    // With open 180 and closed 3600, 100 elapsed seconds give Running with 80 left, and 1000 give
    // Over with 2780 left.
    if (elapsed <= open) return {Running, wideDifference(open, elapsed)};
    return {Over, open + closed - elapsed};
}
