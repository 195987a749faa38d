#include "net/ReviewRewardReceiver.h"

void ReviewRewardReceiver::setResult(const Dictionary* reply)
{
    NOT_BUILT();
    BaseReceiver::setResult(reply);
}
