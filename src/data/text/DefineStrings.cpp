#include "data/text/DefineStrings.h"

#include "data/text/StringTable.h"
#include "engine/io/Files.h"

DefineStrings::DefineStrings(int language) : language_(language) { DefineStrings::init(); }

bool DefineStrings::init()
{
    messages_ = make<Dictionary>();
    ParseStringFile(getGlobalResourcePath_string(), messages_);
    return true;
}

void DefineStrings::ParseStringFile(const std::string& path, Dictionary* messages)
{
    readStringTable(path, messages);
}

void DefineStrings::setLanguageString(int language)
{
    language_ = language;
    init();
}

// The files lie beside the app's package, because the texts are needed before the package is unpacked.
std::string DefineStrings::getGlobalResourcePath_string() const
{
    return Files::shared().fullPath(languagePrefix(language_) + std::string("definestring.thd"));
}

std::string DefineStrings::getDefineString(const std::string& code, const std::string&) const
{
    if (!code.empty() && !messages_->has(code)) logOnce("no text with the key " + code);
    return shownText(messages_->text(code));
}
