/*
 * Takes the request off the queue without looking at its reply.
 */
#include "net/replies/EmptyReceiver.h"

void EmptyReceiver::setResult(const Dictionary*) { removeFromQueue(); }
