#include "engine/io/Xml.h"

#include <tinyxml.h>
#include <algorithm>

#include "engine/core/Text.h"

namespace engine {

struct XmlDocument::Impl {
    TiXmlDocument document;
};

namespace {

// Past the end of the tag that begins at `at`; quoted values may hold any character.
size_t endOfTag(std::string_view xml, size_t at)
{
    while ((at = xml.find_first_of("\"'>", at)) != xml.npos && xml[at] != '>') {
        at = xml.find(xml[at], at + 1);
        if (at == xml.npos) return at;
        ++at;
    }
    return at == xml.npos ? at : at + 1;
}

// The parser recurses into elements, so deep nesting would use up the stack. A text that it might split into
// tags in another way than this count does is refused as well: one with a "<" inside a tag.
bool isTooDeep(std::string_view xml)
{
    constexpr int kDeepest = 1000;
    constexpr std::pair<std::string_view, std::string_view> kSkipped[] = {{"<!--", "-->"},
                                                                          {"<![CDATA[", "]]>"}};
    int depth = 0;
    for (size_t at = xml.find('<'); at != xml.npos && depth <= kDeepest; at = xml.find('<', at)) {
        const std::string_view rest = xml.substr(at);
        auto skipped =
            std::ranges::find_if(kSkipped, [&](auto& marks) { return rest.starts_with(marks.first); });
        if (skipped != std::end(kSkipped)) {
            at = xml.find(skipped->second, at + skipped->first.size());
            continue;
        }
        const size_t end = endOfTag(xml, at);
        const std::string_view tag = rest.substr(0, end - at);
        if (end == xml.npos || tag.find('<', 1) != tag.npos) return true;
        if (tag[1] == '/')
            depth = std::max(0, depth - 1);
        else if (tag[1] != '!' && tag[1] != '?' && !tag.ends_with("/>"))
            ++depth;
        at = end;
    }
    return depth > kDeepest;
}

// The parser steps over as many bytes as a UTF-8 lead byte announces, whatever they are.
bool hasCutCharacter(std::string_view xml)
{
    for (size_t i = 0; i < xml.size(); ++i) {
        const auto lead = uint8_t(xml[i]);
        for (int more = lead >= 0xF0 ? 3 : lead >= 0xE0 ? 2 : lead >= 0xC0 ? 1 : 0; more > 0; --more) {
            if (++i == xml.size() || (xml[i] & 0xC0) != 0x80) return true;
        }
    }
    return false;
}

}  // namespace

XmlDocument::XmlDocument() : impl_(std::make_unique<Impl>()) {}

XmlDocument::XmlDocument(const std::string& xml) : XmlDocument() { LoadFromdata(xml.data(), xml.size()); }

bool XmlDocument::LoadFromdata(const char* bytes, size_t length)
{
    impl_->document.Clear();
    if (!bytes || length == 0) return false;
    const std::string xml(bytes, length);
    const std::string_view upToNul = xml.c_str();
    if (hasCutCharacter(upToNul) || isTooDeep(upToNul)) return true;
    TiXmlBase::SetCondenseWhiteSpace(false);
    std::string text = replaceAll(replaceAll(xml, "\r\n", "\n"), "\r", "\n");
    impl_->document.Parse(text.c_str(), nullptr, TIXML_ENCODING_UTF8);
    if (impl_->document.Error()) impl_->document.Clear();
    return true;
}

XmlDocument::~XmlDocument() = default;

XmlElement XmlDocument::root() const { return XmlElement(impl_->document.RootElement()); }

namespace {
const TiXmlElement* element(const void* node) { return static_cast<const TiXmlElement*>(node); }
}  // namespace

std::string XmlElement::name() const { return node_ ? element(node_)->ValueStr() : std::string(); }

std::string XmlElement::text() const
{
    std::string all;
    if (!node_) return all;
    for (auto* child = element(node_)->FirstChild(); child; child = child->NextSibling()) {
        if (auto* part = child->ToText()) all += part->ValueStr();
    }
    return all;
}

std::string XmlElement::attribute(const std::string& key) const
{
    const char* value = node_ ? element(node_)->Attribute(key.c_str()) : nullptr;
    return value ? value : "";
}

XmlElement XmlElement::child(const std::string& name) const
{
    if (!node_) return {};
    return XmlElement(name.empty() ? element(node_)->FirstChildElement()
                                   : element(node_)->FirstChildElement(name));
}

XmlElement XmlElement::next(const std::string& name) const
{
    if (!node_) return {};
    return XmlElement(name.empty() ? element(node_)->NextSiblingElement()
                                   : element(node_)->NextSiblingElement(name));
}

}  // namespace engine
