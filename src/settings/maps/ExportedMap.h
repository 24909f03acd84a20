#pragma once

#include <cstdint>
#include <glm/vec2.hpp>
#include <optional>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

// The newer file format of levels: XML, with pools of sections.

struct PointInt {
    int X = 0, Y = 0;

    PointInt() = default;
    PointInt(int x, int y) : X(x), Y(y) {}
    explicit PointInt(glm::ivec2 point) : X(point.x), Y(point.y) {}
    explicit operator glm::ivec2() const { return {X, Y}; }
    bool operator==(const PointInt&) const = default;
    std::uint32_t GetHashCode() const;
};

/// One object in a layer. It is equal only to itself, not to another object with the same values.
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

/// Takes `Count` sections out of a pool.
struct ExportedPoolLink : ExportedInnerElement {
    int Count = 0;
    std::string PoolName, FirstSectionName;

    bool operator==(const ExportedPoolLink&) const = default;
    std::uint32_t GetHashCode() const;
};

/// A section that is a template of its own, not a list of objects.
struct ExportedPrefab : ExportedInnerElement {
    std::string PrefabName;

    bool operator==(const ExportedPrefab&) const = default;
    std::uint32_t GetHashCode() const;
};

/// A section. Equality ignores its `Items`, but the hash code doesn't.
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

    /// The text declares the encoding UTF-16, which other readers of the file expect, but it is UTF-8.
    std::string ToXML() const;
    /// Skips unknown elements. Throws for a damaged text, naming `document` and the line.
    static ExportedMap FromXML(std::string_view source, std::string_view document = "map");

    /// A map is equal only to itself, since its lists would have to be the very same objects.
    bool operator==(const ExportedMap& other) const { return this == &other; }
    std::uint32_t GetHashCode() const;
};
