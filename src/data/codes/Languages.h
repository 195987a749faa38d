#pragma once

// The values of DataManager::getLanguage
namespace Language {
inline constexpr int kEnglish = 0, kChinese = 1, kJapanese = 2, kSpanish = 3, kFrench = 4, kKorean = 5,
                     kGerman = 6, kTraditionalChinese = 7, kThai = 8, kIndonesian = 9;

// Whether the language's script needs few characters, so that a larger font fits
constexpr bool writesShort(int language)
{
    return language == kChinese || language == kTraditionalChinese || language == kJapanese ||
           language == kKorean;
}
}  // namespace Language
