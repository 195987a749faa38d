#include "data/text/LocaleLanguageManager.h"

#include "data/files/AssetManager.h"
#include "data/text/StringTable.h"
#include "engine/core/Clock.h"
#include "engine/io/Files.h"

namespace {

// When two files name the same thing, the later file's name counts.
const char* const kNameTables[] = {"CropNameTable.strings",     "FactoryNameTable.strings",
                                   "ObjectNameTable.strings",   "ProductNameTable.strings",
                                   "ShedNameTable.strings",     "TreeNameTable.strings",
                                   "MapNameTable.strings",      "OtherItemNameTable.strings",
                                   "VillagerNameTable.strings", "RandomboxNameTable.strings"};

Ref<LocaleLanguageManager>& instance()
{
    static Ref<LocaleLanguageManager> manager;
    return manager;
}

}  // namespace

LocaleLanguageManager* LocaleLanguageManager::shared()
{
    if (!instance()) instance() = make<LocaleLanguageManager>();
    return instance();
}

void LocaleLanguageManager::releaseManager() { instance().reset(); }

bool LocaleLanguageManager::init()
{
    texts_ = make<Dictionary>();
    tips_ = make<Dictionary>();
    names_ = make<Dictionary>();
    tipList_ = make<Array>();

    auto* files = AssetManager::shareInstance();
    ParseStringFile(files->getGlobalResourceFilePath("StringTable.strings"), texts_);
    ParseStringFile(files->getGlobalResourceFilePath("LoadingTipTable.strings"), tips_, tipList_);
    for (const char* table : kNameTables) ParseStringFile(files->getGlobalResourceFilePath(table), names_);
    ParseStringFile(files->getResourceFilePath("CashProductIDTable.strings"), names_);
    villagers_ = readDictionary(files->getGlobalResourceFilePath("VillagerStringTable.plist"));
    return true;
}

void LocaleLanguageManager::ParseStringFile(const std::string& path, Dictionary* texts, Array* values)
{
    readStringTable(path, texts, values);
}

std::string LocaleLanguageManager::localeString(const std::string& key, const std::string&) const
{
    if (!key.empty() && !texts_->has(key)) logOnce("no text with the key " + key);
    return shownText(texts_->text(key));
}

std::string LocaleLanguageManager::localeTip(const std::string& key, const std::string&) const
{
    return shownText(tips_->text(key));
}

std::string LocaleLanguageManager::getRandomLocaleTip() const
{
    return tipList_->textAt(static_cast<int>(Random::below(static_cast<uint32_t>(tipList_->count()))));
}

std::string LocaleLanguageManager::getItemName(int id) const { return names_->text(formatText("r%d", id)); }

std::string LocaleLanguageManager::getInAppProductID(int id) const { return std::to_string(id); }

Dictionary* LocaleLanguageManager::getVillagerString(const std::string& villagerID) const
{
    return villagers_ ? villagers_->dictionary(villagerID) : nullptr;
}
