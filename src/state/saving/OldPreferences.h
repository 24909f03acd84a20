#pragma once

struct PlayerState;
struct Settings;

/// The oldest versions kept each number under a key of its own. Takes them over, once.
void ImportOldPreferences(PlayerState&, const Settings&);

/// They are taken over already, or a newer state from another device has replaced them.
void ForgetOldPreferences();
