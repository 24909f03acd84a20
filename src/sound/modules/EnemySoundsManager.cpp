/*
 * Plays the sounds of enemies, looked up by BaseName in enemyConfig. Events that need nothing more
 * are handled through a table, while spawns, hits, disabling and steps have handlers with
 * conditions or fallbacks. Turns and summons have no channel here, so their methods are called
 * directly. Hits have to pass the cooldown in GameplaySoundsManager, and steps without a sound of
 * their own go to EnvironmentSoundsManager.
 */
#include "sound/modules/EnemySoundsManager.h"

#include "battle/actors/combat/BattleSide.h"
#include "battle/actors/combat/CombatEvents.h"
#include "battle/actors/enemies/Enemy.h"
#include "battle/level/map/LevelController.h"
#include "battle/level/waves/SectionActivation.h"
#include "core/Runtime.h"
#include "core/events/EventService.h"
#include "sound/SoundsManager.h"

EnemySoundsManager::EnemySoundsManager(const Shared& shared) : SoundsManagerModule(shared) {
    auto& battle = eventService.Battle;
    // Pairs each channel with the member of the record to play, so another simple event needs only
    // another entry.
    const std::pair<Channel<Enemy&>&, SoundEvent EnemySoundConfig::*> eventSounds[] = {
        {battle.EnemyEnabled, &EnemySoundConfig::lifetimeLoopStart},
        {battle.EnemyDie, &EnemySoundConfig::death},
        {battle.EnemyRunStart, &EnemySoundConfig::movementStart},
        {battle.EnemyRunEnd, &EnemySoundConfig::movementEnd},
        {battle.EnemyJumpStart, &EnemySoundConfig::jumpStart},
        {battle.EnemyJumpEnd, &EnemySoundConfig::jumpEnd},
        {battle.EnemyTeleportStart, &EnemySoundConfig::teleportStart},
        {battle.EnemyTeleportEnd, &EnemySoundConfig::teleportEnd},
    };
    // The lambda keeps its own copy of the member pointer, because eventSounds is gone when the
    // constructor returns.
    for (auto& [channel, sound] : eventSounds)
        Listen(channel, [this, sound = sound](Enemy& enemy) {
            PlaySoundByEvent(enemyConfig[enemy.BaseName].*sound, &enemy.Owner());
        });
    Listen(battle.EnemyVisible, [this](const EnemySpawnData& data) {
        auto& own = enemyConfig[data.enemy.BaseName].spawn;
        PlaySoundByEvent(own ? own : defaultEnemySpawn, &data.source);
    });
    Listen(battle.EnemyHit, [this](const HitEventData& hit) {
        // IsHitHeard starts the cooldown when it returns true, so it must be called just once for
        // each hit.
        if (manager.Gameplay.IsHitHeard(*hit.to)) PlaySoundByEvent(enemyConfig[hit.to->BaseName].hit, &hit.to->Owner());
    });
    Listen(battle.EnemyDisabled, [this](Enemy& enemy) { OnDisabled(enemy); });
    Listen(battle.Step, [this](const StepSoundEventData& step) { OnStep(step); });
    Listen(battle.BeforeExitToMain, [this] { StopAllEnemies(); });
}

void EnemySoundsManager::PlayEnemyRotationStart(const std::string& baseName, Object& source) const {
    PlaySoundByEvent(enemyConfig[baseName].rotationStart, &source);
}

void EnemySoundsManager::PlayEnemyRotationEnd(const std::string& baseName, Object& source) const {
    PlaySoundByEvent(enemyConfig[baseName].rotationEnd, &source);
}

void EnemySoundsManager::PlayEnemySummonSound(const std::string& baseName, Object& source) const {
    PlaySoundByEvent(enemyConfig[baseName].summon, &source);
}

void EnemySoundsManager::OnDisabled(Enemy& enemy) const {
    auto& record = enemyConfig[enemy.BaseName];
    PlaySoundByEvent(record.lifetimeLoopEnd, &enemy.Owner());
    // The loop is stopped in addition to the end sound, so it ends even if the record has no
    // lifetimeLoopEnd.
    StopSoundByEvent(record.lifetimeLoopStart, &enemy.Owner());
}

void EnemySoundsManager::OnStep(const StepSoundEventData& step) const {
    if (step.owner.empty()) return;  // the hero's steps have no owner
    if (auto& own = enemyConfig[step.owner].movement)
        PlaySoundByEvent(own, &step.source);
    else
        manager.Environment.PlayDefaultStepSound(step.source);
}

void EnemySoundsManager::StopAllEnemies() const {
    // Without a running battle and its LevelController, there is no list of enemies to go through.
    if (!Runtime::InBattleNow() || !Runtime::OnBattle().LevelController) return;
    for (auto* enemy : Runtime::OnBattle().LevelController->GetAllLevelEnemies(BattleSide::Enemy()))
        manager.StopAll(enemy->Owner());
}
