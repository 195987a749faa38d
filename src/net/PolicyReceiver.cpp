#include "net/PolicyReceiver.h"

void PolicyReceiver::setResult(const Dictionary* reply)
{
    NOT_BUILT();
    BaseReceiver::setResult(reply);
}
