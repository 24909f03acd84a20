#pragma once

#include <string>
#include <string_view>

struct PlayerState;

/// Reads the text of a save; `document` names it in the error when that fails. Names and fields that only another
/// version of the game knows are kept, and saved again.
PlayerState ReadPlayerState(std::string_view text, std::string_view document);

/// The state on this device is one text. It always holds a whole save, the last one that succeeded.

/// Returns a new player's state when nothing was saved. Throws when the text can't be read, and leaves it untouched.
PlayerState LoadPlayerState();
/// Whether the state is safe on the disk. If not, the text saved before stays, and the first failure is logged.
bool SavePlayerState(const PlayerState&);

/// Keeps a state that another one is about to replace. The last three such states are kept beside the save, the newest
/// as "PlayerState.1". One that the player puts back counts as newer than any other copy. Throws when it can't be
/// written.
void KeepReplacedState(const PlayerState&);
/// For a newer state that has replaced this device's in memory, but not yet on the disk: keeps the save that the next
/// one will overwrite. If that fails, on a full disk, nothing is saved until it succeeds.
void KeepReplacedSave(const PlayerState&);
/// Keeps the text of a save that can't be read any more, in the same way.
void KeepReplacedSave(std::string text);
/// False while a replaced save couldn't be kept yet.
bool IsReplacedSaveKept();
