#include "engine/io/Xml.h"

#include <tinyxml.h>

#include "engine/core/Text.h"

namespace engine {

struct XmlDocument::Impl {
    TiXmlDocument document;
};

namespace {

// The parser goes down with the elements: a text of nothing but beginnings would use up the stack.
bool isTooDeep(const std::string& xml)
{
    constexpr int kDeepest = 1000;
    int depth = 0;
    for (size_t i = 0; i + 1 < xml.size() && depth <= kDeepest; ++i) {
        if (xml[i] == '<' && xml[i + 1] != '!' && xml[i + 1] != '?') depth += xml[i + 1] == '/' ? -1 : 1;
        if (xml[i] == '/' && xml[i + 1] == '>') --depth;
    }
    return depth > kDeepest;
}

}  // namespace

XmlDocument::XmlDocument(const std::string& xml) : impl_(std::make_unique<Impl>())
{
    if (isTooDeep(xml)) return;
    TiXmlBase::SetCondenseWhiteSpace(false);
    std::string text = replaceAll(replaceAll(xml, "\r\n", "\n"), "\r", "\n");
    impl_->document.Parse(text.c_str(), nullptr, TIXML_ENCODING_UTF8);
    if (impl_->document.Error()) impl_->document.Clear();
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
