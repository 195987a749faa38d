/*
 * Builds a property list from nested strings: the first two functions return fragments, and
 * plistDocument wraps the root one.
 */
#pragma once

#include <map>
#include <sstream>
#include <string>

// Functions that write a property list as text.
namespace art {

inline std::string plistText(const std::string& text) { return "<string>" + text + "</string>"; }

inline std::string plistDictionary(const std::map<std::string, std::string>& values)
{
    std::string all = "<dict>";
    // Values go in unchanged, so each must already be an element, such as plistText returns.
    for (const auto& [key, value] : values) all += "<key>" + key + "</key>" + value + "\n";
    return all + "</dict>";
}

inline std::string plistDocument(const std::string& root)
{
    return "<?xml version=\"1.0\" encoding=\"UTF-8\"?>\n<plist version=\"1.0\">\n" + root + "\n</plist>\n";
}

}  // namespace art
