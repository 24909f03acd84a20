/*
 * Gathers shapes from an object and its descendants, bakes them into a mesh and keeps that mesh
 * registered while the component is enabled. Bake() hands its result to SetData(), which registers
 * it through OnEnable(), or leaves that to the next enabling if the component isn't working.
 */
#include "engine/navigation/NavSurface.h"

#include <algorithm>

#include "engine/base/Log.h"
#include "engine/navigation/Navigation.h"
#include "engine/physics/Collider.h"
#include "engine/world/Layers.h"

Shape NavModifierVolume::Shape() const {
    auto place = Owner().World();
    return {place.position, glm::mat3_cast(place.rotation), size * glm::abs(place.scale) / 2.f};
}

bool NavSurface::Counts(const Component& part) const {
    auto isOwn = [&](auto& name) { return Layers::Named(name) == part.Owner().layer; };
    return part.IsWorking() && (layers.empty() || std::ranges::any_of(layers, isOwn));
}

void NavSurface::Collect(const Object& object, std::vector<NavSource>& sources) const {
    // The area number is looked up once and shared by all later calls.
    static const int area = Navigation::Area("Walkable");
    for (auto* component : object.Components()) {
        auto* collider = dynamic_cast<Collider*>(component);
        if (!collider || !Counts(*collider) || collider->IsTrigger() || collider->CarriedBy()) continue;
        // The top is compared with the height of the surface's own object: if that is at y = 1, a
        // top at 1.2 is floor and one at 1.5 an obstacle.
        bool isFloor = collider->Bounds().Max().y <= Owner().Position().y + Navigation::stepHeight;
        sources.push_back({isFloor ? NavSource::Kind::Floor : NavSource::Kind::Obstacle, collider->Shape(), area});
    }
    for (auto* child : object.Children()) Collect(*child, sources);
}

std::vector<NavSource> NavSurface::CollectSources() const {
    std::vector<NavSource> sources;
    Collect(Owner(), sources);
    for (auto* volume : Owner().FindAllInChildren<NavModifierVolume>())
        if (Counts(*volume))
            sources.push_back({NavSource::Kind::Volume, volume->Shape(), Navigation::Area(volume->area)});
    return sources;
}

void NavSurface::Bake() {
    auto own = std::make_shared<NavMeshData>();
    own->Bake({CollectSources(), {.extents = glm::vec3(1e9f)}, agentRadius});
    if (own->IsEmpty()) Log::Warning(Describe() + " finds no floor to walk on");
    SetData(own);
}

void NavSurface::SetData(std::shared_ptr<NavMeshData> next) {
    data = std::move(next);
    if (IsWorking()) OnEnable();
}

void NavSurface::OnEnable() {
    // The new mesh is registered before the assignment releases the old instance.
    instance = data ? data->Register() : nullptr;
}
