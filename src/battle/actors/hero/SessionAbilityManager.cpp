/*
 * Collects the abilities from the PlayerAttack found in the scenes, appends the enchantments of
 * the same object, and filters the whole list at the end. The list is a copy, so the filter leaves
 * the hero's own abilities alone.
 */
#include "battle/actors/hero/SessionAbilityManager.h"

#include "abilities/AbilityTexts.h"
#include "abilities/owners/FighterAbilityEnemy.h"
#include "battle/actors/hero/PlayerAttack.h"
#include "engine/base/Log.h"
#include "engine/world/Scenes.h"
#include "settings/catalogue/Ability.h"

bool SessionAbilityManager::NeedDisplay(const Ability* ability) {
    // One of the two icons is enough.
    return ability && !GetAbilityTitle(ability->id).empty() && !GetAbilityDescription(ability->id).empty() &&
           !(ability->icon.empty() && ability->iconDrop.empty());
}

std::vector<std::shared_ptr<const Ability>> SessionAbilityManager::Abilities() const {
    auto* attack = Engine::Scenes().FindFirst<PlayerAttack>();
    if (!attack) return {};
    auto held = attack->Abilities();
    if (auto* hero = attack->Owner().Find<FighterAbilityEnemy>())
        for (auto& [ability, count] : hero->Enchantments()) {
            // A null entry is logged but still inserted. The filter below removes it, since
            // NeedDisplay is false for null.
            if (!ability) Log::Error("Null ability");
            // A count of 3 inserts the ability three times. A negative count becomes 0 first,
            // because the cast would turn it into a huge number.
            held.insert(held.end(), std::size_t(std::max(count, 0)), ability);
        }
    std::erase_if(held, [](auto& ability) { return !NeedDisplay(ability.get()); });
    return held;
}
