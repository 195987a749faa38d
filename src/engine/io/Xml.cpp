#include "engine/io/Xml.h"

#include <algorithm>
#include <deque>
#include <utility>
#include <vector>

#include "engine/core/Text.h"

namespace engine {

struct XmlNode {
    std::string name, text;
    std::vector<std::pair<std::string, std::string>> attributes;
    XmlNode *firstChild = nullptr, *lastChild = nullptr, *next = nullptr;
};

struct XmlDocument::Impl {
    std::deque<XmlNode> nodes{1};  // the first node stands for the document itself
};

namespace {

constexpr const char* kBlanks = " \t\r\n";
constexpr size_t kNone = std::string_view::npos;

std::string utf8(uint32_t character)
{
    std::string bytes;
    if (character < 0x80) return {char(character)};
    for (int shift = character < 0x800 ? 6 : character < 0x10000 ? 12 : 18; shift >= 0; shift -= 6) {
        const uint32_t bits = character >> shift, lead = shift == 6 ? 0xC0 : shift == 12 ? 0xE0 : 0xF0;
        bytes += char(bytes.empty() ? lead | bits : 0x80 | (bits & 0x3F));
    }
    return bytes;
}

// The character for an entity name ("&name;"). "" for an unknown name; the text then stays unchanged.
std::string characterOf(std::string_view name)
{
    constexpr std::pair<std::string_view, char> kNames[] = {
        {"lt", '<'}, {"gt", '>'}, {"amp", '&'}, {"quot", '"'}, {"apos", '\''}};
    for (auto& [known, character] : kNames) {
        if (name == known) return {character};
    }
    if (!name.starts_with('#')) return {};
    const std::string digits(name.substr(1));
    const int64_t number = digits.starts_with('x') ? toInt64Prefixed("0" + digits) : toInt64(digits);
    return number > 0 && number < 0x110000 ? utf8(uint32_t(number)) : std::string();
}

std::string decoded(std::string_view text)
{
    constexpr size_t kLongestName = 10;
    if (text.find('&') == kNone) return std::string(text);
    std::string plain;
    for (size_t at = 0; at < text.size(); ++at) {
        const size_t end = text[at] == '&' ? text.substr(at, kLongestName).find(';') : kNone;
        const std::string character = end == kNone ? "" : characterOf(text.substr(at + 1, end - 1));
        plain += character.empty() ? std::string(1, text[at]) : character;
        if (!character.empty()) at += end;
    }
    return plain;
}

// Reads one tag after another. Open elements are kept in a list instead of by recursion, so deep nesting
// can't overflow the stack. Very deep nesting is refused, since code that walks the tree may recurse.
class XmlReader {
public:
    XmlReader(std::string_view xml, std::deque<XmlNode>& nodes) : xml_(xml), nodes_(nodes), open_{&nodes[0]}
    {}

    bool read()
    {
        constexpr size_t kDeepest = 1000;
        while (at_ < xml_.size()) {
            if (!readPart() || open_.size() > kDeepest) return false;
        }
        return open_.size() == 1;
    }

private:
    bool readPart()
    {
        const std::string_view rest = xml_.substr(at_);
        if (rest[0] != '<') return readText();
        if (rest.starts_with("<![CDATA[")) {
            const size_t end = rest.find("]]>");
            if (end != kNone) open_.back()->text += rest.substr(9, end - 9);
            return skipPast("]]>");
        }
        if (rest.starts_with("<!--")) return skipPast("-->");
        if (rest.starts_with("<?") || rest.starts_with("<!")) return skipPast(">");
        return rest.starts_with("</") ? readEnd() : readStart();
    }

    bool skipPast(std::string_view mark)
    {
        const size_t end = xml_.find(mark, at_);
        at_ = end + mark.size();
        return end != kNone;
    }

    // Reads the text up to the next tag. Text that is only white space is layout and is ignored.
    bool readText()
    {
        const std::string_view text = xml_.substr(at_, xml_.find('<', at_) - at_);
        if (text.find_first_not_of(kBlanks) != kNone) open_.back()->text += decoded(text);
        at_ += text.size();
        return true;
    }

    std::string_view readName()
    {
        const size_t start = at_;
        at_ = std::min(xml_.find_first_of(" \t\r\n=/<>\"'", at_), xml_.size());
        return xml_.substr(start, at_ - start);
    }

    // Returns the next character that isn't white space; 0 at the end.
    char next()
    {
        at_ = std::min(xml_.find_first_not_of(kBlanks, at_), xml_.size());
        return at_ < xml_.size() ? xml_[at_] : '\0';
    }

    bool readEnd()
    {
        at_ += 2;
        if (readName() != open_.back()->name || next() != '>' || open_.size() == 1) return false;
        open_.pop_back();
        ++at_;
        return true;
    }

    bool readStart()
    {
        ++at_;
        XmlNode& node = nodes_.emplace_back();
        node.name = readName();
        if (node.name.empty()) return false;
        XmlNode*& last = open_.back()->lastChild;
        (last ? last->next : open_.back()->firstChild) = &node;
        last = &node;
        while (next() != '>' && next() != '/') {
            if (!readAttribute(node)) return false;
        }
        if (xml_[at_] == '>')
            open_.push_back(&node);
        else if (++at_ == xml_.size() || xml_[at_] != '>')
            return false;
        ++at_;
        return true;
    }

    bool readAttribute(XmlNode& node)
    {
        const std::string_view name = readName();
        if (name.empty() || next() != '=') return false;
        ++at_;
        const char quote = next();
        const size_t start = at_ + 1;
        if (quote != '"' && quote != '\'') return false;
        at_ = xml_.find(quote, start);
        if (at_ == kNone) return false;
        node.attributes.emplace_back(name, decoded(xml_.substr(start, at_ - start)));
        ++at_;
        return true;
    }

    std::string_view xml_;
    size_t at_ = 0;
    std::deque<XmlNode>& nodes_;
    std::vector<XmlNode*> open_;
};

const XmlNode* named(const XmlNode* node, const std::string& name)
{
    while (node && !name.empty() && node->name != name) node = node->next;
    return node;
}

}  // namespace

XmlDocument::XmlDocument() : impl_(std::make_unique<Impl>()) {}

XmlDocument::XmlDocument(const std::string& xml) : XmlDocument() { LoadFromdata(xml.data(), xml.size()); }

bool XmlDocument::LoadFromdata(const char* bytes, size_t length)
{
    impl_->nodes = std::deque<XmlNode>(1);
    if (!bytes || length == 0) return false;
    const std::string upToNul = std::string(bytes, length).c_str();
    if (!XmlReader(replaceAll(replaceAll(upToNul, "\r\n", "\n"), "\r", "\n"), impl_->nodes).read())
        impl_->nodes = std::deque<XmlNode>(1);
    return true;
}

XmlDocument::~XmlDocument() = default;

XmlElement XmlDocument::root() const { return XmlElement(impl_->nodes[0].firstChild); }

std::string XmlElement::name() const { return node_ ? node_->name : std::string(); }

std::string XmlElement::text() const { return node_ ? node_->text : std::string(); }

std::string XmlElement::attribute(const std::string& key) const
{
    if (!node_) return {};
    for (auto& [name, value] : node_->attributes) {
        if (name == key) return value;
    }
    return {};
}

XmlElement XmlElement::child(const std::string& name) const
{
    return XmlElement(node_ ? named(node_->firstChild, name) : nullptr);
}

XmlElement XmlElement::next(const std::string& name) const
{
    return XmlElement(node_ ? named(node_->next, name) : nullptr);
}

}  // namespace engine
