/*
 * Closes the review popup and opens the store page without looking at the reply.
 */
#include "net/replies/account/ReviewRewardReceiver.h"

#include "BuildValues.h"
#include "game/bridge/NativeBridge.h"
#include "ui/screens/UIManager.h"

void ReviewRewardReceiver::setResult(const Dictionary*)
{
    uiManager()->closeReviewPopup();
    tovakCallbackJNISS("open_browser_url", build::kStorePage);
    removeFromQueue();
}
