/*
 * Starts the battle music, then subscribes to the battle events and posts a sound for each one.
 * The subscriptions are collected in disposables.
 */
#include "sound/BattleSounds.h"

#include "battle/actors/combat/CombatEvents.h"
#include "battle/actors/enemies/Enemy.h"
#include "battle/actors/hero/Player.h"
#include "battle/level/map/SectionData.h"
#include "core/Runtime.h"
#include "core/events/EventService.h"
#include "engine/Engine.h"
#include "engine/sound/Sounds.h"

void BattleSounds::OnCreate() {
    auto& sounds = Engine::Sounds();
    sounds.Post("BattleMusic");
    auto& battle = Runtime::EventService().Battle;
    auto onAny = [&](auto& channel, const char* sound) {
        // The handler accepts whatever arguments a channel sends and ignores them. It keeps only a
        // pointer to the sound name, so pass string literals, which outlive it.
        disposables += channel.Subscribe([&sounds, sound](auto&&...) { sounds.Post(sound); });
    };
    onAny(battle.BulletRoundEmission, "Shot");
    // Subscribed directly because the sound depends on the hit.
    disposables += battle.EnemyHit.Subscribe(
        [&sounds](const HitEventData& hit) { sounds.Post(hit.isCritical ? "CriticalHit" : "Hit"); });
    onAny(battle.PlayerHit, "HeroHurt");
    onAny(battle.HealPlayer, "Heal");
    onAny(battle.EnemyDie, "EnemyDeath");
    onAny(battle.SectionClean, "SectionClean");
    onAny(battle.SectionGatesToggle, "DoorOpen");
    onAny(battle.PlayerDie, "Loss");
}
