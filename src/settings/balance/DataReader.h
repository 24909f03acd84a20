#pragma once

#include <string>
#include <string_view>

#include "engine/data/Data.h"
#include "engine/data/Document.h"

/// The JSON form of saved records and of the economy balance: enumerations by name, an empty string as null; a field
/// that a document lacks keeps the value of a new record.
class DataReader {
public:
    template <class T>
    static Value Write(const T& value) {
        return ::Write(value, {.emptyTextIsNull = true});
    }
    template <class T>
    static std::string Serialize(const T& value, bool pretty = false) {
        return WriteJson(Write(value), pretty);
    }
    /// Throws when the text isn't JSON or doesn't fit the type; `document` names the text in the error.
    template <class T>
    static T Deserialize(std::string_view text, std::string_view document = "data", Reading how = {}) {
        T result{};
        ReadText(text, document, &result, TypeOf<T>(), how);
        return result;
    }

    /// How a downloaded balance is read: unknown and doubled keys are skipped, and the first ten of them are logged.
    static Reading ForDownloads();

private:
    static void ReadText(std::string_view text, std::string_view document, void* to, const Type&, Reading&);
};
