#pragma once

#include <vector>
#include "abilities/addons/CoreFn.h"
#include "engine/world/Object.h"

class Collider;

/// Its owner isn't seen any more, for good.
class HideModelOnStart : public CoreFn {
public:
    void OnStart() override;
    FIELDS_WITH_BASE(HideModelOnStart, CoreFn)
};

/// Its owner goes through the hero. What only tells of a touch still does.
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

/// It stays so when the run ends.
class SetAnimatorBool : public CoreFn {
public:
    void OnStart() override;

private:
    std::string key;
    bool value = false;

public:
    FIELDS_WITH_BASE(SetAnimatorBool, CoreFn, key, value)
};
