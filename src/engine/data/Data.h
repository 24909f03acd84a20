#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/data/Type.h"
#include "engine/data/Value.h"

/// Options for reading values into described records, and what reading them has found.
struct Reading {
    std::string document;  ///< name of the file, for messages
    bool strict = false;   ///< reports unknown and duplicate keys as problems (for content, not for saves)
    /// A field that the document lacks becomes zero or empty, instead of keeping the value that the record has already.
    bool missingIsEmpty = false;
    /// Accepts enumerators and saved fields that only another version of the game knows. They are kept, and written
    /// unchanged.
    bool keepsForeign = false;

    /// Called for each problem; the field that has it keeps its value. If this isn't set, the first problem is thrown.
    std::function<void(std::string)> onProblem;
    /// Called for each unknown or duplicate key, unless `strict` is set. The last value of a duplicate key is used.
    std::function<void(std::string)> onPassedOver;
    /// How often onPassedOver may still be called. Further keys aren't reported, since each call searches the whole
    /// document.
    int mostPassedOver = 100;
    /// Set for documents without line numbers (JSON): messages then contain the path from this root to the value.
    const Value* root = nullptr;

    /// A reference to another object, which is only resolved when all objects exist.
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
    bool emptyTextIsNull = false;  ///< writes an empty std::string field as null, but not an empty std::optional one
};

/// Reads a value into a described object. Fields that the document doesn't contain keep their value, unless
/// `missingIsEmpty` is set.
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

/// Copies every described field, even if its type can't be copied by C++, such as a std::unique_ptr.
void CopyFields(void* to, const void* from, const Type&);

/// Sets one field by its path, such as "misc.gemRevives". Throws if a part of the path isn't a field.
void SetByPath(void* record, const Type&, std::string_view path, const Value&);

template <class K>
K described::KeyFrom(const Value& value) {
    return ReadAs<K>(value);
}
