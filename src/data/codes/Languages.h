#pragma once

// As DataManager::getLanguage returns them
namespace Language {
inline constexpr int kEnglish = 0, kChinese = 1, kJapanese = 2, kSpanish = 3, kFrench = 4, kKorean = 5,
                     kGerman = 6, kTraditionalChinese = 7, kThai = 8, kIndonesian = 9;

// Scripts that need few characters, and so have room for larger ones
constexpr bool writesShort(int language)
{
    return language == kChinese || language == kTraditionalChinese || language == kJapanese ||
           language == kKorean;
}
}  // namespace Language
