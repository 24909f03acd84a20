#pragma once

#include "battle/level/walls/ISectionWall.h"
#include "engine/data/Forms.h"
#include "engine/physics/Collider.h"

class SectionWall;

/// The base of all exits. It notices when the hero walks through, and publishes when the exit opens or shuts.
class SectionGate : public Component, public ISectionWall {
public:
    void DoAllowEnter() final { Toggle(true); }
    void DoDenyEnter() final { Toggle(false); }
    Signal<bool> toggled;  ///< whether it is open now

protected:
    virtual void SetOpen(bool) = 0;
    /// The hero has walked through when he leaves this collider on its far side.
    void Watch(Collider*);

private:
    void Toggle(bool open);
};

/// An exit of one collider and the pieces that the player sees. The map adds it to a section that has no exit of its
/// own.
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

/// The same, with the collider on its object and all pieces among its children.
class SimpleOneColliderSectionWallWithChildren : public SimpleOneColliderSectionWall {
public:
    void OnStart() override;

    FIELDS(SimpleOneColliderSectionWallWithChildren)

protected:
    void SetOpen(bool) override;
};

/// An exit of any length, with a collider at each end. What the player sees of it listens to `toggled`.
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
