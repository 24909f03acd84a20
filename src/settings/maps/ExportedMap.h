#pragma once

#include <cstdint>
#include <glm/vec2.hpp>
#include <optional>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

// The layout of a level in the newer of its two file forms: XML, with pools of sections.

struct PointInt {
    int X = 0, Y = 0;

    PointInt() = default;
    PointInt(int x, int y) : X(x), Y(y) {}
    explicit PointInt(glm::ivec2 point) : X(point.x), Y(point.y) {}
    explicit operator glm::ivec2() const { return {X, Y}; }
    bool operator==(const PointInt&) const = default;
    std::uint32_t GetHashCode() const;
};

/// One thing in a layer. No two are equal, however alike.
struct ExportedMapObject {
    std::string Id, MapItemId, MapItemCategory;
    float Angle = 0;
    int Wave = 0;
    int SawWidth = 0, SawDirection = 0, SawStartPoint = 0;
    float SawSpeedMul = 1;
    int Damage = 0, LazerCount = 1, Level = -1;
    std::optional<PointInt> Position;

    bool operator==(const ExportedMapObject& other) const { return this == &other; }
    std::uint32_t GetHashCode() const;
};

struct ExportedInnerElement {
    std::string Name;

    bool operator==(const ExportedInnerElement&) const = default;
    std::uint32_t GetHashCode() const;
};

/// So many sections out of a pool.
struct ExportedPoolLink : ExportedInnerElement {
    int Count = 0;
    std::string PoolName, FirstSectionName;

    bool operator==(const ExportedPoolLink&) const = default;
    std::uint32_t GetHashCode() const;
};

/// A section that is a template already.
struct ExportedPrefab : ExportedInnerElement {
    std::string PrefabName;

    bool operator==(const ExportedPrefab&) const = default;
    std::uint32_t GetHashCode() const;
};

/// A section. What lies in it counts for its hash, but not for whether it equals another.
struct ExportedLayer : ExportedInnerElement {
    std::optional<PointInt> Size;
    std::string WorldType;
    std::optional<ExportedPoolLink> OptionalVariants;
    std::vector<ExportedMapObject> Items;

    bool operator==(const ExportedLayer&) const;
    std::uint32_t GetHashCode() const;
};

struct ExportedPool {
    std::string Name;
    std::optional<std::vector<ExportedLayer>> Layers;

    bool operator==(const ExportedPool&) const = default;
    std::uint32_t GetHashCode() const;
};

struct ExportedMap {
    struct Item {
        std::string Key, Value;

        bool operator==(const Item&) const = default;
        std::uint32_t GetHashCode() const;
    };

    std::string DefaultWorldType = "Forest";
    int Version = 1;
    PointInt DefaultSize{13, 19};
    std::vector<Item> Properties;
    std::vector<std::variant<ExportedLayer, ExportedPoolLink, ExportedPrefab>> Items;
    std::vector<ExportedPool> Pools;

    /// It declares UTF-16, as its other readers expect, whatever its bytes are.
    std::string ToXML() const;
    /// What it doesn't know is skipped. Throws for a damaged one, naming `document` and the line.
    static ExportedMap FromXML(std::string_view source, std::string_view document = "map");

    /// Its lists must be the very same, so it equals itself alone.
    bool operator==(const ExportedMap& other) const { return this == &other; }
    std::uint32_t GetHashCode() const;
};
