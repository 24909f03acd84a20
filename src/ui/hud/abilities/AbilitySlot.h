#pragma once

#include <optional>

#include "engine/ui/graphics/Image.h"
#include "engine/ui/graphics/Text.h"
#include "engine/world/Object.h"
#include "state/heroes/ActiveAbilitiesSlot.h"

/// The button for one active ability: ready, cooling down, empty or locked.
class AbilitySlot : public Component {
public:
    const std::optional<ActiveAbilitiesSlot>& State() const { return state; }
    void SetState(const ActiveAbilitiesSlot&);
    bool AllowUseAbility() const { return state && state->Ability() && state->IsAllowToUse(); }
    bool IsReady() const { return AllowUseAbility() && cooldownTimeLeft <= 0; }

    void HandlePress();
    void ResetCoolDown() { cooldownTimeLeft = 0; }
    void AnimateActive();

    void OnFrame() override;

private:
    void ShowOnly(const Ref<Object>& look);
    void ShowAbility(const Ability&, int uses);
    void ShowCooldown();

    // These are lists because each of the four states has its own object, and several of those may show the icon or a
    // number.
    std::vector<Ref<Image>> icon, qualityBackground;
    std::vector<Ref<Text>> availableCount, allowLevel, cooldownLeft;
    std::vector<Ref<Object>> availableCountContainer;
    Ref<Object> stateActive, stateInactive, stateLock, stateActiveColdown;
    Ref<Image> cooldownShade;  // covers a part of the button that shrinks with the cooldown

    std::optional<ActiveAbilitiesSlot> state;
    std::string currentAbilityId;
    int currentAbilityAvaliable = 0;
    float cooldownTimeLeft = 0;

public:
    FIELDS(AbilitySlot, icon, qualityBackground, availableCount, allowLevel, cooldownLeft, availableCountContainer,
           stateActive, stateInactive, stateLock, stateActiveColdown, cooldownShade)
    CALLS(HandlePress)
};
