#include "sound/BattleSounds.h"

#include "battle/actors/CombatEvents.h"
#include "battle/actors/Enemy.h"
#include "battle/actors/Player.h"
#include "battle/level/SectionData.h"
#include "core/EventService.h"
#include "core/Runtime.h"
#include "engine/Engine.h"
#include "engine/sound/Sounds.h"

void BattleSounds::OnCreate() {
    auto& sounds = Engine::Sounds();
    sounds.Post("BattleMusic");
    auto& battle = Runtime::EventService().Battle;
    auto onAny = [&](auto& channel, const char* sound) {
        disposables += channel.Subscribe([&sounds, sound](auto&&...) { sounds.Post(sound); });
    };
    onAny(battle.BulletRoundEmission, "Shot");
    disposables += battle.EnemyHit.Subscribe(
        [&sounds](const HitEventData& hit) { sounds.Post(hit.isCritical ? "CriticalHit" : "Hit"); });
    onAny(battle.PlayerHit, "HeroHurt");
    onAny(battle.HealPlayer, "Heal");
    onAny(battle.EnemyDie, "EnemyDeath");
    onAny(battle.SectionClean, "SectionClean");
    onAny(battle.SectionGatesToggle, "DoorOpen");
    onAny(battle.PlayerDie, "Loss");
}
