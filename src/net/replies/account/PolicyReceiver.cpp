/*
 * Opens the agreement view with the reply's data, or with null after a failure.
 */
#include "net/replies/account/PolicyReceiver.h"

#include "ui/screens/UIManager.h"

void PolicyReceiver::setResult(const Dictionary* reply)
{
    auto* screens = uiManager();
    screens->openAgreementView(parseResult(reply) ? data() : nullptr);
    removeFromQueue();
    screens->closeLanguageSettingView();
}
