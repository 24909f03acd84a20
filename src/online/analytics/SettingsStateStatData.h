#pragma once

#include "state/records/PlayerState.h"

/// A copy of the player's settings at a certain time, to report later which of them the player has changed.
struct SettingsStateStatData {
    explicit SettingsStateStatData(const PlayerState& state)
        : SoundState(state.settingsData->isSFXOn),
          MusicState(state.settingsData->isMusicOn),
          VibrationState(state.settingsData->isHapticOn) {}

    bool SoundState, MusicState, VibrationState;
};
