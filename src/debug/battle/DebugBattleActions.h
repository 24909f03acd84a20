#pragma once

#include <optional>
#include <string>

#include "battle/actors/combat/CombatEvents.h"
#include "engine/draw/Colour.h"
#include "engine/ui/controls/Button.h"

/// Five buttons on the screen of a tester's battle. Three of them are switches, which light up while what they name,
/// such as the hero's attack, is off.
class DebugBattleActions : public Component {
public:
    void Show();
    void Hide();
    void SyncToggles();
    Routine GotoNextSection();
    static std::optional<HitEventData> DenyDamageMiddleware(const HitEventData&) { return {}; }

    void OnCreate() override;
    void OnStart() override;

private:
    void ToggleAttack();
    void ToggleDamage();
    void ToggleForeverRevive();
    void ShowButtons(bool);

    Colour toggleOn, toggleOff;
    Ref<Button> attackToggle, allowDamage, nextSection, killAll, foreverRevive;
    bool allowShowActions = true;
    Handle deniedDamage;

public:
    FIELDS(DebugBattleActions, toggleOn, toggleOff, attackToggle, allowDamage, nextSection, killAll, foreverRevive)
};
