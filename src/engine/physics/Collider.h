#pragma once

#include "engine/data/Forms.h"
#include "engine/physics/Shape.h"
#include "engine/world/Object.h"

class Mover;
struct btDbvtNode;

/// The solid shape of an object, or a trigger: that stops nothing and reports the characters and rigid bodies inside
/// it.
class Collider : public Component {
public:
    /// Its shape in the world right now, also while it is disabled.
    virtual ::Shape Shape() const = 0;
    ::Bounds Bounds() const { return Shape().Around(); }

    bool IsTrigger() const { return trigger; }
    void SetTrigger(bool);
    glm::vec3 Centre() const { return centre; }
    void SetCentre(glm::vec3);

    /// The character or rigid body that it is part of, or nullptr.
    Mover* CarriedBy() const { return mover.Get(); }
    /// The object of that character or rigid body, or else its own.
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

    Ref<Mover> mover;  // the Mover that carries it; looked up when it is enabled
    ::Shape placed;    // its shape as the queries know it
    btDbvtNode* leaf = nullptr;
    int number = 0;  // in the order in which colliders were made
    bool moved = false, movedSinceStep = false;
};

class BoxCollider : public Collider {
public:
    glm::vec3 Size() const { return size; }
    void SetSize(glm::vec3 next) { Change(size, next); }
    ::Shape Shape() const override;

    FIELDS_WITH_BASE(BoxCollider, Collider, size)

private:
    glm::vec3 size{1};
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

/// Stands upright in its object.
class CapsuleCollider : public Collider {
public:
    float Radius() const { return radius; }
    void SetRadius(float next) { Change(radius, next); }
    float Height() const { return height; }  ///< with both caps
    void SetHeight(float next) { Change(height, next); }
    ::Shape Shape() const override;

    FIELDS_WITH_BASE(CapsuleCollider, Collider, radius, height)

private:
    float radius = 0.5f, height = 2;
};
