#pragma once

#include "sound/modules/EnvironmentSoundsManager.h"
#include "sound/modules/GameplaySoundsManager.h"
#include "sound/modules/UISoundsManager.h"

/// The game's voice, and the only one who talks to the engine's sounds. Its battle modules listen to the channels by
/// themselves; screens call it: `Runtime::SoundsManager().UI.PlayGearEquip()`.
///
/// A source of nullptr is the host: what plays there is heard everywhere, and its switches hold for all objects.
class SoundsManager {
public:
    /// Throws when two records have one key. Without a config it is silent.
    SoundsManager(std::shared_ptr<const SoundConfig>, EventService&, const PlayerState&);
    SoundsManager(const SoundsManager&) = delete;
    /// That of the running game; nullptr before its start and after its end, which components can live to see.
    static SoundsManager* Find();

    /// What is posted or stopped before this is lost.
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
