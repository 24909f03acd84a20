/*
 * Holds one piece of loosely typed data in a variant and gives checked access to it. The As
 * methods throw an Error if the kind doesn't fit, while Find and the const operator[] treat a
 * wrong kind like a missing member. Set builds up a map member by member.
 */
#include "engine/data/Value.h"

#include <fmt/format.h>

#include <utility>

#include "engine/base/Error.h"

Value::Value() = default;
Value::Value(bool v) : data(v) {}
Value::Value(int v) : data(std::int64_t(v)) {}
Value::Value(std::int64_t v) : data(v) {}
Value::Value(float v) : data(v) {}
Value::Value(double v) : data(v) {}
// Without this overload, a string literal would become a bool, since C++ prefers that conversion
// to one through a class.
Value::Value(const char* v) : data(std::string(v)) {}
Value::Value(std::string_view v) : data(std::string(v)) {}
Value::Value(std::string v) : data(std::move(v)) {}
Value::Value(List v) : data(std::move(v)) {}
Value::Value(Map v) : data(std::move(v)) {}

bool Value::operator==(const Value& other) const {
    // Different alternatives are never equal: the integer 1 differs from the double 1.0.
    return data == other.data;
}

bool Value::IsNumber() const {
    return IsInteger() || std::holds_alternative<float>(data) || std::holds_alternative<double>(data);
}

std::string_view Value::KindName() const {
    // The order must match the variant's alternatives, since index() picks the name.
    static constexpr std::string_view names[] = {"nothing",  "true or false", "a whole number", "a number",
                                                 "a number", "a text",        "a list",         "a map"};
    return names[data.index()];
}

template <class T>
static auto& Expect(T& value, auto* held, std::string_view wanted) {
    if (!held) throw Error(fmt::format("{} wanted, {} found", wanted, value.KindName()));
    return *held;
}

bool Value::AsBool() const {
    return Expect(*this, std::get_if<bool>(&data), "true or false");
}

std::int64_t Value::AsInteger() const {
    if (auto* whole = std::get_if<std::int64_t>(&data)) return *whole;
    double number = AsNumber();
    // The negated test also catches NaN. The limits lie just inside the 64-bit range, outside of
    // which the cast is undefined. Fractions are cut off: 2.9 gives 2.
    if (!(number >= -9.2e18 && number <= 9.2e18)) throw Error("a number out of range");
    return std::int64_t(number);
}

double Value::AsNumber() const {
    if (auto* whole = std::get_if<std::int64_t>(&data)) return double(*whole);
    if (auto* single = std::get_if<float>(&data)) return *single;
    return Expect(*this, std::get_if<double>(&data), "a number");
}

const std::string& Value::AsText() const {
    return Expect(*this, std::get_if<std::string>(&data), "a text");
}
const Value::List& Value::AsList() const {
    return Expect(*this, std::get_if<List>(&data), "a list");
}
const Value::Map& Value::AsMap() const {
    return Expect(*this, std::get_if<Map>(&data), "a map");
}
Value::List& Value::AsList() {
    return Expect(*this, std::get_if<List>(&data), "a list");
}
Value::Map& Value::AsMap() {
    return Expect(*this, std::get_if<Map>(&data), "a map");
}

const Value* Value::Find(std::string_view name) const {
    auto* map = std::get_if<Map>(&data);
    if (!map) return nullptr;
    for (auto& member : *map)
        if (member.name == name) return &member.value;
    return nullptr;
}

Value* Value::Find(std::string_view name) {
    return const_cast<Value*>(std::as_const(*this).Find(name));
}

const Value& Value::operator[](std::string_view name) const {
    // One shared null serves all misses, so lookups can be chained: a name looked up in null gives
    // null again.
    static const Value nothing;
    auto* found = Find(name);
    return found ? *found : nothing;
}

Value& Value::Set(std::string_view name, Value value) {
    if (IsNull()) data = Map();
    // A known name keeps its place and gets the new value. If this is neither null nor a map, Find
    // returns nullptr and AsMap throws.
    if (auto* found = Find(name)) return *found = std::move(value);
    return AsMap().emplace_back(Member{std::string(name), std::move(value)}).value;
}
