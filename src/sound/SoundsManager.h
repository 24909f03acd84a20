#pragma once

#include "sound/modules/EnvironmentSoundsManager.h"
#include "sound/modules/GameplaySoundsManager.h"
#include "sound/modules/UISoundsManager.h"

/// Plays all sounds of the game; only src/sound uses the engine's sounds directly. The modules for battles listen to
/// the event channels by themselves, while screens call theirs: `Runtime::SoundsManager().UI.PlayGearEquip()`.
///
/// A source of nullptr means the host object: its sounds are heard everywhere, and its switches hold for all objects.
class SoundsManager {
public:
    /// Throws when two records have the same key. Without a config nothing is heard.
    SoundsManager(std::shared_ptr<const SoundConfig>, EventService&, const PlayerState&);
    SoundsManager(const SoundsManager&) = delete;
    /// The running game's SoundsManager; nullptr before the start and after the end, when components may still exist.
    static SoundsManager* Find();

    /// Sounds played or stopped before this call are ignored.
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
