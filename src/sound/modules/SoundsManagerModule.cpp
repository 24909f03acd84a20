/*
 * Stores the references that the modules share and passes their play and stop requests on to the
 * SoundsManager.
 */
#include "sound/modules/SoundsManagerModule.h"

#include "sound/SoundsManager.h"

// Only references are copied, so `shared` may be a temporary, but the objects behind it must
// outlive the module.
SoundsManagerModule::SoundsManagerModule(const Shared& shared)
    : manager(shared.manager),
      config(shared.config),
      eventService(shared.eventService),
      playerState(shared.playerState) {}

void SoundsManagerModule::PlaySoundByEvent(const SoundEvent& event, Object* source) const {
    manager.PlaySoundByEvent(event, source);
}

void SoundsManagerModule::StopSoundByEvent(const SoundEvent& event, Object* source) const {
    manager.StopSoundByEvent(event, source);
}
