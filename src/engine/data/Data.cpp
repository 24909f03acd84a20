/*
 * Moves data between `Value` trees and C++ objects, guided by the `Type` that describes the
 * object. ReadInto and WriteFrom switch on the kind of the type and call themselves for the parts
 * of records, lists, maps and optionals, so both must agree on the form of each kind. One
 * `Reading` goes along through the whole descent and gathers the bindings of references, which
 * hold addresses inside the object that is read. Unknown enumerators share one list of names,
 * which reading fills and writing looks up.
 */
#include "engine/data/Data.h"

#include <fmt/format.h>

#include <algorithm>
#include <cmath>
#include <cstring>
#include <limits>

#include "engine/EngineLocal.h"
#include "engine/base/Error.h"
#include "engine/base/NumberIn.h"
#include "engine/data/Document.h"

/// Appends the path from a value to another one inside it: "economy.shopItems[12].Value.price". If a map is written as
/// a list of pairs, the brackets contain the entry's key.
static bool AppendWay(std::string& way, const Value& from, const Value& to) {
    // Compares addresses, not contents: only the very value inside `root` is found, and an equal
    // one elsewhere doesn't match.
    if (&from == &to) return true;
    auto length = way.size();
    auto leadsThrough = [&](const std::string& step, const Value& inner) {
        way += step;
        if (AppendWay(way, inner, to)) return true;
        // A branch that doesn't lead to the value must leave no trace in `way`, since the next
        // member or item is appended to the same text.
        way.resize(length);
        return false;
    };
    if (from.IsMap())
        for (auto& member : from.AsMap())
            if (leadsThrough(length ? "." + member.name : member.name, member.value)) return true;
    if (from.IsList())
        for (int i = 0; auto& item : from.AsList()) {
            auto* key = item.Find("Key");
            if (leadsThrough(fmt::format("[{}]", WriteJson(key ? *key : Value(i))), item)) return true;
            ++i;
        }
    return false;
}

// Leaves out what isn't known. With document, line and path the text is "shop.yaml:12,
// items[3].price: ..."; without any of them it is just `what`.
std::string Reading::Message(const Value& where, std::string_view what) const {
    std::string text = document, way;
    if (where.line) text += fmt::format(":{}", where.line);
    if (root && AppendWay(way, *root, where)) text += (text.empty() ? "" : ", ") + way;
    return text.empty() ? std::string(what) : fmt::format("{}: {}", text, what);
}

void Reading::Problem(const Value& where, std::string_view what) {
    auto text = Message(where, what);
    if (!onProblem) throw Error(text);
    onProblem(text);
}

void Reading::UnexpectedKey(const Value& where, std::string_view what) {
    if (strict) return Problem(where, what);
    if (!NamesUnexpectedKeys()) return;
    --mostPassedOver;
    onPassedOver(Message(where, what));
}

// Must match ReadRecord and ReadEntry, which skip a repeated key if `strict` is set and otherwise
// let it overwrite the earlier value.
static const char* WhichCounts(const Reading& how) {
    return how.strict ? "the first value counts" : "the last value counts";
}

/// An error in a field of a record. Each outer record adds the name of its own field to the message, and a list or map
/// the place where the record stands.
class FieldError : public Error {
public:
    using Error::Error;
};

// Refuses a number that the field can't hold before anything is written. One signed byte takes
// -128 to 127, an unsigned one 0 to 255. Eight unsigned bytes only take numbers up to the largest
// int64, because the number arrives as one.
static void StoreInteger(void* to, const Type& type, std::int64_t number) {
    std::int64_t least = 0, most = std::numeric_limits<std::int64_t>::max();
    if (type.size < 8) {
        int bits = int(type.size) * 8;
        most = (std::int64_t(1) << (type.isSigned ? bits - 1 : bits)) - 1;
        if (type.isSigned) least = -most - 1;
    } else if (type.isSigned) {
        least = std::numeric_limits<std::int64_t>::min();
    }
    if (number < least || number > most) throw Error(fmt::format("{} is out of range", number));
    std::memcpy(to, &number, type.size);
}

static std::int64_t LoadInteger(const void* from, const Type& type) {
    std::int64_t number = 0;
    std::memcpy(&number, from, type.size);
    if (type.isSigned && type.size < 8) {
        // The copied bytes fill only the low end, so the sign has to be spread: a signed byte 0xFF
        // arrives as 255, moves up by 56 bits and comes back as -1.
        int unused = 64 - int(type.size) * 8;
        number = std::int64_t(std::uint64_t(number) << unused) >> unused;
    }
    return number;
}

/// Accepts texts, too, since the keys of a map are always texts.
static std::int64_t IntegerOf(const Value& value) {
    if (!value.IsText()) return value.AsInteger();
    if (auto number = NumberIn<std::int64_t>(value.AsText())) return *number;
    throw Error(fmt::format("a whole number wanted, \"{}\" found", value.AsText()));
}

static float SingleOf(double number) {
    // A number beyond the range of float, such as 1e39, would become infinite and is refused.
    if (std::isinf(float(number))) throw Error(fmt::format("{} is out of range", number));
    return float(number);
}

/// The unknown names of enumerators that were read since the start. A field keeps such a name as a number:
/// `firstForeign` plus the name's index in this list.
static std::vector<std::string>& ForeignNames() {
    struct Names {
        std::vector<std::string> all;
    };
    return EngineLocal<Names>().all;
}
constexpr std::int64_t firstForeign = 1'000'000;
constexpr std::size_t mostForeignNames = 100;  // one more is an error: no newer version of the game adds so many

// The first unknown name becomes 1000000, the second 1000001, and a name that comes again gets its
// old number. Names may only be added at the end, since the numbers in fields depend on their
// index.
static std::int64_t ForeignNumber(const std::string& name) {
    auto& names = ForeignNames();
    auto place = std::ranges::find(names, name);
    if (place == names.end()) {
        if (names.size() == mostForeignNames)
            throw Error(fmt::format("there are too many unknown names; the last is \"{}\"", name));
        place = names.insert(place, name);
    }
    return firstForeign + (place - names.begin());
}

static std::int64_t NumberOfEnumerator(const std::string& name, const Type& type, const Reading& how) {
    if (auto* enumerator = type.FindEnumerator(name)) return enumerator->number;
    if (how.keepsForeign) return ForeignNumber(name);
    throw Error(fmt::format("there is no \"{}\" here", name));
}

static void ReadEnum(const Value& from, void* to, const Type& type, const Reading& how) {
    StoreInteger(to, type, from.IsText() ? NumberOfEnumerator(from.AsText(), type, how) : from.AsInteger());
}

static void ReadRecord(const Value& from, void* to, const Type& type, Reading& how) {
    auto& members = from.AsMap();
    // Otherwise a record that is read a second time would keep the foreign fields of the first.
    if (type.foreignFields) type.foreignFields(to).clear();
    if (how.missingIsEmpty)
        type.EachField(to, [&](const Field& field, void* place) {
            if (!from.Find(field.name)) field.type().reset(place);
        });
    for (auto& member : members) {
        // Find gives one member for a name, so a member at another address is a duplicate.
        if (how.NamesUnexpectedKeys() && from.Find(member.name) != &member.value) {
            how.UnexpectedKey(member.value,
                              fmt::format("{}.{} is given twice: {}", type.name, member.name, WhichCounts(how)));
            if (how.strict) continue;
        }
        // FindField may move `owner` to a base part of the record, from which the field's offset
        // counts.
        void* owner = to;
        auto* field = type.FindField(member.name, owner);
        if (!field) {
            if (how.NamesUnexpectedKeys())
                how.UnexpectedKey(member.value, fmt::format("{} has no field \"{}\"", type.name, member.name));
            if (how.keepsForeign && type.foreignFields) type.foreignFields(to).push_back(member);
            continue;
        }
        try {
            ReadInto(member.value, static_cast<char*>(owner) + field->offset, field->type(), how);
        } catch (const FieldError& error) {
            // FieldError is caught first, as it is a std::exception too. The message grows from
            // the inside out: "price: 300 is out of range" from an inner record becomes
            // "shop.price: 300 is out of range" here.
            throw FieldError(fmt::format("{}.{}", member.name, error.what()));
        } catch (const std::exception& error) {
            if (!how.onProblem) throw FieldError(fmt::format("{}: {}", member.name, error.what()));
            how.Problem(member.value, fmt::format("{}.{}: {}", type.name, member.name, error.what()));
        }
    }
}

// Puts the index or key in front of an error from a field inside the item, as in "items.3.price:
// ...". Other errors pass unchanged, and the record around the list then names only its own field.
static void ReadItem(const Value& from, void* to, const Type& list, const Value& place, Reading& how) {
    try {
        ReadInto(from, to, list.element(), how);
    } catch (const FieldError& error) {
        throw FieldError(fmt::format("{}.{}", place.IsText() ? place.AsText() : WriteJson(place), error.what()));
    }
}

/// Reports missing assets and leaves them out, so that the list never contains a nullptr.
static void ReadAssetList(Value::List items, void* to, const Type& type, Reading& how) {
    type.reset(to);
    for (std::size_t i = 0; i < items.size(); ++i) {
        try {
            ReadInto(items[i], type.add(to), type.element(), how);
        } catch (const std::exception& error) {
            how.Problem(items[i], error.what());
            // `add` has already made a place for the failed item, so everything starts over
            // without it: if the second of three is missing, the list is emptied and read with the
            // first and third. Each restart has one item fewer, so this ends.
            items.erase(items.begin() + std::ptrdiff_t(i));
            return ReadAssetList(std::move(items), to, type, how);
        }
    }
}

static void ReadList(const Value& from, void* to, const Type& type, Reading& how) {
    auto& items = from.AsList();
    if (how.onProblem && type.element().name == "asset") return ReadAssetList(items, to, type, how);
    type.reset(to);
    // Adds all items before it reads any: adding may move the others, but `how.bindings` keep addresses inside them.
    for (std::size_t i = 0; i < items.size(); ++i) type.add(to);
    for (std::size_t i = 0; i < items.size(); ++i) ReadItem(items[i], type.at(to, i), type, std::int64_t(i), how);
}

static void ReadEntry(const Value& key, const Value& value, void* map, const Type& type, Reading& how) {
    auto count = type.count(map);
    void* place = type.addKey(map, key);
    // addKey returns the place of an existing key as well; only the unchanged count shows that the
    // key was there.
    if (type.count(map) == count) {
        how.UnexpectedKey(value, fmt::format("the key {} is given twice: {}", WriteJson(key), WhichCounts(how)));
        if (how.strict) return;
    }
    ReadItem(value, place, type, key, how);
}

static void ReadMap(const Value& from, void* to, const Type& type, Reading& how) {
    type.reset(to);
    if (from.IsList()) {  // a list of pairs, which is how maps with whole numbers as keys are written
        for (auto& pair : from.AsList()) {
            if (how.NamesUnexpectedKeys())
                for (auto& member : pair.AsMap())
                    if (member.name != "Key" && member.name != "Value")
                        how.UnexpectedKey(member.value, fmt::format("\"{}\" is neither Key nor Value", member.name));
            ReadEntry(pair["Key"], pair["Value"], to, type, how);
        }
        return;
    }
    // addKey gets no `Reading` and so can't know whether foreign enumerators are accepted. The
    // name is therefore turned into its number here, where `how` is at hand.
    bool isByEnumerator = type.key().kind == Type::Kind::Enum;
    for (auto& member : from.AsMap()) {
        Value key = isByEnumerator ? Value(NumberOfEnumerator(member.name, type.key(), how)) : Value(member.name);
        ReadEntry(key, member.value, to, type, how);
    }
}

void ReadInto(const Value& from, void* to, const Type& type, Reading& how) {
    // A null empties the field, even one that a default had filled. A Custom type gets the null
    // itself, since only its own `read` knows what it means.
    if (from.IsNull() && type.kind != Type::Kind::Custom) {
        if (type.reset) type.reset(to);
        return;
    }
    switch (type.kind) {
        case Type::Kind::Bool:
            *static_cast<bool*>(to) = from.AsBool();
            break;
        case Type::Kind::Integer:
            StoreInteger(to, type, IntegerOf(from));
            break;
        case Type::Kind::Float:
            if (type.size == sizeof(float))
                *static_cast<float*>(to) = SingleOf(from.AsNumber());
            else
                *static_cast<double*>(to) = from.AsNumber();
            break;
        case Type::Kind::Text:
            *static_cast<std::string*>(to) = from.AsText();
            break;
        case Type::Kind::Enum:
            ReadEnum(from, to, type, how);
            break;
        case Type::Kind::Record:
            ReadRecord(from, to, type, how);
            break;
        case Type::Kind::List:
            ReadList(from, to, type, how);
            break;
        case Type::Kind::Map:
            ReadMap(from, to, type, how);
            break;
        case Type::Kind::Optional: {
            // An optional that already holds a value is read over rather than replaced, so the
            // fields of a record that the document omits stay.
            void* held = type.at(to, 0);
            ReadInto(from, held ? held : type.add(to), type.element(), how);
            break;
        }
        case Type::Kind::Custom:
            type.read(to, from, how);
            break;
        case Type::Kind::Reference:
            // The address must stay valid until the binding is resolved, which is why ReadList
            // adds all items first.
            how.bindings.push_back({to, &type, from});
            break;
    }
}

static Value WriteMap(const void* from, const Type& type, const Writing& how) {
    // Only whole-number keys make a list of pairs. An empty map has no pairs to show and is
    // written as {} whatever its key; ReadMap takes both forms.
    if (type.key().kind == Type::Kind::Integer && type.count(from) > 0) {
        Value::List pairs;
        type.each(from, [&](const void* key, const void* value) {
            Value::Map pair;
            pair.push_back({"Key", WriteFrom(key, type.key(), how)});
            pair.push_back({"Value", WriteFrom(value, type.element(), how)});
            pairs.emplace_back(std::move(pair));
        });
        return pairs;
    }
    Value::Map members;
    type.each(from, [&](const void* key, const void* value) {
        // The key is written without `how`: enumsAsNumbers would turn an enumerator into a number,
        // but the name of a member has to be a text.
        members.push_back({WriteFrom(key, type.key()).AsText(), WriteFrom(value, type.element(), how)});
    });
    return members;
}

static Value WriteEnum(const void* from, const Type& type, const Writing& how) {
    std::int64_t number = LoadInteger(from, type);
    if (!how.enumsAsNumbers)
        for (auto& enumerator : type.enumerators)
            if (enumerator.number == number) return enumerator.name;
    // Foreign names are written as text even with enumsAsNumbers, as their numbers only have a
    // meaning together with this list: 1000002 is its third name.
    if (number < firstForeign) return number;
    auto& foreign = ForeignNames();
    auto place = std::size_t(number - firstForeign);
    return place < foreign.size() ? Value(foreign[place]) : Value(number);
}

Value WriteFrom(const void* from, const Type& type, const Writing& how) {
    void* place = const_cast<void*>(from);  // nothing is changed, but Type's functions need a mutable object
    switch (type.kind) {
        case Type::Kind::Bool:
            return *static_cast<const bool*>(from);
        case Type::Kind::Integer:
            return LoadInteger(from, type);
        case Type::Kind::Float:
            // Stays a float in the `Value`, so that 0.1f is later written as 0.1 and not as
            // 0.10000000149011612.
            if (type.size == sizeof(float)) return *static_cast<const float*>(from);
            return *static_cast<const double*>(from);
        case Type::Kind::Text:
            return *static_cast<const std::string*>(from);
        case Type::Kind::Enum:
            return WriteEnum(from, type, how);
        case Type::Kind::Record: {
            Value::Map members;
            type.EachField(place, [&](const Field& field, void* held) {
                bool isNull = how.emptyTextIsNull && field.type().kind == Type::Kind::Text &&
                              static_cast<const std::string*>(held)->empty();
                members.push_back({field.name, isNull ? Value() : WriteFrom(held, field.type(), how)});
            });
            if (type.foreignFields) std::ranges::copy(type.foreignFields(place), std::back_inserter(members));
            return members;
        }
        case Type::Kind::List: {
            Value::List items;
            std::size_t count = type.count(from);
            for (std::size_t i = 0; i < count; ++i) items.push_back(WriteFrom(type.at(place, i), type.element(), how));
            return items;
        }
        case Type::Kind::Map:
            return WriteMap(from, type, how);
        case Type::Kind::Optional: {
            void* held = type.at(place, 0);
            return held ? WriteFrom(held, type.element(), how) : Value();
        }
        case Type::Kind::Custom:
            return type.write(from);
        case Type::Kind::Reference:
            break;  // references to objects aren't saved
    }
    return {};
}

// Copies the base part first, then the type's own fields, whose offsets count from the part that
// declares them. A type without a `copy` function goes through a `Value`; a reference becomes null
// there and so isn't carried over.
void CopyFields(void* to, const void* from, const Type& type) {
    if (type.base)
        CopyFields(static_cast<char*>(to) + type.baseOffset, static_cast<const char*>(from) + type.baseOffset,
                   *type.base);
    for (auto& field : type.fields) {
        auto& fieldType = field.type();
        void* place = static_cast<char*>(to) + field.offset;
        const void* source = static_cast<const char*>(from) + field.offset;
        Reading how;
        if (fieldType.copy)
            fieldType.copy(place, source);
        else
            ReadInto(WriteFrom(source, fieldType), place, fieldType, how);
    }
}

// Goes down one field per round: for "misc.gemRevives" first `misc`, then `gemRevives` inside it,
// where no dot is left and the loop ends. `current` has to describe what `record` points to after
// each step.
void SetByPath(void* record, const Type& type, std::string_view path, const Value& value) {
    const Type* current = &type;
    while (true) {
        auto dot = path.find('.');
        auto name = path.substr(0, dot);
        // An empty optional on the way is an error. As the last part of the path it is filled by
        // ReadInto, since the loop ends before this step.
        if (current->kind == Type::Kind::Optional) {
            record = current->at(record, 0);
            current = &current->element();
            if (!record) throw Error(fmt::format("there is no record to hold \"{}\"", name));
        }
        auto* field = current->FindField(name, record);
        if (!field) throw Error(fmt::format("{} has no field \"{}\"", current->name, name));
        record = static_cast<char*>(record) + field->offset;
        current = &field->type();
        if (dot == std::string_view::npos) break;
        path.remove_prefix(dot + 1);
    }
    Reading how;
    ReadInto(value, record, *current, how);
}
