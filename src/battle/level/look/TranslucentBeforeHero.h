#pragma once

#include "engine/world/Component.h"

/// Lets the ground shine through the IconView on this object while it covers the hero or the face of an enemy. So the
/// player also sees the warnings there.
class TranslucentBeforeHero : public Component {
public:
    void OnLateFrame() override;
    FIELDS(TranslucentBeforeHero)
};

/// A boss stays solid before the hero, whose outline shows through him.
class SolidBeforeHero : public Component {
public:
    void OnLateFrame() override;
    FIELDS(SolidBeforeHero)
};
