#pragma once

#include "battle/level/ISectionWall.h"
#include "engine/world/Component.h"

/// A piece of an exit wall. It sinks into the ground while the way is open.
class SectionWall : public Component {
public:
    void Show() { MoveTo(closedY); }
    void Hide() { MoveTo(openY); }

private:
    void MoveTo(float height);
    float closedY = 0, openY = -1.5f;

public:
    FIELDS(SectionWall, closedY, openY)
};

/// The exit wall of a section: one collider, and the pieces below it that the player sees.
class SimpleOneColliderSectionWallWithChildren : public Component, public ISectionWall {
public:
    void DoAllowEnter() override;
    void DoDenyEnter() override;
    void OnTriggerExit(Object& other) override;

    FIELDS(SimpleOneColliderSectionWallWithChildren)
};
