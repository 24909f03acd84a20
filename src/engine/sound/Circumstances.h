#pragma once

#include <cstdint>
#include <map>
#include <string>
#include <string_view>
#include <unordered_map>

#include "engine/world/Ref.h"

class Object;

/// Values that tell the sounds what is happening in the game. Switches and parameters are set for an object, or without
/// one for all objects that have no value of their own. States apply to all sounds.
class Circumstances {
public:
    void SetSwitch(std::string_view name, std::string_view value, Object* on);
    void SetParameter(std::string_view name, float value, Object* on);
    /// `on` is the id of an object, or 0 for the value without an object.
    std::string Switch(std::string_view name, std::int64_t on) const;  ///< empty if the switch was never set
    float Parameter(std::string_view name, std::int64_t on, float otherwise) const;

    std::map<std::string, std::string, std::less<>> states;

private:
    struct ObjectValues {
        Ref<Object> of;
        std::map<std::string, std::string, std::less<>> switches;
        std::map<std::string, float, std::less<>> parameters;
    };
    ObjectValues& ValuesOf(Object*);
    template <class Map, class Value>
    Value Find(Map map, std::string_view name, std::int64_t on, Value otherwise) const;

    std::unordered_map<std::int64_t, ObjectValues> byObject;  // the key is the id of the object; 0: no object
    std::size_t cleanUpAt = 200;
};
