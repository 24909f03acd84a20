#pragma once

#include <array>
#include <span>

#include "engine/draw/ground/MeshView.h"
#include "engine/world/Bounds.h"
#include "engine/world/Object.h"

class BoxCollider;

/// The corners of a map's whole field: start left, end left, end right, start right.
using FieldCorners = std::array<glm::vec3, 4>;

/// The parent of the sides of a map, and their pictures.
struct SideGeneratorContext {
    Ref<Object> Root;
    std::shared_ptr<Thicket> SideEndMaterial, SideMiddleMaterial, SideStartMaterial;
};

/// Describes one of the eight pieces of scenery around a field.
struct SideRectConfig {
    using Vertices = std::vector<glm::vec3>;
    std::function<Vertices(const FieldCorners&)> GetVertices;
    std::function<std::vector<glm::vec2>(const Vertices&)> GetUV;
    std::function<std::vector<int>(const Vertices&)> GetTris;  ///< none: it is one quad
    std::shared_ptr<Thicket> SideGeneratorContext::*GetMaterial;
    std::string name;
};

/// Surrounds the field of a map with scenery, so that nobody sees where the world ends: a band before the field, one
/// after it, and a strip on each side.
namespace MapGenerationUtils {

std::span<const SideRectConfig> sideConfigs();
void GenerateSides(const SideGeneratorContext&, const FieldCorners&);
void GenerateTerminal(const SideGeneratorContext&, const FieldCorners&, const SideRectConfig&);
/// Gives an existing piece the mesh for other corners.
void UpdateSide(MeshView& side, const SideRectConfig&, const FieldCorners&);
/// The corners of one section alone.
FieldCorners GetSectionBounds(const BoxCollider& floor);

}  // namespace MapGenerationUtils

/// The three pictures around the maps of a world.
class WorldStyleGlobalSideBuilder : public Asset {
public:
    std::shared_ptr<Thicket> start, middle, finish;

    void Build(Object& root, glm::vec3 firstSectionPosition, const Bounds& firstSectionBounds,
               glm::vec3 lastSectionPosition, const Bounds& lastSectionBounds) const;

    FIELDS(WorldStyleGlobalSideBuilder, start, middle, finish)
};
