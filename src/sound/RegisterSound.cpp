/*
 * Adds the sound configuration, the sound records and the components listed below to the given
 * Types, in one call.
 */
#include "sound/RegisterSound.h"

#include "engine/world/Types.h"
#include "sound/AudioSource.h"
#include "sound/PressSound.h"
#include "sound/SoundComponents.h"
#include "sound/config/SoundConfig.h"

void RegisterSound(Types& types) {
    types.Add<SoundConfig>();
    types.Add<SoundRecords>();
    types.Add<AnimationEventSound>();
    types.Add<AudioSource>();
    types.Add<BackgroundLoop>();
    types.Add<LifeCycleSound>();
    types.Add<PauseStateSwitch>();
    types.Add<PressSound>();
}
