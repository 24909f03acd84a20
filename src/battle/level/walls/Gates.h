#pragma once

#include "battle/level/walls/ISectionWall.h"
#include "engine/data/Forms.h"
#include "engine/physics/Collider.h"

class SectionWall;

/// What all exits share: they notice the hero going on, and are heard once when they open or shut.
class SectionGate : public Component, public ISectionWall {
public:
    void DoAllowEnter() final { Toggle(true); }
    void DoDenyEnter() final { Toggle(false); }
    Signal<bool> toggled;  ///< whether it is open now

protected:
    virtual void SetOpen(bool) = 0;
    /// Who leaves this collider on its far side has walked through.
    void Watch(Collider*);

private:
    void Toggle(bool open);
};

/// One collider, and the pieces that the player sees. The map makes it for a section that has no exit of its own.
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

/// The same of its own collider and whatever pieces are below it.
class SimpleOneColliderSectionWallWithChildren : public SimpleOneColliderSectionWall {
public:
    void OnStart() override;

    FIELDS(SimpleOneColliderSectionWallWithChildren)

protected:
    void SetOpen(bool) override;
};

/// A way between two colliders, of any length. What is seen of it listens to `toggled`.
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
