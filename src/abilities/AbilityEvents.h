#pragma once

#include <optional>
#include <string>

#include "settings/catalogue/Ability.h"

class Combat;
class IAbilityEnemy;
class Object;
enum class MapItemType;

/// Published when an ability starts or ends.
struct AbilityEventData {
    Object& source;           ///< the fighter or hazard that uses the ability
    const std::string& name;  ///< id of the ability
};

/// Published when a fighter gets the first enchantment of an ability, and when the last one of that ability ends.
struct NextGenEnchantmentEventData {
    Combat& self;
    std::string id, popupText, title, description;
    std::string icon, iconEnchantment;  ///< `iconEnchantment` is shown over the fighter
    AbilityDomain domain;
};

/// Published when shots are fired, and when a shot hits something or ends.
struct BulletEventData {
    IAbilityEnemy* owner = nullptr;   ///< who fired the shot; only set when it hits something or lands
    IAbilityEnemy* target = nullptr;  ///< who was hit; nullptr if it was a wall, the ground or nothing
    Object& host;                     ///< where the sound is played: the shot or, for a round of shots, their owner
    const std::string& abilityName;
    int bouncedTimes = 0;
    std::optional<MapItemType> obstable = {};  ///< the kind of obstacle that was hit, if any
};
