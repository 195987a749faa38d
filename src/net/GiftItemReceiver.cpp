#include "net/GiftItemReceiver.h"

void GiftItemReceiver::setResult(const Dictionary* reply)
{
    NOT_BUILT();
    BaseReceiver::setResult(reply);
}
