// AbilityDropRules is declared with the settings of an ability, but defined in this module because it needs the battle.
#include <algorithm>

#include "abilities/IAbilityEnemy.h"
#include "battle/actors/combat/BattleSide.h"
#include "battle/actors/drops/DropController.h"
#include "battle/actors/hero/Player.h"
#include "battle/level/map/LevelController.h"
#include "settings/catalogue/Ability.h"

static bool Holds(const Player& hero, const Ability& ability) {
    return hero.Owner().Find<IAbilityEnemy>()->Holds(ability.id);
}

static bool HoldsOneOf(const Player& hero, const std::vector<std::shared_ptr<Ability>>& list) {
    // Empty entries of the list are skipped.
    return std::ranges::any_of(list, [&](auto& ability) { return ability && Holds(hero, *ability); });
}

// Each enabled rule can only forbid; the first that does ends the check. With no rule enabled, the
// ability may drop.
bool AbilityDropRules::IsAllowDrop(const Ability& self, const LevelController& map, const Player& hero) const {
    // This also forbids the drop when there are no enemies, since all_of is true for an empty
    // list.
    if (anyAliveEnemy && std::ranges::all_of(map.GetEnemies(BattleSide::Enemy()), &Combat::isDie)) return false;
    if (dontAlreadyHave && Holds(hero, self)) return false;
    if (hpLessThenMax && hero.hp.Value() >= hero.hp.InitialValue) return false;
    if (characterBlackListEnabled && HoldsOneOf(hero, characterBlackList)) return false;
    // An enabled but empty white list forbids the drop, whereas an empty black list forbids
    // nothing.
    if (characterWhiteListEnabled && !HoldsOneOf(hero, characterWhiteList)) return false;
    // DropAbility() inserts this key, so what counts is that the ability has dropped, not that the
    // hero took it.
    return !onceAtMap || !map.OnMapData.contains(DropController::DroppedKey(self.id));
}
