#pragma once

#include "engine/data/Forms.h"
#include "engine/physics/Shape.h"
#include "engine/world/Object.h"

class Mover;
struct btDbvtNode;

/// The shape of an object for collisions. A trigger stops nothing, but reports the characters and rigid bodies that
/// touch it.
class Collider : public Component {
public:
    /// Returns the current shape in world coordinates, even if the collider is disabled.
    virtual ::Shape Shape() const = 0;
    ::Bounds Bounds() const { return Shape().Around(); }

    bool IsTrigger() const { return trigger; }
    void SetTrigger(bool);
    glm::vec3 Centre() const { return centre; }
    void SetCentre(glm::vec3);

    /// Returns the character or rigid body to which the collider belongs, or nullptr.
    Mover* CarriedBy() const { return mover.Get(); }
    /// Returns the object of the character or rigid body to which the collider belongs, or else the collider's own
    /// object.
    Object& Body() const;

    void OnCreate() override;
    void OnEnable() override;
    void OnDisable() override;
    void OnMove() override;

    FIELDS(Collider, trigger, centre)

protected:
    template <class T>
    void Change(T& field, const T& value) {
        if (field == value) return;
        field = value;
        if (IsWorking()) OnMove();
    }

private:
    friend class Physics;
    friend class Contacts;
    bool trigger = false;
    glm::vec3 centre{0};

    Ref<Mover> mover;  // the character or rigid body to which this belongs, found in OnEnable()
    ::Shape placed;    // the shape that queries use: that of the last CatchUp() of Physics
    btDbvtNode* leaf = nullptr;
    int number = 0;  // colliders are numbered in the order of their creation
    bool moved = false, movedSinceStep = false;
};

class BoxCollider : public Collider {
public:
    glm::vec3 Size() const { return size; }
    void SetSize(glm::vec3 next) { Change(size, next); }
    float Rounding() const { return rounding; }
    ::Shape Shape() const override;

    FIELDS_WITH_BASE(BoxCollider, Collider, size, rounding)

private:
    glm::vec3 size{1};
    float rounding = 0;  // radius of its edges and corners; at most half its smallest side
};

class SphereCollider : public Collider {
public:
    float Radius() const { return radius; }
    void SetRadius(float next) { Change(radius, next); }
    ::Shape Shape() const override;

    FIELDS_WITH_BASE(SphereCollider, Collider, radius)

private:
    float radius = 0.5f;
};

/// A capsule that stands upright in its object.
class CapsuleCollider : public Collider {
public:
    float Radius() const { return radius; }
    void SetRadius(float next) { Change(radius, next); }
    float Height() const { return height; }  ///< height including both round ends
    void SetHeight(float next) { Change(height, next); }
    ::Shape Shape() const override;

    FIELDS_WITH_BASE(CapsuleCollider, Collider, radius, height)

private:
    float radius = 0.5f, height = 2;
};
