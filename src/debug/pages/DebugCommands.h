#pragma once

#include "engine/flow/Task.h"
#include "engine/ui/controls/Button.h"

/// Buttons that change or copy the player's state.
class DebugCommands : public Component {
public:
    static void AddResources();
    /// Adds one piece of every kind of gear, and receipts for upgrading gear.
    static void AddGears();
    /// Restarts the game as a new player. If the server can't delete the old state, nothing is deleted, and the log
    /// says so.
    Task<> Reset();
    /// Deletes all preferences except for the device's id, without which the server would see another user.
    static void DeleteAllPrefs();

    void OnStart() override;

private:
    Ref<Button> addResources, addGears, reset, copyPlayerState, copyShopModels, copeFIS, unlinkSocial;
    bool isResetting = false;

public:
    FIELDS(DebugCommands, addResources, addGears, reset, copyPlayerState, copyShopModels, copeFIS, unlinkSocial)
};
