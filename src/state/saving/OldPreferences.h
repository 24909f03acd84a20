#pragma once

struct PlayerState;
struct Settings;

/// The oldest versions kept each number under a key of its own. Takes them over, once.
void ImportOldPreferences(PlayerState&, const Settings&);

/// An import is done with the first save that succeeds.
void OnPlayerStateSaved();

/// They are taken over already, or a newer state from another device has replaced them.
void ForgetOldPreferences();
