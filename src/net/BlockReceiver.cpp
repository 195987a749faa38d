#include "net/BlockReceiver.h"

void BlockReceiver::setResult(const Dictionary* reply)
{
    NOT_BUILT();
    BaseReceiver::setResult(reply);
}
