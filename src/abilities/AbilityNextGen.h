/*
 * Declares an ability that holds the settings of its possible modules side by side, with `type`
 * deciding which of them count. Execute() starts a run with a copy of the module that matters, and
 * returns a function that cancels it. BulletAddition is the exception: it is never run, but works
 * through Modify() on another ability.
 */
#pragma once

#include "abilities/modules/AbilityChoiceModule.h"
#include "abilities/modules/BulletModule.h"
#include "abilities/modules/EnchantmentModule.h"
#include "abilities/modules/ExplosionModule.h"
#include "abilities/modules/MeleeModule.h"
#include "abilities/modules/starters/AbilityCustomCommandModule.h"
#include "abilities/modules/starters/ApplyEnchantmentOnAnyTargetsModule.h"
#include "abilities/modules/starters/EnemySpawnModule.h"
#include "abilities/modules/starters/MultiAbilityExecutionModule.h"
#include "abilities/modules/starters/SpawnModule.h"
#include "abilities/modules/streams/LightningSpellModule.h"
#include "abilities/modules/streams/SimpleDamageModule.h"
#include "abilities/modules/zones/AuraCombinationModule.h"
#include "abilities/modules/zones/AuraModule.h"
#include "abilities/modules/zones/DelayExecutionModule.h"
#include "abilities/modules/zones/MeteoritModule.h"
#include "engine/data/TypeInSource.h"
#include "settings/catalogue/Ability.h"

/// An ability that is defined by content. Its `type` selects the module that executes it. Content sets
/// only the fields of that module.
class AbilityNextGen : public Ability {
public:
    /// A template with a CoreFn, which is added to the owner while the ability runs.
    std::shared_ptr<Template> additionFn;

    BulletModule bullet;
    EnchantmentModule enchantment;
    // Not used by Execute(): Modify() applies it to the `bullet` of another ability.
    BulletAdditionModule bulletAddition;
    MeleeModule melee;
    ExplosionModule explosion;
    AuraModule aura;
    MeteoritModule meteorit;
    LightningSpellModule lightningSpell;
    SimpleDamageModule simpleDamage;
    EnemySpawnModule enemySpawn;
    AbilityChoiceModule abilityChoice;
    MultiAbilityExecutionModule multiAbilityExecution;
    SpawnModule spawnModule;
    ApplyEnchantmentOnAnyTargetsModule applyEnchantmentOnAnyTargetsModule;
    DelayExecutionModule delayExecutionModule;
    AbilityCustomCommandModule abilityCustomCommandModule;
    AuraCombinationModule auraCombination;

    // The returned function can be called even after the ability has ended, as it keeps the flag
    // that it sets alive.
    std::function<void()> Execute(const AbilityContext&, IAbilityEnvironment&, IAbilityEnemy& owner) const override;
    void Modify(Ability& target) const override;
    // Copies the settings of all modules, unlike the copy made in Execute(). The template in
    // `additionFn` is shared with the original.
    std::shared_ptr<Ability> Copy() const override { return std::make_shared<AbilityNextGen>(*this); }
    bool NeedsTarget() const override;

    /// Whether the ability runs until something else ends it.
    bool MayLastForEver() const;

    // Called whatever the type is, so Check() also sees the untouched defaults of, for example, a
    // Bullet ability.
    void OnLoad() override { enchantment.Check(); }

    // Names `additionFn` and each module above; a new module has to be added here too.
    FIELDS_WITH_BASE(AbilityNextGen, Ability, additionFn, bullet, enchantment, bulletAddition, melee, explosion, aura,
                     meteorit, lightningSpell, simpleDamage, enemySpawn, abilityChoice, multiAbilityExecution,
                     spawnModule, applyEnchantmentOnAnyTargetsModule, delayExecutionModule, abilityCustomCommandModule,
                     auraCombination)

private:
    // Static and with its arguments by value, because the routine goes on after Execute() has
    // returned and must not depend on the ability object.
    static Routine Run(AbilityExecution, Routine (*block)(AbilityExecution));
    // Returns nullptr if there is no `additionFn`. The caller has to destroy the add-on.
    Object* CreateAddOn(IAbilityEnemy& owner) const;
};

TYPE_IN_SOURCE(AbilityNextGen)
