/*
 * Opens the agreement view with the reply's data, or with null after a failure, then closes the
 * language settings.
 */
#include "net/PolicyReceiver.h"

#include "ui/UIManager.h"

void PolicyReceiver::setResult(const Dictionary* reply)
{
    auto* screens = UIManager::shareInstance();
    screens->openAgreementView(parseResult(reply) ? data() : nullptr);
    removeFromQueue();
    screens->closeLanguageSettingView();
}
