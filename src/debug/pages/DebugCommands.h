#pragma once

#include "debug/panel/DebugView.h"
#include "engine/flow/Task.h"
#include "engine/ui/Button.h"
#include "engine/ui/Dropdown.h"

struct CharacterPresetExport;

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

/// Buttons that work only in a battle.
class DebugBattleCommands : public Component {
public:
    /// One blow of the hero for each living enemy, as strong as its health. It can miss like any other.
    static void KillAllOnSection();

    void OnStart() override;

private:
    Ref<Button> toggleAttack, killAll;

public:
    FIELDS(DebugBattleCommands, toggleAttack, killAll)
};

/// Turns the player's hero into one of the balance's presets.
class CharacterPresetController : public Component, public IDebugPanelEvents {
public:
    void UpdateState();
    /// Throws, before anything has changed, for a hero or gear that the game doesn't have.
    static void ChangePreset(const CharacterPresetExport&);

    void OnCreate() override;
    void OnPanelEnable() override { UpdateState(); }

private:
    Ref<Dropdown> selectPreset;

public:
    FIELDS(CharacterPresetController, selectPreset)
};
