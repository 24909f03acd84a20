#pragma once

#include <memory>

#include "engine/data/Forms.h"
#include "engine/navigation/NavMeshData.h"
#include "engine/world/Object.h"

/// The ground of one section, that agents walk on while it is switched on. It lies on the colliders on and below its
/// object: those no higher than a step are floor, the others stand in the way.
class NavSurface : public Component {
public:
    float agentRadius = 0.5f;         ///< how far from walls and stones agents keep
    std::vector<std::string> layers;  ///< what lies on others doesn't count; none: all do
    std::string defaultArea = "Walkable";

    /// Everything as it stands now.
    std::vector<NavSource> CollectSources() const;
    /// Makes data of its own out of that.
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

/// Changes how a surface takes the colliders on and below this object.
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
