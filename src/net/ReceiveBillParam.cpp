#include "net/ReceiveBillParam.h"

#include "data/DataManager.h"

void ReceiveBillParam::setResult(const Dictionary* reply)
{
    if (parseResult(reply) && data() && data()->has("pk"))
        DataManager::shareInstance()->setParamKey(data()->text("pk"));
    removeFromQueue();
}
