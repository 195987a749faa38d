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

// Among the files shipped with the app: messages are needed before anything is unpacked.
std::string DefineStrings::getGlobalResourcePath_string() const
{
    return Files::shared().fullPath(languagePrefix(language_) + std::string("definestring.thd"));
}

std::string DefineStrings::getDefineString(const std::string& code, const std::string&) const
{
    return shownText(messages_->text(code));
}
