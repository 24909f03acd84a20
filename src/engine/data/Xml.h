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

/// An element of an XmlDocument. It must not be used after the document was destroyed. All errors are thrown as an
/// Error that names the document and the line.
class XmlElement {
public:
    std::string_view Name() const;
    std::string Text() const;
    /// Calls the function for each child element, in the order of the document.
    void EachChild(const std::function<void(const XmlElement&)>&) const;

    /// Reads an attribute into `field`, which keeps its value if there is no such attribute.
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

/// An XML document in UTF-8 or UTF-16. The encoding is detected from the bytes, even if the document declares the other
/// one. The bytes must exist as long as the document.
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
    /// `declared` is the encoding that the first line of the document names, even if it isn't UTF-8.
    explicit XmlWriter(std::string_view declared);

    XmlWriter& Open(std::string_view element);
    /// Adds an attribute to the element that was just opened.
    XmlWriter& Attribute(std::string_view name, std::string_view value);
    XmlWriter& Attribute(std::string_view name, int value);
    XmlWriter& Attribute(std::string_view name, float value);  ///< with as few digits as still give the same number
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
