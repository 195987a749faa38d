/*
 * Parses a source file when constructed, and reads it again as plain text when an error must name
 * a line.
 */
#include "JsonFile.h"

#include <algorithm>
#include <stdexcept>

#include "Source.h"
#include "data/files/JsonUtil.h"

using namespace engine;

JsonFile::JsonFile(std::filesystem::path path) : path_(std::move(path))
{
    std::string text = readFile(path_.string());
    // A list is parsed inside {"list":...} and taken out again, so one parse call serves both
    // kinds of file.
    bool isList = text.find_first_not_of(" \t\r\n") == text.find('[');
    auto parsed = JsonUtil::parse(isList ? "{\"list\":" + text + "}" : text);
    if (!parsed) throw std::runtime_error(path_.string() + " is no valid JSON");
    content_ = isList ? Ref<Object>(parsed->array("list")) : Ref<Object>(parsed);
}

void JsonFile::refuse(const std::string& text, const std::string& why) const
{
    const std::string source = readFile(path_.string());
    // Text that isn't found counts as the end of the file.
    const auto end = source.begin() + std::ptrdiff_t(std::min(source.find(text), source.size()));
    const auto line = 1 + std::count(source.begin(), end, '\n');
    throw std::runtime_error(path_.string() + ":" + std::to_string(line) + ": " + why);
}
