#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/data/Type.h"
#include "engine/data/Value.h"

/// How values are read into described records.
struct Reading {
    std::string document;  ///< the file's name, for messages
    bool strict = false;   ///< unknown and doubled keys are problems (content), not passed over (saves)
    bool missingIsEmpty =
        false;  ///< a member that the text lacks becomes zero or empty, whatever the record starts with
    /// Accepts what only another version of the game knows: an enumerator, or a field of a saved record. It is kept,
    /// and written again unchanged.
    bool keepsForeign = false;

    /// Called for each problem; the field in question then keeps its value. Without it, the first problem is thrown.
    std::function<void(std::string)> onProblem;
    /// Called for each unknown or doubled key, unless `strict` is set. Of a doubled key, the last value holds.
    std::function<void(std::string)> onPassedOver;
    /// How often onPassedOver may still be called. Each call costs a search through the whole document.
    int mostPassedOver = 100;
    /// The whole document, if its values have no lines (JSON): messages then tell the way to the value.
    const Value* root = nullptr;

    /// A reference that was read, but can only be bound once all objects exist.
    struct Binding {
        void* reference;
        const Type* type;
        Value text;
    };
    std::vector<Binding> bindings;

    void Problem(const Value& where, std::string_view what);
    void UnexpectedKey(const Value& where, std::string_view what);
    bool NamesUnexpectedKeys() const { return strict || (onPassedOver && mostPassedOver > 0); }

private:
    std::string Message(const Value& where, std::string_view what) const;
};

struct Writing {
    bool enumsAsNumbers = false;
    bool emptyTextIsNull = false;  ///< writes empty text fields as null; an optional text is null when it isn't set
};

/// Reads a value into a described object; fields that the text doesn't name keep their value.
template <class T>
void Read(const Value& from, T& to, Reading how = {}) {
    ReadInto(from, &to, TypeOf<T>(), how);
}
template <class T>
T ReadAs(const Value& from, Reading how = {}) {
    T result{};
    ReadInto(from, &result, TypeOf<T>(), how);
    return result;
}

Value WriteFrom(const void* from, const Type&, const Writing& how = {});
template <class T>
Value Write(const T& from, const Writing& how = {}) {
    return WriteFrom(&from, TypeOf<T>(), how);
}

/// Copies every described field, also those that C++ itself wouldn't copy.
void CopyFields(void* to, const void* from, const Type&);

/// Writes one field by its path through records, as in "misc.gemRevives". Throws when a part names no field.
void SetByPath(void* record, const Type&, std::string_view path, const Value&);

template <class K>
K described::KeyFrom(const Value& value) {
    return ReadAs<K>(value);
}
