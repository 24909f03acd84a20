#pragma once

#include "engine/ui/graphics/Image.h"
#include "engine/world/Object.h"

/// Shows the selected hero, who stands on the menu's planet, in the Image of its object.
class PlanetHero : public Component {
public:
    void OnCreate() override;
    void OnEnable() override { Show(); }

    FIELDS(PlanetHero)

private:
    void Show();
};
