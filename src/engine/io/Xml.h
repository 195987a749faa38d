#pragma once

#include <cstddef>
#include <memory>
#include <string>

namespace tinyxml2 {
class XMLDocument;
class XMLElement;
}  // namespace tinyxml2

namespace engine {

// An element of a small XML document: its name, attributes, text and children.
class XmlElement {
public:
    XmlElement() = default;
    explicit operator bool() const { return element_ != nullptr; }
    std::string name() const;
    std::string text() const;  // "" if the element has no text
    std::string attribute(const std::string& key) const;
    // The first child, or the first child with this name.
    XmlElement child(const std::string& name = {}) const;
    XmlElement next(const std::string& name = {}) const;

private:
    friend class XmlDocument;
    explicit XmlElement(const tinyxml2::XMLElement* element) : element_(element) {}
    const tinyxml2::XMLElement* element_ = nullptr;
};

// CR LF and a lone CR each count as one line end. If the text is no valid XML, the document has no root.
class XmlDocument {
public:
    XmlDocument();
    explicit XmlDocument(const std::string& xml);
    ~XmlDocument();
    bool LoadFromdata(const char* bytes, size_t length);  // false for an empty text
    XmlElement root() const;

private:
    std::unique_ptr<tinyxml2::XMLDocument> document_;
};

}  // namespace engine
