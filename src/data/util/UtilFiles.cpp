/*
 * Reads delimited texts, JSON and XML property lists into the game's dictionaries and arrays. JSON
 * members and property list elements are converted recursively, so nesting in the file reappears
 * as nested containers. Property lists are decrypted first unless the caller says otherwise, and
 * their data elements hold Base64 rows that are decoded into ObjectInfo or animation bytes. Most
 * loaders tell a file without a root, which gives an empty reference, from one without entries,
 * which gives an empty container.
 */
#include "data/files/AESUtil.h"
#include "data/files/JsonTree.h"
#include "data/records/MapObj.h"
#include "data/records/ObjectInfo.h"
#include "data/util/Util.h"
#include "engine/io/Files.h"
#include "engine/io/Xml.h"

// --- Delimited texts

namespace {
template <class Take>
void eachPiece(const std::string& text, char delimiter, Take take)
{
    for (size_t begin = 0; begin < text.size();) {
        // Without another delimiter, find returns the largest size_t, and the minimum turns that
        // into the end of the text. "a||b" yields "a" and "b": the piece between the delimiters
        // has no length and is skipped.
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
    // The outer split comes first, and each part is then split at "|", the default of
    // DodelimiterValue.
    eachPiece(text, '~', [&](const std::string& piece) { objects->add(DodelimiterValue(piece)); });
    return objects;
}

// --- JSON whose texts may stand for lists

Ref<Dictionary> Util::JSonParsingfrompchar(const std::string& text)
{
    auto tree = parseJson(text);
    // Text that can't be parsed gives an empty reference, while "{}" has no child and gives an
    // empty dictionary.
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

void Util::JSONNext(const cJSON* member, Dictionary* into)
{
    for (; member; member = member->next) {
        if (cJSON_IsString(member)) {
            cjSonString(into, member);
        } else if (cJSON_IsNumber(member)) {
            // Numbers become texts of their integer part: 2.7 is stored as "2". Callers that need
            // fractions must write them as strings.
            into->set(member->string, std::to_string(member->valueint));
        } else if (cJSON_IsBool(member)) {
            into->set(member->string, cJSON_IsTrue(member) ? "1" : "0");
        } else if (cJSON_IsObject(member) && member->child) {
            into->set(member->string, JSONChild(member->child));
        } else if (cJSON_IsArray(member)) {
            auto items = make<Array>();
            for (auto* item = member->child; item; item = item->next) {
                // Array items keep their delimiters, as they don't pass through cjSonString.
                // Numbers, booleans and nested arrays among the items are dropped.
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
    // This comes before the splitting, so a shown text may contain "~" and "|".
    if (key == "text") return into->set(key, value);
    // "~" has to be tested before "|", because a list of lists holds both: "a|b~c" becomes [[a,
    // b], [c]]. A value with neither stays a text, so a list of one item arrives as a text and not
    // as an array.
    if (contains(value, "~")) return into->set(key, DodelimiterObject(value));
    if (contains(value, "|")) return into->set(key, DodelimiterValue(value));
    into->set(key, value);
}

// --- Property lists

namespace {

// Decodes a row of an object table. Data of another length gives no value.
std::optional<ObjectInfo> rowOf(const XmlElement& data)
{
    return ObjectInfo::read(decodeBase64(data.text()));
}

void addRecord(Array* records, const XmlElement& element)
{
    if (element.name() != "data") return;
    // Rows that can't be decoded are skipped, so the array may be shorter than the file's list and
    // an index in it need not match the row's place there.
    if (auto row = rowOf(element)) records->add(make<MapObj>(*row));
}

// Declared ahead because valueOf and itemsOf call each other for nested lists.
Ref<Object> valueOf(const XmlElement& element);

Ref<Array> itemsOf(const XmlElement& array)
{
    auto items = make<Array>();
    for (auto item = array.child(); item; item = item.next()) {
        // An array directly inside an array is read by its keys, like a dictionary, and not item
        // by item.
        items->add(item.name() == "array" ? Util::GetDict(item.child()) : valueOf(item));
    }
    return items;
}

Ref<Object> valueOf(const XmlElement& element)
{
    std::string name = element.name();
    if (name == "dict") return Util::GetDict(element.child());
    if (name == "array") return itemsOf(element);
    if (name == "data") {
        auto row = rowOf(element);
        return row ? make<Data>(row->bytes()) : Ref<Data>();
    }
    // Whatever has no branch above becomes a text, numbers included: an integer element holding 5
    // is stored as "5".
    return text(element.text());
}

std::string readXml(const std::string& file, bool encrypted)
{
    return encrypted ? Util::getFileData(file) : Files::shared().read(file).value_or("");
}

}  // namespace

std::string Util::getFileData(const std::string& file)
{
    // A file that can't be read is passed on as an empty text.
    return AESUtil().getDecryptWithRandomKey(Files::shared().read(file).value_or(""));
}

Ref<Dictionary> Util::DoloadArrayContentFromFileDicArray(const std::string& file, bool encrypted)
{
    XmlDocument document(readXml(file, encrypted));
    if (!document.root()) return {};
    return GetDict(document.root().child("dict").child());
}

Ref<Array> Util::DoLoadArrayDictFromFile(const std::string& file, bool encrypted)
{
    std::string xml = readXml(file, encrypted);
    XmlDocument document(xml);
    // An empty text, as from an unreadable file, goes on and gives an empty array. Text that is
    // there but has no root gives an empty reference.
    if (!document.root() && !xml.empty()) return {};
    auto rows = make<Array>();
    for (auto row = document.root().child("array").child("dict"); row; row = row.next("dict")) {
        auto values = make<Dictionary>();
        for (auto key = row.child("key"); key; key = key.next("key"))
            values->set(key.text(), key.next().text());
        rows->add(values);
    }
    return rows;
}

Ref<Dictionary> Util::GetDict(const XmlElement& firstChild)
{
    auto dictionary = make<Dictionary>();
    for (auto key = firstChild; key; key = key.next()) {
        // The loop visits values as well as keys, and this test passes over the values.
        if (key.name() != "key") continue;
        // A last key with nothing after it gets no entry.
        if (auto value = key.next()) dictionary->set(key.text(), valueOf(value));
    }
    return dictionary;
}

Ref<Array> Util::GetArray(const XmlElement& first)
{
    auto rows = make<Array>();
    // Stops at the first element of another name, so rows after it are not read.
    for (auto row = first; row.name() == "data"; row = row.next()) rows->add(valueOf(row));
    return rows;
}

void Util::loadAnimationInfo(const std::string& file, std::map<std::string, AnimationInfo>& into)
{
    XmlDocument document(getFileData(file));
    for (auto key = document.root().child("dict").child("key"); key; key = key.next("key")) {
        const std::string bytes = decodeBase64(key.next().text());
        AnimationInfo info;
        // Entries that aren't data or hold fewer than 16 bytes are left out; of longer ones the
        // first 16 bytes count.
        if (key.next().name() != "data" || bytes.size() < info.size()) continue;
        std::copy_n(bytes.begin(), info.size(), info.begin());
        // Entries are added to what the map holds already, and an equal key is overwritten, so
        // several files can be loaded into one map.
        into[key.text()] = info;
    }
}

Ref<Array> Util::loadObjectList(const std::string& file)
{
    XmlDocument document(getFileData(file));
    if (!document.root()) return {};
    auto records = make<Array>();
    // Keys are ignored; the records keep the order of the file.
    for (auto value = document.root().child("dict").child(); value; value = value.next())
        addRecord(records, value);
    return records;
}

Ref<Array> Util::loadHouseUpgrade(const std::string& file) { return loadObjectList(file); }

Ref<Dictionary> Util::loadLandmarkInfo(const std::string& file)
{
    XmlDocument document(getFileData(file));
    if (!document.root()) return {};
    auto lists = make<Dictionary>();
    for (auto key = document.root().child("dict").child("key"); key; key = key.next("key")) {
        auto records = make<Array>();
        for (auto row = key.next().child(); row; row = row.next()) addRecord(records, row);
        // A landmark whose rows were all skipped still gets its key, with an empty array.
        lists->set(key.text(), records);
    }
    return lists;
}

size_t write_file_data(const void* data, size_t size, size_t count, FILE* file)
{
    return file ? std::fwrite(data, size, count, file) : 0;
}
