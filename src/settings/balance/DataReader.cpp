#include "settings/balance/DataReader.h"

#include <fmt/format.h>

#include "engine/base/Error.h"

void DataReader::ReadText(std::string_view text, std::string_view document, void* to, const Type& type, Reading& how) {
    auto value = ParseJson(text, document);
    try {
        ReadInto(value, to, type, how);
    } catch (const std::exception& error) {
        throw Error(fmt::format("{}: {}", document, error.what()));
    }
}
