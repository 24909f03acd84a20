#pragma once

struct PlayerState;
struct Settings;

/// The oldest versions saved each number under a key of its own. Imports these numbers once.
void ImportOldPreferences(PlayerState&, const Settings&);

/// Marks an import as done, after the first save that succeeds.
void OnPlayerStateSaved();

/// Marks the old numbers as imported without reading them. Called when a newer state from another device replaces them.
void ForgetOldPreferences();
