/*
 * Wraps tinyxml2 so that callers need no null checks: an empty XmlElement answers with empty
 * strings and further empty elements, which also ends loops over next(). Elements only point into
 * the tree that XmlDocument owns, so they must not be used after the document is destroyed or
 * loaded again.
 */
#include "engine/io/Xml.h"

#include <tinyxml2.h>

#include "engine/core/Text.h"

namespace engine {

XmlDocument::XmlDocument() : document_(std::make_unique<tinyxml2::XMLDocument>()) {}

XmlDocument::XmlDocument(const std::string& xml) : XmlDocument() { LoadFromdata(xml.data(), xml.size()); }

XmlDocument::~XmlDocument() = default;

bool XmlDocument::LoadFromdata(const char* bytes, size_t length)
{
    document_->Clear();
    if (!bytes || length == 0) return false;
    // CR LF must go first, or each pair would become two line ends. A parse error isn't reported
    // here but leaves root() empty.
    document_->Parse(replaceAll(replaceAll(std::string(bytes, length), "\r\n", "\n"), "\r", "\n").c_str());
    return true;
}

XmlElement XmlDocument::root() const { return XmlElement(document_->RootElement()); }

std::string XmlElement::name() const { return element_ ? element_->Name() : ""; }

std::string XmlElement::text() const
{
    const char* text = element_ ? element_->GetText() : nullptr;
    return text ? text : "";
}

std::string XmlElement::attribute(const std::string& key) const
{
    const char* value = element_ ? element_->Attribute(key.c_str()) : nullptr;
    return value ? value : "";
}

XmlElement XmlElement::child(const std::string& name) const
{
    return XmlElement(element_ ? element_->FirstChildElement(name.empty() ? nullptr : name.c_str())
                               : nullptr);
}

XmlElement XmlElement::next(const std::string& name) const
{
    return XmlElement(element_ ? element_->NextSiblingElement(name.empty() ? nullptr : name.c_str())
                               : nullptr);
}

}  // namespace engine
