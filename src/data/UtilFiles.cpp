/*
 * Turns delimited, JSON and property-list text into nested Arrays and Dictionaries, whose leaves
 * are texts except for binary rows. For JSON, JSONChild and JSONNext recurse into each other and
 * leave strings to cjSonString, which may split them into lists. Property lists come through
 * readXml, decrypted on request; GetDict, valueOf and itemsOf then call one another as deep as the
 * nesting goes, while DoLoadArrayDictFromFile reads flat rows by itself.
 */
#include "data/AESUtil.h"
#include "data/JsonTree.h"
#include "data/Util.h"
#include "engine/Files.h"
#include "engine/Xml.h"

// --- Delimited texts

namespace {
template <class Take>
void eachPiece(const std::string& text, char delimiter, Take take)
{
    // Empty pieces are skipped, so "a||b|" yields just "a" and "b", and a piece's index need not
    // be its field number.
    for (size_t begin = 0; begin < text.size();) {
        size_t end = std::min(text.find(delimiter, begin), text.size());
        if (end > begin) take(text.substr(begin, end - begin));
        begin = end + 1;
    }
}
}  // namespace

Ref<Array> Util::DodelimiterValue(const std::string& text, char delimiter)
{
    auto pieces = make<Array>();
    eachPiece(text, delimiter, [&](std::string piece) { pieces->add(std::move(piece)); });
    return pieces;
}

Ref<Array> Util::DodelimiterObject(const std::string& text)
{
    auto objects = make<Array>();
    eachPiece(text, '~', [&](const std::string& piece) { objects->add(DodelimiterValue(piece)); });
    return objects;
}

// --- JSON whose texts may stand for lists

Ref<Dictionary> Util::JSonParsingfrompchar(const std::string& text)
{
    // Null means that the text did not parse; an empty object gives an empty dictionary.
    auto tree = parseJson(text);
    return tree ? JSONChild(tree->child) : Ref<Dictionary>();
}

Ref<Dictionary> Util::JSonParsing(const std::string& file)
{
    return JSonParsingfrompchar(Files::shared().read(file).value_or(""));
}

Ref<Dictionary> Util::JSONChild(const cJSON* firstMember)
{
    auto dictionary = make<Dictionary>();
    JSONNext(firstMember, dictionary);
    return dictionary;
}

// JSON nulls and empty objects match no branch, so their keys are not set, whereas an empty array
// is stored as an empty list.
void Util::JSONNext(const cJSON* member, Dictionary* into)
{
    for (; member; member = member->next) {
        if (cJSON_IsString(member)) {
            cjSonString(into, member);
        } else if (cJSON_IsNumber(member)) {
            // The fraction is dropped: 2.7 is stored as "2".
            into->set(member->string, std::to_string(member->valueint));
        } else if (cJSON_IsBool(member)) {
            into->set(member->string, cJSON_IsTrue(member) ? "1" : "0");
        } else if (cJSON_IsObject(member) && member->child) {
            into->set(member->string, JSONChild(member->child));
        } else if (cJSON_IsArray(member)) {
            auto items = make<Array>();
            // Strings in an array are not split at delimiters. Numbers, booleans, nested arrays
            // and empty objects drop out.
            for (auto* item = member->child; item; item = item->next) {
                if (cJSON_IsString(item)) items->add(item->valuestring);
                if (cJSON_IsObject(item) && item->child) items->add(JSONChild(item->child));
            }
            into->set(member->string, std::move(items));
        }
    }
}

void Util::cjSonString(Dictionary* into, const cJSON* member)
{
    std::string key = member->string, value = member->valuestring;
    // Delimiters under this key stay part of the text.
    if (key == "text") return into->set(key, value);
    // Tested before "|" because such a text can hold both: "1|2~3|4" becomes two lists of two
    // texts.
    if (contains(value, "~")) return into->set(key, DodelimiterObject(value));
    if (contains(value, "|")) return into->set(key, DodelimiterValue(value));
    into->set(key, value);
}

// --- Property lists

namespace {

// A row of an object table. Other lengths are no rows.
constexpr size_t kRowLength = 360;

Ref<Data> rowOf(const XmlElement& data)
{
    // An editor may have broken the Base64 text into indented lines.
    std::string text = data.text();
    std::erase_if(text, [](char c) { return c == ' ' || c == '\t' || c == '\n'; });
    std::string bytes = base64_decode(text);
    return bytes.size() == kRowLength ? make<Data>(std::move(bytes)) : Ref<Data>();
}

// Declared ahead because itemsOf and valueOf call each other.
Ref<Object> valueOf(const XmlElement& element);

Ref<Array> itemsOf(const XmlElement& array)
{
    auto items = make<Array>();
    for (auto item = array.child(); item; item = item.next()) {
        items->add(item.name() == "array" ? Util::GetDict(item.child()) : valueOf(item));
    }
    return items;
}

Ref<Object> valueOf(const XmlElement& element)
{
    std::string name = element.name();
    if (name == "dict") return Util::GetDict(element.child());
    if (name == "array") return itemsOf(element);
    if (name == "data") return rowOf(element);
    return text(element.text());
}

std::string readXml(const std::string& file, bool encrypted)
{
    return encrypted ? Util::getFileData(file) : Files::shared().read(file).value_or("");
}

}  // namespace

std::string Util::getFileData(const std::string& file)
{
    return AESUtil().getDecryptWithRandomKey(Files::shared().read(file).value_or(""));
}

Ref<Dictionary> Util::DoloadArrayContentFromFileDicArray(const std::string& file, bool encrypted)
{
    XmlDocument document(readXml(file, encrypted));
    // Without a root element the result is null rather than an empty dictionary.
    if (!document.root()) return {};
    return GetDict(document.root().child("dict").child());
}

Ref<Array> Util::DoLoadArrayDictFromFile(const std::string& file, bool encrypted)
{
    auto rows = make<Array>();
    XmlDocument document(readXml(file, encrypted));
    for (auto row = document.root().child("array").child("dict"); row; row = row.next("dict")) {
        auto values = make<Dictionary>();
        // Values are taken as plain text whatever their tag, so an integer 5 becomes "5";
        // next("key") steps over them.
        for (auto key = row.child("key"); key; key = key.next("key"))
            values->set(key.text(), key.next().text());
        rows->add(values);
    }
    return rows;
}

Ref<Dictionary> Util::GetDict(const XmlElement& firstChild)
{
    auto dictionary = make<Dictionary>();
    // A key takes the element right after it as its value, whatever that element's name, and the
    // walk resumes behind the pair. Other elements are passed over, and a last key without a value
    // is left out.
    for (auto key = firstChild; key;) {
        auto value = key.next();
        if (key.name() != "key") {
            key = value;
            continue;
        }
        if (!value) break;
        dictionary->set(key.text(), valueOf(value));
        key = value.next();
    }
    return dictionary;
}

Ref<Array> Util::loadObjectList(const std::string&)
{
    NOT_BUILT();
    return {};
}
Ref<Array> Util::loadHouseUpgrade(const std::string&)
{
    NOT_BUILT();
    return {};
}
Ref<Dictionary> Util::loadLandmarkInfo(const std::string&)
{
    NOT_BUILT();
    return {};
}
