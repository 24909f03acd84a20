/*
 * Passes the game's sound requests on to the engine and drops those that can't be played. Sounds
 * are played or stopped by event only after a host object is assigned, and empty ones are skipped.
 * A source goes through Emitter, which turns the host into nullptr. Switches, states and
 * parameters don't wait for the host, because volumes are set while the modules are still being
 * constructed.
 */
#include "sound/SoundsManager.h"

#include "core/Runtime.h"
#include "engine/base/Letters.h"
#include "engine/sound/Sounds.h"
#include "engine/world/Object.h"

// Members are built in the order of the header, so soundConfig exists before the modules use it. A
// null config is replaced by an empty one, so it can be dereferenced here.
SoundsManager::SoundsManager(std::shared_ptr<const SoundConfig> config, EventService& events, const PlayerState& state)
    : soundConfig(config ? std::move(config) : std::make_shared<SoundConfig>()),
      UI({*this, *soundConfig, events, state}),
      Gameplay({*this, *soundConfig, events, state}),
      Environment({*this, *soundConfig, events, state}) {}

SoundsManager* SoundsManager::Find() {
    return Runtime::IsCreated() ? &Runtime::SoundsManager() : nullptr;
}

void SoundsManager::AssignHostGO(Object& host) {
    hostGO = &host;
    initialized = true;
}

/// Returns nullptr for the host object, as the engine expects.
Object* SoundsManager::Emitter(Object* source) const {
    return source == hostGO.Get() ? nullptr : source;
}

void SoundsManager::PlaySoundByName(std::string_view name, Object* source) const {
    if (initialized && !Trimmed(name).empty()) Engine::Sounds().Post(name, Emitter(source));
}

void SoundsManager::PlaySoundByEvent(const SoundEvent& event, Object* source) const {
    if (initialized && event) Engine::Sounds().Post(event.name, Emitter(source));
}

void SoundsManager::StopSoundByEvent(const SoundEvent& event, Object* source) const {
    if (initialized && event) Engine::Sounds().Stop(event.name, Emitter(source));
}

void SoundsManager::StopAll(Object& source) const {
    Engine::Sounds().StopAll(Emitter(&source));
}

void SoundsManager::SetGlobalWorld(WorldType world) const {
    // Values outside this range leave the switch as it was.
    if (world >= WorldType::Forest && world <= WorldType::Nightmare)
        SetSwitch("current_world", LowerCase(NameOf(world)));
}

void SoundsManager::SetSwitch(std::string_view group, std::string_view value) const {
    Engine::Sounds().SetSwitch(group, value);
}

void SoundsManager::SetState(std::string_view group, std::string_view value) const {
    Engine::Sounds().SetState(group, value);
}

void SoundsManager::SetParameter(std::string_view name, float value, Object* source) const {
    // GameplaySoundsManager gets here from its constructor, when hostGO isn't constructed yet.
    // Without a source, the conditional keeps Emitter from reading it.
    if (!name.empty()) Engine::Sounds().SetParameter(name, value, source ? Emitter(source) : nullptr);
}

void SoundsManager::SetListener(Object& listener) const {
    Engine::Sounds().listener = &listener;
}
