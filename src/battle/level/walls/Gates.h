#pragma once

#include "battle/level/walls/ISectionWall.h"
#include "engine/data/Forms.h"
#include "engine/physics/Collider.h"

class SectionWall;

/// The base of all exits. Detects when the hero walks through the exit.
class SectionGate : public Component, public ISectionWall {
public:
    void DoAllowEnter() final { Toggle(true); }
    void DoDenyEnter() final { Toggle(false); }
    Signal<bool> toggled;  ///< raised with true when the exit opens, with false when it closes

protected:
    virtual void SetOpen(bool) = 0;
    /// Calls DoAfterWalkThroughWalls() when the hero leaves this collider on the side of the next section.
    void Watch(Collider*);

private:
    void Toggle(bool open);
};

/// An exit that consists of one collider and of the pieces that the player sees. The map adds it to
/// sections without an exit of their own.
class SimpleOneColliderSectionWall : public SectionGate {
public:
    void Init(BoxCollider&, const std::vector<SectionWall*>& pieces);

protected:
    void SetOpen(bool) override;
    void SwitchPieces(bool open);

    std::vector<Ref<SectionWall>> view;

private:
    Ref<BoxCollider> collider;
};

/// Like SimpleOneColliderSectionWall, but finds its collider on its own object, and the pieces among its children.
class SimpleOneColliderSectionWallWithChildren : public SimpleOneColliderSectionWall {
public:
    void OnStart() override;

    FIELDS(SimpleOneColliderSectionWallWithChildren)

protected:
    void SetOpen(bool) override;
};

/// An exit of any length, with a collider at each end. Its visible parts react to the signal `toggled`.
class CustomSectionWall : public SectionGate {
public:
    void OnCreate() override;

protected:
    void SetOpen(bool) override;

private:
    Ref<Collider> enter, exit;
    glm::vec2 size{0};

public:
    FIELDS(CustomSectionWall, enter, exit, size)
};
