#pragma once

#include "sound/modules/EnvironmentSoundsManager.h"
#include "sound/modules/GameplaySoundsManager.h"
#include "sound/modules/UISoundsManager.h"

/// Plays all sounds of the game. Only code in src/sound uses the engine's sounds directly. The modules for battles
/// listen to the event channels themselves; screens call their module: `Runtime::SoundsManager().UI.PlayGearEquip()`.
///
/// The host object stands for the whole game: its sounds are heard everywhere, and its switches apply to all objects. A
/// source of nullptr means the host object.
class SoundsManager {
public:
    /// Throws if two records have the same key. Without a config, no sounds are played.
    SoundsManager(std::shared_ptr<const SoundConfig>, EventService&, const PlayerState&);
    SoundsManager(const SoundsManager&) = delete;
    /// The SoundsManager of the running game. Nullptr before the start and after the end of the game, when components
    /// may still exist.
    static SoundsManager* Find();

    /// Sets the host object. Sounds that are played or stopped earlier are ignored.
    void AssignHostGO(Object& host);
    void PlaySoundByName(std::string_view name, Object* source = nullptr) const;
    void PlaySoundByEvent(const SoundEvent&, Object* source = nullptr) const;
    void StopSoundByEvent(const SoundEvent&, Object* source = nullptr) const;
    void StopAll(Object& source) const;

    void SetGlobalWorld(WorldType) const;
    void SetSwitch(std::string_view group, std::string_view value) const;
    void SetState(std::string_view group, std::string_view value) const;
    void SetParameter(std::string_view name, float value, Object* source = nullptr) const;
    void SetListener(Object&) const;

    const std::shared_ptr<const SoundConfig> soundConfig;
    UISoundsManager UI;
    GameplaySoundsManager Gameplay;
    EnvironmentSoundsManager Environment;

private:
    Object* Emitter(Object* source) const;

    bool initialized = false;
    Ref<Object> hostGO;
};
