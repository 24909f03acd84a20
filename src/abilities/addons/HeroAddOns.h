#pragma once

#include "abilities/addons/CoreFn.h"
#include "engine/world/Object.h"
#include "engine/world/Template.h"
#include "settings/catalogue/Ability.h"

class PlayerAttack;
class PlayerMovement;

/// Base class of add-ons that stop the hero's attacks for a while. When the add-on ends, he can attack again, even if
/// something else has also stopped his attacks. For other owners they do nothing.
class AttackHoldingFn : public CoreFn {
public:
    void OnDestroy() override { Free(); }
    FIELDS_WITH_BASE(AttackHoldingFn, CoreFn)

protected:
    /// Finds the owner's PlayerAttack. Returns false when the owner isn't the hero.
    bool FindHero();
    void Hold();
    void Free();
    void Animate(std::string_view parameter, bool on) const;

    Ref<PlayerAttack> playerAttack;

private:
    bool holds = false;
};

/// After every fifth attack, the hero jumps and causes an explosion when he lands.
class AngryBlastControl : public AttackHoldingFn {
public:
    void OnStart() override;

private:
    Routine Blast();

    std::shared_ptr<Ability> angryBlastMoveDebuf, angryBlastExecute, bigGroundStorm;
    int attackCount = 0;

public:
    FIELDS_WITH_BASE(AngryBlastControl, AttackHoldingFn, angryBlastMoveDebuf, angryBlastExecute, bigGroundStorm)
};

/// The hero spins a blade around himself instead of shooting.
class BladeSwirlControl : public AttackHoldingFn {
public:
    void OnStart() override;
    void OnDestroy() override;
    FIELDS_WITH_BASE(BladeSwirlControl, AttackHoldingFn)
};

/// Starts an ability each time the hero has gone a certain way, such as a fire that he leaves behind.
class StartsOnTheWay : public CoreFn {
public:
    void OnStart() override;
    void OnFrame() override;

private:
    std::shared_ptr<Ability> ability;
    float every = 1;  // how far he goes from one start to the next

    Ref<PlayerAttack> hero;
    glm::vec3 last{0};

public:
    FIELDS_WITH_BASE(StartsOnTheWay, CoreFn, ability, every)
};

/// Starts an ability whenever the hero stops and has a target.
class StartsAtStop : public CoreFn {
public:
    void OnStart() override;
    void OnFrame() override;

private:
    std::shared_ptr<Ability> ability;
    float rest = 1;  // the shortest time from one start to the next, in seconds

    Ref<PlayerAttack> hero;
    bool hasMoved = true;
    double last = -1000;

public:
    FIELDS_WITH_BASE(StartsAtStop, CoreFn, ability, rest)
};

/// While the ability runs, the hero's own shots fly with its trail, and are heard with its `emitRoundSound`, like those
/// that a BulletAddition improves.
class MarksShots : public CoreFn {
public:
    std::shared_ptr<Template> trailFx;
    FIELDS_WITH_BASE(MarksShots, CoreFn, trailFx)
};

/// Lets the particles on its object appear only while the hero runs.
class EmitsOnTheRun : public CoreFn {
public:
    void OnStart() override;
    void OnFrame() override;

private:
    Ref<PlayerMovement> movement;

public:
    FIELDS_WITH_BASE(EmitsOnTheRun, CoreFn)
};

/// Shows a sign over the hero's target. When he lands a critical hit, starts an ability where he hit.
class MarksTarget : public CoreFn {
public:
    void OnStart() override;
    void OnLateFrame() override;

private:
    std::shared_ptr<Ability> onCriticalHit;
    Ref<Object> sign;
    float height = 0.9f;  // of the sign over the target's feet

    Ref<PlayerAttack> hero;

public:
    FIELDS_WITH_BASE(MarksTarget, CoreFn, onCriticalHit, sign, height)
};

/// Shows its `signs` only while the hero has little health, and starts an ability whenever that begins.
class ShowsWhenWeak : public CoreFn {
public:
    void OnStart() override;
    void OnFrame() override;

private:
    std::shared_ptr<Ability> ability;
    Ref<Object> signs;
    float health = 50;  // in percent of his full health

    Ref<PlayerAttack> hero;

public:
    FIELDS_WITH_BASE(ShowsWhenWeak, CoreFn, ability, signs, health)
};
