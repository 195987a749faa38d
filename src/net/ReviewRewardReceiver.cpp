/*
 * Closes the review popup and opens the store page whatever the reply says, then drops the
 * request.
 */
#include "net/ReviewRewardReceiver.h"

#include "BuildValues.h"
#include "game/NativeBridge.h"
#include "ui/UIManager.h"

void ReviewRewardReceiver::setResult(const Dictionary*)
{
    UIManager::shareInstance()->closeReviewPopup();
    tovakCallbackJNISS("open_browser_url", build::kStorePage);
    removeFromQueue();
}
