#pragma once

#include "engine/world/Component.h"

/// Plays the particles on its object with each volley of the hero's own attack: one flash before his weapon, however
/// many shots leave at once.
class MuzzleFlash : public Component {
public:
    void OnStart() override;
    FIELDS(MuzzleFlash)
};
