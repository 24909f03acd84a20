#pragma once

#include <string>
#include <string_view>

struct PlayerState;

/// Reads the text of a save; `document` names it in the error when that fails. Names and fields that only another
/// version of the game knows are kept, and saved again.
PlayerState ReadPlayerState(std::string_view text, std::string_view document);

/// The state on this device is one text: always the whole save that last succeeded.

/// Returns a new player's state if nothing was saved. Throws if the text can't be read, and leaves it untouched.
PlayerState LoadPlayerState();
/// Saves the state and returns whether it is safe on the disk. If not, the text saved before stays, and the first
/// failure is logged.
bool SavePlayerState(const PlayerState&);

/// The time stamp of a kept state, at the end of the year 9999. If the player puts the state back, it is newer than any
/// other copy, and its first upload gives it a real stamp.
constexpr std::int64_t stampOfKeptState = 253'402'300'799'000;

/// Keeps a state that is about to be replaced by another device's, as "PlayerState.1" beside the save. If it was
/// uploaded, the server may have lost it since. So it is kept, too, but as "PlayerState.uploaded": devices replace such
/// states all the time, and these must not push out one that was never uploaded. Throws if it can't be written.
void KeepReplacedState(const PlayerState&, bool wasUploaded);
/// Keeps the save on the disk, which the next save will overwrite with a newer state from another device. If that
/// fails, because the disk is full for example, nothing is saved until it succeeds.
void KeepReplacedSave(const PlayerState&, bool wasUploaded);
/// Keeps the text of a save that can't be read any more. If that fails, nothing is saved until it succeeds.
void KeepReplacedSave(std::string text);
/// False as long as KeepReplacedSave() has failed to write a save, for example because the disk is full.
bool IsReplacedSaveKept();
