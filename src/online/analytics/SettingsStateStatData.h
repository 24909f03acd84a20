#pragma once

#include "state/records/PlayerState.h"

/// The player's switches at one moment, to tell later which of them he has changed.
struct SettingsStateStatData {
    explicit SettingsStateStatData(const PlayerState& state)
        : SoundState(state.settingsData->isSFXOn),
          MusicState(state.settingsData->isMusicOn),
          VibrationState(state.settingsData->isHapticOn) {}

    bool SoundState, MusicState, VibrationState;
};
