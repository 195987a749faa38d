/*
 * Stores the language that the reply names and restarts the game with it. Without a language, only
 * the common handling runs.
 */
#include "net/replies/account/LanguageReceiver.h"

#include "data/store/DataManager.h"
#include "game/flow/GameManager.h"

namespace {

int languageOf(const std::string& code)
{
    // The position is the language number: "JP" gives 2. An unknown code gives 0, the same as
    // "EN".
    constexpr const char* kCodes[] = {"EN", "CN", "JP", "ES", "FR", "KR", "DE", "ZH", "TH", "ID"};
    auto* found = std::find(std::begin(kCodes), std::end(kCodes), code);
    return found == std::end(kCodes) ? 0 : static_cast<int>(found - kCodes);
}

}  // namespace

void LanguageReceiver::setResult(const Dictionary* reply)
{
    if (parseResult(reply) && data()->get<String>("language")) {
        dataManager()->setLanguage(languageOf(data()->text("language")));
        gameManager()->reInitGame();  // everything starts again in the new language
    }
    BaseReceiver::setResult(reply);
}
