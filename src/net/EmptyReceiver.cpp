/*
 * Leaves the queue without looking at the reply, successful or not.
 */
#include "net/EmptyReceiver.h"

void EmptyReceiver::setResult(const Dictionary*) { removeFromQueue(); }
