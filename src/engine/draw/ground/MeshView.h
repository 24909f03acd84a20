#pragma once

#include "engine/draw/arena/ArenaDrawer.h"
#include "engine/draw/ground/GroundTile.h"
#include "engine/draw/ground/Thicket.h"

/// Triangles in the world. For each corner, `uv` has its position on a picture: 0 to 1 from left to right and from top
/// to bottom.
struct Mesh {
    std::vector<glm::vec3> vertices;
    std::vector<glm::vec2> uv;
    std::vector<int> triangles;
};

/// Draws a mesh that never moves, below all other ground. It is painted in tiles, which are kept as long as a part of
/// the mesh is visible.
class MeshView : public ArenaDrawer {
public:
    std::shared_ptr<Thicket> material;

    const ::Mesh& Mesh() const { return mesh; }
    void SetMesh(::Mesh);

    void OnCreate() override;
    void Draw(Batch&, DrawLayer) override;
    float Distance() const override { return 1e6f; }

    FIELDS(MeshView)

protected:
    std::vector<DrawLayer> Layers() const override { return {DrawLayer::Ground}; }

private:
    std::shared_ptr<Picture> PaintTile(const Rect& tile, float unit) const;

    ::Mesh mesh;
    Rect seen;                      // the area of the mesh on the screen, in units, y down
    std::vector<GroundTile> tiles;  // the tiles of the mesh, row by row
};
