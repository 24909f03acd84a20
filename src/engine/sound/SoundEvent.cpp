/*
 * Reads the name of a sound from content, where null becomes an empty name and an unknown name
 * throws, and writes it back as text.
 */
#include "engine/sound/SoundEvent.h"

#include <fmt/format.h>

#include "engine/Engine.h"
#include "engine/base/Error.h"
#include "engine/data/Data.h"
#include "engine/sound/Sounds.h"

Type Describe<SoundEvent>::Make() {
    Type type = described::Common<SoundEvent>(Type::Kind::Custom, "sound");
    type.read = [](void* place, const Value& from, Reading&) {
        std::string name = from.IsNull() ? "" : from.AsText();
        // Checked before the assignment, so a failed read leaves the old name in place.
        if (!name.empty() && !Engine::Sounds().Has(name)) throw Error(fmt::format("there is no sound \"{}\"", name));
        static_cast<SoundEvent*>(place)->name = std::move(name);
    };
    type.write = [](const void* place) { return Value(static_cast<const SoundEvent*>(place)->name); };
    return type;
}
