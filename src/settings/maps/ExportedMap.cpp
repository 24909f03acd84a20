/*
 * Computes 32-bit hash codes for the parts of an exported map and compares layers. The members of
 * a type go through HashOf, mostly by way of Chained, which folds them together one after another.
 * Nested values are hashed by their own GetHashCode in turn, while ExportedMap takes the addresses
 * of its lists, not their content.
 */
#include "settings/maps/ExportedMap.h"

#include <functional>

namespace {

template <class T>
std::uint32_t HashOf(const T& value) {
    // A type's own GetHashCode comes first. An empty optional or text counts as 0, and a filled
    // optional counts as the value inside it.
    if constexpr (requires { value.GetHashCode(); })
        return value.GetHashCode();
    else if constexpr (requires { value.has_value(); })
        return value ? HashOf(*value) : 0;
    else if constexpr (requires { value.empty(); })
        return value.empty() ? 0 : std::uint32_t(std::hash<T>()(value));
    else
        return std::uint32_t(std::hash<T>()(value));
}

// The order of the members matters: starting from 0, two members with hashes a and b give (a *
// 397) ^ b. Overflow just wraps, since the type is unsigned.
template <class... Members>
std::uint32_t Chained(std::uint32_t hash, const Members&... members) {
    ((hash = hash * 397 ^ HashOf(members)), ...);
    return hash;
}

}  // namespace

std::uint32_t PointInt::GetHashCode() const {
    return Chained(0, X, Y);
}

std::uint32_t ExportedMapObject::GetHashCode() const {
    return Chained(0, Id, MapItemId, MapItemCategory, Position, Angle, Wave, SawSpeedMul, SawWidth, SawDirection,
                   SawStartPoint, Damage, LazerCount, Level);
}

std::uint32_t ExportedInnerElement::GetHashCode() const {
    return HashOf(Name);
}

std::uint32_t ExportedPoolLink::GetHashCode() const {
    return Chained(0, Name, PoolName) ^ HashOf(FirstSectionName) ^ HashOf(Count);
}

std::uint32_t ExportedPrefab::GetHashCode() const {
    return Chained(0, Name, PrefabName);
}

bool ExportedLayer::operator==(const ExportedLayer& other) const {
    return Name == other.Name && Size == other.Size && WorldType == other.WorldType &&
           OptionalVariants == other.OptionalVariants;
}

std::uint32_t ExportedLayer::GetHashCode() const {
    auto hash = Chained(0, Name, Size, WorldType, OptionalVariants);
    for (auto& item : Items) hash = Chained(hash, item);
    return hash;
}

std::uint32_t ExportedPool::GetHashCode() const {
    return Chained(0, Name, Layers ? &*Layers : nullptr);
}

std::uint32_t ExportedMap::Item::GetHashCode() const {
    return Chained(0, Key, Value);
}

// Hashing the addresses of the lists fits the equality by identity: a copy of the map has lists of
// its own, however equal their content.
std::uint32_t ExportedMap::GetHashCode() const {
    return Chained(0, Version, DefaultSize, &Properties, &Items, &Pools);
}
