#include "net/FarmStayInviteReceiver.h"

void FarmStayInviteReceiver::setResult(const Dictionary* reply)
{
    NOT_BUILT();
    BaseReceiver::setResult(reply);
}
