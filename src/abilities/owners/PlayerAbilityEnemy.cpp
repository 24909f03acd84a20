#include "abilities/owners/PlayerAbilityEnemy.h"

#include "abilities/AbilityContext.h"
#include "core/Runtime.h"
#include "engine/world/Assets.h"
#include "settings/catalogue/Ability.h"

void PlayerAbilityEnemy::OnCreate() {
    FighterAbilityEnemy::OnCreate();
    attack = Owner().Find<PlayerAttack>();
    movement = Owner().Find<PlayerMovement>();
    disposables += combat->OnResurrect.Subscribe([this] { GetBreathBack(); });
}

/// He may have died in a corner, with everybody around him: for a moment nothing hurts or holds him.
void PlayerAbilityEnemy::GetBreathBack() {
    for (auto* ability : {"unbreakableRevive", "walkThroughWallsRevive"})
        LoadAsset<Ability>(ability)->Execute(attack->CreateContext(), Runtime::AbilityEnvironment(), *this);
}
