#include "net/GetHeartReceiver.h"

void GetHeartReceiver::setResult(const Dictionary* reply)
{
    NOT_BUILT();
    BaseReceiver::setResult(reply);
}
