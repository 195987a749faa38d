/*
 * Adds a buff's share to an amount: product in float, sum in double.
 */
#include "data/Buff.h"

#include "data/DataManager.h"
#include "data/MapObj.h"

int withBuff(int amount, BUFF_TYPE kind)
{
    float more = static_cast<float>(amount) * DataManager::shareInstance()->getBuffData(kind);
    return cutToInt(amount + double(more));
}
