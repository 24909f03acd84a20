/*
 * Connects the switches of the settings page to what they control. Two are kept in the preferences
 * and also act on objects on the screen; the others go straight to the settings of the running
 * game. The switch for the battle overlay is applied again whenever a level is loaded.
 */
#include "debug/pages/DebugSettingsPage.h"

#include "core/DebugSettings.h"
#include "core/Runtime.h"
#include "core/events/EventService.h"
#include "core/time/TimeUtils.h"
#include "debug/battle/DebugBattleActions.h"
#include "engine/system/Preferences.h"
#include "engine/world/Scenes.h"

static constexpr const char *battleActionsKey = "debug.showDebugBattleAction", *fpsKey = "debug.fps";

static void BindSwitch(Toggle& toggle, bool isOn, std::function<void(bool)> onChange) {
    // Set before the listener is added, so that showing the initial value doesn't count as a
    // change.
    toggle.SetValue(isOn);
    toggle.onChange.Subscribe([&toggle, onChange] { onChange(toggle.Value()); });
}

void DebugSettingsPage::OnCreate() {
    auto& preferences = Engine::Preferences();
    // Without a saved value this switch starts on, because the default is 1.
    BindSwitch(*showDebugBattleAction, preferences.Int(battleActionsKey, 1) == 1,
               [this](bool) { SyncShowDebugBattleAction(); });
    BindSwitch(*showFPS, preferences.Int(fpsKey) == 1, [this](bool) { SyncShowFPS(); });
    BindSwitch(*ignoreTrustedTimeToggle, TimeUtils::IgnoreTimeCheck(), TimeUtils::SetIgnoreTimeCheck);
    BindSwitch(*skipGamePlayStoppersToggle, DebugSettings::Current().skipGameplayStoppers,
               [](bool on) { DebugSettings::Current().skipGameplayStoppers = on; });
    BindSwitch(*stickmansAlwaysOnToggle, DebugSettings::Current().stickmansAlwaysOn,
               [](bool on) { DebugSettings::Current().stickmansAlwaysOn = on; });
    DebugView::Listen(*this, [this] {
        return Runtime::EventService().Battle.LevelLoaded.Subscribe([this] { SyncShowDebugBattleAction(); });
    });
}

/// Saves a switch. An error, for example a full disk, is only logged: if it were thrown, the other listeners of the
/// switch's event wouldn't be called.
static void RememberSwitch(const char* key, bool on) try { Engine::Preferences().Set(key, int(on)); } catch (...) {
    Log::Caught(key);
}

void DebugSettingsPage::SyncShowFPS() {
    // Copies only if there is no counter and destroys only an existing one, so repeated calls do
    // no harm. Switching on again relies on `fpsGO` testing false once its object is destroyed.
    if (showFPS->Value() && !fpsGO) fpsGO = &fpsPref->Copy(Owner().Parent()->Parent());
    if (!showFPS->Value() && fpsGO) fpsGO->Destroy();
    RememberSwitch(fpsKey, showFPS->Value());
}

void DebugSettingsPage::SyncShowDebugBattleAction() {
    // Without an overlay in the scenes the choice is only saved; the LevelLoaded listener applies
    // it later.
    if (auto* overlay = Engine::Scenes().FindFirst<DebugBattleActions>())
        showDebugBattleAction->Value() ? overlay->Show() : overlay->Hide();
    RememberSwitch(battleActionsKey, showDebugBattleAction->Value());
}
