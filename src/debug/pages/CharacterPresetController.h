#pragma once

#include "debug/panel/DebugView.h"
#include "engine/ui/controls/Dropdown.h"

struct CharacterPresetExport;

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
