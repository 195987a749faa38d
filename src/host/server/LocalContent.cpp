/*
 * Reads the server's JSON files and hands out their lists and texts from a shared cache.
 */
#include "host/server/LocalContent.h"

#include "data/files/JsonUtil.h"
#include "data/store/DataManager.h"
#include "data/text/StringTable.h"
#include "engine/io/Files.h"

namespace {

// Each file is parsed once.
Dictionary* file(const std::string& name)
{
    struct Parsed {
        Ref<Dictionary> byName = make<Dictionary>();
    };
    Dictionary* parsed = single<Parsed>()->byName;
    if (!parsed->has(name)) {
        Ref<Dictionary> content = JsonUtil::parse(Files::shared().read(name).value_or(""));
        // A missing or broken file is stored as an empty dictionary, so it isn't read again.
        parsed->set(name, content ? content : make<Dictionary>());
    }
    return parsed->dictionary(name);
}

}  // namespace

Array* localContent(const std::string& name)
{
    Dictionary* content = file("server_" + name + ".json");
    // The caller gets the cached list, not a copy: a change to it shows in later calls.
    if (!content->array("list")) content->set("list", make<Array>());
    return content->array("list");
}

std::string localText(const std::string& key)
{
    return file(formatText("%sServerTable.json", languagePrefix(dataManager()->getLanguage())))->text(key);
}
