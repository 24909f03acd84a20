/*
 * Turns battle events into hero sounds and into two values of the audio engine, the life state and
 * the health parameter. The constructor subscribes to the battle's channels; callbacks that play a
 * sound look up the hero's record by `BaseName` and pass the hero's owner as the source. Both
 * values outlast a battle, so they are reset whenever a level is loaded.
 */
#include "sound/modules/PlayerSoundsManager.h"

#include "battle/actors/combat/CombatEvents.h"
#include "battle/actors/hero/Player.h"
#include "battle/level/map/CurrentMap.h"
#include "core/events/EventService.h"
#include "sound/SoundsManager.h"

PlayerSoundsManager::PlayerSoundsManager(const Shared& shared) : SoundsManagerModule(shared) {
    auto& battle = eventService.Battle;
    Listen(battle.LevelLoaded, [this] { OnLevelLoaded(); });
    Listen(battle.PlayerHit, [this](const HitEventData& hit) { OnHit(*hit.to); });
    Listen(battle.HealPlayer, [this](const HealEventData& heal) { SetHealth(heal.to); });
    Listen(battle.ResurrectPlayer, [this](const ResurrectEventData& risen) {
        SetAlive(true);
        SetHealth(risen.self);
    });
    Listen(battle.PlayerDie, [this](Player& hero) {
        PlaySoundByEvent(playerConfig[hero.BaseName].death, &hero.Owner());
        SetAlive(false);
    });
    Listen(battle.EnemyDie, [this](Enemy&) {
        if (auto* hero = HeroOfBattle()) PlaySoundByEvent(playerConfig[hero->BaseName].celebrate, &hero->Owner());
    });
    Listen(battle.BeforeExitToMain, [this] {
        if (auto* hero = HeroOfBattle()) manager.StopAll(hero->Owner());
    });
}

void PlayerSoundsManager::PlayHeroChoice() const {
    if (auto* hero = HeroOfBattle()) PlaySoundByEvent(playerConfig[hero->BaseName].choice);
}

void PlayerSoundsManager::OnLevelLoaded() const {
    // A hero who died in the battle before has left the state at `player_dead`, so it is set back
    // here.
    SetAlive(true);
    manager.SetParameter(playerHealthRTPC, 100);
    if (auto* hero = HeroOfBattle()) manager.SetListener(hero->Owner());
}

void PlayerSoundsManager::OnHit(Combat& hero) const {
    if (!manager.Gameplay.IsHitHeard(hero)) return;
    PlaySoundByEvent(playerConfig[hero.BaseName].hit, &hero.Owner());
    SetHealth(hero);
}

void PlayerSoundsManager::SetAlive(bool isAlive) const {
    manager.SetState("player_life", isAlive ? "player_alive" : "player_dead");
}

void PlayerSoundsManager::SetHealth(const Combat& hero) const {
    // A percentage of `InitialValue`: a hero whose health equals it gives 100, the same number
    // that OnLevelLoaded() starts with.
    manager.SetParameter(playerHealthRTPC, hero.hp.Value() / hero.hp.InitialValue * 100);
}
