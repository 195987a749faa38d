#include "net/FreeSeedReceiver.h"

void FreeSeedReceiver::setResult(const Dictionary* reply)
{
    NOT_BUILT();
    BaseReceiver::setResult(reply);
}
