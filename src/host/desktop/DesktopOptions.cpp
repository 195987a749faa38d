/*
 * Turns the command line into a DesktopOptions. parse walks the words once and hands an option
 * that takes a value to parseValue, which passes window sizes on to parseSize. The two helpers
 * return an error text, "" on success, and parse stores it in options.error. The first error ends
 * the walk, so the caller must look at error before it uses the other fields.
 */
#include "host/desktop/DesktopOptions.h"

#include <regex>

#include "engine/core/Text.h"

using engine::formatText;

const char* const DesktopOptions::kUsage = R"(Options of Tillhaven:
  --size WxH        the window's size (1280x720)
  --data FOLDER     where the player's files lie
  --fresh           starts with a new player; the old one's files are kept
  --server URL      plays against the game server at this address instead of the built-in one
  --help            prints this
)";

namespace {

std::string parseSize(const std::string& text, DesktopOptions& options)
{
    constexpr int kLeastWidth = 480, kLeastHeight = 320, kMostWidth = 7680, kMostHeight = 4320;
    std::smatch match;
    if (std::regex_match(text, match, std::regex("([0-9]{1,5})x([0-9]{1,5})"))) {
        // The size is stored before it is checked, so after an error the fields may hold a refused
        // one. Five digits at most keep both numbers within an int.
        int width = options.width = engine::toInt(match.str(1));
        int height = options.height = engine::toInt(match.str(2));
        // 1280x720 passes, as 1280 lies between 720 and 4 * 720 = 2880. 1600x320 fails, as 1600 is
        // more than 1280.
        if (width >= kLeastWidth && width <= kMostWidth && height >= kLeastHeight && height <= kMostHeight &&
            width >= height && width <= 4 * height)
            return {};
    }
    return formatText(
        "--size %s can't be used: sizes from %dx%d to %dx%d work, one to four times as wide as high, such as "
        "1280x720.",
        text, kLeastWidth, kLeastHeight, kMostWidth, kMostHeight);
}

std::string parseValue(const std::string& option, const std::string& value, DesktopOptions& options)
{
    // In "--data --fresh" the folder is missing, and --fresh must not become its name.
    if (value.empty() || value.starts_with("--")) return formatText("%s needs a value.", option);
    if (option == "--size") return parseSize(value, options);
    if (option == "--data") {
        options.folder = value;
    } else {
        // Only --server is left here, as parse passes on just three options.
        options.server = value;
        if (!value.starts_with("http://") && !value.starts_with("https://"))
            return formatText("--server %s isn't an http:// or https:// address.", value);
    }
    return {};
}

}  // namespace

DesktopOptions DesktopOptions::parse(const std::vector<std::string>& words)
{
    DesktopOptions options;
    for (size_t i = 0; i < words.size() && options.error.empty(); ++i) {
        const std::string& word = words[i];
        if (word == "--fresh")
            options.fresh = true;
        else if (word == "--help" || word == "-h")
            options.help = true;
        else if (word == "--size" || word == "--data" || word == "--server")
            options.error = parseValue(word, ++i < words.size() ? words[i] : "", options);
        else
            options.error = formatText("There is no option %s.", word);
    }
    return options;
}
