#include "data/records/Buff.h"

#include "data/records/MapObj.h"
#include "data/store/DataManager.h"

int withBuff(int amount, BUFF_TYPE kind) { return raisedBy(dataManager()->getBuffData(kind), amount); }

int raisedBy(float part, int amount)
{
    if (part == 0) return amount;  // amounts above 2^24 lose precision as a float
    // 0.53f is a little less than 53%: only the float sum rounds 100 and 53% of it up to 153.
    auto plain = static_cast<float>(amount);
    return cutToInt(plain + plain * part);
}
