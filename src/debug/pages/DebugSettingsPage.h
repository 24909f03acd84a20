#pragma once

#include "debug/panel/DebugView.h"
#include "engine/ui/controls/Dropdown.h"
#include "engine/ui/controls/Toggle.h"
#include "engine/world/Template.h"

/// The panel's switches. Two are saved on this device; the others, including those of `DebugSettings`, last for one
/// run.
class DebugSettingsPage : public Component, public IDebugPanelEvents {
public:
    void SyncShowFPS();
    void SyncShowDebugBattleAction();

    void OnCreate() override;
    void OnStart() override { SyncShowFPS(); }
    void OnPanelEnable() override {}

private:
    Ref<Toggle> showDebugBattleAction, showFPS, ignoreTrustedTimeToggle, skipGamePlayStoppersToggle,
        stickmansAlwaysOnToggle;
    Ref<Dropdown> currentDungeon;  // this list has no effect
    std::shared_ptr<Template> fpsPref;
    Ref<Object> fpsGO;

public:
    FIELDS(DebugSettingsPage, showDebugBattleAction, showFPS, ignoreTrustedTimeToggle, skipGamePlayStoppersToggle,
           stickmansAlwaysOnToggle, currentDungeon, fpsPref)
};
