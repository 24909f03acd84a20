#pragma once

#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace pugi {
struct xml_node_struct;
}
class XmlDocument;

/// An element of an XmlDocument, valid as long as the document. Whatever fails throws an Error that names the document
/// and the line.
class XmlElement {
public:
    std::string_view Name() const;
    std::string Text() const;
    /// Visits the child elements in document order.
    void EachChild(const std::function<void(const XmlElement&)>&) const;

    /// The field keeps its value when there is no such attribute.
    void Read(const char* attribute, std::string& field) const;
    void Read(const char* attribute, int& field) const;
    void Read(const char* attribute, float& field) const;

    [[noreturn]] void Fail(std::string_view what) const;

private:
    friend class XmlDocument;
    XmlElement(const XmlDocument& document, pugi::xml_node_struct* node) : document(document), node(node) {}
    template <class Number>
    void ReadNumber(const char* attribute, Number& field) const;

    const XmlDocument& document;
    pugi::xml_node_struct* node;
};

/// A document that is read as UTF-8 or UTF-16, by what its bytes are and not by what it declares. They must stay valid
/// as long as the document.
class XmlDocument {
public:
    XmlDocument(std::string_view bytes, std::string_view name);
    ~XmlDocument();
    XmlElement Root() const;

private:
    friend class XmlElement;
    [[noreturn]] void Fail(std::ptrdiff_t offset, std::string_view what) const;

    struct Tree;
    std::unique_ptr<Tree> tree;
    std::string_view bytes;
    std::string name;
};

/// Writes nested XML elements, indented, in UTF-8.
class XmlWriter {
public:
    /// `declared`: the encoding that its first line names.
    explicit XmlWriter(std::string_view declared);

    XmlWriter& Open(std::string_view element);
    /// Adds an attribute to the element that was just opened.
    XmlWriter& Attribute(std::string_view name, std::string_view value);
    XmlWriter& Attribute(std::string_view name, int value);
    XmlWriter& Attribute(std::string_view name, float value);  ///< with the fewest digits that read back the same
    XmlWriter& Text(std::string_view);
    XmlWriter& Close();

    const std::string& Written() const { return written; }

private:
    void Escape(std::string_view);
    void NewLine();

    enum class Last { Tag, Text, Child };
    std::string written;
    std::vector<std::string> open;
    Last last = Last::Child;
};
