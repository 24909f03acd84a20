#include "ui/hud/abilities/PickupFX.h"

#include "abilities/AbilityNextGen.h"
#include "battle/actors/drops/AbilityPickedUpEventData.h"
#include "core/events/BattleEvents.h"

void PickupFX::OnStart() {
    disposables += BattleEvents().AbilityPickedUp.Subscribe([this](auto& picked) { Play(picked); });
}

void PickupFX::Play(const AbilityPickedUpEventData& eventData) {
    auto* ability = dynamic_cast<const AbilityNextGen*>(eventData.Ability);
    if (ability && ability->type == AbilityType::Enchantment &&
        ability->enchantment.target == EnchantmentModule::TargetType::Owner && ability->enchantment.fx)
        return;
    for (auto& effect : m_particleSystems)
        if (!effect->IsPlaying()) effect->Play();
}
