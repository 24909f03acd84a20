#pragma once

#include <optional>
#include <string>

#include "settings/catalogue/Ability.h"

class Combat;
class IAbilityEnemy;
class Object;
enum class MapItemType;

/// An ability starts or ends.
struct AbilityEventData {
    Object& source;           ///< who runs it
    const std::string& name;  ///< its id
};

/// The first enchantment of an ability came upon a fighter, or its last one went.
struct NextGenEnchantmentEventData {
    Combat& self;
    std::string id, popupText, title, description;
    std::string icon, iconEnchantment;  ///< the second stands over the fighter
    AbilityDomain domain;
};

/// A shot was fired, a volley began, or a shot met something or ended.
struct BulletEventData {
    IAbilityEnemy* owner = nullptr;   ///< known when it met something, like the target
    IAbilityEnemy* target = nullptr;  ///< nullptr: a wall, or the end of its way
    Object& host;                     ///< where it is heard
    const std::string& abilityName;
    int bouncedTimes = 0;
    std::optional<MapItemType> obstable = {};  ///< the kind of obstacle that it met
};
