/*
 * Builds the modules for abilities, obstacles, the hero and enemies, then handles the battle's
 * jingles and pick-ups and moves the gameplay_phase switch between exploration and boss_fight.
 * Volumes are engine parameters of 0 or 1, which the constructor sets from the player's settings.
 * Hit sounds are limited by the times in lastHitEvent.
 */
#include "sound/modules/GameplaySoundsManager.h"

#include "battle/actors/combat/Combat.h"
#include "battle/level/map/SectionData.h"
#include "core/events/EventService.h"
#include "core/time/TimeUtils.h"
#include "settings/catalogue/Gear.h"
#include "sound/SoundsManager.h"
#include "state/records/PlayerState.h"

GameplaySoundsManager::GameplaySoundsManager(const Shared& shared)
    : SoundsManagerModule(shared),
      Ability(shared),
      Obstacle(shared),
      Player(shared),
      Enemy(shared),
      config(shared.config.gameplaySoundConfig) {
    auto& battle = eventService.Battle;
    // This also ends the boss_fight phase that a lost fight has left.
    Listen(battle.LevelLoaded, [this] { SetPhase("exploration"); });
    Listen(battle.SectionClean, [this](const SectionData& section) {
        if (!section.enemies.empty()) PlaySoundByEvent(config.sectionCleanJingle);
    });
    // The :: is needed because the member named Enemy hides the class in this scope.
    Listen(battle.BossSectionStart, [this](::Enemy&) {
        PlaySoundByEvent(config.bossFightJingle);
        SetPhase("boss_fight");
    });
    Listen(battle.BossSectionSuccess, [this] {
        PlaySoundByEvent(config.bossDefeatJingle);
        SetPhase("exploration");
    });
    Listen(battle.CoinsDrop, [this](Object& source) { PlaySoundByEvent(config.coinsDrop, &source); });
    Listen(battle.CoinsCollect, [this] { PlaySoundByEvent(config.coinsPickup); });
    Listen(battle.SectionGatesToggle, [this](Object& gate) { PlaySoundByEvent(config.spikes, &gate); });
    Listen(battle.GearPickedUp, [this](const Gear& gear) { PlaySoundByEvent(PickupOf(gear.type)); });
    Listen(battle.ReceiptPickedUp, [this](GearType) { PlaySoundByEvent(config.receiptPickup); });
    RestoreVolume();
}

void GameplaySoundsManager::SetPhase(std::string_view phase) const {
    manager.SetSwitch("gameplay_phase", phase);
}

const SoundEvent& GameplaySoundsManager::PickupOf(GearType type) const {
    if (type == GearType::Socks) return config.gearSocksPickup;
    return type == GearType::Medallion ? config.gearMedallionPickup : config.gearJewelPickup;
}

void GameplaySoundsManager::ToggleMusicVolume(bool isEnabled) const {
    manager.SetParameter(config.musicVolumeRTPC, isEnabled ? 1 : 0);
}

void GameplaySoundsManager::ToggleFxVolume(bool isEnabled) const {
    manager.SetParameter(config.fxVolumeRTPC, isEnabled ? 1 : 0);
}

void GameplaySoundsManager::TempMuteVolume() const {
    ToggleMusicVolume(false);
    ToggleFxVolume(false);
}

void GameplaySoundsManager::RestoreVolume() const {
    auto& settings = playerState.settingsData;
    // Without settingsData, both volumes are 1. TempMuteVolume doesn't change the settings, so a
    // player with music off and effects on gets 0 and 1 back.
    ToggleMusicVolume(!settings || settings->isMusicOn);
    ToggleFxVolume(!settings || settings->isSFXOn);
}

bool GameplaySoundsManager::IsHitAllowedByCooldown(const std::string& key) {
    // The second variable is a reference into the map, where a new key starts at 0. With a
    // cooldown of 100 and a sound at 1000, a hit at 1060 is silent and one at 1100 is played.
    // Silent hits don't prolong the cooldown.
    std::int64_t now = TimeUtils::Now(), &last = lastHitEvent[key];
    if (now - last < config.anyHitCooldown) return false;
    last = now;
    return true;
}

bool GameplaySoundsManager::IsHitHeard(const Combat& fighter) {
    // Checking isDie first keeps a dead fighter from starting the cooldown for living ones of the
    // same name.
    return !fighter.isDie && IsHitAllowedByCooldown(fighter.Owner().name);
}
