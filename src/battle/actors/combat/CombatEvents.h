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

/// What a death shows.
struct VisualData {
    int overrideCoinsCount;  ///< 0: as many as usual; below 0: none
    bool silence;            ///< nothing is shown, and it counts for nothing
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

/// Words over a fighter.
struct CustomHitTextEventData {
    Combat& to;
    const std::string& value;
    CustomHitTextStyle style;
};
