#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <optional>
#include <span>
#include <string>
#include <type_traits>
#include <vector>

#include "engine/data/OrderedMap.h"
#include "engine/data/Value.h"

class Object;
struct Reading;
struct Type;

/// What the run-time tables know of one field, method or enumerator.
struct Field {
    const char* name;
    std::size_t offset;
    const Type& (*type)();
};
struct Method {
    const char* name;
    void (*call)(void* self, const Value& argument);
};
struct Enumerator {
    const char* name;
    std::int64_t number;
};

/// The run-time table of one C++ type. `TypeOf<T>()` gives it; FIELDS, CALLS and NAMES below fill it.
struct Type {
    enum class Kind { Bool, Integer, Float, Text, Enum, Record, List, Map, Optional, Custom, Reference };

    Kind kind = Kind::Custom;
    std::string name;
    std::size_t size = 0;
    bool isSigned = true;

    // every kind: resets to the initial value; copies
    void (*reset)(void*) = nullptr;
    void (*copy)(void* to, const void* from) = nullptr;

    // Enum
    std::span<const Enumerator> enumerators;

    // Record
    std::span<const Field> fields;
    std::span<const Method> methods;
    const Type* base = nullptr;
    std::size_t baseOffset = 0;
    Value::Map& (*foreignFields)(void*) = nullptr;  ///< see SAVED_FIELDS

    // List, Map, Optional
    const Type& (*element)() = nullptr;
    const Type& (*key)() = nullptr;
    std::size_t (*count)(const void*) = nullptr;
    void* (*at)(void* list, std::size_t) = nullptr;          ///< Optional: the value held, or nullptr
    void* (*add)(void* list) = nullptr;                      ///< Optional: makes the value
    void* (*addKey)(void* map, const Value& key) = nullptr;  ///< the value of that key, made when new
    void (*each)(const void* map, const std::function<void(const void* key, const void* value)>&) = nullptr;

    // Custom
    void (*read)(void*, const Value&, Reading&) = nullptr;
    Value (*write)(const void*) = nullptr;

    // Reference: to an object, a component or a component's method
    /// Finds what the text names, among the objects of `file`; `holder` holds the reference. Returns what went wrong.
    std::string (*bind)(void* reference, const Value& text, Object& holder, Object& file) = nullptr;
    /// After a tree of objects was copied: makes the reference point to the copy of its target.
    void (*follow)(void* reference) = nullptr;
    mutable signed char holdsReferences = -1;  ///< itself or anything inside it; -1: not known before the first copy

    /// Looks in the base's table too; `owner` is then moved to the base. Nullptr when there is none.
    const Field* FindField(std::string_view field, void*& owner) const;
    const Method* FindMethod(std::string_view method, void*& owner) const;
    const Enumerator* FindEnumerator(std::string_view enumerator) const;
    /// Visits every field with its address, those of the base first.
    void EachField(void* owner, const std::function<void(const Field&, void* place)>&) const;
};

template <class T>
const Type& TypeOf();

/// Specialise for a type with a written form of its own: `static Type Make()`.
template <class T>
struct Describe;

void ReadInto(const Value&, void* to, const Type&, Reading&);  // see Data.h
std::span<const Enumerator> EnumeratorsOf(...) = delete;

namespace described {

template <class T, template <class...> class Template>
inline constexpr bool isA = false;
template <template <class...> class Template, class... Args>
inline constexpr bool isA<Template<Args...>, Template> = true;

template <class T>
concept OwnForm = requires { Describe<T>::Make(); };
template <class T>
concept RecordType = requires { T::DescribedType(); };

template <class T>
Type Common(Type::Kind kind, std::string name) {
    Type type;
    type.kind = kind;
    type.name = std::move(name);
    type.size = sizeof(T);
    if constexpr (std::is_default_constructible_v<T> && std::is_move_assignable_v<T>)
        type.reset = [](void* p) { *static_cast<T*>(p) = T(); };
    if constexpr (std::is_copy_assignable_v<T>)
        type.copy = [](void* to, const void* from) { *static_cast<T*>(to) = *static_cast<const T*>(from); };
    return type;
}

template <class T>
Type ListType() {
    using E = typename T::value_type;
    Type type = Common<T>(Type::Kind::List, "list");
    type.element = TypeOf<E>;
    type.count = [](const void* p) { return static_cast<const T*>(p)->size(); };
    type.at = [](void* p, std::size_t i) -> void* { return &(*static_cast<T*>(p))[i]; };
    type.add = [](void* p) -> void* { return &static_cast<T*>(p)->emplace_back(); };
    return type;
}

template <class K>
K KeyFrom(const Value& value);

template <class T>
Type MapType() {
    using K = typename T::key_type;
    using V = typename T::mapped_type;
    Type type = Common<T>(Type::Kind::Map, "map");
    type.key = TypeOf<K>;
    type.element = TypeOf<V>;
    type.count = [](const void* p) { return static_cast<const T*>(p)->size(); };
    type.addKey = [](void* p, const Value& key) -> void* { return &(*static_cast<T*>(p))[KeyFrom<K>(key)]; };
    type.each = [](const void* p, const std::function<void(const void*, const void*)>& visit) {
        for (auto& [key, value] : *static_cast<const T*>(p)) visit(&key, &value);
    };
    return type;
}

/// The table of std::optional, and of pointers that own a record.
template <class T>
Type OptionalType() {
    using E = std::remove_cvref_t<decltype(*std::declval<T&>())>;
    Type type = Common<T>(Type::Kind::Optional, "optional");
    type.element = TypeOf<E>;
    type.at = [](void* p, std::size_t) -> void* {
        T& held = *static_cast<T*>(p);
        return held ? &*held : nullptr;
    };
    type.add = [](void* p) -> void* {
        T& held = *static_cast<T*>(p);
        if constexpr (isA<T, std::optional>)
            held.emplace();
        else
            held = T(new E());
        return &*held;
    };
    return type;
}

template <class T>
Type MakeType() {
    if constexpr (OwnForm<T>) {
        return Describe<T>::Make();
    } else if constexpr (RecordType<T>) {
        return T::DescribedType();
    } else if constexpr (std::is_same_v<T, bool>) {
        return Common<T>(Type::Kind::Bool, "bool");
    } else if constexpr (std::is_integral_v<T>) {
        Type type = Common<T>(Type::Kind::Integer, "integer");
        type.isSigned = std::is_signed_v<T>;
        return type;
    } else if constexpr (std::is_floating_point_v<T>) {
        return Common<T>(Type::Kind::Float, "float");
    } else if constexpr (std::is_same_v<T, std::string>) {
        return Common<T>(Type::Kind::Text, "text");
    } else if constexpr (std::is_enum_v<T>) {
        Type type = Common<T>(Type::Kind::Enum, "enumeration");
        type.enumerators = EnumeratorsOf(T());
        return type;
    } else if constexpr (isA<T, std::vector>) {
        return ListType<T>();
    } else if constexpr (requires { typename T::mapped_type; }) {
        return MapType<T>();
    } else {
        return OptionalType<T>();
    }
}

/// Calls a method without an argument, or with one that a scene or a widget gives.
template <auto method>
struct Caller;
template <class R, class C, class... Args, R (C::*method)(Args...)>
struct Caller<method> {
    static void Call(void* self, const Value& argument) {
        static_assert(sizeof...(Args) <= 1, "a called method takes one argument at most");
        if constexpr (sizeof...(Args) == 0)
            (static_cast<C*>(self)->*method)();
        else
            (static_cast<C*>(self)->*method)(KeyFrom<std::remove_cvref_t<Args>>(argument)...);
    }
};

template <class T>
Type RecordTypeOf(const char* name, std::span<const Field> fields) {
    Type type = Common<T>(Type::Kind::Record, name);
    type.fields = fields;
    if constexpr (requires { T::DescribedCalls(std::type_identity<T>()); })
        type.methods = T::DescribedCalls(std::type_identity<T>());
    if constexpr (requires { &T::foreignFields; })
        type.foreignFields = [](void* p) -> Value::Map& { return static_cast<T*>(p)->foreignFields; };
    return type;
}

template <class T, class Base>
Type RecordTypeOf(const char* name, std::span<const Field> fields) {
    Type type = RecordTypeOf<T>(name, fields);
    type.base = &TypeOf<Base>();
    alignas(T) static char room[sizeof(T)];
    type.baseOffset = std::size_t(reinterpret_cast<char*>(static_cast<Base*>(reinterpret_cast<T*>(room))) - room);
    return type;
}

}  // namespace described

template <class T>
const Type& TypeOf() {
    static const Type type = described::MakeType<T>();
    return type;
}

/// The name of an enumerator, as content and saved texts write it.
template <class E>
    requires std::is_enum_v<E>
std::string NameOf(E value) {
    for (auto& enumerator : EnumeratorsOf(E()))
        if (enumerator.number == std::int64_t(value)) return enumerator.name;
    return std::to_string(std::int64_t(value));
}

/// Whether a value has a name. A number from a save may have none.
template <class E>
    requires std::is_enum_v<E>
bool IsEnumerator(E value) {
    for (auto& enumerator : EnumeratorsOf(E()))
        if (enumerator.number == std::int64_t(value)) return true;
    return false;
}

#define DESCRIBED_PARENS ()
#define DESCRIBED_EXPAND(...) DESCRIBED_EXPAND3(DESCRIBED_EXPAND3(DESCRIBED_EXPAND3(DESCRIBED_EXPAND3(__VA_ARGS__))))
#define DESCRIBED_EXPAND3(...) DESCRIBED_EXPAND2(DESCRIBED_EXPAND2(DESCRIBED_EXPAND2(DESCRIBED_EXPAND2(__VA_ARGS__))))
#define DESCRIBED_EXPAND2(...) DESCRIBED_EXPAND1(DESCRIBED_EXPAND1(DESCRIBED_EXPAND1(DESCRIBED_EXPAND1(__VA_ARGS__))))
#define DESCRIBED_EXPAND1(...) __VA_ARGS__
#define DESCRIBED_EACH(macro, ...) __VA_OPT__(DESCRIBED_EXPAND(DESCRIBED_STEP(macro, __VA_ARGS__)))
#define DESCRIBED_STEP(macro, one, ...) macro(one) __VA_OPT__(DESCRIBED_AGAIN DESCRIBED_PARENS(macro, __VA_ARGS__))
#define DESCRIBED_AGAIN() DESCRIBED_STEP

#define DESCRIBED_FIELD(field) {#field, offsetof(DescribedSelf, field), ::TypeOf<decltype(DescribedSelf::field)>},
#define DESCRIBED_METHOD(method) {#method, ::described::Caller<&DescribedSelf::method>::Call},
#define DESCRIBED_ENUMERATOR(name) {#name, std::int64_t(DescribedEnum::name)},

/// Inside a class, in a public part below its fields: names the fields that content, saves and overrides may set.
#define FIELDS(Class, ...) DESCRIBED_RECORD(Class, (Class), __VA_ARGS__)
/// FIELDS for a class whose base class has FIELDS, too.
#define FIELDS_WITH_BASE(Class, Base, ...) DESCRIBED_RECORD(Class, (Class, Base), __VA_ARGS__)
#define DESCRIBED_UNWRAP(...) __VA_ARGS__
#define DESCRIBED_RECORD(Class, Classes, ...)                                                                    \
    using DescribedSelf = Class;                                                                                 \
    static ::Type DescribedType() {                                                                              \
        static constexpr ::Field fields[] = {DESCRIBED_EACH(DESCRIBED_FIELD, __VA_ARGS__){nullptr, 0, nullptr}}; \
        return ::described::RecordTypeOf<DESCRIBED_UNWRAP Classes>(#Class, {fields, std::size(fields) - 1});     \
    }

/// For a record of a save. It also keeps the fields that only another version of the game knows, copies them along, and
/// writes them after its own.
#define SAVED_FIELDS(Class, ...)   \
    Value::Map foreignFields = {}; \
    FIELDS(Class, __VA_ARGS__)

/// After FIELDS: names the methods that scenes may bind to buttons, clips and other events.
#define CALLS(...)                                                                             \
    static std::span<const ::Method> DescribedCalls(std::type_identity<DescribedSelf>) {       \
        static constexpr ::Method methods[] = {DESCRIBED_EACH(DESCRIBED_METHOD, __VA_ARGS__)}; \
        return methods;                                                                        \
    }

/// After an enumeration, in its namespace: the names of its values, as texts write them.
#define NAMES(Enum, ...)                                                                             \
    inline std::span<const ::Enumerator> EnumeratorsOf(Enum) {                                       \
        using DescribedEnum = Enum;                                                                  \
        static constexpr ::Enumerator names[] = {DESCRIBED_EACH(DESCRIBED_ENUMERATOR, __VA_ARGS__)}; \
        return names;                                                                                \
    }
