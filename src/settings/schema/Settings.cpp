/*
 * Converts the settings from and to JSON: reading starts from the options for downloads and
 * tolerates missing fields, and writing turns enumerations into numbers.
 */
#include "settings/schema/Settings.h"

#include "engine/data/Data.h"
#include "engine/data/Document.h"
#include "settings/balance/DataReader.h"

Settings Settings::FromJson(std::string_view text, std::string_view document) {
    auto how = DataReader::ForDownloads();
    how.missingIsEmpty = true;
    return DataReader::Deserialize<Settings>(text, document, how);
}

std::string Settings::ToJson() const {
    return WriteJson(Write(*this, {.enumsAsNumbers = true}));
}

TYPE_OF_THIS_SOURCE(Settings)
