#pragma once

#include "engine/world/Component.h"

/// Makes the IconView on this object paler while it overlaps the hero on the screen. For what circles or follows him:
/// the player must find him at once, however many helpers he has.
class PaleAtHero : public Component {
public:
    void OnLateFrame() override;

private:
    bool OverlapsHero(float width) const;

public:
    FIELDS(PaleAtHero)
};
