// Paths, languages and texts.
#include "data/codes/Languages.h"
#include "data/codes/texts/General.h"
#include "data/files/AssetManager.h"
#include "data/store/DataManager.h"
#include "data/store/KDSettings.h"
#include "data/text/DefineStrings.h"
#include "data/text/LocaleLanguageManager.h"
#include "data/text/StringTable.h"
#include "data/util/TimeUnits.h"
#include "engine/scene/Sprite.h"
#include "game/bridge/NativeBridge.h"

// --- Paths

std::string DataManager::getResourcePath() const { return assets_->getResourcePath(); }
std::string DataManager::getResourceFilePath(const std::string& name) const
{
    return assets_->getResourceFilePath(name);
}
std::string DataManager::getAssetPath() const { return assets_->getAssetPath(); }
std::string DataManager::getAssetFilePath(const std::string& name) const
{
    return assets_->getAssetFilePath(name);
}
std::string DataManager::getAssetFilePath(const std::string& name, const std::string& extension) const
{
    // The dot is put in here, so the extension is passed without one: "shop" and "json" look up
    // "shop.json".
    return assets_->getAssetFilePath(name + "." + extension);
}
std::string DataManager::getAssetChildPath(const std::string& folder, const std::string& name) const
{
    return assets_->getAssetChildPath(folder, name);
}
std::string DataManager::getUIFilePath(const std::string& name) const { return assets_->getUIFilePath(name); }
std::string DataManager::getUIFilePath(const std::string& name, const std::string& suffix) const
{
    // The suffix is appended to the finished path just as it is. Unlike the extension in
    // getAssetFilePath, it gets no dot, so a file extension passed here must bring its own.
    return assets_->getUIFilePath(name) + suffix;
}
std::string DataManager::getUIChildPath(const std::string& folder, const std::string& name) const
{
    return assets_->getUIChildPath(folder, name);
}
std::string DataManager::getTempPath() const { return assets_->getTempPath(); }
std::string DataManager::getGlobalResourcePath() const { return assets_->getGlobalResourcePath(); }
std::string DataManager::getGlobalResourceFilePath(const std::string& name) const
{
    return assets_->getGlobalResourceFilePath(name);
}
std::string DataManager::getCacheFilePath(const std::string& name) const
{
    return assets_->getCacheFilePath(name);
}
bool DataManager::isExistFile(const std::string& path) const { return assets_->isExistFile(path); }
void DataManager::removeCacheImage(const std::string& path) { assets_->removeFile(path); }

// --- Languages

int DataManager::getLanguage() const { return settings_->getLanguage(); }

void DataManager::setLanguage(int language)
{
    // getLanguage reads the settings, so from this line on getLanguageString and the title
    // pictures follow the new language. The locale_ table isn't touched by this method.
    settings_->setLanguage(language);
    messageCodes_->setLanguageString(language);
    // The native side gets the language number as text, not the code that getLanguageString
    // returns.
    tovakCallbackJNISS("set_game_language", std::to_string(language));
}

std::string DataManager::getLanguageString() const { return languageCode(getLanguage()); }

// --- Texts

std::string DataManager::getLocaleString(const std::string& key) const
{
    // As long as locale_ is null, the text is empty rather than an error. timeText uses such texts
    // as its formats, so it depends on locale_ being there.
    return locale_ ? locale_->localeString(key) : std::string();
}
std::string DataManager::getLocaleTip(const std::string& key) const
{
    return locale_ ? locale_->localeTip(key) : std::string();
}
std::string DataManager::getRandomLocaleTip() const
{
    return locale_ ? locale_->getRandomLocaleTip() : std::string();
}
std::string DataManager::getLocaleItemName(int id) const
{
    return locale_ ? locale_->getItemName(id) : std::string();
}
Ref<Dictionary> DataManager::getVillagerString(const std::string& villagerID) const
{
    // Without locale_ the caller still gets a dictionary, an empty one. With it, the result of the
    // lookup is passed on unchecked.
    return locale_ ? Ref<Dictionary>(locale_->getVillagerString(villagerID)) : make<Dictionary>();
}
std::string DataManager::getDefineString(const std::string& code) const
{
    return messageCodes_->getDefineString(code);
}

std::string DataManager::timeText(int64_t seconds, bool withDays) const
{
    // A negative time is shown as zeros in the long format. Zero itself isn't caught here and ends
    // up in the format for seconds only.
    if (seconds < 0) return formatText(getLocaleString(Text::kShortHoursMinutesSeconds), 0, 0, 0);
    // The operators run from left to right: 3725 seconds leave 125 after the whole hours, which
    // makes m 2, and s is 5.
    int64_t s = seconds % kMinute, m = seconds % kHour / kMinute;
    if (seconds < kMinute) return formatText(getLocaleString(Text::kShortSeconds), s);
    if (seconds < kHour)
        return s ? formatText(getLocaleString(Text::kShortMinutesSeconds), m, s)
                 : formatText(getLocaleString(Text::kShortMinutes), m);
    // Computed in single precision, so that very long times can be an hour too long.
    auto hours = static_cast<int64_t>(static_cast<float>(seconds) / 60 / 60);
    // Parts that are zero at the end are left out: 7200 gives hours only, 7260 gives hours and
    // minutes. This test comes before the one for days, so a time without odd seconds stays in
    // hours even if withDays is set.
    if (!s)
        return m ? formatText(getLocaleString(Text::kShortHoursMinutes), hours, m)
                 : formatText(getLocaleString(Text::kShortHours), hours);
    // The format with days has no place for seconds: 90061 becomes 1 day, 1 hour and 1 minute.
    if (withDays && hours >= 24)
        return formatText(getLocaleString(Text::kDaysHoursMinutes), hours / 24, hours % 24, m);
    return formatText(getLocaleString(Text::kShortHoursMinutesSeconds), hours, m, s);
}

// Days are never split off here, so 90061 is shown as 25 hours, 1 minute and 1 second.
std::string DataManager::convertSecToHMS(int seconds) const { return timeText(seconds, false); }
std::string DataManager::convertSecToDHMS(int64_t seconds) const { return timeText(seconds, true); }

// --- Title pictures

namespace {

// Only a few languages have title pictures of their own. The numbered pictures have no Japanese version.
const char* titleSuffix(int language, bool numbered)
{
    switch (language) {
        case Language::kChinese:
            return "_ch";
        case Language::kJapanese:
            return numbered ? "_en" : "_jp";
        case Language::kTraditionalChinese:
            return "_ch2";
        // Takes in every language not named above, so an unknown number still gives a usable
        // suffix.
        default:
            return "_en";
    }
}

}  // namespace

// The -1 stands for "no number" and leads parseLogo straight to the plain file name.
Ref<Sprite> DataManager::getBILoadingImage() const { return parseLogo("loadingTitle_imgTitle", false, -1); }
Ref<Sprite> DataManager::getBIFrLoadingImage(int number) const
{
    return parseLogo("loadingTitle_imgFriend", true, number);
}

Ref<Sprite> DataManager::parseLogo(const std::string& name, bool numbered, int number) const
{
    const char* suffix = titleSuffix(getLanguage(), numbered);
    // Both conditions count: a call with numbered set but number -1 uses the plain file name, yet
    // keeps the suffix chosen for numbered pictures.
    if (numbered && number != -1) {
        std::string path = getUIFilePath(formatText("%s_aos%d%s.png", name, number, suffix));
        // The second call has numbered off, so it can't call itself again, and it chooses the
        // suffix anew. In Japanese, friend picture 3 is first looked for as
        // "loadingTitle_imgFriend_aos3_en.png", then as "loadingTitle_imgFriend_aos_jp.png".
        return isExistFile(path) ? make<Sprite>(path) : parseLogo(name, false, -1);
    }
    std::string file = formatText("%s_aos%s.png", name, suffix);
    std::string path = getUIFilePath(file);
    // If the UI folder lacks the picture, the sprite gets the bare file name instead of a path
    // that is known not to exist.
    return make<Sprite>(isExistFile(path) ? path : file);
}
