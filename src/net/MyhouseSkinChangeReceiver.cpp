#include "net/MyhouseSkinChangeReceiver.h"

void MyhouseSkinChangeReceiver::setResult(const Dictionary* reply)
{
    NOT_BUILT();
    BaseReceiver::setResult(reply);
}
