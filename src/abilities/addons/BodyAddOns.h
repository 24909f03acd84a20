#pragma once

#include <vector>
#include "abilities/addons/CoreFn.h"
#include "engine/world/Object.h"

class Collider;

/// Hides the owner's body. It stays hidden after the ability has ended.
class HideModelOnStart : public CoreFn {
public:
    void OnStart() override;
    FIELDS_WITH_BASE(HideModelOnStart, CoreFn)
};

/// While the ability runs, its owner can walk through the hero. Their triggers still detect each other.
class IgnoreCollisionWithPlayer : public CoreFn {
public:
    void OnStart() override;
    void OnDestroy() override { Ignore(false); }

private:
    void Ignore(bool);
    std::vector<Ref<Collider>> selfColliders, playerColliders;

public:
    FIELDS_WITH_BASE(IgnoreCollisionWithPlayer, CoreFn)
};

class PlayAnimatorTrigger : public CoreFn {
public:
    void OnStart() override;

private:
    std::string trigger;

public:
    FIELDS_WITH_BASE(PlayAnimatorTrigger, CoreFn, trigger)
};

/// Sets a flag of the owner's Animator. It isn't reset when the ability ends.
class SetAnimatorBool : public CoreFn {
public:
    void OnStart() override;

private:
    std::string key;
    bool value = false;

public:
    FIELDS_WITH_BASE(SetAnimatorBool, CoreFn, key, value)
};
