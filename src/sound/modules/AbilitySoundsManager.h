#pragma once

#include "sound/modules/SoundsManagerModule.h"

struct AbilityPickedUpEventData;
struct BulletEventData;
enum class AbilityDomain;

/// The sounds of abilities, from pick-up and wind-up to the last shot, and of the enchantments on the hero.
class AbilitySoundsManager : public SoundsManagerModule {
public:
    explicit AbilitySoundsManager(const Shared&);

private:
    void ListenToShots();
    void ListenToEnchantments();
    /// Plays a sound that may loop, and remembers its source for stopping it.
    void Begin(const SoundEvent&, Object& source);
    void Finish(const AbilitySoundConfig&, const SoundEvent& lasting, Object& source) const;
    void OnCollision(const BulletEventData&) const;
    void OnPickedUp(const AbilityPickedUpEventData&) const;
    void SetDebuff(AbilityDomain) const;
    void StopAllBegun();

    SoundTable<AbilitySoundConfig> abilityConfig{config.abilitiesSoundConfig};
    const SoundEvent& defaultPickupSound = config.gameplaySoundConfig.defaultPickupSound;
    const std::string& impactCountRTPC = config.gameplaySoundConfig.impactCountRTPC;
    std::unordered_map<std::int64_t, Ref<Object>> emitSoundContainers;  // by object id: pooled shots come again
};
