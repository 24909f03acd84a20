/*
 * Reads and writes a Term as the plain text of its key, and rejects unknown terms while reading.
 */
#include "engine/text/Term.h"

#include <fmt/format.h>

#include "engine/base/Error.h"
#include "engine/text/Terms.h"

Type Describe<Term>::Make() {
    Type type = described::Common<Term>(Type::Kind::Custom, "term");
    type.read = [](void* place, const Value& from, Reading&) {
        auto& key = static_cast<Term*>(place)->key;
        key = from.IsNull() ? "" : from.AsText();
        // Null and an empty text pass as no term. An unknown key is already stored when the error
        // is thrown.
        if (!key.empty() && Engine::Terms().Find(key).empty()) throw Error(fmt::format("there is no term \"{}\"", key));
    };
    type.write = [](const void* place) -> Value { return static_cast<const Term*>(place)->key; };
    return type;
}
