/*
 * Turns JSON and YAML texts into a `Value` tree and writes such a tree as JSON. Both parsers
 * deliver events, from which a `Builder` adds each value to the innermost list or map that is
 * still open. The YAML reader also has to tell names from values, copy anchored values and note
 * line numbers. Nesting, and for YAML the number of values, is limited while the text is read. A
 * text that can't be read ends in an `Error` that begins with the document's name, and for YAML
 * with the line.
 */
#include "engine/data/Document.h"

#include <fmt/format.h>
#include <yaml.h>

#include <algorithm>
#include <cmath>
#include <map>
#include <memory>
#include <nlohmann/json.hpp>
#include <utility>

#include "engine/base/Error.h"
#include "engine/base/NumberIn.h"
#include "engine/base/Utf8.h"

namespace {

constexpr std::size_t deepest = 200;         // deeper nesting is an error; the game's own documents stay below 30
constexpr std::size_t mostValues = 500'000;  // larger YAML is an error: with references, a few lines can mean billions

/// Builds the value while a parser reads the text. It isn't recursive, so deep nesting can't overflow the stack.
struct Builder {
    Value root;
    // These pointers stay valid because only the innermost list or map grows; the ones around it,
    // whose items could move in memory, get nothing new until it has ended.
    std::vector<Value*> open;  // the lists and maps that haven't ended yet, the innermost last
    std::string name;          // the name of the next member of a map

    Value& Place(Value value) {
        if (open.empty()) return root = std::move(value);
        if (auto* list = std::get_if<Value::List>(&open.back()->data)) return list->emplace_back(std::move(value));
        // The member takes `name` with it, so the name must be set before each value.
        return open.back()->AsMap().emplace_back(Member{std::move(name), std::move(value)}).value;
    }
};

struct JsonReader : nlohmann::json_sax<nlohmann::json>, Builder {
    std::string problem;

    bool Open(Value value) {
        open.push_back(&Place(std::move(value)));
        if (open.size() <= deepest) return true;
        // Returning false makes the parser stop, so `problem` must be set first; ParseJson puts it
        // into the error.
        problem = "lists and maps are nested too deep in it";
        return false;
    }
    bool Close() {
        open.pop_back();
        return true;
    }

    bool null() override { return Place({}), true; }
    bool boolean(bool v) override { return Place(v), true; }
    bool number_integer(number_integer_t v) override { return Place(std::int64_t(v)), true; }
    bool number_unsigned(number_unsigned_t v) override {
        // The parser passes whole numbers without a minus sign here. Above 9223372036854775807
        // they don't fit into an int64 and become a double, which may round them.
        return Place(v <= std::uint64_t(INT64_MAX) ? Value(std::int64_t(v)) : Value(double(v))), true;
    }
    bool number_float(number_float_t v, const string_t&) override { return Place(double(v)), true; }
    bool string(string_t& v) override { return Place(std::move(v)), true; }
    bool binary(binary_t&) override { return false; }
    bool start_object(std::size_t) override { return Open(Value::Map()); }
    bool end_object() override { return Close(); }
    bool start_array(std::size_t) override { return Open(Value::List()); }
    bool end_array() override { return Close(); }
    bool key(string_t& v) override {
        name = std::move(v);
        return true;
    }
    bool parse_error(std::size_t, const std::string&, const nlohmann::detail::exception& error) override {
        problem = error.what();
        return false;
    }
};

/// The value of a text that isn't in quotes.
Value FromPlain(const std::string& text) {
    if (text.empty() || text == "~" || text == "null") return {};
    if (text == "true") return true;
    if (text == "false") return false;
    // Whole numbers are tried first, so that 12 doesn't become 12.0. A number that isn't finite
    // stays a text; AppendNumber would refuse it.
    if (auto whole = NumberIn<std::int64_t>(text)) return *whole;
    if (auto number = NumberIn<double>(text); number && std::isfinite(*number)) return *number;
    return text;
}

struct YamlReader : Builder {
    std::map<std::string, Value> anchored;  // the values with an anchor, to which others may refer
    std::vector<std::string> anchors;       // those of the `open` lists and maps; empty for most
    // One flag is enough for all levels: Add clears it before a nested list or map opens, so when
    // that ends, the outer map expects a name again.
    bool isNamed = false;                   // whether the `name` of the next member was read
    std::size_t count = 0;
    bool isOver = false;

    bool ExpectsName() const { return !open.empty() && open.back()->IsMap() && !isNamed; }
    void SetName(std::string text) {
        name = std::move(text);
        isNamed = true;
    }
    Value& Add(Value value) {
        if (ExpectsName()) throw Error("the name of a member must be a text");
        Count(value, open.size());
        isNamed = false;
        return Place(std::move(value));
    }
    // Counts the value and all it contains, since aliases are copied in full: if each list refers
    // ten times to the one before, the sixth would hold a million values, and this throws while it
    // is built. The depth is tested before going further down, which also bounds the recursion.
    void Count(const Value& value, std::size_t depth) {
        if (depth > deepest) throw Error("lists and maps are nested too deep in it");
        if (++count > mostValues) throw Error("it is too large");
        if (value.IsList())
            for (auto& item : value.AsList()) Count(item, depth + 1);
        if (value.IsMap())
            for (auto& member : value.AsMap()) Count(member.value, depth + 1);
    }
    void Keep(const Value& value, const std::string& anchor) {
        if (anchor.empty()) return;
        // The kept copy takes memory too and therefore counts as well. Its depth starts at 0, as
        // it stands in no list or map yet.
        Count(value, 0);
        anchored[anchor] = value;
    }

    static std::string Text(const yaml_char_t* text) { return text ? reinterpret_cast<const char*>(text) : ""; }
    void Open(Value value, const yaml_event_t& event, const yaml_char_t* anchor) {
        // The parser counts lines from 0, `Value` from 1, where 0 means that no line is known.
        value.line = int(event.start_mark.line) + 1;
        open.push_back(&Add(std::move(value)));
        anchors.push_back(Text(anchor));
    }
    void Close() {
        // A list or map can only be kept once it is complete. An alias inside it therefore can't
        // refer to the list or map itself, and endless structures don't arise.
        Keep(*open.back(), anchors.back());
        open.pop_back();
        anchors.pop_back();
    }
    void Scalar(const yaml_event_t& event) {
        auto& scalar = event.data.scalar;
        std::string text(reinterpret_cast<const char*>(scalar.value), scalar.length);
        // A text in quotes is no number, even if it looks like one.
        Value value = scalar.style == YAML_PLAIN_SCALAR_STYLE ? FromPlain(text) : Value(text);
        value.line = int(event.start_mark.line) + 1;
        Keep(value, Text(scalar.anchor));
        // A name stays the text that was written, so the key 12 is "12" and not a number.
        ExpectsName() ? SetName(std::move(text)) : void(Add(std::move(value)));
    }
    void Alias(const std::string& anchor) {
        auto found = anchored.find(anchor);
        if (found == anchored.end()) throw Error(fmt::format("no value before it has the anchor \"{}\"", anchor));
        // The copy keeps the line of the anchored value, not that of the alias.
        ExpectsName() ? SetName(found->second.AsText()) : void(Add(found->second));
    }

    void Take(const yaml_event_t& event) {
        if (event.type == YAML_SCALAR_EVENT) Scalar(event);
        if (event.type == YAML_ALIAS_EVENT) Alias(Text(event.data.alias.anchor));
        if (event.type == YAML_SEQUENCE_START_EVENT) Open(Value::List(), event, event.data.sequence_start.anchor);
        if (event.type == YAML_MAPPING_START_EVENT) Open(Value::Map(), event, event.data.mapping_start.anchor);
        if (event.type == YAML_SEQUENCE_END_EVENT || event.type == YAML_MAPPING_END_EVENT) Close();
        // Only the first document of a text is read. If there is none, the end of the stream ends
        // the loop and the root stays null.
        isOver = event.type == YAML_DOCUMENT_END_EVENT || event.type == YAML_STREAM_END_EVENT;
    }
};

void AppendText(std::string& out, std::string_view text) {
    out += '"';
    while (!text.empty()) {
        auto from = text;
        // TakeCharacter shortens `text` by one character, while `from` still begins with it. The
        // difference of the sizes is its length in bytes, so "é" is copied as its two bytes.
        char32_t c = TakeCharacter(text);
        if (c == '"' || c == '\\')
            (out += '\\') += char(c);
        else if (c == '\n')
            out += "\\n";
        else if (c == '\t')
            out += "\\t";
        else if (c == '\r')
            out += "\\r";
        else if (c < 0x20 || c == brokenCharacter)  // an invalid byte is replaced: parsers would refuse the text
            out += fmt::format("\\u{:04x}", int(c));
        else
            out += from.substr(0, from.size() - text.size());
    }
    out += '"';
}

template <class T>
void AppendNumber(std::string& out, T number) {
    // Enough for the shortest form that reads back as the same number: a double needs up to 24
    // characters, an int64 up to 20.
    char room[32];
    auto end = std::to_chars(room, room + sizeof room, number).ptr;
    out.append(room, end);
    if constexpr (std::is_floating_point_v<T>) {
        if (!std::isfinite(number)) throw Error("a number that isn't finite can't be written");
        // Keeps the number a floating one when it is read again: 3.0 comes out as "3" and gets
        // ".0", while "1e+20" stays as it is.
        if (std::string_view(room, end - room).find_first_of(".e") == std::string_view::npos) out += ".0";
    }
}

void AppendBreak(std::string& out, int indent) {
    if (indent < 0) return;
    out += '\n';
    out.append(std::size_t(indent) * 2, ' ');
}

/// Appends a value to the text. A negative `indent` makes it compact.
void Append(std::string& out, const Value& value, int indent) {
    int inner = indent < 0 ? indent : indent + 1;
    if (value.IsNull()) {
        out += "null";
    } else if (auto* flag = std::get_if<bool>(&value.data)) {
        out += *flag ? "true" : "false";
    } else if (auto* whole = std::get_if<std::int64_t>(&value.data)) {
        AppendNumber(out, *whole);
    } else if (auto* single = std::get_if<float>(&value.data)) {
        AppendNumber(out, *single);
    } else if (auto* number = std::get_if<double>(&value.data)) {
        AppendNumber(out, *number);
    } else if (value.IsText()) {
        AppendText(out, value.AsText());
    } else if (value.IsList()) {
        out += '[';
        bool first = true;
        for (auto& item : value.AsList()) {
            if (!first) out += ',';
            first = false;
            AppendBreak(out, inner);
            Append(out, item, inner);
        }
        // An empty list stays "[]"; in pretty text the bracket otherwise gets its own line, one
        // level further out than the items.
        if (!first) AppendBreak(out, indent);
        out += ']';
    } else {
        out += '{';
        bool first = true;
        for (auto& member : value.AsMap()) {
            if (!first) out += ',';
            first = false;
            AppendBreak(out, inner);
            AppendText(out, member.name);
            out += indent < 0 ? ":" : ": ";
            Append(out, member.value, inner);
        }
        if (!first) AppendBreak(out, indent);
        out += '}';
    }
}

}  // namespace

Value ParseJson(std::string_view text, std::string_view document) {
    JsonReader reader;
    if (!nlohmann::json::sax_parse(text.begin(), text.end(), &reader))
        throw Error(fmt::format("{}: {}", document, reader.problem));
    return std::move(reader.root);
}

/// What the parser found wrong. Whatever isn't closed is only noticed farther down, so the text also names the line
/// where that begins.
static std::string ProblemIn(const yaml_parser_t& parser) {
    if (parser.error == YAML_MEMORY_ERROR) throw std::bad_alloc();
    if (!parser.context) return parser.problem;
    return fmt::format("{} {} from line {}", parser.problem, parser.context, parser.context_mark.line + 1);
}

/// The line in which the parser noticed the problem. For a byte that isn't allowed, it only knows the place in the
/// text.
static std::size_t LineOfProblem(const yaml_parser_t& parser, std::string_view text) {
    if (parser.error != YAML_READER_ERROR) return parser.problem_mark.line + 1;
    return std::size_t(std::ranges::count(text.substr(0, parser.problem_offset), '\n')) + 1;
}

Value ParseYaml(std::string_view text, std::string_view document) {
    if (text.empty()) return {};
    yaml_parser_t parser;
    if (!yaml_parser_initialize(&parser)) throw std::bad_alloc();
    // Frees the parser on every way out, also when Take throws.
    std::unique_ptr<yaml_parser_t, decltype(&yaml_parser_delete)> freesParser(&parser, yaml_parser_delete);
    yaml_parser_set_input_string(&parser, reinterpret_cast<const yaml_char_t*>(text.data()), text.size());
    // Declared outside the `try`, since the handler names it: the line of the last event, or that
    // of the parser's own problem.
    std::size_t line = 1;
    try {
        YamlReader reader;
        while (!reader.isOver) {
            yaml_event_t event;
            if (!yaml_parser_parse(&parser, &event)) {
                line = LineOfProblem(parser, text);
                throw Error(ProblemIn(parser));
            }
            line = event.start_mark.line + 1;
            std::unique_ptr<yaml_event_t, decltype(&yaml_event_delete)> freesEvent(&event, yaml_event_delete);
            reader.Take(event);
        }
        return std::move(reader.root);
    } catch (const std::exception& error) {
        throw Error(fmt::format("{}:{}: {}", document, line, error.what()));
    }
}

std::string WriteJson(const Value& value, bool pretty) {
    std::string out;
    Append(out, value, pretty ? 0 : -1);
    return out;
}
