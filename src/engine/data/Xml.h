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

/// An element of a document that is being read, valid as long as that. Whatever fails throws an Error that names the
/// document and the line.
class XmlElement {
public:
    std::string_view Name() const;
    std::string Text() const;
    /// In their order.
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

/// Read by what its bytes are, UTF-8 or UTF-16, whatever it declares. It doesn't keep a copy of them.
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

/// Writes elements into each other, indented, in UTF-8.
class XmlWriter {
public:
    /// `declared`: the encoding that its first line names.
    explicit XmlWriter(std::string_view declared);

    XmlWriter& Open(std::string_view element);
    /// Of the element that was just opened.
    XmlWriter& Attribute(std::string_view name, std::string_view value);
    XmlWriter& Attribute(std::string_view name, int value);
    XmlWriter& Attribute(std::string_view name, float value);  ///< as short as reads back the same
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
