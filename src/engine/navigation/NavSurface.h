#pragma once

#include <memory>

#include "engine/data/Forms.h"
#include "engine/navigation/NavMeshData.h"
#include "engine/world/Object.h"

/// The ground of one section, on which agents walk while it is enabled. It is made of the colliders on and below its
/// object: those no higher than a step are floor, the others are obstacles.
class NavSurface : public Component {
public:
    float agentRadius = 0.5f;         ///< how far from walls and stones agents keep
    std::vector<std::string> layers;  ///< only colliders on these layers count; none: all do
    std::string defaultArea = "Walkable";

    /// The shapes that the ground would be baked from now.
    std::vector<NavSource> CollectSources() const;
    /// Bakes new data from these shapes and uses it.
    void Bake();
    void SetData(std::shared_ptr<NavMeshData>);

    void OnEnable() override;
    void OnDisable() override { instance = nullptr; }

    FIELDS(NavSurface, agentRadius, layers, defaultArea)

private:
    bool Counts(const Component&) const;
    void Collect(const Object&, int area, std::vector<NavSource>&) const;

    std::shared_ptr<NavMeshData> data;
    NavMeshDataInstance instance;
};

/// Changes how a surface uses the colliders on and below this object. No scene of the game uses it.
class NavModifier : public Component {
public:
    bool ignoreFromBuild = false;
    bool overrideArea = false;
    std::string area = "Walkable";

    FIELDS(NavModifier, ignoreFromBuild, overrideArea, area)
};

/// The floor inside this box belongs to another area.
class NavModifierVolume : public Component {
public:
    glm::vec3 centre{0}, size{1};
    std::string area = "Not Walkable";

    ::Shape Shape() const;

    FIELDS(NavModifierVolume, centre, size, area)
};
