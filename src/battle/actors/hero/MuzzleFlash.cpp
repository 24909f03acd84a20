/*
 * Plays a particle effect whenever a volley comes from this hero and from an ability that he
 * holds. If the hero or the particles aren't found, it subscribes to nothing.
 */
#include "battle/actors/hero/MuzzleFlash.h"

#include "abilities/AbilityEvents.h"
#include "abilities/IAbilityEnemy.h"
#include "core/events/BattleEvents.h"
#include "engine/draw/particles/ParticleView.h"
#include "engine/world/Object.h"

void MuzzleFlash::OnStart() {
    auto* hero = Owner().FindInParents<IAbilityEnemy>();
    auto* flash = Owner().Find<ParticleView>();
    if (!hero || !flash) return;
    disposables += BattleEvents().BulletRoundEmission.Subscribe([hero, flash](const BulletEventData& volley) {
        if (&volley.host == &hero->Self() && hero->Holds(volley.abilityName)) flash->Play();
    });
}
