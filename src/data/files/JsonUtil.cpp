/*
 * Turns JSON text into nested dictionaries, arrays and texts, and writes such objects back as
 * JSON. Reading takes two passes: cJSON builds the tree, then a second scan of the same text
 * attaches the original digits to number nodes that a double could round. The tree is then
 * converted by makeDictionary, makeArray and valueOf, which call each other for nested values;
 * integerOf prefers the attached digits. Writing recurses through writeValue and writeMember,
 * which append to one shared string.
 */
#include "data/files/JsonUtil.h"

#include <cstring>

#include "data/files/JsonTree.h"

namespace {

// Returns the numbers of a well-formed JSON text one after another.
class NumberReader {
public:
    // Only the pointer is kept, and the views from next() point into the same text, so the text
    // must outlive both.
    explicit NumberReader(const std::string& text) : at_(text.c_str()) {}

    std::string_view next()
    {
        // Digits inside keys and text values must not count as numbers, so quoted parts are
        // skipped whole. At the end of the text the result is an empty view.
        while (*at_ && !isPart(*at_)) {
            if (*at_ == '"') skipText();
            ++at_;
        }
        const char* begin = at_;
        while (isPart(*at_) || *at_ == '.' || *at_ == 'e' || *at_ == 'E') ++at_;
        return {begin, size_t(at_ - begin)};
    }

private:
    static bool isPart(char c) { return (c >= '0' && c <= '9') || c == '-' || c == '+'; }
    void skipText()
    {
        for (++at_; *at_ && *at_ != '"'; ++at_) {
            // An escaped quote doesn't end the text, so the character after a backslash is passed
            // over unseen.
            if (*at_ == '\\' && at_[1]) ++at_;
        }
        // next() advances once more after this call. Stepping back from the NUL makes that step
        // land on the NUL instead of beyond it.
        if (!*at_) --at_;
    }

    const char* at_;
};

// cJSON keeps the kind in the low byte and uses higher bits for flags, which would upset a plain
// comparison.
int kindOf(const cJSON* node) { return node->type & 0xFF; }

constexpr size_t kExactDigits = 15;  // a double holds every number of up to 15 digits exactly

// Walks the tree depth first, which is the order of the numbers in the text. Each number node must
// take exactly one value from the reader, even if the value isn't kept, or all later nodes would
// get the wrong digits.
void keepDigits(cJSON* node, NumberReader& numbers)
{
    for (; node; node = node->next) {
        if (kindOf(node) == cJSON_Number) {
            std::string_view digits = numbers.next();
            // The length includes a sign and a decimal point, so the test errs toward keeping the
            // text: -123456789012345 has 16 characters and is copied, though a double could hold
            // it.
            if (digits.size() <= kExactDigits && digits.find_first_of("eE") == std::string_view::npos)
                continue;
            // The memory must come from cJSON's allocator, since cJSON's deallocator releases it.
            auto* copy = static_cast<char*>(cJSON_malloc(digits.size() + 1));
            // Without memory the node falls back to its double; the reader has already moved on,
            // so later numbers still match.
            if (!copy) continue;
            std::memcpy(copy, digits.data(), digits.size());
            copy[digits.size()] = '\0';
            node->valuestring = copy;  // cJSON frees the text with the node
        } else if (node->child) {
            keepDigits(node->child, numbers);
        }
    }
}

int countOf(const cJSON* node)
{
    int count = 0;
    for (; node; node = node->next) ++count;
    return count;
}

Ref<Object> valueOf(const cJSON* node)
{
    switch (kindOf(node)) {
        case cJSON_String:
            return text(node->valuestring);
        case cJSON_Number:
            // 12.7 becomes "12", as integerOf drops the decimals.
            return text(std::to_string(integerOf(node)));
        case cJSON_True:
            return text("1");
        case cJSON_False:
            return text("0");
        case cJSON_Object:
            return JsonUtil::makeDictionary(node->child);
        case cJSON_Array:
            return JsonUtil::makeArray(node->child);
        default:
            // JSON null ends here. makeDictionary leaves out a member without a value.
            return {};
    }
}

void writeText(std::string& out, const std::string& text)
{
    out += '"';
    // The cast matters where char is signed: bytes of UTF-8 sequences from 0x80 up would be
    // negative and look like control characters.
    auto plain = [](char c) { return static_cast<unsigned char>(c) >= 0x20 && c != '"' && c != '\\'; };
    for (auto at = text.begin(); at != text.end(); ++at) {
        // Copies a whole run of plain characters at once. For a"b the first round appends a and
        // the escaped quote, the second appends b.
        auto special = std::find_if_not(at, text.end(), plain);
        out.append(at, special);
        // Leaving here keeps the loop from advancing an iterator that is already at the end.
        if ((at = special) == text.end()) break;
        const char character = *at;
        auto byte = static_cast<unsigned char>(character);
        switch (character) {
            case '"':
                out += "\\\"";
                break;
            case '\\':
                out += "\\\\";
                break;
            case '\b':
                out += "\\b";
                break;
            case '\f':
                out += "\\f";
                break;
            case '\n':
                out += "\\n";
                break;
            case '\r':
                out += "\\r";
                break;
            case '\t':
                out += "\\t";
                break;
            default:
                out += formatText("\\u00%c%c", "01"[byte >> 4], "0123456789abcdef"[byte & 15]);
        }
    }
    out += '"';
}

void writeMember(std::string& out, const std::string& key, const Object* value);

// A null value appends nothing, which is how makeString returns "" for null.
void writeValue(std::string& out, const Object* value)
{
    if (auto* string = as<const String>(value)) {
        writeText(out, string->get());
    } else if (auto* dictionary = as<const Dictionary>(value)) {
        out += '{';
        for (auto& [key, member] : *dictionary) {
            // No written member ends in an opening brace, so finding one at the end means that
            // this is the first member.
            if (out.back() != '{') out += ',';
            writeMember(out, key, member.get());
        }
        out += '}';
    } else if (auto* array = as<const Array>(value)) {
        out += '[';
        for (auto& item : *array) {
            if (out.back() != '[') out += ',';
            writeValue(out, item.get());
        }
        out += ']';
    } else if (value) {
        out += "\"\"";  // other values can't be written; an empty text keeps the JSON valid
    }
}

void writeMember(std::string& out, const std::string& key, const Object* value)
{
    writeText(out, key);
    out += ':';
    writeValue(out, value);
}

}  // namespace

JsonTree parseJson(const std::string& text)
{
    // strlen stops at the first NUL, as NumberReader does, so both passes see the same text; the
    // added 1 covers the terminator.
    JsonTree tree(cJSON_ParseWithLength(text.c_str(), std::strlen(text.c_str()) + 1));  // a NUL ends the text
    if (!tree || !cJSON_IsObject(tree.get())) return {};
    NumberReader numbers(text);
    keepDigits(tree->child, numbers);
    return tree;
}

// 9007199254740993 has 16 digits and is read from its text; as a double it would end in 2.
int64_t integerOf(const cJSON* number)
{
    if (number->valuestring) return toInt64(number->valuestring);
    return static_cast<int64_t>(number->valuedouble);
}

// The temporary tree lives until the end of the full expression, so its nodes stay valid during
// the conversion.
Ref<Dictionary> JsonUtil::parse(const std::string& text) { return parse(parseJson(text).get()); }

Ref<Dictionary> JsonUtil::parse(const cJSON* object)
{
    // A null object gives a null result, while an empty JSON object gives an empty dictionary.
    return object ? makeDictionary(object->child) : Ref<Dictionary>();
}

Ref<Dictionary> JsonUtil::makeDictionary(const cJSON* member)
{
    auto dictionary = make<Dictionary>();
    dictionary->reserve(countOf(member));
    for (; member; member = member->next) {
        if (auto value = valueOf(member)) dictionary->set(member->string, std::move(value));
    }
    return dictionary;
}

Ref<Array> JsonUtil::makeArray(const cJSON* element)
{
    auto array = make<Array>();
    array->reserve(countOf(element));
    // Null elements are handed to add() too, unlike null members in makeDictionary.
    for (; element; element = element->next) array->add(valueOf(element));
    return array;
}

std::string JsonUtil::makeString(const Dictionary* dictionary) { return makeSubString(dictionary); }

std::string JsonUtil::makeSubString(const std::string& key, const Object* value)
{
    std::string out;
    writeMember(out, key, value);
    return out;
}

std::string JsonUtil::makeSubString(const Object* value)
{
    std::string out;
    writeValue(out, value);
    return out;
}
