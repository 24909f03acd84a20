/*
 * Stores switches and parameters in one entry for each object id, and finds them again with a
 * fallback to the entry of id 0.
 */
#include "engine/sound/SoundVariables.h"

#include "engine/world/Object.h"

SoundVariables::ObjectValues& SoundVariables::ValuesOf(Object* object) {
    // Entries of destroyed objects stay until the map outgrows `cleanUpAt`, which then follows the
    // number that is left: 100 entries give 400. Entry 0 never has an object, so it is excluded by
    // its key.
    if (byObject.size() > cleanUpAt) {
        std::erase_if(byObject, [](auto& entry) { return entry.first != 0 && !entry.second.of; });
        cleanUpAt = 200 + 2 * byObject.size();
    }
    auto& found = byObject[object ? object->Id() : 0];
    found.of = object;
    return found;
}

void SoundVariables::SetSwitch(std::string_view name, std::string_view value, Object* on) {
    ValuesOf(on).switches[std::string(name)] = value;
}

void SoundVariables::SetParameter(std::string_view name, float value, Object* on) {
    ValuesOf(on).parameters[std::string(name)] = value;
}

template <class Map, class Value>
Value SoundVariables::Find(Map map, std::string_view name, std::int64_t on, Value otherwise) const {
    // For id 0 both rounds search the same entry, so the second finds nothing new.
    for (std::int64_t id : {on, std::int64_t(0)})
        if (auto of = byObject.find(id); of != byObject.end())
            if (auto value = (of->second.*map).find(name); value != (of->second.*map).end()) return value->second;
    return otherwise;
}

std::string SoundVariables::Switch(std::string_view name, std::int64_t on) const {
    return Find(&ObjectValues::switches, name, on, std::string());
}

float SoundVariables::Parameter(std::string_view name, std::int64_t on, float otherwise) const {
    return Find(&ObjectValues::parameters, name, on, otherwise);
}
