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

/// Run-time information about a field, a method or an enumerator.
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

/// Run-time information about a C++ type, returned by `TypeOf<T>()`. The macros FIELDS, CALLS and NAMES below provide
/// it.
struct Type {
    enum class Kind { Bool, Integer, Float, Text, Enum, Record, List, Map, Optional, Custom, Reference };

    Kind kind = Kind::Custom;
    std::string name;
    std::size_t size = 0;
    bool isSigned = true;

    // For all kinds of types: set an object to its initial value; copy an object. Is nullptr if C++ can't do that.
    void (*reset)(void*) = nullptr;
    void (*copy)(void* to, const void* from) = nullptr;

    // The next field is only set for enumerations
    std::span<const Enumerator> enumerators;

    // The next fields are only set for records
    std::span<const Field> fields;
    std::span<const Method> methods;
    const Type* base = nullptr;
    std::size_t baseOffset = 0;
    Value::Map& (*foreignFields)(void*) = nullptr;  ///< the unknown fields that SAVED_FIELDS keeps

    // The next fields are only set for lists, maps and optional values
    const Type& (*element)() = nullptr;
    const Type& (*key)() = nullptr;
    std::size_t (*count)(const void*) = nullptr;
    void* (*at)(void* list, std::size_t) = nullptr;          ///< for an Optional: its value, or nullptr
    void* (*add)(void* list) = nullptr;                      ///< for an Optional: creates the value
    void* (*addKey)(void* map, const Value& key) = nullptr;  ///< the value of the key, created if necessary
    void (*each)(const void* map, const std::function<void(const void* key, const void* value)>&) = nullptr;

    // The next fields are only set for types that read and write themselves
    void (*read)(void*, const Value&, Reading&) = nullptr;
    Value (*write)(const void*) = nullptr;

    // The next fields are only set for references to an object, a component or a component's method
    /// Points the reference to what `text` names among the objects of `file`. `holder` is the object that contains the
    /// reference. Returns an error message, or an empty text.
    std::string (*bind)(void* reference, const Value& text, Object& holder, Object& file) = nullptr;
    /// Called after a tree of objects was copied: points the reference to the copy of its target.
    void (*follow)(void* reference) = nullptr;
    mutable signed char holdsReferences = -1;  ///< whether this type is or contains a reference; -1: not determined yet

    /// Also finds fields of the base class; `owner` then becomes the address of the base. Returns nullptr if there is
    /// none.
    const Field* FindField(std::string_view field, void*& owner) const;
    const Method* FindMethod(std::string_view method, void*& owner) const;
    const Enumerator* FindEnumerator(std::string_view enumerator) const;
    /// Calls the function for every field with its address, beginning with the fields of the base class.
    void EachField(void* owner, const std::function<void(const Field&, void* place)>&) const;
};

template <class T>
const Type& TypeOf();

/// Specialise this with a `static Type Make()` for a type that reads and writes itself.
template <class T>
struct Describe;

void ReadInto(const Value&, void* to, const Type&, Reading&);  // defined in Data.cpp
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

/// The Type of std::optional, and of pointers that own a record.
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

/// Calls a method without an argument, or with the one argument that a scene or a widget passes.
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

/// Returns the name of an enumerator, as it is written in content and saves. A number without an enumerator is returned
/// as digits.
template <class E>
    requires std::is_enum_v<E>
std::string NameOf(E value) {
    for (auto& enumerator : EnumeratorsOf(E()))
        if (enumerator.number == std::int64_t(value)) return enumerator.name;
    return std::to_string(std::int64_t(value));
}

/// Returns false for a number without an enumerator. A save from a newer version of the game may contain such a number.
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

/// Lists the fields that are read from content and saves, and written to saves. Use it in a public part of the class,
/// below the fields. The functions of these macros are templates, so that only the sources that use a description
/// compile it, not all that include the class. A class inside of a function can't have them.
#define FIELDS(Class, ...) DESCRIBED_RECORD(Class, (Class), __VA_ARGS__)
/// FIELDS for a class whose base class has FIELDS, too.
#define FIELDS_WITH_BASE(Class, Base, ...) DESCRIBED_RECORD(Class, (Class, Base), __VA_ARGS__)
#define DESCRIBED_UNWRAP(...) __VA_ARGS__
#define DESCRIBED_RECORD(Class, Classes, ...)                                                                    \
    using DescribedSelf = Class;                                                                                 \
    [[maybe_unused]] static constexpr const char* describedName = #Class;                                        \
    template <class = void>                                                                                      \
    static ::Type DescribedType() {                                                                              \
        static constexpr ::Field fields[] = {DESCRIBED_EACH(DESCRIBED_FIELD, __VA_ARGS__){nullptr, 0, nullptr}}; \
        return ::described::RecordTypeOf<DESCRIBED_UNWRAP Classes>(#Class, {fields, std::size(fields) - 1});     \
    }

/// FIELDS for a record of a save. Fields that only another version of the game knows are kept, copied, and written
/// after the record's own fields.
#define SAVED_FIELDS(Class, ...)   \
    Value::Map foreignFields = {}; \
    FIELDS(Class, __VA_ARGS__)

/// Lists the methods that scenes and clips may call by their names, for example when a button is tapped. Use it after
/// FIELDS.
#define CALLS(...)                                                                             \
    template <class = void>                                                                    \
    static std::span<const ::Method> DescribedCalls(std::type_identity<DescribedSelf>) {       \
        static constexpr ::Method methods[] = {DESCRIBED_EACH(DESCRIBED_METHOD, __VA_ARGS__)}; \
        return methods;                                                                        \
    }

/// Lists the names of an enumeration's values, so that content and saves can use them. Use it after the enumeration, in
/// its namespace.
#define NAMES(Enum, ...)                                                                             \
    inline std::span<const ::Enumerator> EnumeratorsOf(Enum) {                                       \
        using DescribedEnum = Enum;                                                                  \
        static constexpr ::Enumerator names[] = {DESCRIBED_EACH(DESCRIBED_ENUMERATOR, __VA_ARGS__)}; \
        return names;                                                                                \
    }
