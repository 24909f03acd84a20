/*
 * Bakes one navigation mesh for each surface of a section, either at once or in a routine that
 * reuses the previous section's data. The data and its registrations are kept in the section in
 * the order of its surfaces, so that the next section can take the data over by index.
 */
#include "battle/level/waves/SectionNavMesh.h"

#include "battle/level/map/SectionData.h"
#include "engine/navigation/NavSurface.h"

static void AdoptColliders(SectionData& section) {
    for (auto& collider : section.colliders)
        if (collider) collider->Owner().SetParent(section.sectionRoot.Get());
}

static NavMeshData::Recipe NavMeshSourceCollect(const NavSurface& surface, const SectionData& section) {
    // Extents are half sizes, so 10, 2, 15 become a box of 20, 4, 30.
    return {surface.CollectSources(), {section.bounds.centre, section.bounds.extents * 2.f}, NavSurface::agentRadius};
}

static void UseBakedData(const std::shared_ptr<NavMeshData>& data, NavSurface& surface, SectionData& section) {
    section.surfaceData.push_back(data);
    section.surfaceDataInstance.push_back(data->Register());
    surface.SetData(data);
    surface.SetEnabled(true);
}

void MapGenerationUtils::UpdateNavMesh(SectionData& section) {
    AdoptColliders(section);
    for (auto& surface : section.surfaces) {
        auto data = std::make_shared<NavMeshData>();
        data->Bake(NavMeshSourceCollect(*surface, section));
        UseBakedData(data, *surface, section);
    }
}

Routine MapGenerationUtils::UpdateNavMeshAsync(SectionData& prevSection, SectionData& section) {
    AdoptColliders(section);
    // The old surfaces let go of their data before it is baked anew for other surfaces.
    for (auto& surface : prevSection.surfaces) {
        surface->SetEnabled(false);
        surface->SetData(nullptr);
    }
    for (std::size_t i = 0; i < section.surfaces.size(); ++i) {
        // If the previous section has one mesh and this one has two surfaces, the first surface
        // reuses it and the second gets a new one.
        auto data = i < prevSection.surfaceData.size() ? prevSection.surfaceData[i] : std::make_shared<NavMeshData>();
        auto recipe = NavMeshSourceCollect(*section.surfaces[i], section);
        co_await data->BakeAsync(std::move(recipe));
        UseBakedData(data, *section.surfaces[i], section);
    }
    // The new section now holds the reused data. The two sections must be different ones, or this
    // would drop the new entries too.
    prevSection.surfaceData.clear();
    prevSection.surfaceDataInstance.clear();
}

Routine MapGenerationUtils::AsyncUpdateNavMeshWithResultComplete(SectionData& prevSection, SectionData& section) {
    co_await EndOfFrame();
    co_await UpdateNavMeshAsync(prevSection, section);
}
