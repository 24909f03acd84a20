#pragma once

#include <string>

#include "battle/actors/combat/AttackType.h"

class Attacker;
class Combat;
class Object;

/// A hit on a fighter, before or after it has taken the fighter's health.
struct HitEventData {
    Attacker* from;  ///< nullptr: the hit comes from a hazard of the level
    Combat* to;
    int value;
    AttackType attackType;
    bool isCritical, isDeadShot;
    std::string sourceId;  ///< id of the attack, ability or obstacle that hit
};

struct HPDeltaEventData {
    Combat& to;
    float delta;  ///< change of the health; negative: damage
};

struct HealEventData {
    Combat& to;
    int value;
};

struct MissEventData {
    Attacker* from;
    Combat& to;
    float value;
    AttackType attackType;
    bool isCritical;
};

/// How a death is shown.
struct VisualData {
    int overrideCoinsCount;  ///< coins that jump out, only as an effect; 0: as many as usual; below 0: none
    bool silence;            ///< the death has no effects, drops nothing and isn't counted
};

struct DieEventData {
    Combat& self;
    VisualData visual;
};

struct ResurrectEventData {
    Combat& self;
};

/// Published when an enemy begins an attack.
struct AttackStartEventData {
    Object& source;
    const std::string& abilityId;
};

enum class CustomHitTextStyle { LikeDamage, LikeCritical, LikeMiss, LikeHeal, LikeText };

/// A text to show over a fighter.
struct CustomHitTextEventData {
    Combat& to;
    const std::string& value;
    CustomHitTextStyle style;
};
