#include "debug/ApplyAbilityByPress.h"

#include "battle/actors/hero/PlayerAttack.h"
#include "engine/input/Input.h"

void ApplyAbilityByPress::OnFrame() {
    auto* attack = Owner().Find<PlayerAttack>();
    if (attack && currentIndex < list.size() && Engine::Input().IsHeld("G")) attack->AddAbility(list[currentIndex++]);
}
