#pragma once

#include "battle/level/walls/ISectionWall.h"
#include "engine/draw/ParticleView.h"
#include "engine/world/Object.h"

/// A piece of an exit wall. It sinks into the ground while the way is open.
class SectionWall : public Component {
public:
    void Show() { MoveTo(0); }
    void Hide() { MoveTo(-1.5f); }

private:
    void MoveTo(float height);
    Ref<ParticleView> dust;

public:
    FIELDS(SectionWall, dust)
};

/// The exit wall of a section: one collider, and the pieces below it that the player sees.
class SimpleOneColliderSectionWallWithChildren : public Component, public ISectionWall {
public:
    void DoAllowEnter() override { Open(true); }
    void DoDenyEnter() override { Open(false); }
    void OnTriggerExit(Object& other) override;

private:
    void Open(bool);

public:
    FIELDS(SimpleOneColliderSectionWallWithChildren)
};
