#pragma once

#include <string>

#include "battle/actors/combat/AttackType.h"

class Attacker;
class Combat;
class Object;

/// A hit on its way to a fighter, or one that landed.
struct HitEventData {
    Attacker* from;  ///< nullptr: a hazard of the level
    Combat* to;
    int value;
    AttackType attackType;
    bool isCritical, isDeadShot;
    std::string sourceId;  ///< the attack, ability or obstacle
};

struct HPDeltaEventData {
    Combat& to;
    float delta;  ///< negative: damage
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
    int overrideCoinsCount;  ///< 0: as many coins as usual; below 0: none
    bool silence;            ///< the death isn't shown, and counts for nothing
};

struct DieEventData {
    Combat& self;
    VisualData visual;
};

/// An enemy begins an attack.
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
