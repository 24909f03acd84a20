#pragma once

#include "debug/panel/DebugView.h"
#include "engine/ui/controls/Dropdown.h"

struct CharacterPresetExport;

/// Changes the player's hero into one of the balance's presets.
class CharacterPresetController : public Component, public IDebugPanelEvents {
public:
    void UpdateState();
    /// Throws if the game doesn't know the hero or a piece of gear; then nothing has changed.
    static void ChangePreset(const CharacterPresetExport&);

    void OnCreate() override;
    void OnPanelEnable() override { UpdateState(); }

private:
    Ref<Dropdown> selectPreset;

public:
    FIELDS(CharacterPresetController, selectPreset)
};
