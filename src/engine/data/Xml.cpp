/*
 * Reads XML through pugixml and writes it into a string. XmlDocument owns the parsed tree, and
 * XmlElement is a light handle: a node pointer and a reference to the document, through which its
 * errors get a line number. XmlWriter appends to one string, where `open` holds the names of
 * unclosed elements and `last` tells whether the latest start tag still lacks its end. So
 * attributes must follow Open directly, before Text or a child.
 */
#include "engine/data/Xml.h"

#include <fmt/format.h>

#include <algorithm>
#include <pugixml.hpp>
#include <utility>

#include "engine/base/Error.h"
#include "engine/base/Letters.h"
#include "engine/base/NumberIn.h"

struct XmlDocument::Tree : pugi::xml_document {
    bool isWide = false;
};

XmlDocument::XmlDocument(std::string_view bytes, std::string_view name)
    : tree(std::make_unique<Tree>()), bytes(bytes), name(name) {
    // Whitespace alone is kept only if it is all that an element contains: "<a> </a>" has the text
    // " ", but indentation between elements vanishes.
    auto result = tree->load_buffer(bytes.data(), bytes.size(), pugi::parse_default | pugi::parse_ws_pcdata_single);
    // Must be set before the call of Fail, which uses it to turn the offset into a position in the
    // bytes.
    tree->isWide = result.encoding == pugi::encoding_utf16_le || result.encoding == pugi::encoding_utf16_be;
    if (!result) Fail(result.offset, result.description());
}

XmlDocument::~XmlDocument() = default;

XmlElement XmlDocument::Root() const {
    return {*this, tree->document_element().internal_object()};
}

void XmlDocument::Fail(std::ptrdiff_t offset, std::string_view what) const {
    auto before = bytes.substr(0, std::size_t(std::max<std::ptrdiff_t>(offset, 0)) * (tree->isWide ? 2 : 1));
    throw Error(fmt::format("{}:{}: {}", name, std::ranges::count(before, '\n') + 1, what));
}

std::string_view XmlElement::Name() const {
    return pugi::xml_node(node).name();
}

std::string XmlElement::Text() const {
    return pugi::xml_node(node).text().get();
}

void XmlElement::EachChild(const std::function<void(const XmlElement&)>& visit) const {
    for (auto child : pugi::xml_node(node))
        if (child.type() == pugi::node_element) visit({document, child.internal_object()});
}

void XmlElement::Fail(std::string_view what) const {
    document.Fail(pugi::xml_node(node).offset_debug(), what);
}

void XmlElement::Read(const char* attribute, std::string& field) const {
    if (auto found = pugi::xml_node(node).attribute(attribute)) field = found.value();
}

// A missing attribute leaves the field alone, and so does a text that isn't accepted, since the
// exception comes before the assignment. "+5" is read like "5".
template <class Number>
void XmlElement::ReadNumber(const char* attribute, Number& field) const {
    auto found = pugi::xml_node(node).attribute(attribute);
    if (!found) return;
    auto text = Trimmed(found.value());
    if (text.starts_with('+')) text.remove_prefix(1);
    auto number = NumberIn<Number>(text);
    if (!number) Fail(fmt::format("{}.{} can't be \"{}\"", Name(), attribute, found.value()));
    field = *number;
}

void XmlElement::Read(const char* attribute, int& field) const {
    ReadNumber(attribute, field);
}

void XmlElement::Read(const char* attribute, float& field) const {
    ReadNumber(attribute, field);
}

XmlWriter::XmlWriter(std::string_view declared)
    : written(fmt::format("<?xml version=\"1.0\" encoding=\"{}\"?>", declared)) {}

void XmlWriter::NewLine() {
    written += '\n';
    // `open` holds just the surrounding elements here: Open adds its name afterwards, and Close
    // removes its name first, so that both tags of an element line up.
    written.append(2 * open.size(), ' ');
}

/// Also escapes line ends and tabs, which readers would otherwise turn into spaces.
void XmlWriter::Escape(std::string_view text) {
    for (char letter : text) switch (letter) {
            case '&':
                written += "&amp;";
                break;
            case '<':
                written += "&lt;";
                break;
            case '>':
                written += "&gt;";
                break;
            case '"':
                written += "&quot;";
                break;
            case '\n':
                written += "&#xA;";
                break;
            case '\r':
                written += "&#xD;";
                break;
            case '\t':
                written += "&#x9;";
                break;
            default:
                written += letter;
        }
}

XmlWriter& XmlWriter::Open(std::string_view element) {
    if (std::exchange(last, Last::Tag) == Last::Tag) written += '>';
    NewLine();
    written += '<';
    written += open.emplace_back(element);
    return *this;
}

XmlWriter& XmlWriter::Attribute(std::string_view name, std::string_view value) {
    written += fmt::format(" {}=\"", name);
    Escape(value);
    written += '"';
    return *this;
}

XmlWriter& XmlWriter::Attribute(std::string_view name, int value) {
    return Attribute(name, std::to_string(value));
}

XmlWriter& XmlWriter::Attribute(std::string_view name, float value) {
    return Attribute(name, fmt::format("{}", value));
}

XmlWriter& XmlWriter::Text(std::string_view text) {
    // Leaves the start tag unfinished, so that Close can still shorten the element to " />".
    if (text.empty()) return *this;
    if (std::exchange(last, Last::Text) == Last::Tag) written += '>';
    Escape(text);
    return *this;
}

// Needs an open element, since back() of an empty vector is undefined. After Open("a"), Open("b")
// and two calls of Close, `b` is "<b />" and `a` has its end tag on a new line. After text there
// is no new line, as it would become part of the text.
XmlWriter& XmlWriter::Close() {
    std::string element = std::move(open.back());
    open.pop_back();
    if (last == Last::Child) NewLine();
    written += std::exchange(last, Last::Child) == Last::Tag ? " />" : "</" + element + ">";
    return *this;
}
