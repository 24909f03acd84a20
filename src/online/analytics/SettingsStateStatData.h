#pragma once

#include "state/records/PlayerState.h"

/// The player's settings at one moment, for reporting later which of them were changed.
struct SettingsStateStatData {
    explicit SettingsStateStatData(const PlayerState& state)
        : SoundState(state.settingsData->isSFXOn),
          MusicState(state.settingsData->isMusicOn),
          VibrationState(state.settingsData->isHapticOn) {}

    bool SoundState, MusicState, VibrationState;
};
