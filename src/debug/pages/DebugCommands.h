#pragma once

#include "engine/flow/Task.h"
#include "engine/ui/controls/Button.h"

/// Buttons that change what the player has, or copy it.
class DebugCommands : public Component {
public:
    static void AddResources();
    /// One piece of every kind, and receipts.
    static void AddGears();
    /// He is a new player, in the menu. When the server won't forget him, the log says so and he keeps everything.
    Task<> Reset();
    /// But for the id of the device, without which he would be another user.
    static void DeleteAllPrefs();

    void OnStart() override;

private:
    Ref<Button> addResources, addGears, reset, copyPlayerState, copyShopModels, copeFIS, unlinkSocial;
    bool isResetting = false;

public:
    FIELDS(DebugCommands, addResources, addGears, reset, copyPlayerState, copyShopModels, copeFIS, unlinkSocial)
};
