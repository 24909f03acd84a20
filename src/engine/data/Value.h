#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

struct Member;

/// A value from a JSON or YAML document: nothing, a flag, a number, a text, a list, or a map whose order is kept.
class Value {
public:
    using List = std::vector<Value>;
    using Map = std::vector<Member>;

    Value();
    Value(bool);
    Value(int);
    Value(std::int64_t);
    Value(float);
    Value(double);
    Value(const char*);
    Value(std::string_view);
    Value(std::string);
    Value(List);
    Value(Map);

    bool IsNull() const { return std::holds_alternative<std::monostate>(data); }
    bool IsBool() const { return std::holds_alternative<bool>(data); }
    bool IsInteger() const { return std::holds_alternative<std::int64_t>(data); }
    bool IsNumber() const;
    bool IsText() const { return std::holds_alternative<std::string>(data); }
    bool IsList() const { return std::holds_alternative<List>(data); }
    bool IsMap() const { return std::holds_alternative<Map>(data); }

    /// These functions throw an Error if the value is of another kind.
    bool AsBool() const;
    std::int64_t AsInteger() const;
    double AsNumber() const;
    const std::string& AsText() const;
    const List& AsList() const;
    const Map& AsMap() const;
    List& AsList();
    Map& AsMap();

    /// Returns the member of a map, or nullptr if there is none or this isn't a map.
    const Value* Find(std::string_view name) const;
    Value* Find(std::string_view name);
    /// Returns the member of a map, or an empty value if there is none.
    const Value& operator[](std::string_view name) const;
    /// Replaces a member, or adds it at the end. An empty value becomes a map first.
    Value& Set(std::string_view name, Value value);

    /// Returns the kind of value for messages: "a text", "a list".
    std::string_view KindName() const;
    bool operator==(const Value& other) const;

    std::variant<std::monostate, bool, std::int64_t, float, double, std::string, List, Map> data;
    int line = 0;  ///< line in the document, from 1; 0 if the value was created by code
};

struct Member {
    std::string name;
    Value value;
    bool operator==(const Member&) const = default;
};
