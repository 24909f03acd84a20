#pragma once

#include <cstdint>
#include <map>
#include <string>
#include <string_view>
#include <unordered_map>

#include "engine/world/Ref.h"

class Object;

/// The switches, parameters and states by which the game tells its sounds what goes on. Switches and parameters are set
/// on an object, or on none, for all objects that have none of their own; states are for everything.
class Circumstances {
public:
    void SetSwitch(std::string_view name, std::string_view value, Object* on);
    void SetParameter(std::string_view name, float value, Object* on);
    /// The value for the object with this id; 0: for no object.
    std::string Switch(std::string_view name, std::int64_t on) const;  ///< empty when it was never set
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

    std::unordered_map<std::int64_t, ObjectValues> byObject;  // by the object's id
    std::size_t cleanUpAt = 200;
};
