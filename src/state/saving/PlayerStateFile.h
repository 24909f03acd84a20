#pragma once

#include <string_view>

struct PlayerState;

/// From the text of a save, wherever it lay; `document` names it when that can't be read. Names and fields that only
/// another version of the game knows are kept, and saved again.
PlayerState ReadPlayerState(std::string_view text, std::string_view document);

/// The state on this device: one text, as old as the last save or newer, and always whole.

/// A new player's when nothing was saved. Throws when the text can't be read, which leaves it untouched.
PlayerState LoadPlayerState();
/// Whether it is safe on the disk. If not, the text saved before stays, and the log says why, once until it is.
bool SavePlayerState(const PlayerState&);

/// Before another state takes this one's place: the last three that had to give way lie beside the save, the newest as
/// "PlayerState.1". One that the player puts back counts as newer than any copy. Throws when the disk refuses.
void KeepReplacedState(PlayerState);
/// The same for the text of a save that can't be read.
void KeepReplacedText(std::string_view text);
