#include "data/text/StringTable.h"

#include "data/codes/Languages.h"
#include "engine/io/Files.h"

const char* languagePrefix(int language)
{
    static constexpr const char* kPrefixes[] = {"en_", "cn_", "jp_", "es_", "fr_",
                                                "kr_", "de_", "zh_", "th_", "id_"};
    return kPrefixes[language >= 0 && language < int(std::size(kPrefixes)) ? language : 0];
}

std::string languageCode(int language)
{
    std::string code(languagePrefix(language), 2);
    std::transform(code.begin(), code.end(), code.begin(), [](unsigned char c) { return std::toupper(c); });
    return code;
}

int languageOfCode(const std::string& code)
{
    for (int language = Language::kEnglish; language <= Language::kIndonesian; ++language) {
        if (languageCode(language) == code) return language;
    }
    return Language::kEnglish;
}

std::string languageColumn(const std::string& name, int language)
{
    return name + "_" + std::string(languagePrefix(language), 2);
}

namespace {

// The text between the first and the last quote, or the whole text when it has fewer than two quotes.
std::string unquoted(std::string_view part)
{
    size_t first = part.find('"'), last = part.rfind('"');
    return std::string(first == last ? part : part.substr(first + 1, last - first - 1));
}

}  // namespace

void readStringTable(const std::string& file, Dictionary* table, Array* texts)
{
    std::string bytes = Files::shared().read(file).value_or("");
    for (size_t begin = 0; begin < bytes.size();) {
        // A line without "=" is read as part of the next key. Only the quoted part of a key counts, so blank
        // lines and comments are ignored.
        size_t equals = bytes.find('=', begin);
        if (equals == std::string::npos) break;
        size_t end = std::min(bytes.find_first_of("\r\n", equals), bytes.size());
        std::string_view all = bytes;
        auto value = text(unquoted(all.substr(equals + 1, end - equals - 1)));
        table->set(unquoted(all.substr(begin, equals - begin)), value);
        if (texts) texts->add(value);
        begin = end + 1;
    }
}

std::string shownText(const std::string& written)
{
    return replaceAll(replaceAll(replaceAll(written, "%@", "%s"), "\\n", "\r\n"), "\\", "");
}
