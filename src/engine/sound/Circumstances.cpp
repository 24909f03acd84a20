/*
 * Keeps switches and parameters by object id, with id 0 for values that belong to no object. The
 * setters reach their entry through ToldOf(), which also drops entries whose object no longer
 * exists. The getters search through Find().
 */
#include "engine/sound/Circumstances.h"

#include "engine/world/Object.h"

Circumstances::Told& Circumstances::ToldOf(Object* object) {
    // Tidies before the lookup, so that the entry returned below can't be erased by it. With 150
    // entries left, the next pass waits until there are more than 500.
    if (told.size() > toTidyAt) {
        std::erase_if(told, [](auto& entry) { return entry.first != 0 && !entry.second.of; });
        toTidyAt = 200 + 2 * told.size();
    }
    auto& found = told[object ? object->Id() : 0];
    found.of = object;
    return found;
}

void Circumstances::SetSwitch(std::string_view name, std::string_view value, Object* on) {
    ToldOf(on).switches[std::string(name)] = value;
}

void Circumstances::SetParameter(std::string_view name, float value, Object* on) {
    ToldOf(on).parameters[std::string(name)] = value;
}

template <class Map, class Value>
Value Circumstances::Find(Map map, std::string_view name, std::int64_t on, Value otherwise) const {
    // The object's own value wins over the one for id 0.
    for (std::int64_t id : {on, std::int64_t(0)})
        if (auto of = told.find(id); of != told.end())
            if (auto value = (of->second.*map).find(name); value != (of->second.*map).end()) return value->second;
    return otherwise;
}

std::string Circumstances::Switch(std::string_view name, std::int64_t on) const {
    return Find(&Told::switches, name, on, std::string());
}

float Circumstances::Parameter(std::string_view name, std::int64_t on, float otherwise) const {
    return Find(&Told::parameters, name, on, otherwise);
}
