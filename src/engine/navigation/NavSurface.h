#pragma once

#include <memory>

#include "engine/data/Forms.h"
#include "engine/navigation/NavMeshData.h"
#include "engine/world/Object.h"

/// Provides the navigation mesh of one section while it is enabled. The mesh is made from the colliders on this object
/// and its children: those no higher than a step are floor, all others are obstacles.
class NavSurface : public Component {
public:
    static constexpr float agentRadius = 0.5f;  ///< how far agents stay away from obstacles
    std::vector<std::string> layers;            ///< only colliders on these layers are used; if empty, all colliders

    /// Returns the shapes for baking the mesh, as the colliders are now.
    std::vector<NavSource> CollectSources() const;
    /// Bakes a new mesh from the current colliders, and uses it.
    void Bake();
    void SetData(std::shared_ptr<NavMeshData>);

    void OnEnable() override;
    void OnDisable() override { instance = nullptr; }

    FIELDS(NavSurface, layers)

private:
    bool Counts(const Component&) const;
    void Collect(const Object&, std::vector<NavSource>&) const;

    std::shared_ptr<NavMeshData> data;
    NavMeshDataInstance instance;
};

/// Assigns the floor inside a box to another area.
class NavModifierVolume : public Component {
public:
    glm::vec3 size{1};
    std::string area = "Not Walkable";

    ::Shape Shape() const;

    FIELDS(NavModifierVolume, size, area)
};
