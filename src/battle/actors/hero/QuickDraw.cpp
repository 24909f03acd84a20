#include "battle/actors/hero/QuickDraw.h"

#include <utility>

#include "battle/actors/hero/PlayerAttack.h"
#include "battle/actors/hero/PlayerMovement.h"

void QuickDraw::OnStart() {
    attack = Owner().Find<PlayerAttack>();
    movement = Owner().Find<PlayerMovement>();
    if (attack) disposables += attack->onAttack.Subscribe([this](Ability&) { HurryUp(0); });
}

void QuickDraw::OnFrame() {
    if (attack && movement && movement->Direction() != glm::vec3(0))
        HurryUp(attack->attackSpeed.InitialValue * (factor - 1));
}

/// Adds to the speed instead of setting it, since effects may change it meanwhile.
void QuickDraw::HurryUp(float plus) {
    if (plus != added) attack->attackSpeed.Add(plus - std::exchange(added, plus));
}
