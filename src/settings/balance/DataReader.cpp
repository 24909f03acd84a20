#include "settings/balance/DataReader.h"

#include <fmt/format.h>

#include "engine/base/Error.h"
#include "engine/base/Log.h"

Reading DataReader::ForDownloads() {
    constexpr int most = 10;
    return {.onPassedOver =
                [count = 0](const std::string& key) mutable {
                    Log::Warning(++count <= most ? "Unknown or doubled key: " + key
                                                 : "More such keys follow, and aren't logged");
                },
            .mostPassedOver = most + 1};
}

void DataReader::ReadText(std::string_view text, std::string_view document, void* to, const Type& type, Reading& how) {
    auto value = ParseJson(text, document);
    if (how.document.empty()) how.document = document;
    how.root = &value;
    try {
        ReadInto(value, to, type, how);
    } catch (const std::exception& error) {
        throw Error(fmt::format("{}: {}", document, error.what()));
    }
}
