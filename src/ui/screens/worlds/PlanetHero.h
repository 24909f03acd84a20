#pragma once

#include "engine/ui/graphics/Image.h"
#include "engine/world/Object.h"

/// The picture beside it is that of the selected hero, who stands on his planet.
class PlanetHero : public Component {
public:
    void OnCreate() override;
    void OnEnable() override { Show(); }

    FIELDS(PlanetHero)

private:
    void Show();
};
