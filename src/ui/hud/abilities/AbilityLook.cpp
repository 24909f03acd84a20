/*
 * Chooses the icon and the card colours of an ability. PaintGround asks FamilyOf for the name of a
 * theme colour, uses it unmixed for the card's bottom and mixes it with the theme's light colour
 * for the rest.
 */
#include "ui/hud/abilities/AbilityLook.h"

#include "engine/draw/Icon.h"
#include "engine/draw/Theme.h"
#include "engine/ui/graphics/Image.h"
#include "settings/catalogue/Ability.h"

std::shared_ptr<Icon> IconOf(const Ability& ability) {
    return Engine::Assets().Find<Icon>(ability.icon.empty() ? ability.iconDrop : ability.icon);
}

// The domain is tested before the type, so a Bullet ability of the Fire domain counts as fire, not
// as a shot.
static const char* FamilyOf(const Ability& ability) {
    if (ability.abilityDomain == AbilityDomain::Fire) return "abilityFire";
    if (ability.abilityDomain == AbilityDomain::Ice) return "abilityIce";
    if (ability.abilityDomain == AbilityDomain::Poison) return "abilityPoison";
    if (ability.type == AbilityType::BulletAddition || ability.type == AbilityType::Bullet) return "abilityShot";
    return ability.type == AbilityType::Enchantment ? "abilityBody" : "abilityAround";
}

void PaintGround(Image& card, const Ability& ability) {
    Colour family = Engine::Theme()[FamilyOf(ability)];
    card.colour = Mix(family, Engine::Theme().light, 0.7f);
    card.bottom = family;
}
