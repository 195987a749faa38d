#include "net/ReviveReceiver.h"

void ReviveReceiver::setResult(const Dictionary* reply)
{
    NOT_BUILT();
    BaseReceiver::setResult(reply);
}
