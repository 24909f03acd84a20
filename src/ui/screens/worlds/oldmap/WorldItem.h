#pragma once

#include "engine/ui/effects/Particles.h"
#include "ui/screens/worlds/oldmap/MapLevelItem.h"

/// The older map of a world: its levels, and the fog over those that are still locked. The game hides it, see
/// WorldsSelector.
class WorldItem : public Component {
public:
    std::vector<Ref<MapLevelItem>> levelItems;

    void EnableFog() {
        fogsContainer->SetActive(true);
        for (auto& fog : fogsParticles) {
            fog->emits = true;
            fog->Play();
        }
    }
    void AnimateDisableFog(float duration) {
        for (auto& fog : fogsParticles) {
            fog->emits = false;
            fog->SetRemainingLife(duration);
        }
    }

    void OnCreate() override {
        fogsContainer->SetActive(false);
        for (auto* fog : fogsContainer->FindAllInChildren<Particles>(Object::Look::All))
            fogsParticles.emplace_back(fog);
    }

private:
    Ref<Object> fogsContainer;
    std::vector<Ref<Particles>> fogsParticles;

public:
    FIELDS(WorldItem, fogsContainer, levelItems)
};
