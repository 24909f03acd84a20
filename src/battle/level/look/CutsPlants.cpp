/*
 * Lists the section's standing plants when enabled, then in each frame cuts those within reach and
 * drops them from the list. Cutting disables a plant, which keeps it out of a later list.
 */
#include "battle/level/look/CutsPlants.h"

#include "battle/level/map/CurrentMap.h"
#include "battle/level/map/SectionData.h"
#include "engine/draw/arena/IconView.h"

void CutPlant::Cut() {
    SetEnabled(false);
    if (auto* view = Owner().Find<IconView>()) view->SetEnabled(false);
    if (stubble) stubble->SetActive(true);
}

void CutsPlants::OnEnable() {
    plants.clear();
    auto* section = CurrentMap().GetCurrentSectionData();
    if (!section || !section->sectionRoot) return;
    for (auto* plant : section->sectionRoot->FindAllInChildren<CutPlant>())
        if (plant->IsEnabled()) plants.emplace_back(plant);
}

void CutsPlants::OnFrame() {
    std::erase_if(plants, [&](auto& plant) {
        // A plant that no longer exists skips this test and is dropped without a cut.
        if (plant && glm::distance(Flat(plant->Owner().Position()), Flat(Owner().Position())) > reach) return false;
        if (plant) plant->Cut();
        return true;
    });
}
