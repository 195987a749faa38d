#include "net/billingreQuestReceiver.h"

void billingreQuestReceiver::setResult(const Dictionary* reply)
{
    NOT_BUILT();
    BaseReceiver::setResult(reply);
}
