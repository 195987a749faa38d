#pragma once

#include <cstddef>
#include <memory>
#include <string>

namespace engine {

struct XmlNode;

// An element of a small XML text: its name, its text, its children one after another.
class XmlElement {
public:
    XmlElement() = default;
    explicit operator bool() const { return node_ != nullptr; }
    std::string name() const;
    std::string text() const;  // "" when it has none
    std::string attribute(const std::string& key) const;
    XmlElement child(const std::string& name = {}) const;  // the first one, or the first of that name
    XmlElement next(const std::string& name = {}) const;

private:
    friend class XmlDocument;
    explicit XmlElement(const XmlNode* node) : node_(node) {}
    const XmlNode* node_ = nullptr;
};

// CR LF and a lone CR count as a line end. Bytes that aren't XML give a document without a root.
class XmlDocument {
public:
    XmlDocument();
    explicit XmlDocument(const std::string& xml);
    ~XmlDocument();
    bool LoadFromdata(const char* bytes, size_t length);  // false without bytes
    XmlElement root() const;

private:
    struct Impl;
    std::unique_ptr<Impl> impl_;
};

}  // namespace engine
