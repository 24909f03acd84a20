#pragma once

#include <array>
#include <span>

#include "engine/draw/ground/MeshView.h"
#include "engine/world/Bounds.h"
#include "engine/world/Object.h"

class BoxCollider;

/// The corners of the ground of a whole map: start left, end left, end right, start right.
using FieldCorners = std::array<glm::vec3, 4>;

/// The parent object of the scenery around a map, and the pictures of the scenery.
struct SideGeneratorContext {
    Ref<Object> Root;
    std::shared_ptr<Thicket> SideEndMaterial, SideMiddleMaterial, SideStartMaterial;
};

/// Describes one of the eight pieces of scenery around a field.
struct SideRectConfig {
    using Vertices = std::vector<glm::vec3>;
    std::function<Vertices(const FieldCorners&)> GetVertices;
    std::function<std::vector<glm::vec2>(const Vertices&)> GetUV;
    /// Triangles of the mesh; if empty, the piece is a single quad.
    std::function<std::vector<int>(const Vertices&)> GetTris;
    std::shared_ptr<Thicket> SideGeneratorContext::*GetMaterial;
    std::string name;
};

/// Surrounds the ground of a map with scenery, so that the edge of the world can't be seen: a band before the first
/// section, one after the last, and a strip on each side.
namespace MapGenerationUtils {

std::span<const SideRectConfig> sideConfigs();
void GenerateSides(const SideGeneratorContext&, const FieldCorners&);
void GenerateTerminal(const SideGeneratorContext&, const FieldCorners&, const SideRectConfig&);
/// Changes the mesh of an existing piece, for a field with other corners.
void UpdateSide(MeshView& side, const SideRectConfig&, const FieldCorners&);
/// The corners of a single section.
FieldCorners GetSectionBounds(const BoxCollider& floor);

}  // namespace MapGenerationUtils

/// The three pictures of the scenery around a world's maps.
class WorldStyleGlobalSideBuilder : public Asset {
public:
    std::shared_ptr<Thicket> start, middle, finish;

    void Build(Object& root, glm::vec3 firstSectionPosition, const Bounds& firstSectionBounds,
               glm::vec3 lastSectionPosition, const Bounds& lastSectionBounds) const;

    FIELDS(WorldStyleGlobalSideBuilder, start, middle, finish)
};
