#pragma once

#include <optional>
#include <string>

#include "settings/catalogue/Ability.h"

class Combat;
class IAbilityEnemy;
class Object;
enum class MapItemType;

/// An ability has started or ended.
struct AbilityEventData {
    Object& source;           ///< the fighter or hazard that uses it
    const std::string& name;  ///< the ability's id
};

/// An ability's first enchantment has been applied to a fighter, or its last one has ended.
struct NextGenEnchantmentEventData {
    Combat& self;
    std::string id, popupText, title, description;
    std::string icon, iconEnchantment;  ///< `iconEnchantment` is shown over the fighter
    AbilityDomain domain;
};

/// A shot was fired, a volley began, or a shot has hit something or ended.
struct BulletEventData {
    IAbilityEnemy* owner = nullptr;   ///< set only when the shot has hit something, like `target`
    IAbilityEnemy* target = nullptr;  ///< nullptr: it hit a wall, or has reached its end
    Object& host;                     ///< the source of the sound
    const std::string& abilityName;
    int bouncedTimes = 0;
    std::optional<MapItemType> obstable = {};  ///< the kind of obstacle that was hit
};
