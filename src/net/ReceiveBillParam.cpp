#include "net/ReceiveBillParam.h"

#include "data/DataManager.h"

void ReceiveBillParam::setResult(const Dictionary* reply)
{
    if (parseResult(reply) && data()->get<String>("pk"))
        DataManager::shareInstance()->setParamKey(data()->text("pk"));
    removeFromQueue();
}
