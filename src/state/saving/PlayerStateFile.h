#pragma once

struct PlayerState;

/// The state on this device: one text, as old as the last save or newer, and always whole.

/// A new player's when nothing was saved. Throws when the text can't be read, which leaves it untouched.
PlayerState LoadPlayerState();
/// Whether it is safe on the disk. If not, the log says why, and the text saved before stays.
bool SavePlayerState(const PlayerState&);
