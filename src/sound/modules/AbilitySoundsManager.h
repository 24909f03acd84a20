#pragma once

#include "sound/modules/SoundsManagerModule.h"

struct AbilityPickedUpEventData;
struct BulletEventData;
enum class AbilityDomain;

/// Plays the sounds of abilities, from the pick-up and wind-up to the last shot, and of enchantments on the hero.
class AbilitySoundsManager : public SoundsManagerModule {
public:
    explicit AbilitySoundsManager(const Shared&);

private:
    void ListenToShots();
    void ListenToEnchantments();
    /// Plays a sound that may loop. Remembers its source, so that the sound can be stopped when the player leaves the
    /// battle.
    void Begin(const SoundEvent&, Object& source);
    void Finish(const AbilitySoundConfig&, const SoundEvent& lasting, Object& source) const;
    void OnCollision(const BulletEventData&) const;
    void OnPickedUp(const AbilityPickedUpEventData&) const;
    void SetDebuff(AbilityDomain) const;
    void StopAllBegun();

    SoundTable<AbilitySoundConfig> abilityConfig{config.abilitiesSoundConfig};
    const SoundEvent& defaultPickupSound = config.gameplaySoundConfig.defaultPickupSound;
    const std::string& impactCountRTPC = config.gameplaySoundConfig.impactCountRTPC;
    // The sources that Begin() remembers, by their ids. An object that a pool uses again has only one entry.
    std::unordered_map<std::int64_t, Ref<Object>> emitSoundContainers;
};
