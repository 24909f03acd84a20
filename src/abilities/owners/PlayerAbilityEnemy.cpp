#include "abilities/owners/PlayerAbilityEnemy.h"

void PlayerAbilityEnemy::OnCreate() {
    FighterAbilityEnemy::OnCreate();
    attack = Owner().Find<PlayerAttack>();
    movement = Owner().Find<PlayerMovement>();
}
