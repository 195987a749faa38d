/*
 * Turns property list XML into engine objects and back. valueOf() walks the parsed elements
 * recursively and write() does the reverse, but not every kind survives the round trip: numbers,
 * booleans and dates come back as strings. Above this sits a cache by file name, which
 * readDictionary() uses: it parses a file again only when its stamp has changed.
 */
#include <unordered_map>

#include "engine/core/Log.h"
#include "engine/core/Single.h"
#include "engine/io/Files.h"
#include "engine/io/Xml.h"

namespace engine {

namespace {

constexpr int kDeepest = 64;  // lists nested deeper than this are refused as damaged or hostile

Ref<Object> valueOf(const XmlElement& element, int depth)
{
    // The root has depth 0, so depth 64 is still read. An element at depth 65 yields null, while
    // the lists around it are kept.
    if (depth > kDeepest) return nullptr;
    std::string kind = element.name();
    if (kind == "dict") {
        auto dictionary = make<Dictionary>();
        // Visits each child, so values are passed over here and read only as the sibling of their
        // key. A key followed directly by another key has no value and is left out.
        for (XmlElement key = element.child(); key; key = key.next()) {
            if (key.name() != "key") continue;
            XmlElement value = key.next();
            if (!value) break;
            if (value.name() != "key") dictionary->set(key.text(), valueOf(value, depth + 1));
        }
        return dictionary;
    }
    if (kind == "array") {
        auto array = make<Array>();
        for (XmlElement item = element.child(); item; item = item.next())
            array->add(valueOf(item, depth + 1));
        return array;
    }
    if (kind == "true") return text("1");
    if (kind == "false") return text("0");
    if (kind == "data") return make<Data>(decodeBase64(element.text()));
    if (kind == "string" || kind == "integer" || kind == "real" || kind == "date")
        return text(element.text());
    return nullptr;
}

std::string escaped(const std::string& text)
{
    // The ampersand goes first, or the one in a fresh "&lt;" would be escaped again to "&amp;lt;".
    return replaceAll(replaceAll(replaceAll(text, "&", "&amp;"), "<", "&lt;"), ">", "&gt;");
}

void write(const Object* value, std::string& xml)
{
    if (auto* dictionary = as<const Dictionary>(value)) {
        xml += "<dict>\n";
        for (auto& [key, item] : *dictionary) {
            xml += "<key>" + escaped(key) + "</key>";
            write(item.get(), xml);
        }
        xml += "</dict>\n";
    } else if (auto* array = as<const Array>(value)) {
        xml += "<array>\n";
        for (auto& item : *array) write(item.get(), xml);
        xml += "</array>\n";
    } else if (auto* data = as<const Data>(value)) {
        xml += "<data>" + encodeBase64(data->bytes()) + "</data>\n";
    } else {
        xml += "<string>" + escaped(textOf(value)) + "</string>\n";
    }
}

// The parsed content of a file, with the file's stamp at that time.
struct Parsed {
    uint64_t stamp = 0;  // 0 if there was no file
    Ref<Object> value;
};

struct Kept {
    std::unordered_map<std::string, Parsed> lists;
};

Object* readCached(const std::string& file)
{
    const Files& files = Files::shared();
    auto [entry, unknown] = single<Kept>()->lists.try_emplace(file);
    Parsed& known = entry->second;
    // Taken before the file is read: if the file changes in between, the next call sees another
    // stamp and parses again. Failures are kept too, so a missing or broken file is logged once
    // per stamp.
    const uint64_t stamp = files.stamp(file);
    if (unknown || known.stamp != stamp) {
        known = {stamp, stamp ? parsePropertyList(files.read(file).value_or("")) : nullptr};
        if (!known.value) logLine(stamp ? "%s is no property list" : "no property list %s", file);
    }
    return known.value.get();
}

}  // namespace

Ref<Object> parsePropertyList(const std::string& xml)
{
    XmlDocument document(xml);
    XmlElement root = document.root();
    if (root.name() == "plist") root = root.child();
    return root ? valueOf(root, 0) : nullptr;
}

Ref<Dictionary> readDictionary(const std::string& file) { return as<Dictionary>(readCached(file)); }

std::string writePropertyList(const Object* value)
{
    std::string xml = "<?xml version=\"1.0\" encoding=\"UTF-8\"?>\n<plist version=\"1.0\">\n";
    write(value, xml);
    return xml + "</plist>\n";
}

}  // namespace engine
