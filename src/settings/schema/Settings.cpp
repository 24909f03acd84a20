#include "settings/schema/Settings.h"

#include "engine/data/Data.h"
#include "engine/data/Document.h"

Settings Settings::FromJson(std::string_view text, std::string_view document) {
    return ReadAs<Settings>(ParseJson(text, document), {.document = std::string(document), .missingIsEmpty = true});
}

std::string Settings::ToJson() const {
    return WriteJson(Write(*this, {.enumsAsNumbers = true}));
}

TYPE_OF_THIS_SOURCE(Settings)
