#include "net/ProfileReceiver.h"

void ProfileReceiver::setResult(const Dictionary* reply)
{
    NOT_BUILT();
    BaseReceiver::setResult(reply);
}
