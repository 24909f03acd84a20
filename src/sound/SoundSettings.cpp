/*
 * Sends the player's music and effects switches to the engine as volumes of 1 or 0; without
 * settings data, nothing changes.
 */
#include "sound/SoundSettings.h"

#include "core/Runtime.h"
#include "engine/Engine.h"
#include "engine/sound/Sounds.h"
#include "state/records/PlayerState.h"

void SoundSettings::Apply() {
    auto& settings = Runtime::PlayerState().settingsData;
    if (!settings) return;
    Engine::Sounds().SetParameter("music_volume", settings->isMusicOn ? 1 : 0);
    Engine::Sounds().SetParameter("fx_volume", settings->isSFXOn ? 1 : 0);
}
